// The checks that read files: the tables' columns, the code and the templates.
#include <algorithm>
#include <filesystem>

#include "content/Validator.h"
#include "data/spec/TextSpecs.h"
#include "engine/io/Storage.h"

namespace fs = std::filesystem;
using namespace Validator;

// Works in two directions: first from the files to the tables, then from each table to the columns
// of its file.
Problems Validator::CheckFiles(const std::string& folder) {
    Problems problems;
    for (const auto& file : fs::directory_iterator(folder)) {
        const std::string name = file.path().stem().string();
        // A table's file is named after its field in `GameSpec`. The generated texts have no
        // field, as they are merged into those of spec_localizing.
        if (file.path().extension() == ".csv" && !RecordOf<GameSpec>().Find(name) &&
            name != "spec_localizing_generated")
            problems.push_back(name + ".csv: no table has this name");
    }

    const auto checkColumns = [&](const std::string& table, const RecordType& type) {
        // Only the header line matters. A file that cannot be read counts as empty, so all columns
        // of its table are reported as missing.
        const std::string text = Files::Read(folder + "/" + table + ".csv").value_or("");
        const auto columns = Split(std::string_view(text).substr(0, text.find('\n')), ',');
        for (const Field& field : type.fields)
            if (const auto count = std::ranges::count(columns, field.name); count != 1)
                problems.push_back(table + ": the column " + std::string(field.name) +
                                   (count ? " is there twice" : " is missing"));
    };
    // The empty `GameSpec` serves only to name the tables and give the row type of each, from
    // which the expected columns follow.
    EachField(GameSpec(), [&]<class Row>(std::string_view table, const std::vector<Row>&) {
        checkColumns(std::string(table), RecordOf<Row>());
    });
    return problems;
}

// Reads the table directly, because `ContentFolder::ReadTexts` fills empty cells with English and
// would hide what is looked for here.
Problems Validator::CheckTranslations(std::string_view textsCsv) {
    Problems problems;
    for (const auto& row : ReadTable<LocalizedTextSpecData>(textsCsv))
        if (!row.IsValid()) problems.push_back(row.key + " lacks a language");
    return problems;
}

namespace {

// A text in quotes, and the call that it is an argument of, or a piece of one.
struct Literal {
    // All four are views into the code that was searched, so a literal must not outlive that
    // string.
    std::string_view call, text;
    std::string_view before, after;  // the code around it

    // False for a text that is joined to something with a plus, or that begins with an underscore
    // and so is taken for the end of a longer name.
    bool Whole() const { return !before.ends_with('+') && !after.starts_with('+') && !text.starts_with('_'); }
    std::string_view LongestPiece() const;  // between its placeholders
    // A text beside a comparison is tested against, not asked for.
    bool Compared() const {
        return before.ends_with("==") || before.ends_with("!=") || after.starts_with("==") || after.starts_with("!=");
    }
};

// Splits at closing braces and cuts each part at its opening one. "relics_{0}_x" gives "relics_"
// and "_x", and the first is returned. Of two pieces of equal length the earlier wins. A text that
// is only a placeholder gives an empty piece.
std::string_view Literal::LongestPiece() const {
    std::string_view longest;
    for (std::string_view piece : Split(text, '}'))
        if (piece = piece.substr(0, piece.find('{')); piece.size() > longest.size()) longest = piece;
    return longest;
}

// Walks back over letters, digits and underscores. The result is empty if the code ends in
// anything else. The cast is needed because `isalnum` must not be given a negative value.
std::string_view NameAtEnd(std::string_view code) {
    size_t start = code.size();
    while (start > 0 && (std::isalnum(uint8_t(code[start - 1])) || code[start - 1] == '_')) start--;
    return code.substr(start);
}

// Cuts off template arguments first, so that both "Take" and "Take<Row>" before a bracket give
// "Take".
std::string_view CalledAtEnd(std::string_view code) {
    return NameAtEnd(code.ends_with('>') ? code.substr(0, code.rfind('<')) : code);
}

// The pattern of a `Format` is an argument of the call around it.
std::string_view CallOf(const std::vector<std::string_view>& calls, std::string_view before) {
    // In Alert(Format("a_{0}", n)) the open calls are Alert and Format, and the pattern belongs to
    // Alert. Later arguments of `Format` keep `Format` as their call.
    if (calls.size() >= 2 && before.ends_with("Format(")) return calls[calls.size() - 2];
    return calls.empty() ? "" : calls.back();
}

// A backslash takes the next character with it, so an escaped quote does not end the text. Without
// a closing quote the last position of the code is returned, which keeps the caller's positions in
// range.
size_t ClosingQuote(std::string_view code, size_t opening) {
    size_t at = opening + 1;
    while (at < code.size() && code[at] != code[opening]) at += code[at] == '\\' ? 2 : 1;
    return std::min(at, code.size() - 1);
}

// One pass over the code that keeps a stack of open brackets, so the innermost call is known at
// each text.
std::vector<Literal> LiteralsIn(std::string_view code) {
    std::vector<Literal> literals;
    std::vector<std::string_view> calls;  // one for each open bracket; empty: it is no call's
    const char* const text = code.data();
    for (size_t at = 0; at < code.size(); at++) {
        const char c = text[at];
        if (c == '(') {
            calls.push_back(CalledAtEnd(code.substr(0, at)));
        } else if (c == '{' || c == '[') {
            // Pushes an empty name, so that a text inside braces or square brackets is not taken
            // for a direct argument of the call around them.
            calls.emplace_back();
        } else if ((c == ')' || c == '}' || c == ']') && !calls.empty()) {
            calls.pop_back();
        } else if (c == '/' && code.substr(at, 2) == "//") {
            // Quotes and brackets in a line comment must not count, as an apostrophe there would
            // swallow the code after it.
            at = std::min(code.find('\n', at), code.size());
        } else if (c == '"' || (c == '\'' && NameAtEnd(code.substr(0, at)).empty())) {  // not that of 1'000
            const size_t end = ClosingQuote(code, at);
            const std::string_view before = Trim(code.substr(0, at));
            // Characters in single quotes are stepped over but not kept. Without that, a quoted
            // bracket or quote mark would upset the stack or start a text.
            if (c == '"')
                literals.push_back(
                    {CallOf(calls, before), code.substr(at + 1, end - at - 1), before, Trim(code.substr(end + 1))});
            at = end;
        }
    }
    return literals;
}

// Turns the texts that `asks` accepts into needs, copying each name because the literals are only
// views. "rune_desc_{0}" becomes the partial need "rune_desc_", while a whole text without
// placeholders must match exactly. A text with no fixed piece asks for nothing that could be
// checked.
Needs NeedsOfCalls(const std::string& file, std::string_view code, bool (*asks)(const Literal&)) {
    Needs needs;
    for (const Literal& literal : LiteralsIn(code))
        if (asks(literal) && !literal.Compared())
            if (const std::string_view name = literal.LongestPiece(); !name.empty())
                needs.push_back({std::string(name), file, !literal.Whole() || name != literal.text});
    return needs;
}

}  // namespace

