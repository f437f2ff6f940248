// All that stats and formulas need to know of the running battle. The hero unit answers it, so that the rules depend on
// no battle code.
#pragma once

#include "data/spec/WeaponClass.h"
#include "rules/BattleTypes.h"

struct EnhanceDungeonData;

// The sums of the timed buffs on a unit, as fractions.
struct BuffSums {
    int buffCnt = 0;  // icons shown
    float damagePerNesting = 0;
    float damagePerBuff = 0;
    float atkSpeedNesting = 0;
};

class HeroOnField {
public:
    inline static const HeroOnField* current = nullptr;  // the hero unit puts itself here; null: no battle
    static eWeaponClass CurrentWeaponClass() { return current ? current->WeaponClass() : eWeaponClass::None; }
    inline static bool IsAllSkillCoolTime = false;  // as of this frame; the HUD sets it

    virtual eWeaponClass WeaponClass() const = 0;  // in hand
    virtual BuffSums Buffs() const = 0;
    virtual bool Carries(eCCType kind) const = 0;
    virtual const EnhanceDungeonData* ScrollFloor() const = 0;  // the one being played; null in every other mode

protected:
    ~HeroOnField() {
        if (current == this) current = nullptr;
    }
};
