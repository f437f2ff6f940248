// What the player's record keeps of the scroll dungeon's floors and of the master dungeon.
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Fields.h"

// A floor of the scroll dungeon: heroes with one of its weapon classes get its three buffs.
struct EnhanceDungeonData {
    int32_t idx = 0;  // counted from 0
    int32_t buff1 = 0, buff2 = 0, buff3 = 0;
    int32_t weapon1 = 0, weapon2 = 0;
    FIELDS(idx, buff1, buff2, buff3, weapon1, weapon2)

    void CreateData(int32_t index);
    void ResetData();      // draws weapons and buffs
    void SetMyWeapon();    // takes the weapons that the hero wears
    bool IsDrawn() const;  // false: no draw can have made it, so the record was damaged
};

class EnhanceDungeonDataSet {
public:
    static constexpr int32_t kHighestFloor = 30'000;  // that a record may name, since it then holds all below it too

    std::vector<std::shared_ptr<EnhanceDungeonData>> dungeonDatas;
    FIELDS(dungeonDatas)

    // A new one is made, with all that are missing below it.
    std::shared_ptr<EnhanceDungeonData> GetEnhanceDungeonData(int32_t idx);
    void UpdateDatas();  // closes the gaps between the five lowest floors
    void ResetData() { dungeonDatas.clear(); }
};

struct MasterDungeonData {  // of one weapon class
    static constexpr int32_t kLevels = 15;

    int32_t clearedLevel = 0;
    int32_t weaponClass = 0;
    int32_t lastEnteredHighLevel = 0;
    FIELDS(clearedLevel, weaponClass, lastEnteredHighLevel)

    MasterDungeonData() = default;
    explicit MasterDungeonData(int32_t weaponClass) : weaponClass(weaponClass) {}
};

class MasterDungeonDataSet {
public:
    std::vector<MasterDungeonData> _masterDungeons;
    FIELDS(_masterDungeons)

    std::vector<MasterDungeonData>& masterDungeons();  // one for each weapon class, whatever an old save held
    MasterDungeonData& GetDungeonDataByWeaponClass(int32_t weaponClass);
    void DungeonClearLevelUp(int32_t weaponClass);

private:
    void KeepOneOf(int32_t weaponClass);  // the one that has come furthest
};
