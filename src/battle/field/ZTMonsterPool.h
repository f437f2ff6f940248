// The pool of monsters, which `AssetPackManager` fills. `Utils::CreateMonster` puts one on the field.
#pragma once

#include "battle/field/ZTPool.h"

class ZTMonsterPool : public ScenePool<ZTMonsterPool> {};
