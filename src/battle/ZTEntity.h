// The register of all units on the field.
#pragma once

#include "engine/Node.h"

class ZTEntity : public Component {
public:
    inline static Ref<ZTEntity> ins;
};
