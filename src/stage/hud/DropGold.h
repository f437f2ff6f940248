// The coin that bursts out of a monster, curls, and flies into the gold counter. It is only a picture: the gold has
// been paid already.
#pragma once

#include "engine/scene/Scene.h"

class DropGold : public Component {
public:
    void Init(Vec3 position);
    void EveryFrame() override;

    double moveSpeed = 12;
    double duration = 3;  // at most
    SCENE(Component, moveSpeed, duration)

private:
    virtual Node* Counter() const;  // that it flies into; null: there is none
    virtual void PulseCounter() const;
    void EndFx();

    double age = 0;
};
