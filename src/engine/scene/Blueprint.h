// Templates as they were read, with every `use` and `repeat` written out. A file is read once.
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

struct Blueprint {
    struct Attribute {
        std::string name, value;
    };

    const std::string* Find(std::string_view attribute) const;  // its value, or null
    std::string_view Value(std::string_view attribute) const;   // or empty
    void Set(std::string_view attribute, std::string_view value);
    std::runtime_error Error(std::string_view why) const;  // with the file, the line and the node

    std::string element;
    std::string source;  // "ui/Ask.xml:12"
    std::vector<Attribute> attributes;
    std::vector<Blueprint> children;
};

// By their path in assets/templates: "ui/Ask". A malformed file throws.
namespace Blueprints {
const Blueprint* Find(std::string_view name);
const Blueprint& Get(std::string_view name);  // throws when there is none
std::vector<std::string> Names();
void Define(const std::string& name, std::string_view xml);  // as if it were that file
}  // namespace Blueprints
