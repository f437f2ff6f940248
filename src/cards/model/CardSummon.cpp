/*
 * Sells draws of cards for keys and pays out the mileage that they earn. A summon draws all its
 * cards before it asks for payment, and grants cards and mileage in the payment's callback, so a
 * failed draw costs nothing. MileageTarget gives the points that the next claim takes;
 * ClaimMileage draws one reward of that level, subtracts the points and raises the level until the
 * last. Both paths force a save once the player's data has changed.
 */
#include "cards/model/CardSummon.h"

#include "analytics/AppEventButton.h"
#include "cards/model/CardRecords.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "rules/Chance.h"
#include "rules/Price.h"
#include "rules/Rewards.h"

namespace Cards {
namespace {

using Player = PlayerDataManager;

// None when the tables cannot give all of them.
std::vector<MonsterCard> Draw(const MonsterCardPack& pack, int count) {
    const auto grades = CardOptions::PackProbs(pack.probability);
    const auto stars = CardOptions::StarProbs(kStarGroup);
    std::vector<MonsterCard> cards;
    while (std::ssize(cards) < count) {
        // Grade and star are drawn apart, so their odds multiply: 10 percent for the grade and 20
        // for the star make 2 percent for the pair.
        const auto* grade = Chance::Weighted(grades, &MonsterCardPackProbability::probability);
        const auto* star = Chance::Weighted(stars, &MonsterCardStarProbability::probability);
        if (!grade || !star) return {};
        cards.emplace_back(GetRandomMonsterCardType(grade->grade), grade->grade, star->starCount);
        // Catches a drawn type that has no row at this grade and star. The cards drawn so far are
        // dropped, so a summon of 20 never pays for 19.
        if (!cards.back().SpecData()) return {};
    }
    return cards;
}

void SayKeysAreMissing(CurrencyType keys) {
    constexpr int kFirstName = 25;
    // The names of the keys are numbered in a row from 25, so the second key gives 26. This needs
    // the three keys to have consecutive values in CurrencyType.
    const int name = kFirstName + int(keys) - int(CurrencyType::CARD_POINT_1);
    Announce::Alert(Format(ToLocalizedString(TextKey::kNotEnoughKeys),
                           ToLocalizedString(Format("moster_card_temporary_0{0}", name))),
                    false);
}

}  // namespace

// Any other type counts as a single draw.
int GetSummonCount(int summonType) { return summonType == 2 ? 20 : summonType == 1 ? 5 : 1; }

int GetRandomMonsterCardType(int grade) {
    const auto& rows = SpecDataManager::GetMonsterCardsOfGrade(grade);
    return rows.empty() ? 0 : rows[size_t(Random::Below(0, int(rows.size())))]->monster_type;
}

uint64_t SummonCost(const MonsterCardPack& pack, int summonType) {
    return pack.cost * uint64_t(GetSummonCount(summonType));
}

std::vector<RewardData> SummonMonsterCard(const MonsterCardPack& pack, int summonType) {
    const int count = GetSummonCount(summonType);
    const std::vector<MonsterCard> cards = Draw(pack, count);
    // A pack without a price gives nothing, rather than free cards.
    if (cards.empty() || pack.cost == 0) return {};

    const auto grant = [&] {
        for (const MonsterCard& card : cards)
            Player::AddMonsterCard(std::make_shared<MonsterCard>(card), "popup_monstercard", "summon");
        // Counts for each card: 20 cards at 3 points add 60.
        Player::AddMonsterCardMileage(count * pack.mileage);
    };
    const std::string detail = Format("summon_monster_card_{0}", summonType);
    if (!Pay({pack.currencyType, SummonCost(pack, summonType), "popup_monster_card", detail, ""}, grant)) {
        SayKeysAreMissing(pack.currencyType);
        return {};
    }
    GameHost::ForceSaveUserData();
    AppEventDataContainer::LogButtonInteractionDetail("summon_monster_card", "monster_card", "summon");
    return {cards.begin(), cards.end()};
}

// ---- Mileage

int GetMaxLevel() {
    const auto rewards = CardOptions::MilageRewards();
    return rewards.empty() ? 0 : std::ranges::max(rewards, {}, &MonsterCardMilageReward::level).level;
}

std::vector<MonsterCardMilageReward> MileageRewardsOf(int level) {
    auto rewards = CardOptions::MilageRewards();
    std::erase_if(rewards, [&](const auto& reward) { return reward.level != level; });
    return rewards;
}

int MileageTarget() {
    const int level = Player::GetMonsterCardMileageLevel();
    const bool atTop = level >= GetMaxLevel();
    const auto rewards = atTop ? CardOptions::MilageRewards() : MileageRewardsOf(level + 1);
    if (rewards.empty()) return 0;
    // Below the top, the first row of the next level speaks for all rows of that level. At the top
    // the table's last row decides, so it has to belong to the highest level.
    return (atTop ? rewards.back() : rewards.front()).needPoint;
}

// Without the first test, a target of 0, which means nothing to earn, would count as reached.
bool CanClaimMileage() { return MileageTarget() > 0 && Player::GetMonsterCardMileage() >= MileageTarget(); }

bool ClaimMileage() {
    if (!CanClaimMileage()) return false;
    // The cap makes the last level repeat: at level 10 of 10 the claim draws from level 10 again,
    // and the level stays.
    const int level = std::min(Player::GetMonsterCardMileageLevel() + 1, GetMaxLevel());
    const auto candidates = MileageRewardsOf(level);
    const auto* drawn = Chance::Weighted(candidates, &MonsterCardMilageReward::probability);
    if (!drawn) return false;
    RewardData reward = drawn->ParseReward();

    // Must come before the level rises, because MileageTarget goes by the current level and would
    // then give the next price. Points above the target remain: 130 with a target of 100 leave 30.
    Player::SubMonsterCardMileage(MileageTarget());
    if (Player::GetMonsterCardMileageLevel() < level) Player::AddMonsterCardMileageLevel();
    Utils::RewardPayments(reward, "monster_card_mileage", "MonsterCard");
    Announce::Reward(eRewardPopupType::MonsterCard, ToLocalizedString("monster_card_mileage_reward"), "", {reward});
    GameHost::ForceSaveUserData();
    AppEventDataContainer::LogButtonInteractionDetail("mileage_monster_card", "shop", "");
    return true;
}

}  // namespace Cards
