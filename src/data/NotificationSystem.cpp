/*
 * Keeps the tree of red dots and carries each change upward. Turning a dot on lights its
 * ancestors; turning one off puts out each ancestor in turn until one still has a lit child.
 * Ancestors give their notice before the dot itself does.
 */
#include "data/NotificationSystem.h"

#include <algorithm>

#include "engine/scene/Template.h"

COMPONENT(NotificationSystem)

Notification::Notification(Notification* parent) : parent(parent) {
    if (parent) parent->children.push_back(this);
}

void Notification::SetValue(bool on) {
    value = on;
    if (parent) on ? parent->SetValue(true) : parent->Reevaluate();
    OnUpdateValue();
}

// A dot that was put out above a lit one comes on again without a word, so its badge stays dark until the next news.
void Notification::Reevaluate() {
    if (std::ranges::any_of(children, &Notification::Value)) value = true;
    else SetValue(false);
}

void NotificationSystem::Created() {
    ins = this;
    for (const std::string& key : keys) Add(key, nullptr);
}

Notification* NotificationSystem::Add(std::string_view path, Notification* parent) {
    // An existing dot is kept as it is. Map nodes never move, so the pointers between parents and
    // children stay valid as the tree grows.
    return &nodes.try_emplace(std::string(path), parent).first->second;
}

std::vector<std::string> NotificationSystem::Lit() const {
    std::vector<std::string> paths;
    for (const auto& [path, dot] : nodes)
        if (dot.Value()) paths.push_back(path);
    return paths;
}

Notification* NotificationSystem::GetNotification(std::string_view path) {
    if (const auto found = nodes.find(path); found != nodes.end()) return &found->second;
    if (const size_t slash = path.rfind('/'); slash != path.npos) {
        // Missing ancestors are made first: "MainMenu/Posts/inbox" goes back to "MainMenu", then
        // adds "MainMenu/Posts" and the inbox below it.
        Notification* parent = GetNotification(path.substr(0, slash));
        return parent ? Add(path, parent) : nullptr;
    }
    if (!path.empty() && refusedKeys.emplace(path).second) Faults::Log("no red dot begins with " + std::string(path));
    return nullptr;
}
