// Moves the battle's camera after the hero, and leans it slowly toward the monsters. A boss, or what the hero guards,
// it frames together with him, in the room that the bars leave free.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class Follower : public Component {
public:
    inline static Ref<Follower> ins;

    static void ForceMove(Vec3 pos);  // jumps there; nothing without a camera
    static void Await(Node* boss);    // at the portal, to be in view from the first moment on; null: nobody
    void SetUpdate(bool on) { update = on; }
    Vec2 CorrectedCenter() const;  // of the monsters; zero when there is none

    void Created() override;
    void FirstFrame() override;
    void AfterFrame() override;

    double cameraTrackingSpeed = 0.2;  // the share of the gap that it closes in a sixtieth of a second
    bool forceCorrectMode = false;     // the story pins it at `forceCorrectOffSet`
    Vec3 forceCorrectOffSet;
    std::vector<Ref<Node>> offsetCorrecterList;  // the monsters on the field
    Ref<Node> boss;                              // the one among them that is framed
    Ref<Node> guarded;                           // framed while there is no boss

private:
    double TrackingShare() const;  // in this frame
    Vec2 Tracked(Vec2 hero) const;
    const Node* Framed() const;  // null: nobody but the hero
    void LookAhead(Vec2 hero, Vec2 tracked);
    void FramePair(Vec2 hero);

    Optional<Node> playerObject;
    bool notArea = false;                     // it only follows: no lift, no pin, no look ahead
    double roomBelow = 2.4, roomAbove = 4.5;  // from its own place to the bars
    double widest = 10;                       // the camera's size up to which it draws back
    SCENE(Component, playerObject, cameraTrackingSpeed, notArea, roomBelow, roomAbove, widest)

    bool update = false;
    Ref<Node> awaited;
    Vec2 corrector;  // drifts from the hero toward the monsters
    Vec2 offSet;
    double pairLift = 0;  // added to the height of `offSet`
};
