/*
 * Turns a chosen kind of grand reward into the id of one random row from the equipment, pet or
 * card tables. TermsOf gives the kind's theme and filters, CandidatesOf collects the ids that
 * match, and Draw picks among them. KindsOf asks the same CandidatesOf, so a kind with nothing to
 * draw is not offered.
 */
#include "events/model/GrandRewards.h"

#include "cards/model/CardSpecs.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentSpecs.h"
#include "pets/model/PetSpecs.h"

using enum eBiweeklyThemeType;
using enum eBiweeklyEventGrandRewardType;

GrandRewards::Terms GrandRewards::TermsOf(Kind kind) {
    constexpr int32_t kWeapon = 1, kHelmet = 2;
    constexpr std::string_view kSynergies[] = {"sword",  "bow",    "dagger", "staff",  "area_2",
                                               "area_3", "area_4", "area_5", "area_6", "area_7"};
    const auto after = [kind](Kind first) { return int32_t(kind) - int32_t(first); };
    // Each test is only a lower bound, so the families must be tested from the last to the first,
    // and the enum's order must not change. SS_CARD_AREA_3 lies 5 after SS_CARD_SWORD and gets
    // kSynergies[5], "area_3".
    if (kind >= SS_CARD_SWORD) return {.theme = Fossil, .synergy = kSynergies[after(SS_CARD_SWORD)]};
    if (kind >= SS_PET_DESERT) return {.theme = Firefly, .region = 1 + after(SS_PET_DESERT)};
    // SS_RING lies 4 after SS_HAT, which makes type 6; the weapon class keeps its -1.
    if (kind >= SS_HAT) return {.theme = Stone, .eqType = kHelmet + after(SS_HAT)};
    return {.theme = Stone, .eqType = kWeapon, .weaponClass = 1 + after(SS_SWORD)};
}

std::vector<GrandRewards::Kind> GrandRewards::KindsOf(eBiweeklyThemeType theme) {
    std::vector<Kind> kinds;
    // Steps through the numeric values, so the kinds have to follow each other without gaps.
    for (Kind kind = SS_SWORD; kind <= SS_CARD_AREA_7; kind = Kind(int(kind) + 1))
        if (TermsOf(kind).theme == theme && !CandidatesOf(kind).empty()) kinds.push_back(kind);
    return kinds;
}

std::vector<int32_t> GrandRewards::CandidatesOf(Kind kind) {
    const Terms terms = TermsOf(kind);
    std::vector<int32_t> ids;
    if (terms.theme == Stone) {
        for (const auto* row : SpecDataManager::GetEquipmentSpecDatas(terms.eqType, kGrade, terms.weaponClass))
            ids.push_back(row->id);
    } else if (terms.theme == Firefly) {
        for (const PetSpecData& row : SpecDataManager::GetPetSpecDataAll())
            if (row.region == terms.region) ids.push_back(row.id);
    } else {
        // One matching synergy out of three is enough, and a card that matches twice is still
        // listed once.
        for (const auto* row : SpecDataManager::GetMonsterCardsOfGrade(kGrade))
            if (row->synergy_1 == terms.synergy || row->synergy_2 == terms.synergy || row->synergy_3 == terms.synergy)
                ids.push_back(row->id);
    }
    return ids;
}

std::optional<GrandRewards::Grand> GrandRewards::Draw(Kind kind) {
    const std::vector<int32_t> ids = CandidatesOf(kind);
    if (ids.empty()) return std::nullopt;
    const eBiweeklyThemeType theme = TermsOf(kind).theme;
    return Grand{theme == Stone ? "equipment" : theme == Firefly ? "pet" : "monstercard", Random::Pick(ids)};
}
