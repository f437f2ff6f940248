// What the analytics catalogues share. The game raises their events: `NewAppEvent::FairyEarned(at, detail, id, 6)`.
// Raising never fails and changes nothing in the game.
#pragma once

#include <string_view>

#include "core/NumberText.h"

namespace Analytics {

using Text = std::string_view;

void StartServices();  // crash reports and attribution, at the launch

}  // namespace Analytics
