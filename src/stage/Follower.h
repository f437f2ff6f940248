// Moves the battle's camera after the hero.
#pragma once

#include "engine/Node.h"

class Follower : public Component {
public:
    inline static Ref<Follower> ins;
    inline static Vec3 shake;  // added to the camera's place

    std::vector<Node*> offsetCorrecterList;  // the monsters on the field, towards which it looks ahead
};
