// Where the player is, for reports that are made below the floor of the windows.
#pragma once

#include <string>

namespace Analytics {
inline std::string lastWindow;  // the key of the window opened last; the popup stack writes it
}  // namespace Analytics
