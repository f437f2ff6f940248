/*
 * Remembers the lost health of one guardian at a time; wounds kept for another replace it.
 */
#include "progression/model/GuardianWounds.h"

#include <algorithm>

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/WaveSpecs.h"

using Player = PlayerDataManager;

int64_t GuardianWounds::Of(const WaveRewardSpecData& guardian) {
    const GamePlayData& play = Player::GetGamePlayData();
    const bool lasts = play.woundedGuardian == guardian.id && Player::GetReturnCnt() > 0;
    // At least 1 health is left to him: with hp 100, saved wounds of 150 count as 99.
    return lasts ? std::clamp<int64_t>(play.guardianWounds, 0, guardian.hp - 1) : 0;
}

void GuardianWounds::Keep(const WaveRewardSpecData& guardian, int64_t healthLost) {
    GamePlayData& play = Player::GetGamePlayData();
    play.woundedGuardian = guardian.id;
    play.guardianWounds = healthLost;
    Player::saveCalled = true;
}
