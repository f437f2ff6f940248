// One showing of the reward window, with all that belongs to it, so that it can wait in the queue: docs/windows.md.
#pragma once

#include <any>
#include <functional>
#include <string>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/drawing/Sprite.h"

// What a feature adds to a showing: a template whose root is a RewardPanelOf<T>, and the T that it shows.
struct RewardExtra {
    std::string templateName{};  // empty: nothing is added
    std::any subject{};
};

struct RewardShowing {
    eRewardPopupType type = eRewardPopupType::Shop;
    std::string title{}, subTitle{};
    std::vector<RewardData> rewards{};  // already granted
    std::function<void()> onClosed{};

    Sprite picture{};     // the cage of a Pet showing, the boss of a WaveBossClear
    RewardExtra panel{};  // below the rewards: a title, the banner of a card set
    // Offered once the effects have ended and the finger rests. A showing with the same buttons then refills the window
    // and does not wait.
    RewardExtra buttons{};
};
