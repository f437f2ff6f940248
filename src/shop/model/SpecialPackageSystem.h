// Makes special offers when the player reaches their conditions, and ends them.
#pragma once

#include <memory>
#include <vector>

#include "engine/base/Notice.h"
#include "engine/scene/Resources.h"

struct SpecialPackageHistory;
enum class SpecialPackageType : int;

struct SpecialPackageSystem {
    inline static std::vector<std::shared_ptr<SpecialPackageHistory>> CurrentActivated, Expired;
    inline static Notice<> OnHistoryUpdated;

    static void InitializeSystem() { NotBuilt("shop: follow the conditions of special offers"); }
    static void OpenSpecialPackagePopup(SpecialPackageType, bool /*firstOpen*/) {
        NotBuilt("shop: open a special offer");
    }
};
