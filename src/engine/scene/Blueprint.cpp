#include "engine/scene/Blueprint.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <map>
#include <pugixml.hpp>
#include <set>

#include "engine/base/Fields.h"
#include "engine/io/Storage.h"

namespace fs = std::filesystem;

const std::string* Blueprint::Find(std::string_view attribute) const {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    return found == attributes.end() ? nullptr : &found->value;
}

std::string_view Blueprint::Value(std::string_view attribute) const {
    const std::string* value = Find(attribute);
    return value ? *value : std::string_view();
}

void Blueprint::Set(std::string_view attribute, std::string_view value) {
    const auto found = std::ranges::find(attributes, attribute, &Attribute::name);
    if (found != attributes.end()) found->value = value;
    else attributes.push_back({std::string(attribute), std::string(value)});
}

std::runtime_error Blueprint::Error(std::string_view why) const {
    const std::string name = Find("name") ? " '" + *Find("name") + "'" : "";
    return std::runtime_error(source + ": <" + element + ">" + name + ": " + std::string(why));
}

namespace {

// ---- Reading

struct File {
    std::string name;
    std::string_view text;

    std::string Source(ptrdiff_t offset) const {
        return name + ":" + std::to_string(std::ranges::count(text.substr(0, size_t(offset)), '\n') + 1);
    }

    Blueprint Read(const pugi::xml_node& xml) const {
        Blueprint read{xml.name(), Source(xml.offset_debug()), {}, {}};
        for (const auto& attribute : xml.attributes()) {
            if (read.Find(attribute.name())) throw read.Error(std::string(attribute.name()) + " is given twice");
            read.Set(attribute.name(), attribute.value());
        }
        for (const auto& child : xml.children()) {
            if (child.type() != pugi::node_element) throw read.Error("a text stands outside the attributes");
            read.children.push_back(Read(child));
        }
        return read;
    }

