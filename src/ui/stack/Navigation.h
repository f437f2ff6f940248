// Controls that the navigator can lead the player to: <button with="Navigation" navigationKey="tab_hero"/>.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/Scene.h"

// On a control, or on a node that holds it.
class Navigation : public Component {
public:
    const Node& PlaceOfHand() const { return handPlace ? *handPlace.Get() : *node; }

    std::string navigationKey;
    Optional<Node> handPlace;  // the part of a large control where the hand covers nothing that is read
    SCENE(Component, navigationKey, handPlace)
};

// Makes the targets below it known by their keys. Windows need none: the popup stack registers theirs.
class NavigationHelper : public Component {
public:
    static void Register(const Node& root);         // hidden ones too; the first of a key wins
    static Navigation* Find(std::string_view key);  // or null

    void Created() override { Register(*node); }
};
