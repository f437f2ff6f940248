// The gauge that shows the event's pass points as they come in.
#pragma once

#include "engine/scene/Resources.h"

enum class eBiweeklyEventPassPointRewardType : int;

class BiweeklyPointPassUI : public Component {
public:
    void UpdateLastPointAndGrade(eBiweeklyEventPassPointRewardType, int32_t /*multiple*/) {
        NotBuilt("biweekly events: the gauge of the pass");
    }
};
