/*
 * Builds display texts from localized strings, a pet's element and the cage tables. Missing data,
 * such as an element without a description or a cage without odds, gives an empty text.
 */
#include "pets/model/PetTexts.h"

#include <array>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/PetRecords.h"

static std::string TitledElement(const std::string& name, const std::string& effect) {
    return "<color=#f9f871>" + Format(ToLocalizedString("pet_element_desc_title"), name) + ": </color>" + effect;
}

std::string Pets::GradeLetters(int grade) {
    constexpr std::array kLetters{"", "C", "B", "A", "S", "SS", "SSS"};
    // A grade outside 0 to 6 throws, and 0 gives an empty text.
    return kLetters.at(size_t(grade));
}

// The first land of the ladder has no pets.
std::string Pets::RegionName(int region) {
    // Region 1 therefore reads bg_title_2, while 0 keeps bg_title_0 for all lands.
    return ToLocalizedString(Format("bg_title_{0}", region == 0 ? 0 : region + 1));
}

std::string Pets::ElementName(int element) { return ToLocalizedString(Format("pet_element_name_{0}", element)); }

std::string Pets::ElementLine(const Pet& pet) {
    const std::string effect = pet.ElemDesc();
    return effect.empty() ? "" : TitledElement(" [" + ElementName(pet.element) + "]", effect);
}

std::string Pets::RandomElementLine() { return TitledElement("", ToLocalizedString("pet_element_desc_random")); }

std::string Pets::GradeRange(const CageSpecData& cage) {
    const auto& odds = SpecDataManager::GetCageProbabilitySpec(cage.probability_id);
    // Takes the ends from the first and last row, so the rows have to be in order of grade.
    return odds.empty() ? "" : GradeLetters(odds.front()->grade) + "~" + GradeLetters(odds.back()->grade);
}

std::string Pets::TotalTime(const CageSpecData& cage) {
    const int seconds = cage.GetTime();
    if (seconds < 60) return Format("{0}S", seconds);
    // Only whole units are shown: 90 seconds give 1M and 5400 give 1H.
    return seconds < 3600 ? Format("{0}M", seconds / 60) : Format("{0}H", seconds / 3600);
}

std::string Pets::PetCountText(const CageSpecData& cage) {
    // The bonus is the difference of the two counts, so a cage that ignores it shows a plain
    // number.
    const int pets = cage.GetRerwardCnt(false), bonus = cage.GetRerwardCnt(true) - pets;
    return bonus > 0 ? Format("{0}+{1}", pets, bonus) : NumberText(pets);
}
