// For developers: shows the game clock, and the seconds to the next refill and the count of one dungeon's tokens.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/Scene.h"

class PeriodicItem;
class Text;

class PeriodicItemView : public Component {
public:
    void EveryFrame() override;

    std::shared_ptr<PeriodicItem> periodicItem;  // empty: the player's tokens of `key`

private:
    Text* remainedTime{};
    std::string key;
    SCENE(Component, remainedTime, key)
};
