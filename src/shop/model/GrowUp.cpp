#include "shop/model/GrowUp.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

int32_t Utils::GrowUpPercent(std::string_view of) {
    const bool atCap = PlayerDataManager::GetLevel() == SpecDataManager::GetOptionValue("MAX_HERO_LEVEL");
    return SpecDataManager::GetOptionValue(Format("GROW_UP_PACK_{0}_INCREASE_{1}", of, atCap ? "MAX" : "NORMAL"));
}
