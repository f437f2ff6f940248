// Reads the code of all records: the compiler says nothing when a new member is missing from FIELDS, and players would
// lose it at each start, the server would never hear of it, or a sum would leave it out.
#include <gtest/gtest.h>

#include <filesystem>
#include <regex>

#include "engine/base/Text.h"
#include "engine/io/Storage.h"

namespace {

std::string WithoutComments(const std::string& code) { return std::regex_replace(code, std::regex("//[^\n]*"), ""); }

// What the brackets that stand open at its end hold, without what stands in further brackets: "int a = F(1)" is
// "int a = F()".
std::string InnermostScope(std::string_view code) {
    struct Scope {
        char bracket;
        std::string text{};
    };
    std::vector<Scope> scopes{{'{'}};
    const auto close = [&scopes](bool angle) {  // "a < b" never closes its own
        while (scopes.size() > 1 && !angle && scopes.back().bracket == '<') scopes.pop_back();
        if (scopes.size() > 1 && angle == (scopes.back().bracket == '<')) scopes.pop_back();
    };
    for (const char c : code) {
        if (c == '}' || c == ')' || c == '>') close(c == '>');
        scopes.back().text += c;
        if (c == '{' || c == '(' || c == '<') scopes.push_back({c});
    }
    return scopes.back().text;
}

std::vector<std::string> DeclaredMembers(const std::string& scope) {
    static const std::regex kBody(R"(\)[\w\s]*\{\})"), kStart(R"(=[^,;]*|\{\}|\[\w*\])"),
        kOther(R"(\b(static|using|friend|enum|struct|class|template|operator)\b|\()"), kName(R"(([A-Za-z_]\w*)\s*$)");
    std::vector<std::string> names;
    const std::string declarations = std::regex_replace(std::regex_replace(scope, kBody, "();"), kStart, "");
    for (const std::string_view declaration : Split(declarations, ';')) {
        if (std::regex_search(declaration.begin(), declaration.end(), kOther)) continue;
        for (const std::string_view one : Split(declaration, ','))
            if (std::cmatch name; std::regex_search(one.begin(), one.end(), name, kName)) names.push_back(name[1]);
    }
    return names;
}

// The members that a record declares above its FIELDS without naming them there.
std::vector<std::string> Forgotten(const std::string& code) {
    static const std::regex kList(R"(\n\s+FIELDS(?:_OF)?\(([^)]*)\))");
    std::vector<std::string> forgotten;
    for (std::sregex_iterator list(code.begin(), code.end(), kList), end; list != end; ++list)
        for (const std::string& member :
             DeclaredMembers(InnermostScope(std::string_view(code).substr(0, list->position()))))
            if (!std::regex_search((*list)[1].str(), std::regex("\\b" + member + "\\b"))) forgotten.push_back(member);
    return forgotten;
}

}  // namespace

TEST(SavedRecord, WhatIsDeclaredAboveItsFieldsIsInThem) {
    EXPECT_EQ(Forgotten(R"(
struct Pet {
    static constexpr int kMost = 3;
    int32_t id = Count(1, 2), level = 0;
    std::map<int, float> byLevel{}, bySkill;
    bool IsNew() const { return id < 1 || bySkill->empty(); }
    bool isTired = false;
    FIELDS(level, byLevel)
    int notSaved = 0;
};)"),
              (std::vector<std::string>{"id", "bySkill", "isTired"}));
    for (const char* folder : {"src", "server", "promo"}) {
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".h") continue;
            const std::string code = WithoutComments(Files::Read(file.path()).value());
            EXPECT_EQ(Forgotten(code), std::vector<std::string>()) << file.path();
        }
    }
}
