// The pool of monsters: assets/templates/units. `Utils::CreateMonster` puts one on the field.
#pragma once

#include "battle/ZTPool.h"

class ZTMonsterPool : public ScenePool<ZTMonsterPool> {
public:
    ZTMonsterPool() { folder = "units"; }
};