Needs Validator::TextsOfCode(const std::string& file, std::string_view code) {
    // In this file each text counts, whatever call it stands in.
    if (file.ends_with("data/TextKeys.h")) return NeedsOfCalls(file, code, [](const Literal&) { return true; });
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        if (literal.call == "ShowAlert" || literal.call == "Alert" || literal.call == "Refuse")
            return !literal.after.starts_with(", false");  // a finished text
        return literal.call == "ToLocalizedString" || literal.call == "GetLocalizedText" || literal.call == "Localize";
    });
}

Needs Validator::OptionsOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        return literal.call.ends_with("Option") || literal.call == "GetOptionValue";
    });
}

Needs Validator::SoundsOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        return literal.text.starts_with("sfx_") || literal.text.starts_with("bgm_");
    });
}

Needs Validator::PicturesOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code,
                        [](const Literal& literal) { return literal.call == "Sprite" || literal.call == "GetSprite"; });
}

Needs Validator::PoolItemsOfCode(const std::string& file, std::string_view code) {
    return NeedsOfCalls(file, code, [](const Literal& literal) {
        constexpr std::string_view kCalls[] = {"PopFromPool", "PushToPool",    "Take",       "Live",       "CreateFx",
                                               "CreateFxAt",  "CreateMonster", "ShowEffect", "StartEffect"};
        // A name that starts with FX counts even outside these calls, for instance when it is
        // first put into a variable.
        return literal.text.starts_with("FX") || std::ranges::count(kCalls, literal.call) > 0;
    });
}

// An attribute such as title="@shop_name" asks for the text shop_name. The search goes on behind
// each match, so it moves forward each time.
Needs Validator::TextsOfTemplate(const std::string& file, std::string_view xml) {
    constexpr std::string_view kStart = "=\"@";
    Needs needs;
    for (size_t at = xml.find(kStart); at != xml.npos; at = xml.find(kStart, at)) {
        at += kStart.size();
        needs.push_back({std::string(xml.substr(at, xml.find('"', at) - at)), file});
    }
    return needs;
}

// `ending` includes the dot, as in ".cpp". A folder that does not exist gives no needs rather than
// an error.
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

// The path is relative, so this must run from the folder that holds src; elsewhere it finds
// nothing and the checks built on it pass empty.
Needs Validator::InCode(Needs (*find)(const std::string&, std::string_view)) {
    Needs needs = InFiles("src", ".cpp", find);
    std::ranges::copy(InFiles("src", ".h", find), std::back_inserter(needs));
    return needs;
}

// A partial need is met by any name that contains it: "rune_desc_" by "rune_desc_7". Each unmet
// name is reported once, with the first place that asked for it, so the order of `needs` decides
// which place is named.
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
