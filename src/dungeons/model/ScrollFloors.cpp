// The draw of a floor of the scroll dungeon: two weapon classes, and three buffs for the heroes who wear one of them.
#include <algorithm>

#include "core/Lists.h"
#include "data/Stat.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/WeaponClass.h"
#include "dungeons/model/DungeonRecords.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentRecords.h"
#include "rules/Bonus.h"

namespace {

constexpr int32_t kBuffs = 10;

int32_t DrawOther(int32_t from, int32_t last, const std::vector<int32_t>& taken) {
    int32_t drawn;
    do drawn = Random::Within(from, last);
    while (Contains(taken, drawn));
    return drawn;
}

int32_t DrawWeapon(int32_t other = 0) { return DrawOther(1, kWeaponClasses, {other}); }

int32_t DrawBuff(const std::vector<int32_t>& others) { return DrawOther(0, kBuffs - 1, others); }

bool Within(std::initializer_list<int32_t> values, int32_t from, int32_t last) {
    return std::ranges::all_of(values, [=](int32_t value) { return value >= from && value <= last; });
}

}  // namespace

void EnhanceDungeonData::CreateData(int32_t index) {
    idx = index;
    ResetData();
}

void EnhanceDungeonData::ResetData() {
    if (Bonus::Cached().scroll_dungeon_buff_activate >= 1) {
        SetMyWeapon();
    } else {
        weapon1 = DrawWeapon();
        weapon2 = DrawWeapon(weapon1);
    }
    buff1 = DrawBuff({});
    buff2 = DrawBuff({buff1});
    buff3 = DrawBuff({buff1, buff2});
}

void EnhanceDungeonData::SetMyWeapon() {
    const auto first = PlayerDataManager::Weapon1(), second = PlayerDataManager::Weapon2();
    weapon1 = first ? int32_t(first->weaponClass) : DrawWeapon();
    weapon2 = second ? int32_t(second->weaponClass) : DrawWeapon(weapon1);
}

bool EnhanceDungeonData::IsDrawn() const {
    return Within({weapon1, weapon2}, 1, kWeaponClasses) && Within({buff1, buff2, buff3}, 0, kBuffs - 1);
}
