/*
 * Checks, prices and carries out what is done with relics, on the collection held by the player's
 * data; nothing is stored here. An action tests its conditions, pays, and changes the collection
 * in the callback given to Pay, so that a refused payment leaves it alone. Single level-ups spend
 * their stones directly instead. Changes to relics end with a notice to the stat system, and the
 * red dots are worked out from the same conditions and prices.
 */
#include "growth/model/RelicRules.h"

#include <algorithm>

#include "analytics/AppEventButton.h"
#include "analytics/AppEventManager.h"
#include "analytics/NewAppEvent.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/RelicStatSystem.h"
#include "rules/Bonus.h"
#include "rules/CostFormulas.h"
#include "rules/Price.h"
#include "rules/Relic.h"

namespace {

using Player = PlayerDataManager;
constexpr CurrencyType kStones = CurrencyType::REINFORCE_STONE;

RelicsDataSet& Collection() { return Player::GetRelicsDataSet(); }
bool HasStones(uint64_t amount) { return Player::GetCurrency(kStones) >= amount; }
Price InStones(uint64_t amount, const char* detail) {
    return {kStones, amount, "popup_relic", detail, TextKey::kNotEnoughRelicStones};
}

void CountButton(std::string_view button) {
    AppEventDataContainer::LogButtonInteractionDetail(button, "hero", "relics");
}

void LevelsChanged() {
    // The sums come before the notice, so that no listener works with those of the old levels.
    Collection().RefreshStatData();
    RelicStatSystem::OnUpdateEquipInfo();
}

}  // namespace

bool RelicRules::IsUnlocked() { return Player::GetGamePlayData().returningCount > 0; }

// ---- Drawing

uint64_t RelicRules::DrawPrice() { return uint64_t(Utils::GetNeedRelicCreateCnt(Collection().GetRelicCnt())); }

const RelicData* RelicRules::Draw() {
    // This test also guards the lines below: with the tier complete, CreateRandomRelic would
    // return an empty pointer, and the report reads the relic's id.
    if (Collection().IsMaxRelicGrade()) {
        Announce::Alert("Network_Error_Popup_title");
        return nullptr;
    }
    // The price depends on the number of relics owned. It is taken before the draw adds one, so
    // that the report names what was paid.
    const uint64_t price = DrawPrice();
    const RelicData* relic = nullptr;
    // The plain pointer stays good after the callback because the collection owns the relic.
    // CreateRandomRelic has already rebuilt the sums, so only the notice is left to send.
    if (!Pay(InStones(price, "buy_relic"), [&] { relic = Collection().CreateRandomRelic().get(); })) return nullptr;

    RelicStatSystem::OnUpdateEquipInfo();
    RefreshRedDots();
    CountButton("draw_relic");
    NewAppEvent::RelicEarned(relic->id, relic->level, Collection().relicGrade, price);
    if (Mission& mission = Player::GetGamePlayData().currentMission; mission.isValid) mission.OnUpdateCurrentValue();
    return relic;
}

// ---- Levels

uint64_t RelicRules::LevelUpPrice(const RelicsSpecData& row, int level) {
    // Level 0 is priced like level 1.
    return uint64_t(Utils::GetNeedRelicLevelUpCnt(std::max(level, 1), row.need_stone));
}

bool RelicRules::IsLevelUp(const RelicData& relic) {
    const RelicsSpecData* row = SpecDataManager::GetRelicSpecData(relic.id);
    // The row is tested first, since both the highest level and the price come from it.
    return row && relic.level < row->max_level && HasStones(LevelUpPrice(*row, relic.level));
}

// A held button buys hundreds of levels, so they are neither reported nor saved one by one.
bool RelicRules::LevelUp(RelicData& relic) {
    if (!IsLevelUp(relic)) return false;
    // The price must be read before the level rises, or the next level's price would be added to
    // `usedStone`.
    const uint64_t price = LevelUpPrice(*SpecDataManager::GetRelicSpecData(relic.id), relic.level);
    Player::UseCurrencyWithoutSave(kStones, price, {}, "popup_relic", "relic_level_up");
    relic.level++;
    // This running total is what ResetRefund later pays back.
    relic.usedStone += int(price);
    LevelsChanged();
    CountButton("level_up_relic");
    return true;
}

// ---- The tier

bool RelicRules::OffersGradeUp() { return Collection().relicGrade < MAX_GRADE && Collection().IsMaxRelicGrade(); }

uint64_t RelicRules::GradeUpPrice() {
    const int grade = Collection().relicGrade;
    // Each step has its own option: from tier 2 to 3 it is RELICS_UPGRADE_2. The last tier has
    // none and gives 0, which GradeUp takes as a refusal.
    return grade < MAX_GRADE ? uint64_t(SpecDataManager::GetOptionValue(Format("RELICS_UPGRADE_{0}", grade))) : 0;
}

