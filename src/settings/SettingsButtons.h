// What the parts of the settings window tell the analytics.
#pragma once

#include <string>

#include "analytics/AppEventButton.h"

inline void LogSettingsButton(const std::string& button) {
    AppEventDataContainer::LogButtonInteractionDetail(button, "settings", "");
}
