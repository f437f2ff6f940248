// What the mastery tree adds to the hero's stats.
#pragma once

#include "rules/StatSystem.h"

class MasteryStatSystem : public StatSystem {
public:
    inline static Notice<> OnUpdateEquipInfo;  // a node changed

    void UpdateValue() override;
};
