// The gauge that shows season pass points as they come in.
#pragma once

#include "engine/Resources.h"
#include "shop/SeasonPass.h"

class SeasonPassPointUI : public Component {
public:
    void UpdateLastPointAndGrade(eSeasonQuestType, int32_t /*value*/) {
        NotBuilt("shop: the gauge of the season pass");
    }
};