int RelicRules::LastGradeStage() { return SpecDataManager::GetOptionValue("RELIC_GRADE_5_NEED_STAGE"); }

// With five tiers this holds from tier 4 on. It holds at tier 5 too, where OffersGradeUp already
// says no.
bool RelicRules::GradeUpNeedsStage() { return Collection().relicGrade >= MAX_GRADE - 1; }

bool RelicRules::GradeUpLacksStage() {
    return GradeUpNeedsStage() && Player::GetBestStage() < uint64_t(LastGradeStage());
}

bool RelicRules::GradeUp() {
    // A price of 0 means that no step is for sale, not that it is free.
    if (!OffersGradeUp() || GradeUpPrice() == 0) return false;
    if (GradeUpLacksStage()) {
        Announce::Alert(Format(ToLocalizedString("relics_grade_up"), LastGradeStage()), false);
        return false;
    }
    // A reference into the collection: after the payment it reads as the new tier, so the step
    // from 1 to 2 reports ArtifactB.
    int& grade = Collection().relicGrade;
    if (!Pay(InStones(GradeUpPrice(), "relic_grade_up"), [&] { grade++; })) return false;

    // A new tier changes both dots: there may be relics to draw again, and the next step has
    // another price.
    RefreshRedDots();
    if (grade == 2) AppEventManager::AttributionCustomEvent::ArtifactB();
    if (grade == 3) AppEventManager::AttributionCustomEvent::ArtifactA();
    return true;
}

// ---- The reset

bool RelicRules::CheckReset() {
    const bool raised = std::ranges::any_of(Collection().relicDatas, [](auto& relic) { return relic->level != 1; });
    if (!raised) Announce::Alert(TextKey::kNoRelicToReset);
    return raised;
}

uint64_t RelicRules::ResetRefund() {
    uint64_t stones = 0;
    for (const auto& relic : Collection().relicDatas)
        if (relic->level != 1) stones += uint64_t(relic->usedStone);
    return stones;
}

bool RelicRules::ResetLevel() {
    const auto reset = [] {
        // The refund must be summed before the loop, which sets the spent stones back to 0.
        const uint64_t refund = ResetRefund();
        // The relic is overwritten in place, so holders of its pointer see the reset. `usedStone`
        // is not named and so takes its default of 0.
        for (const auto& relic : Collection().relicDatas)
            if (relic->level != 1) *relic = {.id = relic->id, .level = 1};
        Player::AddReinforceStone(refund, "popup_hero", "reset_relics");
        LevelsChanged();
    };
    // The check stands first, so that no gems are asked for when there is nothing to reset.
    return CheckReset() && Pay({CurrencyType::GEM, kResetGems, "popup_relic", "reset_relics_level"}, reset);
}

// ---- The collection as a whole

bool RelicRules::IsRelicReinforceAvailable() {
    // Comparing counts is enough as long as no relic is listed twice; the draw and CreateAllRelics
    // add only relics that are not owned.
    return Collection().relicDatas.size() >= SpecDataManager::GetRelicsArray().size();
}

int RelicRules::TotalLevel() {
    int levels = 0;
    for (const auto& relic : Collection().relicDatas) levels += relic->level;
    return levels;
}

float RelicRules::AttackMultiplier() {
    const float multiplier = Bonus::Cached().relic_attack_damage_per_multiplier;
    // Without such a bonus the field is 0, and multiplying by that would wipe out the attack
    // share.
    return multiplier > 0 ? multiplier : 1;
}

float RelicRules::AttackPercent() { return Bonus::Of(Relic::AttackPercent).value * AttackMultiplier(); }

void RelicRules::RefreshRedDots() {
    const bool draw = IsUnlocked() && !Collection().IsMaxRelicGrade() && HasStones(DrawPrice());
    // This repeats the conditions of GradeUp, the stage included, so that the dot does not invite
    // to a step that would be refused.
    const bool upgrade = IsUnlocked() && OffersGradeUp() && !GradeUpLacksStage() && HasStones(GradeUpPrice());
    GameHost::SetNotification("hero/relics/draw", draw);
    GameHost::SetNotification("hero/relics/upgrade", upgrade);
    // The parent entry is lit when at least one of its two children is.
    GameHost::SetNotification("hero/relics", draw || upgrade);
}

void RelicRules::KeepRedDots(Mortal* host) {
    // The notice comes only with a later change, so the present state is set at once.
    RefreshRedDots();
    Player::OnUpdateCurrency.Add(host, [](CurrencyType type) {
        if (type == kStones) RefreshRedDots();
    });
}
