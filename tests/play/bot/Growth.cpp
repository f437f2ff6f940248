// Training, skills, relics and mastery.
#include "Cheapest.h"
#include "Chores.h"
#include "Guide.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/MasteryTree.h"
#include "growth/model/RelicRules.h"
#include "growth/model/Training.h"
#include "rules/Relic.h"
#include "skills/model/SkillGrowth.h"

namespace {

using Player = PlayerDataManager;
using enum CurrencyType;

double WorthOf(const ReinforceData& training) {
    // Divides the price: attack_damage for 300 weighs 100, the same as hp for 200 or any other
    // training for 100.
    return training.key == "attack_damage" ? 3 : training.key == "hp" ? 2 : 1;
}

// Gathers the skills of both hands' weapon classes; an empty hand adds none. The pointers lead to
// the skills themselves, so levels and runes bought through them last.
std::vector<Skill*> SkillsInUse() {
    std::vector<Skill*> skills;
    for (const auto& weapon : {Player::Weapon1(), Player::Weapon2()})
        if (weapon) std::ranges::copy(Player::GetActiveSkillList(weapon->weaponClass), std::back_inserter(skills));
    return skills;
}

// The dear slots are left to those who pay.
void EquipRunes(Skill& skill) {
    constexpr uint64_t kCheapSlot = 100;
    for (Rune& rune : skill.runes) {
        // A slot is priced only when the rune is unlocked, not yet enabled and could not be
        // equipped without buying.
        if (rune.Locked() || rune.enabled || skill.TryEquipRune(rune)) continue;
        // The price must fit both bounds: with 60 gems the limit is 60, with 500 it is 100.
        if (SkillGrowth::RuneSlotPrice(skill) <= std::min(kCheapSlot, Chores::Balance(GEM)))
            SkillGrowth::BuyRuneSlot(skill, rune);
    }
}

double WorthOf(const RelicsSpecData& row) {
    using enum Relic;
    constexpr Relic kFavourites[] = {Attack,      AttackPercent,        Health,         HealthPercent,
                                     SkillDamage, BossDamage,           CriticalDamage, GoodWeaponAttackPercent,
                                     RushStages,  RebirthStonesPercent, Scrolls,        SkillStones};
    const auto isFavourite = [&](int effect) { return std::ranges::count(kFavourites, Relic(effect)) > 0; };
    // One favourite among the two effects is enough. Any other relic weighs more than three times
    // its price: 30 / 0.3 = 100.
    return isFavourite(row.stats_1) || isFavourite(row.stats_2) ? 1 : 0.3;
}

// Of the next relic, or of the tier that it belongs to. 0: there is none to be had now.
uint64_t PriceOfMoreRelics() {
    // Until the present grade is full the price is that of a draw. After that it is the next
    // tier's, if one is offered and the stage allows it.
    if (!Player::GetRelicsDataSet().IsMaxRelicGrade()) return RelicRules::DrawPrice();
    return RelicRules::OffersGradeUp() && !RelicRules::GradeUpLacksStage() ? RelicRules::GradeUpPrice() : 0;
}

void CollectRelics() {
    // The price is asked again on each turn, since a draw or a new tier changes it. A price of 0
    // ends the loop, and so does a failed purchase, which would otherwise repeat for ever.
    while (PriceOfMoreRelics() > 0 && PriceOfMoreRelics() <= Chores::Balance(REINFORCE_STONE))
        if (!(RelicRules::OffersGradeUp() ? RelicRules::GradeUp() : RelicRules::Draw() != nullptr)) return;
}

// While it saves up for more relics, only levels that cost little beside them; and none once the next tier is cheap
// beside all that levels have cost.
void RaiseRelics() {
    constexpr uint64_t kTiersInLevels = 5;
    // If the next tier costs 1000, levelling stops once a reset would refund 5000 or more.
    if (RelicRules::OffersGradeUp() && !RelicRules::GradeUpLacksStage() &&
        RelicRules::ResetRefund() >= kTiersInLevels * RelicRules::GradeUpPrice())
        return;
    constexpr double kShareOfSavings = 0.1;
    // If the next draw costs 1000, the limit is 100. It applies to the weighed price, so a
    // favourite may cost up to 100 but another relic only about 30. With nothing to save for, the
    // limit is kNotWanted.
    const double limit = PriceOfMoreRelics() > 0 ? kShareOfSavings * double(PriceOfMoreRelics()) : kNotWanted;
    const auto weighedPrice = [limit](const std::shared_ptr<RelicData>& relic) {
        const RelicsSpecData& row = *SpecDataManager::GetRelicSpecData(relic->id);
        const double price = double(RelicRules::LevelUpPrice(row, relic->level)) / WorthOf(row);
        return relic->level < row.max_level && price <= limit ? price : kNotWanted;
    };
    BuyCheapestFirst(Player::GetRelicsDataSet().relicDatas, weighedPrice,
                     [](const std::shared_ptr<RelicData>& relic) { return RelicRules::LevelUp(*relic); });
}

}  // namespace

void Chores::Train() {
    if (!Player::GetOption().reinforceOpened) return;
    // Training spends gold, so it also stands still while the guide wants gold gathered. The
    // mission to train is left to the guide's own taps.
    if (Guide::AsksFor(Objective::reinforce) || Guide::AsksFor(Objective::acheive_gold)) return;
    const int levels = BuyCheapestFirst(
        Player::GetReinforceDataSet().Trained(),
        [](const ReinforceData* training) { return double(training->GetLevelUpCost(GOLD)) / WorthOf(*training); },
        [](const ReinforceData* training) { return Player::TryLevelUpReinforceData(training->key, GOLD); });
    // One report covers the whole round, under this key whichever training rose, and there is none
    // if nothing was bought.
    if (levels > 0) Training::ReportLevelUps("attack_damage", false);
}

void Chores::TendSkills() {
    if (Player::GetBestStage() < SpecDataManager::GetStageOption("HERO_SKILL_TAB_UNLOCK_STAGE")) return;
    if (Guide::AsksFor(Objective::skill_level)) return;
    const auto weighedPrice = [](const Skill* skill) {
        // A skill at level 0 is not raised here, nor one that needs a card variant before it can
        // go on.
        const bool mayRise = skill->level > 0 && !skill->IsMaxLevel() && !skill->NeedsCardVariant();
        return mayRise ? double(skill->GetLevelUpCost()) : kNotWanted;
    };
    BuyCheapestFirst(SkillsInUse(), weighedPrice, [](Skill* skill) {
        return Balance(SKILL_STONE) >= skill->GetLevelUpCost() && SkillGrowth::LevelUp(*skill);
    });
    for (Skill* skill : SkillsInUse()) EquipRunes(*skill);
}

void Chores::TendRelics() {
    if (Player::GetReturnCnt() == 0 || Guide::AsksFor(Objective::gather_relics)) return;
    // New relics and tiers come before levels, so that levels get only what is left.
    CollectRelics();
    RaiseRelics();
}

void Chores::SpendMasteryPoints() {
    // Tab 4 has the first claim on the points. They are counted again before each tab, since the
    // one before may have used them up.
    for (const int tab : {4, 1, 2, 3}) {
        if (MasteryTree::FreePoints() <= 0 || MasteryTree::IsLocked(tab)) continue;
        // Each node is raised as far as it goes before the next is looked at. A refused level ends
        // the inner loop even if the node still counts as raisable.
        for (const MasteryTree::Row* node : MasteryTree::NodesOf(tab))
            while (MasteryTree::StateOf(*node) == MasteryTree::State::Raisable && MasteryTree::LevelUp(*node)) {
            }
    }
}