    Blueprint Read() const {
        pugi::xml_document document;
        const auto result = document.load_buffer(text.data(), text.size());
        if (!result) throw std::runtime_error(Source(result.offset) + ": " + result.description());
        Blueprint root = Read(document.document_element());
        if (document.document_element().next_sibling()) throw root.Error("a file has one root");
        return root;
    }
};

struct Entry {
    Blueprint written;
    const Blueprint* finished = nullptr;
    bool inWork = false;
};

std::map<std::string, Entry, std::less<>> entries;
std::set<std::string> readFiles, readFolders;

std::string Folder() { return Files::Asset("templates/"); }

void Enter(const std::string& name, std::string_view xml) {
    Blueprint root = File{name + ".xml", xml}.Read();
    const std::string folder = name.substr(0, name.rfind('/') + 1);
    if (root.element != "templates") {
        if (!root.Find("name")) root.Set("name", name.substr(folder.size()));
        entries[name] = {std::move(root)};
        return;
    }
    for (const Blueprint& member : root.children) {
        if (!member.Find("name")) throw member.Error("each of several templates needs a name");
        const std::string key = folder + *member.Find("name");
        if (Files::Exists(Folder() + key + ".xml") || !entries.emplace(key, Entry{member}).second)
            throw member.Error("there is another template of this name");
    }
}

void ReadFile(const std::string& name) {
    if (readFiles.contains(name) || entries.contains(name)) return;
    if (const auto xml = Files::Read(Folder() + name + ".xml")) Enter(name, *xml);
    readFiles.insert(name);
}

template <class Listing>
void ReadFiles(const std::string& folder) {
    std::error_code none;
    for (const fs::directory_entry& file : Listing(Folder() + folder, none))
        if (file.path().extension() == ".xml")
            ReadFile(file.path().lexically_relative(Folder()).replace_extension().string());
}

// ---- Writing out `use` and `repeat`

template <class Visit>
void EachBelow(Blueprint& root, const Visit& visit) {
    for (Blueprint& child : root.children) {
        visit(child);
        EachBelow(child, visit);
    }
}

bool Remove(Blueprint& from, std::string_view attribute) {
    return std::erase_if(from.attributes, [&](const auto& other) { return other.name == attribute; }) > 0;
}

// "count.style" is the style of the nodes named count. False: there are none.
bool Override(Blueprint& root, std::string_view path, std::string_view value) {
    const size_t dot = path.find('.');
    if (dot == path.npos) {
        root.Set(path, value);
        return true;
    }
    bool found = false;
    EachBelow(root, [&](Blueprint& below) {
        if (below.Value("name") == path.substr(0, dot)) found |= Override(below, path.substr(dot + 1), value);
    });
    return found;
}

Blueprint Include(const Blueprint& use) {
    const Blueprint* used = Blueprints::Find(use.Value("template"));
    if (!used) throw use.Error("there is no template '" + std::string(use.Value("template")) + "'");
    Blueprint copy = *used;
    copy.source = use.source + ", " + copy.source;
    for (const auto& [name, value] : use.attributes)
        if (name != "template" && !Override(copy, name, value)) throw use.Error("there is no node for " + name);

    Remove(copy, "slot");  // left on, it would become the slot of the template around this one
    Blueprint* slot = &copy;
    EachBelow(copy, [&](Blueprint& below) {
        if (Remove(below, "slot")) slot = &below;
    });
    slot->children.insert(slot->children.end(), use.children.begin(), use.children.end());
    return copy;
}

Blueprint Numbered(Blueprint copy, int index) {
    const auto number = [index](Blueprint& blueprint) {
        for (auto& attribute : blueprint.attributes)
            for (const auto& [mark, first] : {std::pair("{i}", 0), std::pair("{n}", 1)})
                for (size_t at; (at = attribute.value.find(mark)) != std::string::npos;)
                    attribute.value.replace(at, 3, std::to_string(index + first));
    };
    number(copy);
    EachBelow(copy, number);
    return copy;
}

int Repeats(const Blueprint& blueprint) try {
    int count = 0;
    ParseValue(blueprint.Value("repeat"), count);
    return count;
} catch (const std::exception& error) {
    throw blueprint.Error(std::string("repeat: ") + error.what());
}

Blueprint WriteOut(const Blueprint& written) {
    Blueprint out{written.element, written.source, written.attributes, {}};
    for (const Blueprint& each : written.children) {
        Blueprint child = WriteOut(each);
        if (!Remove(child, "repeat")) out.children.push_back(std::move(child));
        else
            for (int i = 0, count = Repeats(each); i < count; i++) out.children.push_back(Numbered(child, i));
    }
    return out.element == "use" ? Include(out) : out;
}

const Blueprint* Finish(Entry& entry) {
    static auto& finished = *new std::deque<Blueprint>;  // outlives the nodes, which point at theirs
    if (entry.finished) return entry.finished;
    if (entry.inWork) throw entry.written.Error("it uses itself");
    const std::unique_ptr<bool, void (*)(bool*)> work(&entry.inWork, [](bool* inWork) { *inWork = false; });
    entry.inWork = true;
    return entry.finished = &finished.emplace_back(WriteOut(entry.written));
}

}  // namespace

const Blueprint* Blueprints::Find(std::string_view name) {
    if (!entries.contains(name)) ReadFile(std::string(name));
    if (const std::string folder(name.substr(0, name.rfind('/') + 1));
        !entries.contains(name) && !readFolders.contains(folder)) {
        ReadFiles<fs::directory_iterator>(folder);
        readFolders.insert(folder);
    }
    const auto found = entries.find(name);
    return found == entries.end() ? nullptr : Finish(found->second);
}

const Blueprint& Blueprints::Get(std::string_view name) {
    if (const Blueprint* found = Find(name)) return *found;
    throw std::runtime_error("there is no template '" + std::string(name) + "' in " + Folder());
}

std::vector<std::string> Blueprints::Names() {
    ReadFiles<fs::recursive_directory_iterator>("");
    std::vector<std::string> names;
    for (const auto& entry : entries) names.push_back(entry.first);
    return names;
}

void Blueprints::Define(const std::string& name, std::string_view xml) { Enter(name, xml); }
