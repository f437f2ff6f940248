/*
 * Shows the mission in progress, pays its reward on a click and leads the player towards what it
 * asks for. Events of the scene are passed to MissionSystem as objectives to recount, and an
 * UpdateMission event redraws the panel from the current row and record. A completed mission swaps
 * the progress for the reward button, unfolds the panel once and starts the wait for the pointing
 * hand. A claim redraws at once, so the next mission takes over the panel directly.
 */
#include "progression/missions/MissionUI.h"

#include "analytics/AppEventButton.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "engine/base/Clock.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/ProgressionRecords.h"
#include "skills/caster/SkillEntity.h"
#include "stage/hud/RushButton.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/Navigator.h"
#include "ui/rewards/RewardFace.h"
#include "ui/widgets/Motions.h"

COMPONENT(MissionUI)

constexpr double kSecondsUntilHand = 13;

// A word marked as a key is localized first, any other goes in as it is. There is room for two
// words, so SubObjectStrings must not hold more; a missing one stays empty.
static std::string Describe(const Mission& mission) {
    std::string arguments[2];
    for (size_t i = 0; const auto& [word, isKey] : mission.SubObjectStrings)
        arguments[i++] = isKey ? ToLocalizedString(word) : word;
    return Format(ToLocalizedString(mission.missionDesc), arguments[0], arguments[1]);
}

// Gold, jewels and equipment fly, and gold has its sound as well; a reward of another type, such
// as VipPoint, brings no effect here.
static void FlyToBars(const RewardData& reward, Node* from) {
    if (reward.itemType == eItemType::Gold) {
        ZTSound::PlaySingleSound("sfx_coin_get");
        GameUIManager::SpawnFXGet("gold", 10, from);
    }
    if (reward.itemType == eItemType::Jewel) GameUIManager::SpawnFXGet("gem", 10, from);
    if (reward.itemType == eItemType::Eq) GameUIManager::SpawnFXGet("equipment", 1, from, reward.itemIdx);
}

void MissionUI::RegisterEvent() {
    touchArea->onClick += [this] { Fold(); };
    navigateButton->onClick += [this] { OnClickNavigate(); };
    buttonReward->onClick += [this] { ProcessReward(); };
    GameEventManager::RegisterEventHandler(GameEventManager::UIEvent::UpdateMission, this,
                                           [this](auto&) { OnUpdateUI(); });
    MissionSystem::OnTrainingOpened.Add(this, BottomBar::UpdateTabs);
    MissionSystem::OnChainEnded.Add(this, [this] {
        Hide();
        GameUIManager::UpdateQuestButtonState();
    });
    // Put off until initialization, because RelayToMissions looks for the ZTGame instance.
    WhenInitialized(this, [this] { RelayToMissions(); });
}

// What counts for a mission and happens in the scene, which the rules do not know.
void MissionUI::RelayToMissions() {
    // The inner handler takes the objective by value, since it is called long after this method
    // has returned.
    const auto relay = [this](Notice<>& notice, Objective objective) {
        notice.Add(this, [objective] { MissionSystem::Recount(objective); });
    };
    relay(ZTGame::OnEventRebirth, Objective::returning_count);
    relay(ZTGame::OnEventClearStage, Objective::complete_dungeon);
    relay(GameUIManager::OnRushButtonClicked, Objective::rush);
    relay(GameUIManager::OnAutoButtonClicked, Objective::activate_auto_play);
    relay(SkillEntity::OnEventUseSkill, Objective::use_skill);
    relay(HeroEntity::OnWeaponChanged, Objective::swap_count);
    relay(HeroEntity::OnRefreshWeaponEquipInfo, Objective::equip_equipment);
    // This notice belongs to the instance, unlike the others of ZTGame above, so it needs one to
    // exist.
    if (ZTGame::ins) relay(ZTGame::ins->OnEventLevelUp, Objective::hero_level);
    // A weapon change has two handlers: the relay above recounts swap_count, and this one redraws
    // and may end the navigation.
    HeroEntity::OnWeaponChanged.Add(this, [this] { OnSwapped(); });
}

// Automatic play swaps too. The way to the other weapon begins or ends with it, and the hand there has been followed.
void MissionUI::OnSwapped() {
    OnUpdateUI();
    const Navigation* target = Navigator::ins->Current.Get();
    if (target && target->navigationKey == "main_swap") Navigator::ins->StopNavigate();
}

// A mission of a kind that this version does not know cannot be done, and must not keep the quests shut.
void MissionUI::Show() {
    if (MissionSystem::CurrentRow()) {
        node->SetActive(true);
        // Comes before the redraw, as it can change which mission is current. If no row is left
        // after it, OnUpdateUI returns without drawing.
        MissionSystem::PassWhatIsOutOfReach();
        OnUpdateUI();  // since the last stage, another weapon or the rebirth may have opened a way
    } else if (MissionSystem::update) {
        MissionSystem::EndChain();
    }
}

// ---- What it shows

void MissionUI::OnUpdateUI() {
    const MissionSpecData* row = MissionSystem::CurrentRow();
    if (!row) return;
    const Mission& mission = PlayerDataManager::GetCurrentMission();
    const bool complete = mission.IsCompleted;
    root->SetActive(true);
    SetReward(*row);
    msg->text = Describe(mission);
    val->text = Format("{0:,}/{1:,}", mission.GetCurrentValue(), mission.targetValue);
    for (Node* shown : {_goTextComplete, goFxComplte, buttonReward->node}) shown->SetActive(complete);
    for (Node* shown : {msg->node, progressRect}) shown->SetActive(!complete);
    // A mission without navigation keys gets no button, as there is nowhere to lead.
    navigateButton->node->SetActive(!complete && !GetNavigateionKeyList(*row).empty());
    // The exchange notes the step at its first redraw as complete, so the panel unfolds once for
    // each. If lastComplete is 6 and step 7 is complete, it unfolds; at the next redraw 7 equals
    // 7, and a panel folded by the player meanwhile stays folded.
    if (complete && std::exchange(lastComplete, mission.step) != mission.step) Unfold();
    _goNoti->SetActive(complete);
    RefreshHand(complete);
    UpdateProgressRect(mission);
    GameUIManager::UpdateQuestButtonState();
}

