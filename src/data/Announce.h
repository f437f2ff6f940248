// How a rule tells the player something without knowing a screen. GameUIManager listens, and shows it.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "data/RewardShowing.h"
#include "data/TextKeys.h"
#include "engine/base/Notice.h"

namespace Announce {

inline Notice<std::string_view, bool, float> OnAlert;
inline Notice<const RewardShowing&> OnReward;

// A toast. It takes the place of the one before it; `intervalTime` holds it longer.
inline void Alert(std::string_view key, bool isLocalizedKey = true, float intervalTime = 0) {
    OnAlert(key, isLocalizedKey, intervalTime);
}

// Shows rewards that are already granted, as soon as the reward window is free.
inline void Reward(const RewardShowing& showing) { OnReward(showing); }
inline void Reward(eRewardPopupType type, const std::string& title, const std::string& subTitle,
                   const std::vector<RewardData>& rewards, const std::function<void()>& closed = {}) {
    OnReward({type, title, subTitle, rewards, closed});
}

}  // namespace Announce
