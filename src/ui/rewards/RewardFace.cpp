/*
 * Turns a reward record into the pictures, name and stars that a cell draws. Of looks for a plain
 * currency first, then for a draw of random equipment or pets, and last switches on the type. Each
 * builder fills the parts that its kind has and leaves the others empty, which the cell must
 * expect. A face is a plain value made from the current language, season and event theme, so it
 * has to be asked for again when one of these changes.
 */
#include "ui/rewards/RewardFace.h"

#include <algorithm>

#include "cards/model/CardRecords.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/RewardData.h"
#include "data/spec/SpecDataManager.h"
#include "events/model/BiweeklyRecords.h"
#include "events/model/BiweeklyThemeLocalizer.h"
#include "events/model/SeasonSpecs.h"
#include "pets/model/PetRecords.h"
#include "pets/model/PetSpecs.h"
#include "rules/RewardFormulas.h"
#include "ui/widgets/GameResourceManager.h"

namespace {

using Pictures = GameResourceManager;

// Ties a reward type to the currency whose icon it wears and to the text key of its name.
struct CurrencyReward {
    eItemType type;
    CurrencyType currency;
    std::string_view name;
};
// Of searches this table before anything else, so a type listed here never reaches the switch and
// needs no case there.
constexpr CurrencyReward kCurrencies[] = {
    {eItemType::Gold, CurrencyType::GOLD, "gold"},
    {eItemType::Stone, CurrencyType::REINFORCE_STONE, "relicStone_name"},
    {eItemType::Jewel, CurrencyType::GEM, "gem"},
    {eItemType::EnhanceScroll, CurrencyType::EQUIPMENT_STONE, "enhance_scroll"},
    {eItemType::SkillPoint, CurrencyType::SKILL_STONE, "skill_point_name"},
    {eItemType::TranscendenceDice, CurrencyType::TRANSCENDENCE_DICE, "transcendence_dice"},
    {eItemType::CardPoint1, CurrencyType::CARD_POINT_1, "moster_card_temporary_025"},
    {eItemType::CardPoint2, CurrencyType::CARD_POINT_2, "moster_card_temporary_026"},
    {eItemType::CardPoint3, CurrencyType::CARD_POINT_3, "moster_card_temporary_027"},
};

// An empty key gives an empty name without a lookup. The id fills the placeholder, so "eq_{0}"
// with 12 asks for the text "eq_12"; a key without a placeholder has no use for it.
std::string Named(std::string_view key, int id = 0) { return key.empty() ? "" : ToLocalizedString(Format(key, id)); }

// What has no picture of its own has a row "reward_" and its type's name in the sprite table.
Sprite IconOfType(eItemType type) { return Pictures::GetSprite(Format("reward_{0}", type)); }

// Frame and letter come from the same grade, so they cannot disagree. The values are listed in the
// order of the fields of RewardFace, and a field put in between there would shift them.
RewardFace Graded(Sprite icon, int grade, std::string name = "") {
    return {icon, std::move(name), Pictures::GetGradedSlotBackgroundSprite(grade),
            Pictures::GetGradeAlfabatIcon(grade)};
}

// A random piece has a grade but no item yet, so it gets the general equipment picture and name,
// and itemIdx is not read.
RewardFace Equipment(const RewardData& reward) {
    if (reward.IsRandomEquipment()) return Graded(IconOfType(eItemType::Eq), reward.grade, Named("random_eq"));
    return Graded(Pictures::GetEquipmentIcon(reward.itemIdx, reward.grade), reward.grade,
                  Named("eq_{0}", reward.itemIdx));
}

// Callers pass id 0 while it is still open which pet it will be.
Sprite PetPicture(int id, int grade) { return Pictures::GetPetSprite(Pet::GetSpriteId(id, grade)); }

RewardFace OwnedPet(const RewardData& reward) {
    RewardFace face =
        Graded(PetPicture(reward.itemIdx, reward.grade), reward.grade, Named("pet_name_{0}", reward.itemIdx));
    // An etcIdx of 0 means that there is no element to show, and the field stays empty.
    if (reward.etcIdx != 0) face.element = Pictures::GetPetElementIcon(reward.etcIdx);
    return face;
}

// Which element it will have is as open as which pet it will be.
RewardFace PetOfRegion(const RewardData& reward) {
    // Here itemIdx is a region and not a pet, so the pet's picture is asked for with 0 and the
    // name stays empty.
    RewardFace face = Graded(PetPicture(0, reward.grade), reward.grade);
    face.region = Pictures::GetRegionIcon(reward.itemIdx);
    // etcIdx decides only whether an element icon appears, not which: with 3 it is still icon 0.
    if (reward.etcIdx != 0) face.element = Pictures::GetPetElementIcon(0);
    return face;
}

// Its picture shows the land that its pets come from.
RewardFace PetCage(int id) {
    const CageSpecData* cage = SpecDataManager::GetCageSpec(id);
    // An id without spec data gives an empty face, as there is no resource key to find a picture
    // by.
    if (!cage) return {};
    return {.icon = Pictures::GetBoxIcon(cage->resource_key), .name = Named("pet_box_name_{0}", id)};
}

RewardFace Card(const RewardData& reward) {
    // The card is built just to work out its sprite key from index, grade and stars.
    const MonsterCard card(reward.itemIdx, reward.grade, reward.star);
    RewardFace face = Graded(Pictures::GetMonsterCardPortraitSprite(card.SpriteKey()), reward.grade);
    face.stars = reward.star;
    return face;
}

// Skins have backgrounds of their own, so this does not go through Graded. The name is filled only
// if showSkinType is not 0.
RewardFace Costume(const RewardData& reward) {
    return {Pictures::GetSkinIcon(reward.itemIdx), reward.showSkinType != 0 ? Named("skin_{0}", reward.itemIdx) : "",
            Pictures::GetSkinBgIcon(reward.grade), Pictures::GetGradeAlfabatIcon(reward.grade)};
}

// Between two festivals their things keep a plain picture.
RewardFace OfSeason(eItemType type, SeasonAutomationType picture, std::string_view name) {
    // An empty sprite means that the season offers none, and the type's own row in the sprite
    // table takes over.
    const Sprite icon = Pictures::GetSeasonEventSprite(picture);
    return {icon ? icon : IconOfType(type), ToLocalizedSeasonString(name)};
}

RewardFace OfBiweeklyTheme(Sprite (*picture)(int), std::string_view name) {
    // A picture's index is one below the number of its theme: theme 3 takes picture 2. Theme 0
    // would give -1, which is raised to 0.
    const int theme = int(PlayerDataManager::GetBiweeklyEventDataSet().curEventThemeType);
    return {picture(std::max(theme - 1, 0)), Named(BiweeklyThemeLocalizer::GetThemeKey(name))};
}

}  // namespace

