// Counts what buttons the player presses.
#pragma once

#include "analytics/AnalyticsEvent.h"

struct AppEventButton {
    inline static bool eventEnabled = false;  // an option of the server
};

namespace AppEventDataContainer {

// For example ("upgrade_pet", "pet", "upgrade"): the button, its screen, the part of the screen.
inline void LogButtonInteractionDetail(Analytics::Text buttonDesc, Analytics::Text category,
                                       Analytics::Text subCategory) {
    Analytics::Report("BUTTON_INTERACTION", buttonDesc, category, subCategory);
}

}  // namespace AppEventDataContainer
