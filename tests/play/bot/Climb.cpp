#include "Climb.h"

#include "Hands.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/Rebirth.h"
#include "rules/RushFormulas.h"
#include "rules/TimingFormulas.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"

using Player = PlayerDataManager;

static constexpr int32_t kPatience = 4;  // failures
static constexpr uint64_t kShortestRush = 15;

static int32_t Tickets() { return Player::GetPlayerData().rushCnt; }

bool Climb::IsStuck() {
    const int32_t failures = Player::GetGamePlayData().wavefailCount;
    if (std::exchange(furthest, Player::GetNowBestStage()) != furthest) failuresThen = failures;
    return failures - failuresThen >= kPatience;
}

bool Climb::IsBackAfter(double secondsAway) {
    constexpr double kStagesFoughtAgain = 150;
    constexpr int32_t kTicketsAwaited = 3;
    const double idled = std::min(secondsAway, OfflineRewardSystem::kLongestSeconds) / Utils::GetOfflineStageSec();
    const int32_t tickets =
        std::min(Tickets() + int32_t(secondsAway) / Utils::GetRushCoolTime(), Utils::GetRushMaxCnt());
    const int32_t inNextSession = secondsAway > 0 ? kTicketsAwaited : 0;
    const double rushed = (tickets + inNextSession) * Utils::GetRushStageCnt();
    return double(Utils::RebirthStartStage()) + idled + rushed + kStagesFoughtAgain >= double(Player::GetBestStage());
}

bool Climb::TryRebirth() {
    if (!CvsInGame::IsRebirthButtonShown() || !Rebirth::IsAllowed() || !ZTGame::ins->Rebirth()) return false;
    Hands::WaitUntil([] { return !ZTGame::rushLock; }, 20);
    return true;
}

bool Climb::TryRush() {
    const uint64_t behind = Player::GetBestStage() - std::min(Player::GetStage(), Player::GetBestStage());
    if (Player::GetReturnCnt() == 0 || Tickets() < 1 || behind < kShortestRush) return false;
    ZTGame::ins->Rush();
    Hands::Wait(2.5);
    const auto step = uint64_t(Utils::GetRushStageCnt());
    int32_t further = Tickets() - 1;  // the rush takes them when it ends
    for (uint64_t covered = step; covered + kShortestRush <= behind && further-- > 0; covered += step)
        if (!Hands::Tap("goBtn")) break;
    return true;
}