// The order of the tests matters: the first that fits returns, and the later ones may take for
// granted that it did not.
RewardFace RewardFace::Of(const RewardData& reward) {
    using enum eItemType;
    const eItemType type = reward.itemType;
    const int id = reward.itemIdx;
    for (const CurrencyReward& entry : kCurrencies)
        if (entry.type == type) return {Pictures::GetCurrencyIcon(entry.currency), Named(entry.name)};
    // For a draw the grade follows from the type itself; reward.grade is not read. The picture is
    // the general one of equipment, not one of this type.
    if (reward.DrawsEquipment()) return Graded(IconOfType(Eq), Utils::GetRandomEquipmentGrade(type));
    if (reward.DrawsPet()) return Graded(PetPicture(0, 0), Utils::GetRandomPetGrade(type));

    switch (type) {
        case MasteryPoint:
            return {IconOfType(type), Named("mastery_point")};
        case Eq:
            return Equipment(reward);
        case Rune:
            return {Pictures::GetRuneIcon(id)};
        case Skin:
            return Costume(reward);
        case Relics:
            // The fields are named because a relic has a frame but no name, and a plain list would
            // have to fill the gap.
            return {.icon = Pictures::GetRelicIcon(id), .frame = Pictures::GetGradedSlotBackgroundSprite(reward.grade)};
        case Skill:
            return {Pictures::GetSkillIcon(id), Named("skill_{0}", id)};
        case Pet:
            return OwnedPet(reward);
        case RandomPet:
            return PetOfRegion(reward);
        case Cage:
        case OpenCage:
            return PetCage(id);
        case MonsterCard:
            return Card(reward);
        case VipPoint:
            return {Pictures::vipSprite(), Named("vip_point_name")};
        case SeasonEventDice:
            return OfSeason(type, SeasonAutomationType::dice_image, "event_dice");
        case EventCoin:
            return OfSeason(type, SeasonAutomationType::event_coin, "event_coin");
        case SeasonEventPoint:
            return OfSeason(type, SeasonAutomationType::dice_piece_image, "");
        case EventMileage:
            return OfSeason(type, SeasonAutomationType::mileage_icon, "season_event_mileage");
        case BiweeklyEventCurrency:
            return OfBiweeklyTheme(Pictures::GetbiweeklyEventCurrency, "currency_name");
        case BiweeklyEventPoint:
            return OfBiweeklyTheme(Pictures::GetbiweeklyEventPoint, "point_name");
        // A type without a case still gets the picture named after it, but no name and no frame.
        default:
            return {IconOfType(type)};
    }
}
