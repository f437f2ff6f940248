/*
 * Moves the hero from stage to stage and lets the rest of the game follow. AddStage and SetStage
 * both write the current stage first, then raise the best of this run and the overall best, as
 * both are compared with it. The open checks compare the best stage with an unlock stage and set a
 * flag in the options, so that a tab opens once. AddExp turns experience into levels, one at a
 * time.
 */
#include <algorithm>
#include <utility>

#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/GameEventManager.h"
#include "core/Timer.h"
#include "core/Truncate.h"
#include "data/GameHost.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/Costumes.h"
#include "net/protocol/NetRequests.h"
#include "progression/model/PostHandler.h"
#include "progression/model/RankingDataManager.h"
#include "rules/PassSteps.h"
#include "rules/TimingFormulas.h"
#include "shop/model/VipStatSystem.h"

namespace Attribution = AppEventManager::AttributionCustomEvent;

namespace {

constexpr int32_t kShopDialogue = 26, kCardDialogue = 53;  // the tutorial's steps that introduce them

void ReportMilestone(uint64_t from, uint64_t to) {
    static constexpr std::pair<uint64_t, Attribution::Milestone> kMilestones[] = {
        {200, Attribution::StageClear200}, {400, Attribution::StageClear400},   {600, Attribution::StageClear600},
        {800, Attribution::StageClear800}, {1000, Attribution::StageClear1000},
    };
    // Takes the first milestone that was passed: from 199 to 200 reports 200, and from 150 to 450
    // also reports just 200.
    for (const auto& [stage, report] : kMilestones)
        if (from < stage && stage <= to) return report();
}

bool RaiseRunBest(KZ::PlayerData& record) {
    if (record._stageObscured <= record._nowBestStageObscured) return false;
    // Told before the field is overwritten, since it is given the old best and the new one.
    MonsterCardSystem::OnUpdateNowBest(record._nowBestStageObscured, record._stageObscured, true);
    record._nowBestStageObscured = record._stageObscured;
    return true;
}

bool RaiseBest(KZ::PlayerData& record) {
    const uint64_t from = record._bestStageObscured, to = record._stageObscured;
    if (to <= from) return false;
    // One report for each new stage: a best that goes from 10 to 13 reports 11, 12 and 13.
    for (uint64_t stage = from; stage < to; stage++) NewAppEvent::UpdateBestStageAppEvent(stage + 1);
    record._bestStageObscured = to;
    // Holds on the step in which the best reaches or jumps over that stage. What was held back is
    // credited before the VIP stats are worked out again.
    if (const uint64_t vipStage = LaddersStage(); from < vipStage && vipStage <= to) {
        record.vipInfo.CreditHeldBack();
        VipStatSystem::OnUpdateVipStats();
    }
    return true;
}

void PostRankingScore(uint64_t best) {
    if (!RankingDataManager::Instance || RankingDataManager::IsMatch(Enum_RankingType::global) ||
        best < RankingDataManager::DEF_RankingStartStage)
        return;
    // The class comes from the first weapon, else the second, else it is 1; the costumes sent are
    // those listed for that class.
    const auto weapon = PlayerDataManager::Weapon1() ? PlayerDataManager::Weapon1() : PlayerDataManager::Weapon2();
    const int32_t weaponClass = weapon ? int32_t(weapon->weaponClass) : 1;
    const auto& costumes = PlayerDataManager::GetSkinDataSet().GetEqSkinIdxList(weaponClass);
    NetPostRankingScore::Request(best, weaponClass, {costumes.begin(), costumes.end()});
}

void AnnounceLevel(int32_t level) {
    using namespace AppEventManager::AttributionCustomEvent;
    static constexpr std::pair<int32_t, Milestone> kMilestones[] = {{3, Level3},   {5, Level5},   {6, Level6},
                                                                    {20, Level20}, {30, Level30}, {60, Level60}};
    QuarixAnalyticsManagerWrapper::LogPlayerLevelUp();
    // Tests for equality, so each level must be announced by itself. AddExp does so, and no
    // milestone is skipped.
    for (const auto& [at, milestone] : kMilestones)
        if (at == level) milestone();
    if (level == Costumes::UnlockLevel()) GameHost::SetNotification(Costumes::kRedDot, true);
    GameHost::OnLevelUp();
}

}  // namespace

