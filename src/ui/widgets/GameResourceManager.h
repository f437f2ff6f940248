// Where screens and units get their pictures by id, grade or name. All are rows of assets/sprites.csv, so adding a row
// adds the picture. What has none answers an empty picture, never an error.
#pragma once

#include <string>
#include <string_view>

#include "data/player/CurrencyType.h"
#include "engine/drawing/Sprite.h"

class WordFilter;
struct SeasonAutomationSpecData;
enum class SeasonAutomationType : int;

class GameResourceManager {
public:
    // ---- By name
    static Sprite GetSprite(std::string_view name);
    static Sprite GetPetSprite(std::string_view id) { return GetSprite(id); }
    static Sprite GetBoxIcon(std::string_view resourceKey) { return GetSprite(resourceKey); }
    static Sprite GetMonsterCardPortraitSprite(std::string_view key) { return GetSprite(key); }
    static Sprite GetAddressableSpriteByName(std::string_view name);  // whatever its capitals

    // ---- Currencies
    static Sprite GetCurrencyIcon(CurrencyType type);  // in templates: "currency_gold", "currency_gem" and so on
    static Sprite GetMonsterCardPointIcon(int type) { return Numbered("currency_card_point_", type); }
    // `idx` is the theme less one.
    static Sprite GetbiweeklyEventCurrency(int idx) { return Numbered("biweekly_currency_", idx + 1); }
    static Sprite GetbiweeklyEventPoint(int idx) { return Numbered("biweekly_point_", idx + 1); }
    static Sprite vipSprite() { return GetSprite("vip"); }

    // ---- Grades, from 1 (C) to 6 (SSS). Slots and cards also have a frame for 0, costumes one for 7.
    static Color GetGradeColor(int grade);  // white for any other number
    static Sprite GetGradeAlfabatIcon(int grade) { return Numbered("grade_letter_", grade); }
    static Sprite GetGradeIcon(int grade) { return Numbered("grade_icon_", grade); }
    static Sprite GetGradeBgIcon(int grade) { return Numbered("grade_bg_", grade); }
    static Sprite GetGradedSlotBackgroundSprite(int grade) { return Numbered("slot_bg_", grade); }
    static Sprite GetSkinBgIcon(int grade) { return Numbered("skin_bg_", grade); }
    static Sprite GetMonsterCardBackgroundSprite(int grade) { return Numbered("card_bg_", grade); }
    static Sprite GetMonsterCardOutlineSprite(int grade) { return Numbered("card_outline_", grade); }
    static Sprite GetMonsterCardUnderBackgroundSprite(int grade) { return Numbered("card_under_", grade); }

    // ---- The hero's
    static Sprite GetEquipmentIcon(int group, int grade = 0);  // from SS on with a gold rim and a glow
    static Sprite GetSkillIcon(int skillId) { return Numbered("skill_", skillId); }
    static Sprite sprSkillNumber1() { return GetSprite("skill_badge_base"); }
    static Sprite sprSkillNumber2() { return GetSprite("skill_badge_card"); }
    static Sprite GetRuneIcon(int iconId) { return Numbered("rune_", iconId); }
    static Sprite GetRelicIcon(int relicId) { return Numbered("relic_", relicId); }
    static Sprite GetMasteryIcon(int iconId) { return Numbered("mastery_", iconId); }
    static Sprite GetTitleIconSprite(int id) { return Numbered("title_", id); }
    static Sprite GetSkinIcon(int skinId);  // without one under its number: the picture that its row names
    static Sprite GetSkinAddressableSprite(int skinId);

    // ---- Monsters, pets and cards. Region, element and synergy 0 stand for "any".
    static Sprite GetBossThumIcon(int monsterId) { return Numbered("boss_thumb_", monsterId); }
    static Sprite GetRegionIcon(int regionId) { return Numbered("region_icon_", regionId); }
    static Sprite GetPetElementIcon(int elementId) { return Numbered("element_", elementId); }
    static Sprite GetMonsterCardSynergyIcon(int synergy) { return Numbered("synergy_", synergy); }

    // ---- Season events. Without a row: of the one that runs.
    static Sprite GetSeasonEventSprite(std::string_view name) { return GetAddressableSpriteByName(name); }
    static Sprite GetSeasonEventSprite(SeasonAutomationType type, const SeasonAutomationSpecData* row = nullptr);
    static Sprite GetDiceNumber(int number, const SeasonAutomationSpecData* row);

    // ---- Puppets: the name to give to Puppet::SetData, or "" when there is none
    static std::string GetSkeleton(std::string_view name);  // whatever its capitals
    static std::string GetSkeletonDataAsset(int weaponClass) {
        return GetSkeleton("Hero" + std::to_string(weaponClass));
    }
    static std::string GetEqBossAsset(int monsterId);
    static void AddBossSkeletonAsset(std::string puppet);  // of the next monster id, from 1

    static const WordFilter& TextFilter();  // for nicknames

private:
    static Sprite Numbered(std::string_view series, int number);
};
