// Runs the stages, one after the other.
#pragma once

#include "engine/Node.h"

class ZTGame : public Component {
public:
    inline static Ref<ZTGame> ins;

    bool _isPlaying = false;  // a stage is being fought
};
