/*
 * Turns a reward word and its number from a pass row into a RewardData, without granting anything.
 * The word decides how the number is read: as an amount, a costume id or an equipment id.
 */
#include "shop/model/PassReward.h"

#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentSpecs.h"
#include "growth/model/GrowthSpecs.h"
#include "pets/model/PetSpecs.h"
#include "rules/Rewards.h"

namespace {

RewardData Costume(int32_t id) {
    const SkinSpecData* row = SpecDataManager::GetSkinSpecData(id);
    // Without a row the costume keeps its id and gets grade 0; only a piece of equipment is
    // refused for that.
    RewardData costume(eItemType::Skin, 0, id, row ? row->grad : 0);
    costume.showSkinType = 1;
    return costume;
}

RewardData Cages(int32_t id, int32_t count) {
    const CageSpecData* row = SpecDataManager::GetCageSpec(id);
    return {eItemType::Cage, count, id, row ? row->grade : 0};
}

std::optional<RewardData> Piece(int32_t id) {
    constexpr int32_t kPerGrade = 1000, kBestRandomGrade = 5;
    // 3000 is a random piece of grade 3, while 3001 and 6000 are looked up as ids of rows.
    if (const int32_t grade = id / kPerGrade; id % kPerGrade == 0 && grade >= 1 && grade <= kBestRandomGrade)
        return RewardData(eItemType::Eq, 1, id, grade);
    const EquipmentSpecData* row = SpecDataManager::GetEquipmentSpecData(id);
    if (!row) return std::nullopt;
    return RewardData(eItemType::Eq, 1, row->group, row->grade);
}

}  // namespace

std::optional<RewardData> Utils::GetRewardData(std::string_view rewardType, int32_t cnt) {
    switch (const eItemType type = GetStringToItemType(rewardType)) {
        case eItemType::None:
            return std::nullopt;
        case eItemType::Skin:
            return Costume(cnt);
        case eItemType::Cage:
            // The cage's id comes from the word, so the number stays free to be the amount.
            return Cages(GetCageID(rewardType), cnt);
        case eItemType::Eq:
            return Piece(cnt);
        default:
            return RewardData(type, cnt);
    }
}
