// Moves the battle's camera after the hero, and leans it slowly toward the monsters.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class Follower : public Component {
public:
    inline static Ref<Follower> ins;
    inline static Vec3 shake;  // added to the camera's place

    static void ForceMove(Vec3 pos);  // jumps there; nothing without a camera
    void SetUpdate(bool on) { update = on; }
    Vec2 CorrectedCenter() const;  // of the monsters; zero when there is none

    void Created() override;
    void FirstFrame() override;
    void AfterFrame() override;

    double cameraTrackingSpeed = 0.2;  // the share of the gap that it closes in a frame
    bool forceCorrectMode = false;     // the story pins it at `forceCorrectOffSet`
    Vec3 forceCorrectOffSet;
    std::vector<Ref<Node>> offsetCorrecterList;  // the monsters on the field

private:
    Vec2 Tracked(Vec2 hero) const;
    void LookAhead(Vec2 hero, Vec2 tracked);

    Optional<Node> playerObject;
    bool notArea = false;  // it only follows: no lift, no pin, no look ahead
    SCENE(Component, playerObject, cameraTrackingSpeed, notArea)

    bool update = false;
    Vec2 corrector;  // drifts from the hero toward the monsters
    Vec2 offSet;
};
