// The pool of effects, projectiles, numbers and coins: assets/templates/effects.
#pragma once

#include "battle/field/ZTPool.h"

class ZTObjectPool : public ScenePool<ZTObjectPool> {
public:
    ZTObjectPool() { folder = "effects"; }
};
