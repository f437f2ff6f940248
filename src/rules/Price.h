// What a rule asks of the player before it changes something.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "data/TextKeys.h"
#include "data/player/CurrencyType.h"

struct Price {
    CurrencyType currency = CurrencyType::GEM;
    uint64_t amount = 0;
    std::string at, detail;                         // the place in the game, for the reports
    std::string refusal = TextKey::kNotEnoughGems;  // the alert for a balance that is too low; empty: none
};

// Takes the price and runs `change`, before the spending is reported and saved. False: the balance is too low, and
// nothing has changed.
bool Pay(const Price& price, const std::function<void()>& change = {});
