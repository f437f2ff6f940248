// The mission bar, the quests and the rewards for coming back.
#include "Windows.h"
#include "core/GameEventManager.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/QuestSystem.h"
#include "ui/frame/GameUIManager.h"

namespace {

using Player = PlayerDataManager;

void BeginMission(int32_t step) {
    Player::SetCurrentMission(Mission(step));
    MissionSystem::InitializeSystem();
    GameUIManager::GetMissionUI()->Show();
}

void InspectEveryMission() {
    for (int32_t step = SpecDataManager::LastMissionStep(); step > 0; step--) {
        BeginMission(step);
        Script::Run("run 0.05\ninspect");
    }
}

// Until the hand shows where to claim.
void FinishMission() {
    BeginMission(1);
    Mission& mission = Player::GetCurrentMission();
    mission.IsCompleted = true;
    GameEventManager::SendEvent(GameEventManager::UIEvent::UpdateMission, &mission);
    Script::Run("until _goHandRoot 15\nrun 1");
}

void OpenQuestsUnderWay() {
    Player::GetOption().questOpened = true;
    QuestSystem::OnNormalMonsterKillCountAdded(4321);
    QuestSystem::OnReinforceValueAdded(50);
    QuestSystem::OnRushCountAdded(3);
    QuestSystem::OnDungeonEnterCountAdded(1);
    std::vector<RewardData> unshown;
    for (int claims = 0; claims < 2; claims++) QuestSystem::Regular(eQuestGroup::Daily).at(0)->ProcessReward(&unshown);
    PopupManager::Open(PopupType::Quest);
}

void ComeBack() {
    BeginMission(SpecDataManager::LastMissionStep());
    Player::GetPlayerData().lastLoginTimeStr = Timer::TextAfter(-9 * 3600);
    OfflineRewardSystem::ProcessReward();
    Script::Run("run 2");
}

const Views views{
    {"MissionBar", InspectEveryMission, View::kNewRecord},
    {"MissionBar_Done", FinishMission, View::kNewRecord},
    {"MissionBar_Folded", [] { BeginMission(1), Script::Run("run 0.1\ntap missionUI/touchArea"); }, View::kNewRecord},
    {"Quest_UnderWay", OpenQuestsUnderWay},
    {"OfflineProgress", ComeBack},
    {"OfflineProgress_Info", [] { ComeBack(), Script::Run("tap toastPopupButton"); }},
};

}  // namespace
