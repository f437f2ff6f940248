// Strict reading of the XML files in assets/ that are no templates: the theme and the puppets.
#pragma once

#include <functional>
#include <pugixml.hpp>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"

// Whatever goes wrong while an element is read is reported with the file, the element and the attribute.
class AssetXml {
public:
    using Reader = std::function<void(AssetXml&)>;
    static void EachInFile(const std::string& file, const Reader& read);  // the elements below the root
    void EachChild(const Reader& read) const;  // an attribute that `read` did not ask for is an error

    std::string_view Tag() const { return xml.name(); }
    bool Has(const char* attribute) const { return xml.attribute(attribute); }
    std::string Required(const char* attribute);

    // Calls use(text) if the attribute is there.
    AssetXml& With(const char* attribute, const std::function<void(std::string_view)>& use);
    template <class T>
    AssetXml& Read(const char* attribute, T& value) {
        return With(attribute, [&](std::string_view text) { ParseValue(text, value); });
    }

private:
    explicit AssetXml(pugi::xml_node xml) : xml(xml) {}
    pugi::xml_node xml;
    std::vector<std::string_view> asked;
};
