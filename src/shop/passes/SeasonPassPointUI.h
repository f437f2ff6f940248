// The gauge that shows season pass points as they come in.
#pragma once

#include "engine/scene/Resources.h"
#include "shop/model/SeasonPass.h"

class SeasonPassPointUI : public Component {
public:
    void UpdateLastPointAndGrade(eSeasonQuestType, int32_t /*value*/) {
        NotBuilt("shop: the gauge of the season pass");
    }
};
