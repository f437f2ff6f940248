/*
 * Describes owned equipment, pets and cards as rewards, and merges like rewards into one entry for
 * showing.
 */
#include "data/player/RewardData.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "cards/model/CardRecords.h"
#include "equipment/model/EquipmentRecords.h"
#include "pets/model/PetRecords.h"

RewardData::RewardData(const EquipmentItem& item)
    : itemType(eItemType::Eq), itemIdx(item.id), cnt(-1), grade(item.grade) {}

RewardData::RewardData(const Pet& pet)
    : etcIdx(pet.element), itemType(eItemType::Pet), itemIdx(pet.id), cnt(1), grade(pet.Grade()) {}

RewardData::RewardData(const MonsterCard& card)
    : star(card.star), itemType(eItemType::MonsterCard), itemIdx(card.monsterType), cnt(-1), grade(card.grade) {}

void RewardData::CopyData(const RewardData& data) {
    // The assignment overwrites every field, so the tag is set aside first.
    std::string ownTag = tag;
    *this = data;
    tag = std::move(ownTag);
}

void MergeReward(std::vector<RewardData>& list, const RewardData& reward) {
    const auto kind = [](const RewardData& of) {
        return std::tie(of.itemType, of.itemIdx, of.grade, of.star, of.etcIdx);
    };
    const auto count = [](const RewardData& of) { return int64_t(of.cnt == -1 ? 1 : of.cnt); };
    // The entry found keeps its own tag and other fields outside this key; only its count changes.
    const auto like = std::ranges::find(list, kind(reward), kind);
    if (like == list.end() || reward.itemType == eItemType::Eq) return list.push_back(reward);
    // -1 counts as one, so -1 and 3 give 4. The sum is taken in 64 bits and capped at 2147483647,
    // because int32_t could overflow.
    like->cnt = int32_t(std::min<int64_t>(count(*like) + count(reward), std::numeric_limits<int32_t>::max()));
}
