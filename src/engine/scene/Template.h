// Builds nodes from XML templates: docs/templates.md. COMPONENT(PopupAsk), in the class's source file, makes the class
// known by its name.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

// Adds a hidden copy below `parent`. Throws with the file, the node and the field when something does not fit.
Node* BuildTemplate(const Blueprint& blueprint, Node& parent);

// Builds a node of a template once more, as the template has it, and hidden; without a parent beside the pattern.
Node* Clone(const Node* pattern, Node* parent = nullptr);
template <std::derived_from<Component> T>
T* Clone(const T* pattern, Node* parent = nullptr) {
    return Clone(pattern->node, parent)->template Get<T>();
}

// Shows just `count` of a cell and its clones beside it, making those that are missing, and returns them in order.
std::vector<Node*> ShowCells(Node* cell, size_t count);
template <std::derived_from<Component> T>
std::vector<T*> ShowCells(T* cell, size_t count) {
    std::vector<T*> cells;
    for (Node* shown : ShowCells(cell->node, count)) cells.push_back(shown->Get<T>());
    return cells;
}

// The game installs this for "@key" in templates; until then a key stands for itself.
inline std::function<std::string(std::string_view key)> localize;
void LanguageChanged();  // reads those texts again, unless code has set others since

// Fills the fields that the components of one node list with SCENE, and keeps track of what was read.
class SceneFields {
public:
    SceneFields(Node& node, const Blueprint& blueprint, const Blueprint* defaults = nullptr);

    // The call that SCENE makes.
    template <class... T>
    void operator()(const char* names, T&... fields) {
        [[maybe_unused]] std::string_view rest = names;
        (Fill(NextName(rest), fields), ...);
    }

    template <class T>
    void Fill(std::string_view name, T& value) {
        try {
            if (const std::string* text = Attribute(name)) Read(*text, value);
        } catch (const std::exception& error) {
            Fail(name, error.what());
        }
    }
    const std::string* Attribute(std::string_view name);
    bool WasRead(std::string_view name) const;
    void RefuseUnread() const;

    Component* owner = nullptr;  // of the fields that are being filled

private:
    template <class T>
    void Fill(std::string_view name, T*& field) {
        field = As<T>(name, OneNode(name, true));
    }
    template <class T>
    void Fill(std::string_view name, Optional<T>& field) {
        field = As<T>(name, OneNode(name, false));
    }
    template <class T>
    void Fill(std::string_view name, std::vector<T*>& field, bool needed = true) {
        field.clear();
        for (Node* found : Nodes(name, needed)) field.push_back(As<T>(name, found));
    }
    template <class T>
    void Fill(std::string_view name, OptionalList<T>& field) {
        Fill(name, field, false);
    }
    template <Record T>
    void Fill(std::string_view name, std::vector<T>& records) {
        std::vector<SceneFields> parts = Parts(name);
        if (!parts.empty()) records = std::vector<T>(parts.size());
        for (size_t i = 0; i < parts.size(); i++) {
            records[i].ListFields(parts[i]);
            parts[i].RefuseUnread();
        }
    }

    template <class T>
    T* As(std::string_view name, Node* found) {
        if constexpr (std::is_same_v<T, Node>) return found;
        else if (!found) return nullptr;
        else if (T* part = found->Get<T>()) return part;
        else FailWithout(name, typeid(T));
    }

    template <class T>
    void Read(std::string_view text, T& value) {
        if constexpr (NamedEnum<T>) {
            value = T(EnumValue(text, NamesOf(value)));
        } else if constexpr (kIsOptional<T>) {
            Read(text, value.emplace());
        } else if constexpr (kIsList<T>) {
            const auto parts = Split(text, '|');
            value = T(parts.size());
            const bool before = std::exchange(inList, true);
            for (size_t i = 0; i < parts.size(); i++)
                SetElement(value, i, [&](auto& element) { Read(parts[i], element); });
            inList = before;
        } else if constexpr (std::is_same_v<T, double> || std::is_same_v<T, Vec2> || std::is_same_v<T, Insets>) {
            Parse(WithSpacing(text), value);
        } else {
            ParseValue(text, value);
        }
    }
    void Read(std::string_view text, std::string& value);
    static int EnumValue(std::string_view text, const EnumNames& names);
    static std::string WithSpacing(std::string_view text);

    static std::string_view NextName(std::string_view& names);
    std::vector<Node*> Nodes(std::string_view name, bool needed);
    Node* OneNode(std::string_view name, bool needed);
    std::vector<SceneFields> Parts(std::string_view element);
    [[noreturn]] void Fail(std::string_view field, std::string_view why) const;
    [[noreturn]] void FailWithout(std::string_view field, const std::type_info& component) const;

    Node& node;
    const Blueprint& blueprint;
    const Blueprint* defaults;
    std::vector<std::string_view> readAttributes, readElements;
    bool inList = false;  // its elements may move, so their texts cannot follow the language
};

struct ComponentType {
    std::unique_ptr<Component> (*make)();
    bool (*includes)(const Component& component);  // it is of this class or of a subclass
    void (*fill)(Component& component, SceneFields& fields);
    unsigned hooks;

    template <class T>
    static ComponentType Of() {
        return {
            []() -> std::unique_ptr<Component> { return std::make_unique<T>(); },
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; },
            [](Component& component, SceneFields& fields) { SceneAccess::List(static_cast<T&>(component), fields); },
            kHooksOf<T>};
    }
};

namespace Components {
bool Register(std::string_view name, ComponentType type);
const ComponentType* Find(std::string_view name);
}  // namespace Components

#define COMPONENT(Type) \
    [[maybe_unused]] static const bool registered##Type = Components::Register(#Type, ComponentType::Of<Type>());
