#include "dungeons/model/DungeonRecords.h"

#include <algorithm>
#include <stdexcept>

#include "core/Lists.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "equipment/model/EquipmentRecords.h"
#include "rules/Bonus.h"

namespace {

constexpr int32_t kWeaponClasses = 4, kBuffs = 10;

int32_t DrawOther(int32_t from, int32_t last, const std::vector<int32_t>& taken) {
    int32_t drawn;
    do drawn = Random::Within(from, last);
    while (Contains(taken, drawn));
    return drawn;
}

int32_t DrawWeapon(int32_t other = 0) { return DrawOther(1, kWeaponClasses, {other}); }

int32_t DrawBuff(const std::vector<int32_t>& others) { return DrawOther(0, kBuffs - 1, others); }

}  // namespace

// ---- The scroll dungeon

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

std::shared_ptr<EnhanceDungeonData> EnhanceDungeonDataSet::GetEnhanceDungeonData(int32_t idx) {
    for (auto missing = int32_t(dungeonDatas.size()); missing <= idx; missing++)
        dungeonDatas.emplace_back(std::make_shared<EnhanceDungeonData>())->CreateData(missing);
    UpdateDatas();
    return dungeonDatas.at(size_t(idx));
}

void EnhanceDungeonDataSet::UpdateDatas() {
    constexpr size_t kLowest = 5;
    if (dungeonDatas.size() <= kLowest) return;
    auto floors = dungeonDatas;
    std::ranges::stable_sort(floors, {}, &EnhanceDungeonData::idx);
    for (size_t i = kLowest - 1; i > 0; i--) floors[i - 1]->idx = floors[i]->idx - 1;
}

// ---- The master dungeon

std::vector<MasterDungeonData>& MasterDungeonDataSet::masterDungeons() {
    for (int32_t weaponClass = 1; weaponClass <= kWeaponClasses; weaponClass++) KeepOneOf(weaponClass);
    return _masterDungeons;
}

void MasterDungeonDataSet::KeepOneOf(int32_t weaponClass) {
    const auto best = std::ranges::max_element(_masterDungeons, {}, [&](const MasterDungeonData& dungeon) {
        return std::pair(dungeon.weaponClass == weaponClass, dungeon.clearedLevel);
    });
    if (best == _masterDungeons.end() || best->weaponClass != weaponClass) {
        _masterDungeons.emplace_back(weaponClass);
        return;
    }
    const ptrdiff_t kept = best - _masterDungeons.begin();
    for (ptrdiff_t i = std::ssize(_masterDungeons) - 1; i >= 0; i--)
        if (i != kept && _masterDungeons[size_t(i)].weaponClass == weaponClass)
            _masterDungeons.erase(_masterDungeons.begin() + i);
}

MasterDungeonData& MasterDungeonDataSet::GetDungeonDataByWeaponClass(int32_t weaponClass) {
    MasterDungeonData* dungeon = FindBy(masterDungeons(), &MasterDungeonData::weaponClass, weaponClass);
    if (!dungeon) throw std::out_of_range("no master dungeon for the weapon class " + std::to_string(weaponClass));
    return *dungeon;
}

void MasterDungeonDataSet::DungeonClearLevelUp(int32_t weaponClass) {
    int32_t& cleared = GetDungeonDataByWeaponClass(weaponClass).clearedLevel;
    cleared = std::clamp(cleared + 1, 0, MasterDungeonData::kLevels);
}
