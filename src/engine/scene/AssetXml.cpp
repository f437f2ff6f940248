#include "engine/scene/AssetXml.h"

#include <algorithm>
#include <stdexcept>

void AssetXml::EachInFile(const std::string& file, const Reader& read) {
    Within(file, [&] {
        pugi::xml_document document;
        if (const auto result = document.load_file(file.c_str()); !result)
            throw std::invalid_argument(result.description() + (" at byte " + std::to_string(result.offset)));
        AssetXml(document.document_element()).EachChild(read);
    });
}

void AssetXml::EachChild(const Reader& read) const {
    for (const pugi::xml_node node : xml.children()) {
        AssetXml child(node);
        const pugi::xml_attribute name = node.attribute("name") ? node.attribute("name") : node.first_attribute();
        Within(std::string(node.name()) + " '" + name.value() + "'", [&] {
            read(child);
            for (const pugi::xml_attribute attribute : node.attributes())
                if (std::ranges::find(child.asked, attribute.name()) == child.asked.end())
                    throw std::invalid_argument(std::string("nothing reads the attribute ") + attribute.name());
        });
    }
}

std::string AssetXml::Required(const char* attribute) {
    if (!Has(attribute)) throw std::invalid_argument(std::string(attribute) + ": is missing");
    asked.push_back(attribute);
    return xml.attribute(attribute).value();
}

AssetXml& AssetXml::With(const char* attribute, const std::function<void(std::string_view)>& use) {
    if (!Has(attribute)) return *this;
    asked.push_back(attribute);
    Within(attribute, [&] { use(xml.attribute(attribute).value()); });
    return *this;
}
