// The gauge that shows the festival's pass points as they come in.
#pragma once

#include "engine/scene/Resources.h"

class SeasonEventPassPointUI : public Component {
public:
    void UpdateLastPointAndGrade(const std::string& /*questType*/, int32_t /*multiple*/) {
        NotBuilt("season events: the gauge of the pass");
    }
};
