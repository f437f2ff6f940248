// The panel that sells the event's pass.
#pragma once

#include "engine/scene/Resources.h"

struct PopupBiweeklyEventPassBuy {
    static void OpenOver(Node& /*window*/) { NotBuilt("biweekly events: buy the pass from the shop"); }
};