uint64_t PlayerDataManager::GetStage() {
    uint64_t& stage = GetPlayerData()._stageObscured;
    // A stage of 0 is written back as 1, so reading can change the record.
    return stage = std::max<uint64_t>(stage, 1);
}

void PlayerDataManager::AddStage(uint64_t count) {
    KZ::PlayerData& record = GetPlayerData();
    ReportMilestone(record._stageObscured, record._stageObscured + count);
    record._stageObscured += count;
    if (RaiseRunBest(record)) {
        LastStageClearTimeInCurrentSession = Timer::Time();
        QuarixAnalyticsManagerWrapper::LogBestStgae();
    }
    if (RaiseBest(record)) {
        record.petQuestDataSet.UpdateLevel();
        PostRankingScore(record._bestStageObscured);
        OnUpdateBestStage();
    }
    OnEventAddStage();
    saveCalled = true;
}

void PlayerDataManager::SetStage(uint64_t stage) {
    KZ::PlayerData& record = GetPlayerData();
    record._stageObscured = std::max<uint64_t>(stage, 1);
    RaiseRunBest(record);
    // Unlike AddStage, this posts no ranking score and asks for no save; OfflineRewardSystem::Take
    // sets saveCalled itself.
    if (RaiseBest(record)) OnBestStageSet();
    OnEventAddStage();
}

void PlayerDataManager::SetStageCheat(uint64_t stage) {
    KZ::PlayerData& record = GetPlayerData();
    record._stageObscured = record._nowBestStageObscured = record._bestStageObscured = std::max<uint64_t>(stage, 1);
}

void PlayerDataManager::MonsterCardOpenCheck() {
    if (GetOption().monsterCardOpened || GetBestStage() < MonsterCardSystem::FirstRewardStage()) return;
    // Set before the events go out, so a check that runs during them returns at once.
    GetOption().monsterCardOpened = true;
    if (!CheckDialogueHistory(kCardDialogue)) {
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::UnlockMonsterCard);
        Attribution::MonsterCardUnlock();
    }
    OnTabOpened();
}

void PlayerDataManager::ShopOpenCheck() {
    // The best stage must lie beyond the unlock stage here, while for pets it need only reach it:
    // with 50 for both, the shop opens at 51 and the pets at 50.
    if (GetOption().shopOpened || int64_t(GetBestStage()) <= Utils::GetShopUnlockStage()) return;
    GetOption().shopOpened = true;
    OnShopOpened();
    Attribution::ShopOpen();
    if (PostHandler::AnyWaiting()) GameHost::SetNotification(kInboxDot, true);
    if (!CheckDialogueHistory(kShopDialogue)) GameEventManager::SendEvent(GameEventManager::TriggerEvent::UnlockShop);
    OnTabOpened();
}

void PlayerDataManager::PetOpenCheck() {
    // The best of this run counts as well, and the flag keeps the starter cage from being given
    // twice.
    if (GetOption().petOpened || int64_t(std::max(GetBestStage(), GetNowBestStage())) < Utils::GetPetUnlockStage())
        return;
    GetOption().petOpened = true;
    AddPetBox(kStarterCage, "");
    OnTabOpened();
}

// ---- The hero's level

bool KZ::PlayerData::AddExp(float addExp) {
    exp += Truncate<int32_t>(ExpFigure * addExp);
    const int64_t need = GetNeedExp();
    if (exp < need) return false;
    // The surplus waits for the next call: with 250 points and a need of 100, one level is gained
    // and 150 points are left.
    exp -= need;
    // At the cap the points are still used up and the answer is still true, but no level is
    // announced.
    if (const int32_t cap = MaxHeroLevel(); obscuredlevel >= cap) obscuredlevel = cap;
    else AnnounceLevel(++obscuredlevel);
    return true;
}
