/*
 * Turns a folder of CSV files into the table document and the list of texts. ReadTables walks the
 * fields of GameSpec and takes each field's name as the file name, while ReadTexts reads the texts
 * on their own, adds generated ones and completes each language. Both go through ReadFile, which
 * puts the path in front of whatever went wrong.
 */
#include "data/spec/ContentFolder.h"

#include <filesystem>
#include <stdexcept>
#include <unordered_set>

#include "engine/io/Storage.h"

static constexpr std::string_view kTexts = "spec_localizing";
static constexpr std::string_view kGeneratedTexts = "spec_localizing_generated";

static std::string PathOf(const std::string& folder, std::string_view name) {
    return folder + "/" + std::string(name) + ".csv";
}

template <class Row>
static void ReadFile(const std::string& folder, std::string_view name, std::vector<Row>& table) {
    const std::string path = PathOf(folder, name);
    const auto text = Files::Read(path);
    if (!text) throw std::runtime_error(path + ": cannot be read");
    try {
        table = ReadTable<Row>(*text);
    } catch (const std::exception& error) {
        throw std::invalid_argument(path + ": " + error.what());
    }
}

std::string ContentFolder::Shipped() {
    return std::filesystem::path(Files::Asset("../content")).lexically_normal().string();
}

GameSpec ContentFolder::ReadTables(const std::string& folder) {
    GameSpec spec;
    EachField(spec, [&](std::string_view name, auto& table) {
        // The name is all that sets the texts apart here; their table stays empty.
        if (name != kTexts) ReadFile(folder, name, table);
    });
    return spec;
}

static void AddGeneratedTexts(const std::string& folder, std::vector<LocalizedTextSpecData>& rows) {
    // The generated file is optional, but one that exists and does not parse still throws.
    if (!Files::Exists(PathOf(folder, kGeneratedTexts))) return;
    std::vector<LocalizedTextSpecData> generated;
    ReadFile(folder, kGeneratedTexts, generated);
    std::unordered_set<std::string> handKept;
    // The keys are gathered before any row is added, so they hold the hand-kept ones alone.
    for (const auto& row : rows) handKept.insert(row.key);
    for (auto& row : generated)
        if (!handKept.contains(row.key)) rows.push_back(std::move(row));
}

// Git merges the file line by line, so no row may span two.
static void ExpandLineBreaks(std::string& text) {
    // The two characters shrink to one, and the search goes on from that line break, which cannot
    // match again.
    for (size_t at = text.find("\\n"); at != text.npos; at = text.find("\\n", at)) text.replace(at, 2, "\n");
}

std::vector<LocalizedTextSpecData> ContentFolder::ReadTexts(const std::string& folder) {
    std::vector<LocalizedTextSpecData> rows;
    ReadFile(folder, kTexts, rows);
    AddGeneratedTexts(folder, rows);
    for (LocalizedTextSpecData& row : rows)
        for (const auto language : kLanguageColumns) {
            // The English text is taken before the expansion, so a borrowed text has its line
            // breaks expanded too.
            if ((row.*language).empty()) row.*language = row.en;
            ExpandLineBreaks(row.*language);
        }
    return rows;
}
