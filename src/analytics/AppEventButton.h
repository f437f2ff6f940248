// Counts what buttons the player presses.
#pragma once

#include "analytics/AnalyticsEvent.h"

struct AppEventButton {
    inline static bool eventEnabled = false;  // an option of the server
};

namespace AppEventDataContainer {
// Button, screen, part of the screen.
inline constexpr Analytics::Event<Analytics::Text, Analytics::Text, Analytics::Text> LogButtonInteractionDetail{
    "BUTTON_INTERACTION"};
}  // namespace AppEventDataContainer
