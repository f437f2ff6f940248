/*
 * Rebuilds the floor's buffs from zero at each update and grants them if the weapon in hand is of
 * either class the floor names. Listeners of OnBuffsLocked hear the outcome, but only while there
 * is a scroll floor.
 */
#include "rules/DungeonStatSystem.h"

#include "dungeons/model/DungeonRecords.h"
#include "rules/HeroOnField.h"

void DungeonStatSystem::OnBuff(int buffIdx) {
    static constexpr struct {
        std::string_view key;
        float amount;
    } kBuffs[] = {
        {"skill_cooltime_reduce", 30}, {"attack_damage_per", 0.5f},
        {"critical_rate", 50},         {"critical_power", 100},
        {"attack_speed", 100},         {"skill_damage", 100},
        {"defense_per", 0.5f},         {"defense", 50},
        {"hp_recover_rate", 100},      {"hp", 3000},
    };
    // As size_t a negative index becomes huge, so this one comparison turns away both -1 and 10.
    if (size_t(buffIdx) < std::size(kBuffs)) value.AddValueByKey(kBuffs[buffIdx].key, kBuffs[buffIdx].amount);
}

void DungeonStatSystem::UpdateValue() {
    // OnBuff adds to what is there; without this reset the buffs would pile up.
    value = Stat::zero;
    if (const EnhanceDungeonData* floor = HeroOnField::current ? HeroOnField::current->ScrollFloor() : nullptr) {
        const int held = int(HeroOnField::CurrentWeaponClass());
        const bool fits = held == floor->weapon1 || held == floor->weapon2;
        if (fits)
            for (const int buff : {floor->buff1, floor->buff2, floor->buff3}) OnBuff(buff);
        OnBuffsLocked(!fits);
    }
    StatSystem::UpdateValue();
}
