// The hero's training: levels bought with gold, lost at each rebirth, and permanent ones bought with relic stones.
#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "data/player/CurrencyType.h"
#include "engine/base/Fields.h"

class ReinforceData {
public:
    std::string key;
    int level = 0;                      // of records from before `obscuredLevel`
    uint64_t obscuredLevel = 0;         // bought with gold
    uint64_t obscuredRebirthLevel = 0;  // permanent
    uint64_t rebirthLevel = 0;          // of older records
    FIELDS(key, level, obscuredLevel, obscuredRebirthLevel, rebirthLevel)

    uint64_t UsedCurrencyAmount = 0;  // gold spent since the training window was last closed

    ReinforceData() = default;
    explicit ReinforceData(std::string key) : key(std::move(key)) {}

    uint64_t Level() const { return obscuredLevel; }
    uint64_t RebirthLevel() const { return obscuredRebirthLevel; }
    int GetLevelInt() const { return int(obscuredLevel); }
    uint64_t Value() const { return (obscuredLevel + obscuredRebirthLevel) * ValuePerLevel(); }
    uint64_t GetValue(int state) const { return (state == 0 ? obscuredLevel : obscuredRebirthLevel) * ValuePerLevel(); }
    uint64_t ValuePerLevel() const { return key == "hp" ? 10 : 1; }
    float BonusShare() const;  // by which the hero's other growth raises the value

    void LevelUp() { obscuredLevel++; }
    void RebirthLevelUp() { obscuredRebirthLevel++; }
    void Levelreset() { obscuredLevel = 0; }

    uint64_t GetLevelUpCost(CurrencyType currency) const;         // throws for other currencies than gold and stones
    uint64_t GetRebirthLevelUpCost(CurrencyType currency) const;  // likewise
    static uint64_t GetStoneLevelUpCost(uint64_t curLevel, bool beforeCostDown);
    uint64_t GetUsedStone() const { return RebirthLevel() * (RebirthLevel() + 1); }  // without discounts
};

class ReinforceDataSet {
public:
    ReinforceData attack_damage{"attack_damage"};
    ReinforceData skill_damage{"skill_damage"};  // this one and `defense` cannot be trained
    ReinforceData hp{"hp"};
    ReinforceData hp_recover_rate{"hp_recover_rate"};
    ReinforceData defense{"defense"};
    int convertObscured = 0;    // -1: `ConvertObscured` has run
    uint64_t accUsedStone = 0;  // relic stones in the permanent levels, given back by a reset
    FIELDS(attack_damage, skill_damage, hp, hp_recover_rate, defense, convertObscured, accUsedStone)

    void ConvertObscured();  // once for each record: takes over the levels of an older one
    void InitAccStone();     // after loading: counts the stones of a record that did not
    bool TryReset();         // gives the permanent levels back for gems; false: not paid

    std::array<ReinforceData*, 3> Trained() { return {&attack_damage, &hp, &hp_recover_rate}; }
};
