/*
 * Keeps one table of controls by key, filled from node trees and shared by all scenes. An entry
 * whose reference gives null counts as absent, so a later control may take over its key.
 */
#include "ui/stack/Navigation.h"

#include <map>

#include "engine/scene/Template.h"

COMPONENT(Navigation)
COMPONENT(NavigationHelper)

static std::map<std::string, Ref<Navigation>, std::less<>> targets;

void NavigationHelper::Register(const Node& root) {
    for (Navigation* target : root.GetBelow<Navigation>())
        if (!target->navigationKey.empty() && !Find(target->navigationKey)) targets[target->navigationKey] = target;
}

Navigation* NavigationHelper::Find(std::string_view key) {
    const auto found = targets.find(key);
    return found == targets.end() ? nullptr : found->second.Get();
}
