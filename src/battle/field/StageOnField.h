// What the battle must know of the stage that it is part of. The stage's controller answers it, so that units and hits
// depend on no stage code.
#pragma once

#include "data/StageType.h"
#include "engine/base/Geometry.h"

struct EnhanceDungeonData;

class StageOnField {
public:
    inline static StageOnField* current = nullptr;  // null: a battle without a stage

    virtual eStageType Type() const = 0;
    virtual bool IsPlaying() const = 0;
    virtual bool IsFlying() const = 0;                          // on a rebirth or a rush: the fight stands still
    virtual const EnhanceDungeonData* ScrollFloor() const = 0;  // the one being played; null in every other mode
    virtual void HeroHasFallen() = 0;
    virtual Rect Room() const = 0;  // what the HUD leaves free of the canvas

protected:
    StageOnField() { current = this; }
    ~StageOnField() {
        if (current == this) current = nullptr;
    }
};
