// Moves the battle's camera after the hero.
#pragma once

#include "engine/Resources.h"

class Follower : public Component {
public:
    inline static Ref<Follower> ins;
    inline static Vec3 shake;  // added to the camera's place

    static void ForceMove(Vec3) { NotBuilt("camera: jump to a place"); }

    bool forceCorrectMode = false;           // it is pinned for the story
    std::vector<Node*> offsetCorrecterList;  // the monsters on the field, towards which it looks ahead
};
