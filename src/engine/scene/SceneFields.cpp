#include <algorithm>

#include "engine/canvas/Theme.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Elements.h"
#include "engine/scene/Template.h"

SceneFields::SceneFields(Node& node, const Blueprint& blueprint, const Blueprint* defaults)
    : node(node), blueprint(blueprint), defaults(defaults) {}

std::string_view SceneFields::NextName(std::string_view& names) {
    const std::string_view name = names.substr(0, names.find(','));
    names.remove_prefix(std::min(name.size() + 1, names.size()));
    return Trim(name);
}

const std::string* SceneFields::Attribute(std::string_view name) {
    const std::string* value = blueprint.Find(name);
    if (value) readAttributes.push_back(name);
    return value || !defaults ? value : defaults->Find(name);
}

bool SceneFields::WasRead(std::string_view name) const { return std::ranges::count(readAttributes, name) > 0; }

void SceneFields::RefuseUnread() const {
    for (const auto& attribute : blueprint.attributes)
        if (!WasRead(attribute.name)) throw blueprint.Error("nothing reads the attribute " + attribute.name);
    for (const Blueprint& child : blueprint.children)
        if (!Element::Find(child.element) && std::ranges::count(readElements, child.element) == 0)
            throw child.Error("there is no such element");
}

void SceneFields::Fail(std::string_view field, std::string_view why) const {
    const std::string component = owner ? TypeName(typeid(*owner)) + "." : "";
    throw blueprint.Error(component + std::string(field) + ": " + std::string(why));
}

void SceneFields::FailWithout(std::string_view field, const std::type_info& component) const {
    Fail(field, "its node has no " + TypeName(component));
}

std::vector<SceneFields> SceneFields::Parts(std::string_view element) {
    readElements.push_back(element);
    std::vector<SceneFields> parts;
    for (const Blueprint& child : blueprint.children) {
        if (child.element != element) continue;
        SceneFields& part = parts.emplace_back(node, child);
        part.owner = owner;
        part.inList = true;
    }
    return parts;
}

// ---- Nodes

// The names below a node that has a component of its own ("is") are that component's, not its parent's.
static void Collect(const Node& node, std::string_view name, std::vector<Node*>& found) {
    for (const auto& child : node.children) {
        if (child->name == name) found.push_back(child.get());
        if (!child->ownNames) Collect(*child, name, found);
    }
}

static Node* Nearest(Node& from, std::string_view name) {
    if (name == ".") return &from;
    for (Node* at = &from; at; at = at->Parent()) {
        if (Node* found = at->Find(name)) return found;
        if (at->name == name) return at;
    }
    return nullptr;
}

std::vector<Node*> SceneFields::Nodes(std::string_view name, bool needed) {
    std::vector<Node*> found;
    if (const std::string* others = Attribute(name)) {
        for (const std::string_view other : Split(*others, '|'))
            if (!found.emplace_back(Nearest(node, other))) Fail(name, "there is no node '" + std::string(other) + "'");
        return found;
    }
    Collect(node, name, found);
    if (needed && found.empty()) Fail(name, "there is no node of this name");
    return found;
}

Node* SceneFields::OneNode(std::string_view name, bool needed) {
    const std::vector<Node*> found = Nodes(name, false);
    if (found.size() > 1) Fail(name, "there are several nodes of this name");
    if (needed && found.empty()) Fail(name, "there is no node of this name");
    return found.empty() ? nullptr : found[0];
}

// ---- Values

int SceneFields::EnumValue(std::string_view text, const EnumNames& names) {
    if (const auto exact = names.Value(text)) return *exact;
    const auto lower = [](char letter) { return std::tolower(uint8_t(letter)); };
    for (const auto& entry : names.entries)
        if (std::ranges::equal(entry.name, text, {}, lower, lower) || std::to_string(entry.value) == text)
            return entry.value;
    throw std::invalid_argument("'" + std::string(text) + "' is none of its values");
}

std::string SceneFields::WithSpacing(std::string_view text) {
    if (text.find('$') == text.npos) return std::string(text);
    std::string numbers;
    for (const std::string_view word : Split(text, ' '))
        numbers += (word.starts_with('$') ? std::to_string(Theme::Space(word.substr(1))) : std::string(word)) + " ";
    return numbers;
}

namespace {

// A text field that was filled from a key.
struct KeyedText {
    Ref<Component> owner;
    std::string* field;
    std::string key, last;

    void Read() { *field = last = localize ? localize(key) : key; }
    bool Over() const { return !owner || *field != last; }
};

std::vector<KeyedText> keyedTexts;

}  // namespace

void SceneFields::Read(std::string_view text, std::string& value) {
    if (!text.starts_with('@') || text.starts_with("@@")) {
        value = text.substr(text.starts_with('@'));
        for (size_t at; (at = value.find("\\n")) != value.npos;) value.replace(at, 2, "\n");
        return;
    }
    KeyedText keyed{owner, &value, std::string(text.substr(1)), ""};
    keyed.Read();
    if (inList) return;
    if (keyedTexts.size() == keyedTexts.capacity()) {
        std::erase_if(keyedTexts, std::mem_fn(&KeyedText::Over));
        keyedTexts.reserve(2 * keyedTexts.size());
    }
    keyedTexts.push_back(std::move(keyed));
}

void LanguageChanged() {
    std::erase_if(keyedTexts, std::mem_fn(&KeyedText::Over));
    for (KeyedText& keyed : keyedTexts) keyed.Read();
}
