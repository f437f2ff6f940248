#include "data/spec/ContentFolder.h"

#include <filesystem>
#include <stdexcept>

#include "engine/Storage.h"

static constexpr std::string_view kTexts = "spec_localizing";

template <class Row>
static void ReadFile(const std::string& folder, std::string_view name, std::vector<Row>& table) {
    const std::string path = folder + "/" + std::string(name) + ".csv";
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
        if (name != kTexts) ReadFile(folder, name, table);
    });
    return spec;
}

std::vector<LocalizedTextSpecData> ContentFolder::ReadTexts(const std::string& folder) {
    std::vector<LocalizedTextSpecData> rows;
    ReadFile(folder, kTexts, rows);
    for (LocalizedTextSpecData& row : rows)
        for (std::string* text : {&row.kr, &row.de, &row.es, &row.pt, &row.ru, &row.cn_s, &row.cn_t, &row.jp, &row.vn})
            if (text->empty()) *text = row.en;
    return rows;
}
