// The gauge that shows VIP points as they come in.
#pragma once

#include "engine/scene/Resources.h"

class VipPointUI : public Component {
public:
    void UpdateLastPointAndGrade() { NotBuilt("shop: the gauge of the VIP points"); }
};
