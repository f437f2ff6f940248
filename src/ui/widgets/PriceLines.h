// What the player owns of a currency and what something costs, each on a line that says so. The template ui/PriceLines.
#pragma once

#include "data/player/CurrencyType.h"
#include "engine/canvas/Widgets.h"

class PriceLines : public Component {
public:
    void Show(CurrencyType type, uint64_t price);  // the price in red if the player cannot pay it

private:
    std::vector<Image*> icons;
    Text *owned{}, *cost{};
    SCENE(Component, icons, owned, cost)
};
