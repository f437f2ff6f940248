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

std::optional<Odds> OfKeys(const RewardData& keys) {
    constexpr std::array kTypes{eItemType::CardPoint1, eItemType::CardPoint2, eItemType::CardPoint3};
    const auto type = std::ranges::find(kTypes, keys.itemType);
    if (type == kTypes.end()) return std::nullopt;
    const CurrencyType currency = kCardPoints.at(size_t(type - kTypes.begin()));
    const auto packs = CardOptions::Packs();
    const MonsterCardPack* pack = FindBy(packs, &MonsterCardPack::currencyType, currency);
    if (!pack) return std::nullopt;
    return Odds{keys, Cards::KeysName(currency), "grade_n_card",
                Shares(CardOptions::PackProbs(pack->probability), &MonsterCardPackProbability::grade,
                       &MonsterCardPackProbability::probability),
                Shares(CardOptions::StarProbs(Cards::kStarGroup), &MonsterCardStarProbability::starCount,
                       &MonsterCardStarProbability::probability)};
}

std::optional<Odds> OfReward(const RewardData& reward) {
    if (reward.itemType != eItemType::Cage && reward.itemType != eItemType::OpenCage) return OfKeys(reward);
    const CageSpecData* cage = SpecDataManager::GetCageSpec(reward.itemIdx);
    return cage ? std::optional(Odds::OfCage(*cage)) : std::nullopt;
}

}  // namespace

Odds Odds::OfGear() {
    constexpr int32_t kAnyPiece = 1000;
    Odds odds{{eItemType::Eq, 1, kAnyPiece}, "ui_hero_gear", "grade_n_eq", {}, {}};
    for (int32_t grade = Utils::kBestDrawGrade; grade >= 1; grade--)
        odds.grades.push_back({grade, double(Utils::EqDrawChance(grade)) / Utils::kDrawRoll});
    return odds;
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
