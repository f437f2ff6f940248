// What the training adds to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

enum class eStageType : int;

class ReinforceStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;      // a training level changed
    inline static Notice<eStageType> OnStageType;  // a stage of this mode begins

    ReinforceStatSystem();
    void UpdateValue() override;

private:
    bool inMasterDungeon = false;  // there the training does not count
};
