#include "shop/model/Odds.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "cards/model/CardSummon.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetSpecs.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"

namespace {

// Of rows that are drawn by their weights.
template <class Rows, class Level, class Weight>
std::vector<Odds::Line> Shares(const Rows& rows, Level level, Weight weight) {
    double total = 0;
    for (const auto& row : rows) total += std::invoke(weight, row);
    std::vector<Odds::Line> lines;
    for (const auto& row : rows)
        lines.push_back({std::invoke(level, row), total > 0 ? std::invoke(weight, row) / total : 0});
    return lines;
}

constexpr std::array kKeys{eItemType::CardPoint1, eItemType::CardPoint2, eItemType::CardPoint3};  // as in kCardPoints

std::optional<Odds> OfReward(const RewardData& reward) {
    if (reward.itemType == eItemType::Cage || reward.itemType == eItemType::OpenCage) {
        const CageSpecData* cage = SpecDataManager::GetCageSpec(reward.itemIdx);
        return cage ? std::optional(Odds::OfCage(*cage)) : std::nullopt;
    }
    const auto key = std::ranges::find(kKeys, reward.itemType);
    if (key == kKeys.end()) return std::nullopt;
    const auto packs = CardOptions::Packs();
    const auto* pack = FindBy(packs, &MonsterCardPack::currencyType, kCardPoints.at(size_t(key - kKeys.begin())));
    return pack ? std::optional(Odds::OfKeys(*pack)) : std::nullopt;
}

}  // namespace

Odds Odds::OfGear() {
    constexpr int32_t kAnyPiece = 1000;
    Odds odds{{eItemType::Eq, 1, kAnyPiece}, "ui_hero_gear", "grade_n_eq", {}, {}};
    for (int32_t grade = Utils::kBestDrawGrade; grade >= 1; grade--)
        odds.grades.push_back({grade, double(Utils::EqDrawChance(grade)) / Utils::kDrawRoll});
    return odds;
}

Odds Odds::OfKeys(const MonsterCardPack& pack) {
    const auto key = std::ranges::find(kCardPoints, pack.currencyType) - kCardPoints.begin();
    return {{kKeys.at(size_t(key)), 1},
            Cards::KeysName(pack.currencyType),
            "grade_n_card",
            Shares(CardOptions::PackProbs(pack.probability), &MonsterCardPackProbability::grade,
                   &MonsterCardPackProbability::probability),
            Shares(CardOptions::StarProbs(Cards::kStarGroup), &MonsterCardStarProbability::starCount,
                   &MonsterCardStarProbability::probability)};
}

Odds Odds::OfCage(const CageSpecData& cage) {
    return {{eItemType::Cage, 1, cage.id, cage.grade},
            Format("pet_box_name_{0}", cage.id),
            "grade_n_pet",
            Shares(SpecDataManager::GetCageProbabilitySpec(cage.probability_id), &CageProbabilitySpecData::grade,
                   &CageProbabilitySpecData::probability),
            {}};
}

std::vector<Odds> Odds::Among(const std::vector<RewardData>& contents) {
    std::vector<Odds> all;
    for (const RewardData& reward : contents) {
        const auto odds = OfReward(reward);
        if (odds && !FindBy(all, &Odds::name, odds->name)) all.push_back(*odds);
    }
    return all;
}

std::vector<Odds> Odds::In(const ShopSpecData& product) {
    std::vector<RewardData> contents;
    for (const RewardLine& line : product.RewardLines()) contents.push_back(TimePacks::EntryOf(line));
    return Among(contents);
}
