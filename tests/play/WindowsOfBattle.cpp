// What lies over the field only at times.
#include "Windows.h"
#include "battle/field/ZTEntity.h"

namespace {

void FightUntil(const std::string& name) {
    ZTEntity::ins->enabled = true;
    Script::Run("until " + name + " 300");
    ZTEntity::ins->enabled = false;
    Script::Run("run 1");
}

const Views views{
    {"LevelUpBand", [] { FightUntil("levelUpBand"); }, View::kNewRecord},
    {"BossBar", [] { FightUntil("bossBar"); }, View::kNewRecord},
};

}  // namespace
