/*
 * Sorts the bonuses of the earned titles by their keys. Plain stats and those that grow with
 * proficiency go into the hero's value; those tied to a weapon class or a skill go into static
 * tables. The tables must be emptied before each rebuild, because most bonuses are added to what
 * is there. The getters pick the entry of the weapon in hand when they are read, so changing
 * weapons needs no rebuild of the tables.
 */
#include "growth/model/TitleStatSystem.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleRecords.h"
#include "skills/model/SkillRecords.h"

namespace {

// The words as they stand in the keys; "sword" means the greatsword class.
constexpr std::pair<std::string_view, eWeaponClass> kWeaponWords[] = {{"sword", eWeaponClass::Greatsword},
                                                                      {"bow", eWeaponClass::Bow},
                                                                      {"dagger", eWeaponClass::Dagger},
                                                                      {"staff", eWeaponClass::Staff}};
// Keys for skills outside this range match nothing and are ignored.
constexpr int kFirstSkillOfTitles = 17, kLastSkillOfTitles = 32;

float LevelOf(eWeaponClass weaponClass) { return float(PlayerDataManager::GetWeaponProficiency(weaponClass).level); }

}  // namespace

void TitleStatSystem::UpdateValue() {
    ResetTitleStats();
    TitleDataSet& titles = PlayerDataManager::GetTitleDataSet();
    // This assignment must come before the loop, in which CheckStatKey adds to `value`.
    value = titles.GetStats();
    for (const auto& title : titles.TitleDatas())
        if (const TitleSpecData* row = title->SpecData()) CheckStatKey(row->stat_key_1, title->BonusValue());
    StatSystem::UpdateValue();
}

void TitleStatSystem::ResetTitleStats() {
    skillDamageDic = attackDamagePerOnEquipDic = criticalDamagePerOnEquipDic = attackDamagePerOnCoolTimeDic = {};
    skillCriticalDamagePerDic.clear();
}

void TitleStatSystem::CheckStatKey(std::string_view key, float amount) {
    // Compares the whole key with the filled-in pattern, so a key that merely contains a weapon's
    // word does not count.
    const auto is = [key](std::string_view pattern, const auto&... words) { return key == Format(pattern, words...); };
    for (const auto& [word, weapon] : kWeaponWords) {
        // Saves building the patterns for weapons that the key does not name.
        if (key.find(word) == key.npos) continue;
        const auto entry = size_t(weapon);
        // At proficiency level 30, an amount of 0.02 adds 0.6.
        if (is("attack_damage_per_by_{0}_level", word)) value.attack_damage_per += LevelOf(weapon) * amount;
        if (is("attack_damage_per_on_equip_{0}", word)) attackDamagePerOnEquipDic[entry] += amount;
        if (is("critical_damage_per_on_equip_{0}", word)) criticalDamagePerOnEquipDic[entry] += amount;
        if (is("attack_damage_per_all_skill_cooltime_{0}", word)) attackDamagePerOnCoolTimeDic[entry] += amount;
        // The first word is the weapon that gains, the second the one whose level counts:
        // "bow_skill_damage_by_staff_level" with 0.5 and a staff level of 40 adds 20 to the bow's
        // entry. Such a key passes the search for both words, but only the first one fits the
        // pattern, so it counts once.
        for (const auto& [otherWord, other] : kWeaponWords)
            if (other != weapon && is("{0}_skill_damage_by_{1}_level", word, otherWord))
                skillDamageDic[entry] += LevelOf(other) * amount;
    }
    // These alone do not add up: the later title holds.
    for (int skill = kFirstSkillOfTitles; skill <= kLastSkillOfTitles; skill++)
        if (is("critical_damage_per_skill_{0}", skill)) skillCriticalDamagePerDic[skill] = amount;
}
