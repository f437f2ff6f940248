// The frame around the battle: toasts, bars and gauges.
#pragma once

#include <cstdint>
#include <string_view>

#include "core/SceneSingleton.h"
#include "engine/Resources.h"
#include "shop/SeasonPass.h"

class GameUIManager : public SceneSingleton<GameUIManager> {
public:
    static void ShowAlert(std::string_view /*key*/, bool /*isLocalizedKey*/ = true, float /*intervalTime*/ = 0) {
        NotBuilt("frame: show a toast");
    }
    static void ShowMissionAlert() { NotBuilt("frame: show that the mission is complete"); }

    // ---- The gauges of the passes
    static void UpdateVipPoint() { NotBuilt("frame: the VIP gauge"); }
    static void AddSeasonPassPoint(eSeasonQuestType /*type*/, int32_t /*value*/) {
        NotBuilt("frame: the season pass gauge");
    }
    static void UpdateSeasonPassPoint() { AddSeasonPassPoint(eSeasonQuestType::None, -1); }
};
