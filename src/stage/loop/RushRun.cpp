#include "stage/loop/RushRun.h"

#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "progression/model/Deeds.h"
#include "rules/Bonus.h"
#include "rules/MonsterFormulas.h"
#include "rules/Relic.h"
#include "rules/RewardFormulas.h"
#include "rules/RushFormulas.h"
#include "stage/loop/ZTGame.h"

using Player = PlayerDataManager;

RushRun RushRun::Begin() {
    RushRun run;
    run.startStage = run.reachedStage = Player::GetStage();
    run.began = Timer::TimeString();
    run.Activate(Activation::Paid);
    return run;
}

const char* RushRun::Refusal(Activation activation) const {
    if (reachedStage >= Player::GetBestStage()) return "temp10";
    if (activation == Activation::Paid && TicketsLeft() < 1) return "temp11";
    return nullptr;
}

void RushRun::Activate(Activation activation) {
    const bool paid = activation == Activation::Paid;
    if (paid) tickets++;
    activations++;

    const uint64_t target = std::min(reachedStage + uint64_t(Utils::GetRushStageCnt()), Player::GetBestStage());
    for (; reachedStage < target; reachedStage++) {
        PassOver(reachedStage);
        (paid ? paidStages : freeStages)++;
    }
    QuarixAnalyticsManagerWrapper::LogStageRush();
    NewAppEvent::BreakthroughStart(activations, int(Skipped()));
}

void RushRun::PassOver(uint64_t stage) {
    if (ZTGame::IsBossStage(stage)) {
        tally.gold += Utils::GetBossGold(stage);
        tally.skillPoints += Utils::GetSkillPoint(stage);
        tally.exp += uint64_t(Utils::GetBossExp());
        return;
    }
    const int32_t monsters = Utils::GetWaveMonsterCnt(stage);
    tally.gold += Utils::GetStageGold(monsters, stage);
    tally.exp += uint64_t(monsters) * uint64_t(Utils::GetMonsterExp());
}

int32_t RushRun::TicketsLeft() const { return Player::GetPlayerData().rushCnt - tickets; }

void RushRun::TakeTickets() const {
    KZ::PlayerData& record = Player::GetPlayerData();
    if (record.rushCnt >= Utils::GetRushMaxCnt()) record.rushCoolStartTime = began;
    record.rushCnt -= tickets;
    Player::GetGamePlayData().rushCount += activations;
    Deeds::Count(Deed::rush_count, activations);
    Utils::UpdateRushCool();  // the HUD is about to come back
}

bool RushRun::RollFreeActivation() {
    return Bonus::Of(Relic::AutomaticRush).value * 10 > float(Random::Below(0, 1000));
}
