// An equipped pet beside the hero.
#pragma once

#include "engine/scene/Resources.h"

class SoulEntity : public Component {
public:
    void OnRefresh() { NotBuilt("pets: fight beside the hero"); }

    int _petGrade = 0, _elementType = 0;
    Ref<Node> _tsTarget;  // what it follows
};
