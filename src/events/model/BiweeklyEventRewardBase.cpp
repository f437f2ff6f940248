/*
 * Translates a reward word and its number into a reward by trying three readings in turn: words
 * tied to the board's chosen grand reward, words that pick from a list, then plain item type
 * names. Granting and showing are separate steps over one list. Granting takes out VIP points and
 * pass points, which have their own accounts, and sends the rest through the general payment.
 * Showing expects the list that granting returned: its point entries only set off the gauges, and
 * what remains goes into the popup.
 */
#include "events/model/BiweeklyEventRewardBase.h"

#include <algorithm>
#include <array>

#include "cards/model/CardSpecs.h"
#include "data/Announce.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentSpecs.h"
#include "events/model/BiweeklyThemeLocalizer.h"
#include "pets/model/PetSpecs.h"
#include "rules/Rewards.h"
#include "shop/model/ShopSpecs.h"

namespace {

using Type = eItemType;
constexpr auto kNoSource = eBiweeklyEventPassPointRewardType::None;

// Takes out only the first reward of the type; a second one stays in the list. The copy is made
// before the erase, which invalidates `found`.
std::optional<RewardData> TakeFirst(std::vector<RewardData>& rewards, Type type) {
    const auto found = std::ranges::find(rewards, type, &RewardData::itemType);
    if (found == rewards.end()) return std::nullopt;
    const RewardData taken = *found;
    rewards.erase(found);
    return taken;
}

constexpr int32_t kC = 1, kA = 3, kS = 4, kSS = 5;  // grades
constexpr int32_t kUnique = -1;                     // as a count

RewardData Card(int32_t monsterType, int32_t grade, int32_t star, int32_t count) {
    RewardData card(Type::MonsterCard, count, monsterType, grade);
    card.star = star;
    return card;
}

// The words that follow the grand reward which the player chose for the board.
std::optional<RewardData> OfGrandReward(std::string_view word, int32_t count) {
    // The id is looked up in all three tables without regard to `_grandType`, so the word decides
    // which table answers. With id 1 and "petS", an equipment row 1 matches neither of its words
    // and the search goes on to the pets.
    const auto& board = PlayerDataManager::GetBiweeklyEventDataSet()._gameBillBoard;
    const int32_t id = board ? board->_grandId : 0;
    if (const auto* row = SpecDataManager::GetEquipmentSpecData(id)) {
        if (word == "pick_ss_eq") return RewardData(Type::Eq, kUnique, row->group, kSS);
        if (word == "equipmentS") return RewardData(Type::Eq, count, row->group, kS);
    }
    if (SpecDataManager::GetPetSpecData(id)) {
        if (word == "pick_ss_pet") return RewardData(Type::Pet, kUnique, id, kSS);
        if (word == "petS") return RewardData(Type::Pet, 1, id, kS);
    }
    if (const auto* row = SpecDataManager::GetMonsterCardSpecData(id)) {
        // The chosen card keeps the grade and star of its row, while equipment and pets are raised
        // to a fixed SS. The S1 word takes only the monster from the row.
        if (word == "pick_ss_monstercard") return Card(row->monster_type, row->grade, row->star, kUnique);
        if (word == "monstercardS1") return Card(row->monster_type, kS, 1, kUnique);
    }
    return std::nullopt;
}

// A kept pick is drawn anew when the tables have shrunk below it.
const auto& Pick(const auto& list, int32_t& index) {
    // Writes the new draw back through the reference, which is how the caller learns its pick. For
    // a list of 4, a kept 3 stays and a kept 5 is replaced. The list must not be empty.
    if (index < 0 || index >= int32_t(list.size())) index = Random::Below(0, int(list.size()));
    return list.at(size_t(index));
}

std::optional<RewardData> Cage(int32_t id) {
    const auto* row = SpecDataManager::GetCageSpec(id);
    return row ? std::optional(RewardData(Type::Cage, 1, row->id, row->grade)) : std::nullopt;
}

std::optional<RewardData> OfRandomPick(std::string_view word, int32_t count, int32_t& index) {
    // A kept pick is a position in this array and not a cage id, so reordering the entries changes
    // what kept picks stand for.
    static constexpr std::array kGoldenCages{1201, 1202, 1203, 1299};
    if (word == "randomCageG") return Cage(Pick(kGoldenCages, index));
    if (word == "randomPetA") return RewardData(Type::Pet, 1, Pick(SpecDataManager::GetPetSpecDataAll(), index).id, kA);
    // Zero stars marks a word that is no random card. The return below then leaves `index` as it
    // was, so a plain word does not use up a caller's -1.
    const int32_t stars = word == "randomMonsterCardC3" ? 3 : word == "randomMonsterCardC2" ? 2 : 0;
    if (stars == 0) return std::nullopt;
    return Card(Pick(SpecDataManager::GetMonsterCardsOfGrade(kC), index)->monster_type, kC, stars, count);
}

}  // namespace

