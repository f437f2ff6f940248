#include "progression/model/GuardianWounds.h"

#include <algorithm>

#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/WaveSpecs.h"

using Player = PlayerDataManager;

int64_t GuardianWounds::Of(const WaveRewardSpecData& guardian) {
    const GamePlayData& play = Player::GetGamePlayData();
    return play.woundedGuardian == guardian.id ? std::max<int64_t>(play.guardianWounds, 0) : 0;
}

void GuardianWounds::Keep(const WaveRewardSpecData& guardian, int64_t healthLost) {
    if (Player::GetReturnCnt() == 0) return;
    GamePlayData& play = Player::GetGamePlayData();
    play.woundedGuardian = guardian.id;
    play.guardianWounds = healthLost;
    Player::saveCalled = true;
}
