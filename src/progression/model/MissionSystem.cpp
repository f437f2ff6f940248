/*
 * Runs the chain of guide missions one step at a time. BeginStep stores a new Mission, and
 * RegisterValue binds it to its counter and to the OnRewarded hook. Changes arrive through the
 * counter's notice or through Recount and end in OnUpdateCurrentValue, which marks the mission
 * complete. Claim then pays for it, and on the way ProcessReward calls the hook that begins the
 * next step. Past the last step, update turns false and the chain rests.
 */
#include "progression/model/MissionSystem.h"

#include <algorithm>
#include <charconv>
#include <map>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/ProgressionRecords.h"
#include "rules/Rewards.h"

namespace {

using Player = PlayerDataManager;

constexpr int32_t kStepThatOpensTraining = 2;

std::unique_ptr<Subscription> counting;  // of the current mission, to the notice of its counter

// The first parameter doubles as the result: from_chars leaves it alone when the text holds no
// number.
int32_t NumberOr(int32_t unreadable, const std::string& text) {
    std::from_chars(text.data(), text.data() + text.size(), unreadable);
    return unreadable;
}

}  // namespace

void MissionSystem::InitializeSystem() {
    update = true;
    // A saved step below 1 counts as 1. It begins with first false, so counts from an earlier
    // session are not reset.
    const int32_t step = std::max(Player::GetCurrentMission().step, 1);
    if (step > SpecDataManager::LastMissionStep()) NewAppEvent::funnelLocked = true;
    BeginStep(step, false);
}

void MissionSystem::RefreshProcessReward() {
    if (update) RegisterValue(Player::GetCurrentMission(), false);
}

void MissionSystem::EndChain() {
    update = false;
    Player::GetOption().questOpened = true;
    OnChainEnded();
}

void MissionSystem::BeginStep(int32_t step, bool first) {
    counting.reset();
    OnRewarded = nullptr;
    // Stored even past the last step, so that InitializeSystem, finding such a step, ends the
    // chain again.
    Player::SetCurrentMission(Mission(step));
    if (step > SpecDataManager::LastMissionStep()) EndChain();
    else RegisterValue(Player::GetCurrentMission(), first);
}

void MissionSystem::RegisterValue(Mission& mission, bool first) {
    const int32_t step = mission.step;
    const MissionSpecData* row = SpecDataManager::GetMissionSpecData(step);
    if (!row) return;
    mission.missionDesc = row->object_key;
    const auto objective = ObjectiveOf(*row);
    if (!objective) return;

    // A row that cannot be read would hold the player up for ever: it is logged, and passed over.
    MissionCounter counter;
    if (!Faults::Guard("reading a mission", [&] { counter = MissionCounter::Begin(*objective, *row, first); }))
        return BeginStep(step + 1, true);

    mission.SubObjectStrings = counter.arguments;
    counting = std::make_unique<Subscription>();
    if (counter.changed) counter.changed->Add(counting.get(), [objective] { Recount(*objective); });
    // Captures the step and not the mission, which BeginStep replaces while the hook runs.
    OnRewarded = [step] { OnProcessReward(step); };
    mission.StartListen(counter.value, counter.target);
}

const MissionSpecData* MissionSystem::CurrentRow() {
    if (!update || !Player::playerData) return nullptr;
    const Mission& mission = Player::GetCurrentMission();
    // A mission without a getter has nothing to count, and is treated as having no row.
    return mission.GetCurrentValue ? SpecDataManager::GetMissionSpecData(mission.step) : nullptr;
}

void MissionSystem::Recount(Objective objective) {
    const MissionSpecData* row = CurrentRow();
    // A report of some other objective than the current one is dropped here.
    if (row && ObjectiveOf(*row) == objective) Player::GetCurrentMission().OnUpdateCurrentValue();
}

void MissionSystem::PassWhatIsOutOfReach() {
    const MissionSpecData* row = CurrentRow();
    if (row && IsOutOfReach(*row)) Player::GetCurrentMission().IsCompleted = true;
}

// ---- The claim

std::optional<RewardData> MissionSystem::RewardOf(const MissionSpecData& row) {
    const int32_t number = NumberOr(0, row.reward_param_1);
    if (number <= 0) return {};
    if (row.reward_key_1 == "gold") return {{eItemType::Gold, number}};
    if (row.reward_key_1 == "gem") return {{eItemType::Jewel, number}};
    if (row.reward_key_1 == "vipPoint") return {{eItemType::VipPoint, number}};
    // The first parameter names the piece and the second its grade, 1 if unreadable; the count is
    // fixed at 1.
    if (row.reward_key_1 == "equipment") return {{eItemType::Eq, 1, number, NumberOr(1, row.reward_param_2)}};
    return {};
}

bool MissionSystem::Claim() {
    const MissionSpecData* row = CurrentRow();
    Mission& mission = Player::GetCurrentMission();
    if (!row || !mission.IsCompleted || !mission.isValid) return false;
    // Copied before ProcessReward moves the chain on, since the reward, the analytics and the
    // event below still concern the claimed step.
    const int32_t step = mission.step;

    if (step == kStepThatOpensTraining) {
        Player::GetOption().reinforceOpened = true;
        OnTrainingOpened();
    }
    AppEventManager::MissionComplete();
    mission.ProcessReward();
    NewAppEvent::GuideMissionClear(step, row->reward_key_1, row->reward_param_1);
    if (const auto reward = RewardOf(*row)) GetReward(*reward, step);
    Player::saveCalled = true;
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::MissionComplete, step);
    return true;
}

void MissionSystem::OnProcessReward(int32_t step) {
    BeginStep(step + 1, true);
    SendAppEvent(step);
}

void MissionSystem::GetReward(RewardData reward, int32_t step) {
    const std::string source = "main", detail = Format("mission_{0}", step);
    if (reward.itemType == eItemType::Eq) Utils::GiveEquipment(reward.itemIdx, reward.grade, source, detail);
    else Utils::RewardPayments(reward, detail, source);
}

void MissionSystem::SendAppEvent(int32_t step) {
    using enum eFunnel;
    static const std::map<int32_t, eFunnel> funnel = {
        {2, SWORD_SKILL_2_MISSION_FINISHED}, {7, STAGE_9_MISSION_FINISHED},   {8, BOW_PROFICIENCY_4_MISSION_FINISHED},
        {12, DAGGER_EQUIP_MISSION_FINISHED}, {16, STAGE_22_MISSION_FINISHED}, {20, AUTO_PLAY_MISSION_FINISHED},
    };
    if (funnel.contains(step)) NewAppEvent::InitialLaunchFunnel(funnel.at(step));
}

// ---- The mission itself

void Mission::OnUpdateCurrentValue() {
    if (!MissionSystem::update || !GameHost::Initialized || !GetCurrentValue) return;
    // Once set, the flag outlasts a falling value: gold that is spent after the target was met
    // does not undo the mission.
    if (!IsCompleted && IsReached()) {
        OnReached();
        IsCompleted = true;
    }
    GameEventManager::SendEvent(GameEventManager::UIEvent::UpdateMission, this);
}

// The hook puts the next mission in this one's place and replaces itself, so it comes last, and a copy of it runs.
void Mission::ProcessReward() {
    if (!isValid) return;
    // Cleared before the hook runs, since afterwards the flags would be those of the next mission.
    isValid = IsCompleted = false;
    if (const auto onRewarded = MissionSystem::OnRewarded) onRewarded();
}
