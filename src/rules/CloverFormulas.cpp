/*
 * Decides which clover slots are active, and on that rest both the experience they gain and the
 * game speed. The first four slots go by the end times in the player's record, the speed slot by
 * those four. A nonzero ad_remove in the hero's cached stats makes every slot active.
 */
#include "rules/CloverFormulas.h"

#include <algorithm>

#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/Bonus.h"
#include "rules/SkinSkill.h"

namespace {

// This slot has no time of its own: it runs while the four before it do.
constexpr int32_t kSpeedSlot = int32_t(CloverType::Game_speed);
constexpr SkinSkill kExpSkinSkills[] = {SkinSkill::FirstCloverExp, SkinSkill::SecondCloverExp,
                                        SkinSkill::ThirdCloverExp, SkinSkill::FourthCloverExp};

Clover& Clovers() { return PlayerDataManager::GetPlayerData().clover; }

}  // namespace

bool Utils::IsCloverActive(int32_t slot) {
    if (Bonus::Cached().ad_remove != 0) return true;
    if (slot != kSpeedSlot) return Clovers().GetBuffEndTimeSeconds(slot) > 0;
    // The recursion is one level deep, as none of these four is the speed slot.
    return std::ranges::all_of(std::array{0, 1, 2, 3}, IsCloverActive);
}

void Utils::CloverAddExp(int32_t exp) {
    for (int32_t slot = 0; slot <= kSpeedSlot; slot++) {
        if (!IsCloverActive(slot)) continue;
        // The skin table has no entry for the speed slot, which therefore gains the plain amount.
        // Elsewhere 10 points with a bonus of 25 percent make 12.5, cut to 12.
        const float factor = slot == kSpeedSlot ? 1 : 1 + Bonus::Of(kExpSkinSkills[slot]).Share();
        Clovers().AddExp(slot, Truncate<int32_t>(factor * float(exp)));
    }
}

bool Utils::CloverLevelUpCheck(int32_t slotIdx) {
    const CloverSpecData* reached = SpecDataManager::GetExpToCloverSpecData(slotIdx, Clovers().GetExp(slotIdx));
    return reached && reached->lv > Clovers().GetLevel(slotIdx);
}

float Utils::GetTimeScaleGameSpeed() {
    const float* speed = RowAt(SpecDataManager::gameSpeedList, PlayerDataManager::GetPlayerData().gameSpeedIdx);
    // Without a row for the chosen index the game runs at normal speed.
    return speed && IsCloverActive(kSpeedSlot) ? *speed : 1;
}
