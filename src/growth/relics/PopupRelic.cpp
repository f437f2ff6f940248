/*
 * Runs the relic tab: the list of owned relics, the tier, and the actions to draw, level up, raise
 * the tier and reset. The actions are decided by RelicRules, and a successful one leads to
 * UpdateView, which reads the player's records afresh. Raising the tier differs: while its effect
 * is on screen UpdateView returns at once, and the end of the effect does the refresh.
 */
#include "growth/relics/PopupRelic.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/scene/Template.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/RelicRules.h"
#include "growth/relics/CellRelic.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/Ticker.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(RelicBgGrade)
COMPONENT(PopupRelicInfo)
COMPONENT(PopupRelic)

namespace {

using Pictures = GameResourceManager;

constexpr const char* kGradeUpId = "RELICS_UPGRADE";
// How long the effect stays up, and so how long UpdateView is held back.
constexpr double kGradeUpSeconds = 2.35;

RelicsDataSet& Collection() { return PlayerDataManager::GetRelicsDataSet(); }

std::string AttackText(float percent) {
    return Format(ToLocalizedString("relics_attackPer_stats"), NumberText(percent, "N0"));
}

// The newest first.
std::vector<const RelicsSpecData*> OwnedRows() {
    std::vector<const RelicsSpecData*> rows;
    // Inserting at the front reverses the order of the records. A relic without a spec row is
    // skipped, so the list can be shorter than `relicDatas`.
    for (const auto& relic : Collection().relicDatas)
        if (const RelicsSpecData* row = SpecDataManager::GetRelicSpecData(relic->id)) rows.insert(rows.begin(), row);
    return rows;
}

}  // namespace

void RelicBgGrade::SetGrade(int tier) {
    background->sprite = Pictures::GetGradeBgIcon(tier);
    letter->sprite = Pictures::GetGradeAlfabatIcon(tier);
    letter->UseNativeSize();
}

void PopupRelicInfo::Shown() {
    txtTotalLevel->text = NumberText(RelicRules::TotalLevel(), "N0");
    txtAttackSum->text = AttackText(Bonus::Of(Relic::AttackPercent).value);
    const float multiplier = RelicRules::AttackMultiplier();
    // A multiplier of 1 changes nothing, so its line is hidden.
    txtMultiplier->node->SetActive(multiplier != 1);
    txtMultiplier->text =
        Format(ToLocalizedString("stat_relic_attack_damage_per_multiplier"), NumberText(multiplier, "#,##0.##"));
}

// ---- What the tab shows

void PopupRelic::Created() {
    SetUpList();
    buttonDraw->OnEventSubCurrency += [this](CurrencyButton&) { OnClickCreateRelic(); };
    buttonGradeUp->OnEventSubCurrency += [this](CurrencyButton&) { OnClickGradeUp(); };
    buttonInfo->onClick += [this] { relicInfo->Open(); };
    buttonCollection->onClick += [] { PopupManager::Open(PopupType::PopupRelicsCollection); };
    buttonReset->onClick += [this] { OnClickReset(); };
    buttonReinforce->onClick += OnClickRelicReinforce;
    PlayerDataManager::OnUpdateCurrency.Add(this, [this](CurrencyType type) {
        // Several stone changes in one frame are gathered into one refresh. A hidden tab ignores
        // them, since Shown refreshes it anyway.
        if (type == CurrencyType::REINFORCE_STONE && Active()) OncePerFrame(this, "stones", [this] { UpdateView(); });
    });
}

void PopupRelic::SetUpList() {
    // Both `count` and `bind` build the rows anew, so an index is valid only until the collection
    // changes; RefreshCell then has to reload the list.
    relicList->count = [] { return int(OwnedRows().size()); };
    relicList->bind = [this](Node& place, int index) {
        const RelicsSpecData& row = *OwnedRows().at(size_t(index));
        CellRelic* cell = place.Get<CellRelic>();
        cell->Init(row, Collection().GetRelicData(row.id).get());
        // The handler holds the cell, not the relic: OnClickLevelUp asks the cell for its id at
        // the press, which stays right after the place is bound to another row.
        cell->onLevelUp.Set([this, cell] { OnClickLevelUp(*cell); });
    };
}

void PopupRelic::UpdateView() {
    if (goGradeUpFx->ActiveSelf()) return;  // the new tier shows when its effect has ended
    RefreshCell();
    RefreshUI();
    RefreshStateUI();
}

void PopupRelic::RefreshCell() {
    goNoRelics->SetActive(Collection().GetRelicCnt() == 0);
    relicList->Reload();
}

void PopupRelic::RefreshUI() {
    const int tier = Collection().relicGrade;
    const int owned = Collection().GetRelicCnt(), total = SpecDataManager::GetRelicsSpecGradeAllCnt(tier);
    gradeNow->SetGrade(tier);
    txtAttack->text = AttackText(RelicRules::AttackPercent());
    txtOwned->text = Format("{0}/{1}", owned, total);
    // 3 of 8 relics fill the bar to 0.375. A tier without relics shows a full bar instead of
    // dividing by zero.
    sliderOwned->SetValue(total > 0 ? double(owned) / total : 1);
    sliderOwned->color = Pictures::GetGradeColor(tier);
    goAllRelics->SetActive(RelicRules::IsRelicReinforceAvailable());
    goReinforceLock->SetActive(!RelicRules::IsRelicReinforceAvailable());
}

