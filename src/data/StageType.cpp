/*
 * Builds the title of a stage mode from a localized name, a number and, for some modes, a word for
 * floors.
 */
#include "data/StageType.h"

#include <array>

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"

// By type. A blank after it parts it from the number.
static std::string NameBeforeNumber(eStageType type) {
    using namespace TextKey;
    // Indexed by the enum's value, so the order has to follow eStageType; Wave and Tutorial share
    // one key. A type past the end makes `at` throw.
    static constexpr std::array kKeys = {kStage,         kGoldDungeon, kEquipmentDungeon, kJewelDungeon,
                                         kScrollDungeon, kStage,       kMasterDungeon};
    return ToLocalizedString(kKeys.at(size_t(type)));
}

std::string StageName(eStageType type) { return std::string(Trim(NameBeforeNumber(type))); }

std::string StageNumber(eStageType type, int level) {
    // These two modes ignore `level` and show the player's own stage.
    const bool ladder = type == eStageType::Wave || type == eStageType::Tutorial;
    return NumberText(ladder ? PlayerDataManager::GetStage() : uint64_t(level), "N0");
}

std::string StageTitle(eStageType type, int level) {
    return NameBeforeNumber(type) + StageNumber(type, level) +
           (HasFloors(type) ? ToLocalizedString(TextKey::kFloor) : "");
}

bool HasFloors(eStageType type) { return type == eStageType::Relics || type == eStageType::Master; }
