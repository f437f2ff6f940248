// The gauge that shows VIP points as they come in.
#pragma once

#include "engine/Resources.h"

class VipPointUI : public Component {
public:
    void UpdateLastPointAndGrade() { NotBuilt("shop: the gauge of the VIP points"); }
};