void MissionUI::SetReward(const MissionSpecData& row) {
    const auto reward = MissionSystem::RewardOf(row);
    rewardIcon->node->SetActive(reward.has_value());
    rewardDesc->node->SetActive(reward.has_value());
    if (!reward) return;
    rewardIcon->sprite = RewardFace::Of(*reward).icon;
    // Equipment is named by its localized text and VipPoint by a fixed word; other rewards show
    // their amount.
    if (reward->itemType == eItemType::Eq) rewardDesc->text = ToLocalizedString("eq_" + row.reward_param_1);
    else if (reward->itemType == eItemType::VipPoint) rewardDesc->text = "Vip";
    else rewardDesc->text = Utils::GetThousandCommaText(reward->cnt);
}

void MissionUI::UpdateProgressRect(const Mission& mission) {
    // The earlier run is stopped and the new one starts from the value now shown, so updates in
    // quick succession don't fight over the bar.
    Tweens::KillAll(progressBar->node);
    const auto get = [this] { return progressBar->Value(); };
    const auto set = [this](double share) { progressBar->SetValue(share); };
    Change(progressBar->node, get, set, mission.Progress(), 0.1).Curve(Ease::OutCirc).Real();
}

void MissionUI::RefreshHand(bool claimable) {
    if (!claimable) _goHandRoot->SetActive(false);
    // The count starts at 0 only from idle, so redraws of a claimable mission don't put the hand
    // off again and again. A mission that can't be claimed sets the timer idle and hides the hand.
    if (!claimable || _handTimer == kIdle) _handTimer = claimable ? 0 : kIdle;
}

void MissionUI::EveryFrame() {
    // Idle is tested first, so that an idle timer isn't advanced. Otherwise frame times add up
    // until they reach 13 seconds; then the hand appears and the timer goes idle, which ends the
    // work per frame.
    if (_handTimer == kIdle || (_handTimer += Clock::gameFrame) < kSecondsUntilHand) return;
    _goHandRoot->SetActive(true);
    _handTimer = kIdle;
}

void MissionUI::ShowNudge() {
    // A call while the nudge is still up is dropped, so its fades don't overlap. The node goes
    // inactive at the end of the second fade, which lets the next call through.
    if (nudge->node->ActiveSelf()) return;
    nudge->node->SetActive(true);
    FadeTo(nudge, 1, 0.1);
    FadeTo(nudge, 0, 0.1).Delay(2).OnEnd([this] { nudge->node->SetActive(false); });
}

// ---- What the player does

void MissionUI::ProcessReward() {
    // The row is taken before Claim, which can move the chain on: the reward that flies must be
    // the one of the mission just claimed.
    const MissionSpecData* row = MissionSystem::CurrentRow();
    if (!row || !MissionSystem::Claim()) return;
    if (const auto reward = MissionSystem::RewardOf(*row)) FlyToBars(*reward, rewardIcon->node);
    Pulse(root, 1.06, 0.06, 0.1);
    OnUpdateUI();  // the reward may be what the next mission asks for
    // If the next mission is complete already, the redraw leaves the old hand or count as it is.
    // This clears both after a claim.
    RefreshHand(false);
    AppEventDataContainer::LogButtonInteractionDetail("claim_mission_reward", "main_ui", "mission");
}

void MissionUI::OnClickNavigate() {
    AppEventDataContainer::LogButtonInteractionDetail("navigate_mission", "main_ui", "mission");
    const MissionSpecData* row = MissionSystem::CurrentRow();
    if (!row) return;
    // A rush mission is led by its own button instead of the navigator's key list.
    if (ObjectiveOf(*row) == Objective::rush) RushButton::LeadThere();
    else Navigator::ins->StartNavigate(GetNavigateionKeyList(*row));
}

void MissionUI::Fold() {
    ZTSound::PlaySingleSound("sfx_click");
    SetFolded(!fold);
}

// Folded, only the reward is left, and a tap on that unfolds it too.
void MissionUI::SetFolded(bool folded) {
    // Returns if nothing changes. Without this, a repeated call would shift the width of the touch
    // area once more.
    if (std::exchange(fold, folded) == folded) return;
    arrowIcon->node->scale.x = fold ? -1 : 1;
    // The width changes by that of the reward icon, relative to what it is now. With an icon of
    // 60, an area of 200 grows to 260 when folded and returns to 200 when unfolded.
    touchArea->node->SetWidth(touchArea->node->box->size.x + (fold ? 1 : -1) * rewardIcon->node->box->size.x);
    details->SetActive(false);

    Tweens::KillAll(node);
    const auto get = [this] { return root->box->size.x; };
    const auto set = [this](double width) { root->SetWidth(width); };
    // The details stay hidden while the width changes. fold is read when the run ends, not when it
    // starts, so they come back only if the panel is unfolded by then.
    Change(node, get, set, fold ? foldedWidth : unfoldedWidth, 0.2).Curve(Ease::OutCirc).Real().OnEnd([this] {
        details->SetActive(!fold);
    });
}
