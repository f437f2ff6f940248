// The checks that read files: the tables' columns, the code and the templates.
#include <algorithm>
#include <filesystem>

#include "content/Validator.h"
#include "engine/Storage.h"

namespace fs = std::filesystem;
using namespace Validator;

Problems Validator::CheckFiles(const std::string& folder) {
    Problems problems;
    for (const auto& file : fs::directory_iterator(folder)) {
        const std::string name = file.path().stem().string();
        if (file.path().extension() == ".csv" && !RecordOf<GameSpec>().Find(name) &&
            name != "spec_localizing_generated")
            problems.push_back(name + ".csv: no table has this name");
    }

    const auto checkColumns = [&](const std::string& table, const RecordType& type) {
        const std::string text = Files::Read(folder + "/" + table + ".csv").value_or("");
        const auto columns = Split(std::string_view(text).substr(0, text.find('\n')), ',');
        for (const Field& field : type.fields)
            if (const auto count = std::ranges::count(columns, field.name); count != 1)
                problems.push_back(table + ": the column " + std::string(field.name) +
                                   (count ? " is there twice" : " is missing"));
    };
    EachField(GameSpec(), [&]<class Row>(std::string_view table, const std::vector<Row>&) {
        checkColumns(std::string(table), RecordOf<Row>());
    });
    return problems;
}

namespace {

// A text in quotes that is an argument of a call, or a piece of one.
struct Literal {
    std::string_view call, text;
    std::string_view before, after;  // the code around it

    bool Whole() const { return !before.ends_with('+') && !after.starts_with('+') && !text.starts_with('_'); }
    bool Compared() const { return before.ends_with('=') || after.starts_with("==") || after.starts_with("!="); }
};

std::string_view NameAtEnd(std::string_view code) {
    size_t start = code.size();
    while (start > 0 && (std::isalnum(uint8_t(code[start - 1])) || code[start - 1] == '_')) start--;
    return code.substr(start);
}

size_t ClosingQuote(std::string_view code, size_t opening) {
    size_t at = opening + 1;
    while (at < code.size() && code[at] != code[opening]) at += code[at] == '\\' ? 2 : 1;
    return std::min(at, code.size() - 1);
}

std::vector<Literal> LiteralsIn(std::string_view code) {
    std::vector<Literal> literals;
    std::vector<std::string_view> calls;  // one for each open bracket; empty: it is no call's
    const char* const text = code.data();
    for (size_t at = 0; at < code.size(); at++) {
        const char c = text[at];
        if (c == '(') {
            calls.push_back(NameAtEnd(code.substr(0, at)));
        } else if (c == '{' || c == '[') {
            calls.emplace_back();
        } else if ((c == ')' || c == '}' || c == ']') && !calls.empty()) {
            calls.pop_back();
        } else if (c == '/' && code.substr(at, 2) == "//") {
            at = std::min(code.find('\n', at), code.size());
        } else if (c == '"' || (c == '\'' && NameAtEnd(code.substr(0, at)).empty())) {  // not that of 1'000
            const size_t end = ClosingQuote(code, at);
            if (c == '"' && !calls.empty())
                literals.push_back({calls.back(), code.substr(at + 1, end - at - 1), Trim(code.substr(0, at)),
                                    Trim(code.substr(end + 1))});
            at = end;
        }
    }
    return literals;
}

Needs NeedsOfCalls(const std::string& file, std::string_view code, bool (*asks)(const Literal&)) {
    Needs needs;
    for (const Literal& literal : LiteralsIn(code))
        if (asks(literal) && !literal.Compared() && !literal.text.empty())
            needs.push_back({std::string(literal.text), file, !literal.Whole()});
    return needs;
}

}  // namespace

Needs Validator::TextsOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        if (literal.call == "ShowAlert") return !literal.after.starts_with(", false");  // a finished text
        return literal.call == "ToLocalizedString" || literal.call == "GetLocalizedText" || literal.call == "Localize";
    });
}

Needs Validator::OptionsOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        return literal.call.ends_with("Option") || literal.call == "GetOptionValue";
    });
}

Needs Validator::TextsOfTemplate(const std::string& file, std::string_view xml) {
    constexpr std::string_view kStart = "=\"@";
    Needs needs;
    for (size_t at = xml.find(kStart); at != xml.npos; at = xml.find(kStart, at)) {
        at += kStart.size();
        needs.push_back({std::string(xml.substr(at, xml.find('"', at) - at)), file});
    }
    return needs;
}

Needs Validator::InFiles(const std::string& folder, std::string_view ending,
                         Needs (*find)(const std::string&, std::string_view)) {
    Needs needs;
    if (!fs::exists(folder)) return needs;
    for (const auto& file : fs::recursive_directory_iterator(folder))
        if (file.path().extension() == ending)
            std::ranges::copy(find(file.path().string(), *Files::Read(file.path().string())),
                              std::back_inserter(needs));
    return needs;
}

Problems Validator::Unmet(const Needs& needs, const Names& provided) {
    Problems problems;
    Names told;
    for (const Need& need : needs) {
        const auto holdsIt = [&](const std::string& name) { return name.find(need.name) != name.npos; };
        const bool met = need.partial ? std::ranges::any_of(provided, holdsIt) : provided.contains(need.name);
        if (!met && told.insert(need.name).second) problems.push_back(need.name + ", asked for by " + need.by);
    }
    return problems;
}
