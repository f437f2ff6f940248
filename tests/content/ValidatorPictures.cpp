// Asks the picture registry what the screens will ask it.
#include <algorithm>

#include "content/Validator.h"
#include "core/NumberText.h"
#include "data/Stat.h"
#include "engine/base/Text.h"
#include "ui/widgets/GameResourceManager.h"

using namespace Validator;

namespace {

using Registry = GameResourceManager;
using List = std::vector<Sprite>;

// Gathers the messages of one run. Its methods only append to problems, so the groups below can
// share one object, and the messages keep the order of the calls.
struct PictureCheck {
    template <class Row, class PicturesOfRow>
    void Table(const char* name, const std::vector<Row>& table, PicturesOfRow pictures) {
        for (size_t i = 0; i < table.size(); i++)
            if (std::ranges::count(pictures(table[i]), Sprite()) > 0)
                problems.push_back(Format("a picture for line {0} of {1}", i + 2, name));
    }

    // Both ends count, so 1 to 6 asks for six numbers. The lookups are plain function pointers
    // that take one int, which lets the callers list the registry's functions by name. A number is
    // reported once, at the first lookup that has nothing.
    void Series(const char* name, int first, int last, std::initializer_list<Sprite (*)(int)> lookups) {
        for (int n = first; n <= last; n++)
            if (!std::ranges::all_of(lookups, [n](auto lookup) { return bool(lookup(n)); }))
                problems.push_back(Format("a picture for {0} {1}", name, n));
    }

    Problems problems;
};

void HeroPictures(PictureCheck& check, const GameSpec& spec) {
    check.Table("spec_equipment", spec.spec_equipment, [](auto& row) {
        return List{Registry::GetEquipmentIcon(row.group, row.grade),
                    Registry::GetGradedSlotBackgroundSprite(row.grade)};
    });
    check.Table("spec_skin", spec.spec_skin, [](auto& row) {
        return List{Registry::GetSkinIcon(row.id), Registry::GetSkinBgIcon(row.grad)};
    });
    // The two number sprites don't depend on the row, so if one is absent, every skill is
    // reported.
    check.Table("spec_skill", spec.spec_skill, [](auto& row) {
        return List{Registry::GetSkillIcon(row.id), Registry::sprSkillNumber1(), Registry::sprSkillNumber2()};
    });
    check.Table("spec_rune", spec.spec_rune, [](auto& row) { return List{Registry::GetRuneIcon(row.icon_id)}; });
    check.Table("spec_relics", spec.spec_relics, [](auto& row) { return List{Registry::GetRelicIcon(row.id)}; });
    // A row with icon_id 0 asks for nothing and passes here. Checker::Growth is what reports it,
    // since it wants an icon_id above 0.
    check.Table("spec_mastery", spec.spec_mastery,
                [](auto& row) { return row.icon_id == 0 ? List{} : List{Registry::GetMasteryIcon(row.icon_id)}; });
    check.Table("spec_title", spec.spec_title, [](auto& row) { return List{Registry::GetTitleIconSprite(row.id)}; });
}

void CollectionPictures(PictureCheck& check, const GameSpec& spec) {
    // Pet 4 needs pet_4_1, pet_4_2 and pet_4_3, besides the shared pet_0_0 and the icon of its
    // region.
    check.Table("spec_pet", spec.spec_pet, [](auto& row) {
        List pictures{Registry::GetPetSprite("pet_0_0"), Registry::GetRegionIcon(row.region)};
        for (const int form : {1, 2, 3})
            pictures.push_back(Registry::GetPetSprite(Format("pet_{0}_{1}", row.id, form)));
        return pictures;
    });
    check.Table("spec_pet_element", spec.spec_pet_element, [](auto& row) {
        return List{Registry::GetPetElementIcon(0), Registry::GetPetElementIcon(int(row.ElementType()))};
    });
    check.Table("spec_cage", spec.spec_cage, [](auto& row) {
        return List{Registry::GetBoxIcon(row.resource_key), Registry::GetRegionIcon(row.region)};
    });
    check.Table("spec_monster_card", spec.spec_monster_card, [](auto& row) {
        return List{Registry::GetMonsterCardPortraitSprite(Format("monster_card_{0}", row.monster_type))};
    });
}

void StageAndEventPictures(PictureCheck& check, const GameSpec& spec) {
    check.Table("spec_wave_reward", spec.spec_wave_reward, [](auto& row) {
        return List{Registry::GetBossThumIcon(row.monster_id), Sprite(Format("boss_picture_{0}", row.monster_id))};
    });
    check.Table("spec_vip", spec.spec_vip, [](auto& row) {
        List pictures{Registry::vipSprite()};
        // Words that are no stat are skipped, because no picture can be asked for them.
        // Checker::Passes reports those that aren't empty.
        for (const std::string& stat : {row.stat_1, row.stat_2, row.stat_3})
            if (Stat::IsStatValue(stat)) pictures.push_back(Registry::GetSprite("vip_perk_" + stat));
        return pictures;
    });
    check.Table("spec_season_automation", spec.spec_season_automation, [](auto& row) {
        List art{Registry::GetDiceNumber(0, &row)};
        // Walks all named values of the enum, so a new slot is covered once it has a name. A slot
        // for which the row names no art needs no picture.
        for (const auto& entry : NamesOf(SeasonAutomationType{}).entries)
            if (const auto slot = SeasonAutomationType(entry.value); !row.Art(slot).empty())
                art.push_back(Registry::GetSeasonEventSprite(slot, &row));
        return art;
    });
}

// These pictures hang on enums and fixed ranges instead of table rows, so no GameSpec is needed.
void FixedPictures(PictureCheck& check) {
    for (const auto& [name, value] : NamesOf(CurrencyType{}).entries)
        if (!Registry::GetCurrencyIcon(CurrencyType(value)))
            check.problems.push_back(Format("a picture for {0}", name));
    check.Series("grade", 1, 6, {Registry::GetGradeAlfabatIcon, Registry::GetGradeIcon, Registry::GetGradeBgIcon});
    // The frames start at 0, one lower than the grade icons above.
    check.Series("the frames of grade", 0, 6,
                 {Registry::GetGradedSlotBackgroundSprite, Registry::GetMonsterCardBackgroundSprite,
                  Registry::GetMonsterCardOutlineSprite, Registry::GetMonsterCardUnderBackgroundSprite});
    check.Series("synergy", 0, int(eSynergy::area_7), {Registry::GetMonsterCardSynergyIcon});
    check.Series("card point", 1, 3, {Registry::GetMonsterCardPointIcon});
    check.Series("biweekly theme", 0, 2, {Registry::GetbiweeklyEventCurrency, Registry::GetbiweeklyEventPoint});
}

}  // namespace

Problems Validator::CheckPictures(const GameSpec& spec) {
    PictureCheck check;
    // The three groups must keep the same signature to stand in one list. FixedPictures takes no
    // spec and is therefore called apart.
    for (const auto add : {HeroPictures, CollectionPictures, StageAndEventPictures}) add(check, spec);
    FixedPictures(check);
    return check.problems;
}

// The name is what stands before the first comma, or the whole line if it has none. Empty names
// are skipped, so blank lines aren't taken for repeats. A name that occurs three times gives two
// messages.
Problems Validator::CheckPictureNames(std::string_view spritesCsv) {
    Problems problems;
    Names names;
    for (const std::string_view line : Split(spritesCsv, '\n'))
        if (const std::string name(line.substr(0, line.find(','))); !name.empty() && !names.insert(name).second)
            problems.push_back(name + " is there twice");
    return problems;
}
