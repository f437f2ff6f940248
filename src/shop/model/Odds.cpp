/*
 * Turns the weights and roll chances behind a draw into percentage texts, one line for each grade
 * or number of stars. Cards and pets have rows with relative weights, which Shares adds up and
 * divides by; gear asks for each grade's chance within one fixed roll. Nothing is drawn or stored
 * here.
 */
#include "shop/model/Odds.h"

#include <functional>

#include "cards/model/CardSummon.h"
#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetSpecs.h"
#include "shop/model/EquipmentDraws.h"

// Of rows that are drawn by their weights.
template <class Rows, class Level, class Weight>
static std::vector<Odds::Line> Shares(const Rows& rows, Level level, Weight weight) {
    // The weights need not add up to 1: 30 and 90 give 0.25 and 0.75. A total of 0 gives shares of
    // 0 instead of a division by zero.
    double total = 0;
    for (const auto& row : rows) total += std::invoke(weight, row);
    std::vector<Odds::Line> lines;
    for (const auto& row : rows)
        lines.push_back(
            {std::invoke(level, row), NumberText(total > 0 ? std::invoke(weight, row) / total : 0.0, "P1")});
    return lines;
}

Odds Odds::OfGear() {
    Odds odds{"grade_n_eq", {}, {}};
    // From the best grade down to 1. The cast keeps the fraction even if both numbers are
    // integers.
    for (int32_t grade = Utils::kBestDrawGrade; grade >= 1; grade--)
        odds.grades.push_back(
            {grade, Utils::GetPrettyPercentString(double(Utils::EqDrawChance(grade)) / Utils::kDrawRoll)});
    return odds;
}

Odds Odds::OfKeys(const MonsterCardPack& pack) {
    return {"grade_n_card",
            Shares(CardOptions::PackProbs(pack.probability), &MonsterCardPackProbability::grade,
                   &MonsterCardPackProbability::probability),
            Shares(CardOptions::StarProbs(Cards::kStarGroup), &MonsterCardStarProbability::starCount,
                   &MonsterCardStarProbability::probability)};
}

Odds Odds::OfCage(const CageSpecData& cage) {
    return {"grade_n_pet",
            Shares(SpecDataManager::GetCageProbabilitySpec(cage.probability_id), &CageProbabilitySpecData::grade,
                   &CageProbabilitySpecData::probability),
            {}};
}
