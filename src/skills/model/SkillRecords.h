// What the player's record keeps of skills, their runes and the weapon proficiencies.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "data/spec/WeaponClass.h"
#include "engine/base/Fields.h"
#include "engine/base/Notice.h"

struct SkillSpecData;

// A passive change of its skill. It counts in battle while it is equipped.
class Rune {
public:
    // The rune at position i of its skill unlocks when the skill reaches entry i.
    static constexpr std::array<int32_t, 8> UnlockLevels = {2, 10, 18, 26, 51, 60, 70, 80};

    bool dirtyFlag = false;  // unlocked and not yet looked at
    int32_t id = 0;
    bool enabled = false;  // equipped
    bool locked = true;
    FIELDS(dirtyFlag, id, enabled, locked)

    void UnLock();
    void OnLock();
    bool Locked() const { return locked; }
    bool IsDirty() const { return dirtyFlag; }
    void RemoveDirty() { dirtyFlag = false; }

    std::string Name() const;
    std::string Desc() const;
};

class Skill {
public:
    static constexpr int32_t MAX_RUNE_SLOT_COUNT = 8;
    static constexpr int32_t kOfClass = 4;
    static int32_t IdOf(eWeaponClass weaponClass, int32_t position) {
        return kOfClass * (int32_t(weaponClass) - 1) + position;
    }

    bool dirtyFlag = false;        // levelled up and not yet looked at
    std::vector<Rune> runes;       // in the order of the table
    int32_t runeSlotCapacity = 1;  // how many may be equipped
    int32_t id = 0;                // 1 to 16: the skill's type + 1
    int32_t level = 0;             // 0: not learned yet
    FIELDS(dirtyFlag, runes, runeSlotCapacity, id, level)

    Notice<> OnChangeSkillLevel;

    bool TryLevelUpSkill();         // the caller has paid
    bool NeedsCardVariant() const;  // for any further level
    static int32_t MaxLevel();
    bool IsMaxLevel() const;
    uint64_t GetLevelUpCost() const;
    uint64_t GetUsedSkillPoint() const;               // for all levels so far, at today's prices
    uint64_t GetUsedSkillPointForVersion235() const;  // for those above 100, at the prices of then
    void Reset();                                     // to level 1, with its runes locked

    int32_t EquippedRunes() const;
    bool TryEquipRune(Rune& rune);  // false: every slot is in use, or it is no rune of this skill
    bool TryUnEquipRune(Rune& rune);
    void TryRuneReset(Rune& rune);

    bool HasCardVariant() const;  // in force now
    int32_t IdInForce() const;    // of the table row and the picture: the card variant's while that is in force
    int32_t Position() const { return (id - 1) % kOfClass + 1; }  // in its class: the proficiency that teaches it
    const SkillSpecData* Spec() const;
    int32_t NeedLevel() const;
    eWeaponClass WeaponClass() const;
    std::string Name() const;
    std::string Desc() const;
    bool IsDirty() const { return dirtyFlag; }
    void RemoveDirty() { dirtyFlag = false; }

private:
    bool Owns(const Rune& rune) const;
};

class WeaponProficiency {
public:
    eWeaponClass weaponClass{};
    int32_t level = 1;
    int32_t exp = 0;  // within the level
    FIELDS(weaponClass, level, exp)

    Notice<> OnChangeWeaponProficiency;
    static inline Notice<> OnUpdateEquipInfo;

    void AddExp();  // for one dead monster
    static int32_t MaxLevel();
    int32_t GetNeedExp() const;
    float Proportion() const { return float(exp) / float(GetNeedExp()); }
    float GetStatValue() const;  // percent; which stat depends on the class
    static std::string GetWeaponProficiencyBonus(eWeaponClass weaponClass, int32_t level);
};

class SkillDataSet {
public:
    std::vector<WeaponProficiency> weaponProficiencies;  // of the classes 1 to 4
    std::vector<Skill> activeSkillList;                  // ids 1 to 16 in order; it does not grow once loaded
    uint64_t accUsedSkillStone = 0;                      // spent on levels so far
    int32_t isSkillResetForVersion235 = 0;
    FIELDS(weaponProficiencies, activeSkillList, accUsedSkillStone, isSkillResetForVersion235)

    void Init();               // of a new player
    void InitializeDataSet();  // after creation and after each load: adds what the tables have and the record lacks
    void InitializeRunes();
    void InitAccUsedStone();
    uint64_t SpentStones() const;  // since the last reset
    // Once: levels above 100 are lowered to it, and their stones paid back.
    void PayBackSkillStoneForVersion235(bool isNeedResetSkillForVersion235);

    Skill& GetSkill(int32_t id) { return activeSkillList.at(size_t(id - 1)); }
    std::vector<Skill*> GetActiveSkillList(eWeaponClass weaponClass);
    WeaponProficiency* GetWeaponProficiency(eWeaponClass weaponClass);
    Rune* GetRune(int32_t id);
    void SkillMaxLevelUp();  // for developers
};