// The draw while the tier lacks a relic; then the step to the next tier; at the end neither.
void PopupRelic::RefreshStateUI() {
    goDraw->SetActive(!Collection().IsMaxRelicGrade());
    buttonDraw->UpdateButton(RelicRules::DrawPrice());
    goGradeUp->SetActive(RelicRules::OffersGradeUp());
    // Leaves before the pictures of tier + 1 are looked up, which are needed only when a step is
    // offered.
    if (!RelicRules::OffersGradeUp()) return;

    const int tier = Collection().relicGrade;
    const bool lacksStage = RelicRules::GradeUpLacksStage();
    iconGradeNow->sprite = Pictures::GetGradeIcon(tier);
    iconGradeNext->sprite = Pictures::GetGradeIcon(tier + 1);
    gradeBefore->SetGrade(tier);
    gradeAfter->SetGrade(tier + 1);
    buttonGradeUp->UpdateButton(RelicRules::GradeUpPrice());
    // Comes after UpdateButton so that a missing stage has the last word on the button's state,
    // whatever the price.
    if (lacksStage) buttonGradeUp->commonButton->SetState(CommonButton::State::Disabled);
    goStage->SetActive(RelicRules::GradeUpNeedsStage());
    txtNeedStage->text = NumberText(RelicRules::LastGradeStage(), "N0");
    goStageReached->SetActive(!lacksStage);
    goStageNeeded->SetActive(lacksStage);
}

// ---- What the player does

void PopupRelic::OnClickCreateRelic() {
    const RelicData* drawn = nullptr;
    // Keeps the drawn relic for the reward below and reports success by its not being null. When
    // PaidAction fails, the method returns before `drawn` is used.
    const auto draw = [&] { return (drawn = RelicRules::Draw()) != nullptr; };
    if (!PaidAction(this, "sfx_item_spawn", draw, [this] { UpdateView(); })) return;

    // The list is newest first, so the relic just drawn is at index 0.
    relicList->ShowItem(0);
    RewardData reward;
    reward.itemType = eItemType::Relics;
    reward.itemIdx = drawn->id;
    GameUIManager::ShowReward(eRewardPopupType::Relics, ToLocalizedString(TextKey::kRelicFound), "", {reward});
}

void PopupRelic::OnClickLevelUp(CellRelic& cell) {
    const auto relic = Collection().GetRelicData(cell.RelicId());
    // A relic that is no longer in the collection makes the action fail instead of being
    // dereferenced.
    const auto levelUp = [&] { return relic && RelicRules::LevelUp(*relic); };
    PaidAction(this, "sfx_etc_levelup", levelUp, [this, &cell] {
        // The pulse starts before UpdateView reloads the list, while the cell still stands for the
        // levelled relic.
        cell.PlayLevelUp();
        UpdateView();
    });
}

void PopupRelic::OnClickGradeUp() {
    // A press during the effect is ignored, so tiers cannot be raised twice in one showing. No
    // refresh is passed to PaidAction, because PlayGradeUp does it at its end.
    if (!Tweens::Running(kGradeUpId) && PaidAction(this, "sfx_relic_gradeup", RelicRules::GradeUp)) PlayGradeUp();
}

void PopupRelic::PlayGradeUp() {
    // From here on UpdateView returns early, so a currency change cannot reveal the new tier too
    // soon.
    goGradeUpFx->SetActive(true);
    PopIn(gradeAfter->node, 0.5);
    const auto end = [this] {
        // Must come before UpdateView, which would otherwise return at its first test and leave
        // the old tier on screen.
        goGradeUpFx->SetActive(false);
        UpdateView();
        // A press that was to end the picture would draw a relic.
        if (Active() && node->GetAbove<PopupModel>()->IsOpened()) Input::IgnorePresses();
    };
    // OnClickGradeUp looks for this id to tell whether the effect is still running.
    After(kGradeUpSeconds, end).Id(kGradeUpId).For(this);
}

void PopupRelic::OnClickReset() {
    if (!RelicRules::CheckReset()) return;
    // Handed to the question window, so nothing is reset yet. On failure it returns false and
    // leaves the view and the power text untouched.
    const auto reset = [this] {
        if (!RelicRules::ResetLevel()) return false;
        UpdateView();
        PowerTextUI::UpdateLatestHeroForce();
        return true;
    };
    PopupAsk::AskFor({.title = ToLocalizedString(TextKey::kResetRelics),
                      .content = ToLocalizedString(TextKey::kResetRelicsQuestion),
                      .gems = RelicRules::kResetGems,
                      .refundLabel = ToLocalizedString(TextKey::kYouGetBack),
                      .refundIcon = Pictures::GetCurrencyIcon(CurrencyType::REINFORCE_STONE),
                      .refund = RelicRules::ResetRefund(),
                      .reset = reset});
}

void PopupRelic::OnClickRelicReinforce() {
    if (!RelicRules::IsRelicReinforceAvailable())
        return GameUIManager::ShowAlert("alert_relic_reinforce_not_available");
    // Closing comes first, or it would also close the window opened next.
    PopupManager::CloseAll();
    PopupManager::Open(PopupType::Reinforce);
}
