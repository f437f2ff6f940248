#include "dungeons/model/DungeonRecords.h"

#include <algorithm>
#include <stdexcept>

#include "core/Lists.h"
#include "data/spec/WeaponClass.h"

// ---- The scroll dungeon

std::shared_ptr<EnhanceDungeonData> EnhanceDungeonDataSet::GetEnhanceDungeonData(int32_t idx) {
    for (auto missing = int32_t(dungeonDatas.size()); missing <= idx; missing++)
        dungeonDatas.emplace_back(std::make_shared<EnhanceDungeonData>())->CreateData(missing);
    UpdateDatas();
    const auto& floor = dungeonDatas.at(size_t(idx));
    if (!floor->IsDrawn()) floor->ResetData();
    return floor;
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
