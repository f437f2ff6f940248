/*
 * Raises cards by using up other held cards, either one chosen card or many in one run. Upgrade
 * gathers the exact materials for its card, raises it and removes them. AutoUpgrade takes the
 * filtered cards through LikeUpgrade grade by grade, handing it the rule for materials and the
 * actions as callbacks. Both finish in Conclude, which recomputes after the player's list has
 * changed.
 */
#include "cards/model/CardUpgrade.h"

#include "analytics/AppEventButton.h"
#include "cards/model/CardRecords.h"
#include "cards/model/MonsterCardSystem.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/PassPoints.h"
#include "rules/LikeUpgrade.h"

namespace Cards {
namespace {

using Player = PlayerDataManager;
using Run = LikeUpgrade<CardPtr>;

bool AreAlike(const MonsterCard& a, const MonsterCard& b) {
    return a.monsterType == b.monsterType && a.grade == b.grade && a.star == b.star;
}

// The lowest stars first, and those that have risen in this run last.
std::vector<CardPtr> Candidates(std::vector<CardPtr> cards, int grade, const Run& run) {
    std::erase_if(cards, [&](const CardPtr& card) { return card->grade != grade; });
    // Stable, so among equals the order of Sort holds and the preset's cards come first.
    std::ranges::stable_sort(cards, {},
                             [&](const CardPtr& card) { return std::pair(run.WasRaised(card), card->star); });
    return cards;
}

// Once for any number of upgrades, and only when the materials are gone.
void Conclude(int upgrades, const std::string& button) {
    MonsterCardSystem::Recompute();
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MonsterCardUpgrade, upgrades);
    AppEventDataContainer::LogButtonInteractionDetail(button, "monster_card", "upgrade");
}

}  // namespace

MonsterCard NextStep(const MonsterCard& card) {
    // Grade 2 with 3 stars leads to grade 3 with 1 star. Ask IsMaxValue first: a full SSS card
    // would give grade 7.
    if (card.star == MonsterCard::MAX_STAR) return {card.monsterType, card.grade + 1, 1};
    return {card.monsterType, card.grade, card.star + 1};
}

MonsterCard MaterialKind(const MonsterCard& card) {
    // An SSS card does not take its own kind: at grade 6 it needs cards of grade 5 with 3 stars,
    // whatever its own stars.
    if (card.grade == MonsterCard::MAX_GRADE) return {card.monsterType, card.grade - 1, MonsterCard::MAX_STAR};
    return {card.monsterType, card.grade, card.star};
}

int MaterialsNeeded(const MonsterCard& card) {
    if (card.grade < MonsterCard::MAX_GRADE) return int(kUpgradeMaterials);
    // Looked up by the stars that the card has now, not those it will get.
    return SpecDataManager::GetOptionValue(Format("SSS_CARD_STAR_UP_NEED_COUNT_{0}", card.star));
}

std::vector<CardPtr> MaterialsFor(const MonsterCard& card) {
    const MonsterCard kind = MaterialKind(card);
    std::vector<CardPtr> alike;
    for (const CardPtr& other : Player::GetMonsterCards())
        if (other.get() != &card && AreAlike(*other, kind)) alike.push_back(other);
    // Cuts the list to the need. A shorter list stays short, which tells the caller that materials
    // are missing; without the min, resize would fill it up with null pointers.
    alike.resize(std::min(alike.size(), size_t(MaterialsNeeded(card))));
    return alike;
}

bool Upgrade(const CardPtr& card) {
    if (card->IsMaxValue() || !card->CanSSSGradeUp() || !Contains(Player::GetMonsterCards(), card)) return false;
    // Gathered before the raise, since the kind and number needed follow from the card's present
    // grade and star.
    const std::vector<CardPtr> materials = MaterialsFor(*card);
    // The test for empty also refuses a need of 0, which would otherwise make the upgrade free.
    if (materials.empty() || std::ssize(materials) != MaterialsNeeded(*card)) {
        Announce::Alert("failed_to_upgrade_card");
        return false;
    }
    card->Upgrade();
    for (const CardPtr& material : materials) Player::RemoveMonsterCard(material);
    Conclude(1, "upgrade_monster_card");
    return true;
}

bool AutoUpgrade(Filter filter, int presetId) {
    std::vector<CardPtr> cards = Sort(filter, presetId);
    const auto mayConsume = [&](const CardPtr& target, const CardPtr& other) {
        // A card that reaches SSS stays among the candidates of its pass.
        return AreAlike(*target, *other) && !other->IsEquipped(presetId) && target->grade < MonsterCard::MAX_GRADE &&
               target->CanSSSGradeUp();
    };
    const auto consume = [&](const CardPtr& card) {
        Player::RemoveMonsterCard(card);
        // Later passes pick their candidates from this list, so a used card must leave it as well
        // as the player's data.
        std::erase(cards, card);
    };
    Run run({.mayConsume = mayConsume,
             .raise = [](const CardPtr& card) { card->Upgrade(); },
             .consume = consume,
             .risesAgain = true,
             .listsOnce = true});
    // Going upwards lets a card that reaches grade 2 in the first pass take part in the second.
    // SSS gets no pass of its own.
    for (int grade = 1; grade < MonsterCard::MAX_GRADE; grade++) run.Pass(Candidates(cards, grade, run));
    if (run.Upgrades() == 0) {
        Announce::Alert("auto_monster_card_upgrade_target_not_exist");
        return false;
    }

    std::vector<RewardData> results;
    for (const CardPtr& card : run.Results()) results.emplace_back(*card);
    Announce::Reward(eRewardPopupType::MonsterCard, ToLocalizedString("auto_upgrade_result"), "", results);
    Conclude(run.Upgrades(), "auto_upgrade_monster_card");
    return true;
}

}  // namespace Cards
