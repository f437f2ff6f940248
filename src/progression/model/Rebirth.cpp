#include "progression/model/Rebirth.h"

#include <algorithm>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/ReinforceStatSystem.h"
#include "progression/model/Deeds.h"
#include "progression/model/TutorialProgress.h"
#include "rules/RewardFormulas.h"
#include "rules/RushFormulas.h"
#include "shop/model/SeasonPass.h"

namespace {

using Player = PlayerDataManager;

void CountRebirth() {
    Player::GetPlayerData().SetReturnTime(Rebirth::WaitSeconds());
    Player::AddReturnCnt(1);
    AppEventManager::AttributionCustomEvent::Return();
    Player::GetGamePlayData().returningCount++;
    Deeds::Count(Deed::returning_count);
    Utils::AddSeasonPoint(eSeasonQuestType::Return, 1, int(eStageType::Wave));
    Player::GetGamePlayData().repeatableReturningCount++;
}

void GiveUpGoldAndTraining() {
    Player::SetGold(0);
    ReinforceDataSet& set = Player::GetReinforceDataSet();
    for (ReinforceData* stat : {&set.attack_damage, &set.skill_damage, &set.hp, &set.defense, &set.hp_recover_rate})
        stat->Levelreset();
    ReinforceStatSystem::OnUpdateEquipInfo();
}

}  // namespace

uint64_t Rebirth::StopAtWall(uint64_t stage, uint64_t advance) {
    return stage < kWall && Player::GetReturnCnt() == 0 ? std::min(advance, kWall - stage) : advance;
}

int32_t Rebirth::WaitSeconds() { return SpecDataManager::GetOptionValue("RETURN_WAIT_TIME"); }

uint64_t Rebirth::MinimumStage() { return SpecDataManager::GetStageOption("MIN_STAGE_FOR_RETURINING"); }

bool Rebirth::IsFarEnough() { return Player::GetNowBestStage() >= MinimumStage(); }

bool Rebirth::IsWaiting() { return Player::GetPlayerData().GetReturnTime() > Timer::Time(); }

uint64_t Rebirth::Stones() { return Utils::GetRebirthStone(Player::GetNowBestStage()); }

bool Rebirth::IsKnown() { return Player::CheckDialogueHistory(Dialogue::kRebirth) || Player::GetReturningCount() > 0; }

bool Rebirth::IsLessonDue() {
    const bool wasBeaten = Player::GetGamePlayData().wavefailCount >=
                           SpecDataManager::GetOptionValue("HERO_DEAD_COUNT_FOR_RETURNING_TUTORIAL");
    return !IsKnown() && Player::GetBestStage() >= (wasBeaten ? kWall : kWall + 1) &&
           Player::GetStage() >= SpecDataManager::GetStageOption("NOT_STAGE_DOWN_LIMIT");
}

void Rebirth::Perform() {
    const uint64_t stones = Stones(), start = Utils::RebirthStartStage();
    AppEventManager::ReturningStage(Player::GetStage());
    CountRebirth();
    GiveUpGoldAndTraining();
    Player::AddReinforceStone(stones, "popup_rebirth", "rebirth");
    Player::GetPlayerData()._nowBestStageObscured = start;
    Player::SetStage(start);
    Player::AddDialogueHistory(Dialogue::kRebirth);  // the lessons that follow it wait for that
    NewAppEvent::ReturnStart();
    GameHost::ForceSaveUserData();
}