std::optional<RewardData> BiweeklyEventRewardBase::CreateRewardDataByString(std::string_view rewardType,
                                                                            int32_t rewardCount, int32_t& randomIdx) {
    if (const auto reward = OfGrandReward(rewardType, rewardCount)) return reward;
    if (const auto reward = OfRandomPick(rewardType, rewardCount, randomIdx)) return reward;
    // From here on the meaning of `rewardCount` depends on the type: a row id for equipment and
    // cages, an amount for the others.
    const Type type = Utils::GetStringToItemType(rewardType);
    if (type == Type::None) return std::nullopt;
    if (type == Type::Eq) {
        const auto* row = SpecDataManager::GetEquipmentSpecData(rewardCount);
        return row ? std::optional(RewardData(type, kUnique, row->group, row->grade)) : std::nullopt;
    }
    if (type == Type::Cage) return Cage(rewardCount);
    return RewardData(type, rewardCount);
}

std::optional<RewardData> BiweeklyEventRewardBase::StaticCreateRewardDataByString(std::string_view rewardType,
                                                                                  int32_t rewardCount) {
    // A fresh -1 forces a new draw at each call, and the pick is lost on return. Two calls with
    // the same random word can therefore differ.
    int32_t newPick = -1;
    return CreateRewardDataByString(rewardType, rewardCount, newPick);
}

std::vector<RewardData> BiweeklyEventRewardBase::RewardsOf(const ShopSpecData& product) {
    std::vector<RewardData> rewards;
    // A line whose word or row is unknown is left out, so the result can be shorter than the
    // product's list.
    for (const auto& [key, count] : product.RewardLines())
        if (const auto reward = StaticCreateRewardDataByString(key, count)) rewards.push_back(*reward);
    return rewards;
}

std::vector<RewardData> BiweeklyEventRewardBase::StaticGetRewardFromList(std::vector<RewardData> rewards,
                                                                         const std::string& at,
                                                                         const std::string& at_detail) {
    std::vector<RewardData> granted;
    if (const auto vip = TakeFirst(rewards, Type::VipPoint)) {
        PlayerDataManager::GetVipInfo().AddPoint(vip->cnt, at, at_detail, false);
        granted.push_back(*vip);
    }
    if (const auto points = TakeFirst(rewards, Type::BiweeklyEventPoint)) {
        // Sent before the gain so that the gauge knows where to start; the second notice comes
        // from StaticShowRewardFromList. AddPoint is given false below, or it would send both
        // itself.
        BiweeklyEventPassData::OnShowPoint(kNoSource, 1);
        if (const auto& pass = PlayerDataManager::GetBiweeklyEventDataSet()._eventPass)
            pass->AddPoint(points->cnt, 1, kNoSource, false);
        granted.push_back(*points);
    }
    // Lists what the payment returned and not what was asked for, so one reward can become several
    // entries.
    for (RewardData& reward : rewards)
        for (const RewardData& given : Utils::RewardPayments(reward, at_detail, at)) granted.push_back(given);
    return granted;
}

void BiweeklyEventRewardBase::StaticShowRewardFromList(std::vector<RewardData> rewards) {
    // Taken out and ignored, so that a bought pass does not appear in the popup.
    TakeFirst(rewards, Type::BiweeklyEventPass);
    if (TakeFirst(rewards, Type::VipPoint)) VipInfo::OnShowPoint();
    if (TakeFirst(rewards, Type::BiweeklyEventPoint)) BiweeklyEventPassData::OnShowPoint(kNoSource, 1);
    // A list of nothing but one VIP and one pass point entry ends here: the gauges have told of
    // them and no empty popup opens.
    if (rewards.empty()) return;
    const std::string title = ToLocalizedString(BiweeklyThemeLocalizer::GetThemeKey("reward_title"));
    Announce::Reward(eRewardPopupType::BiweeklyEvent, title, "", rewards);
}
