// What monsters send out to strike in their place.
#pragma once

#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/scene/Scene.h"

class AtkColl;
class Picture;

// Drifts to a place and hurts what it touches once a second, until its template returns it.
class FXTornado : public Component {
public:
    void Init(Entity* entity, Vec3 endPos);
    void EveryFrame() override;

private:
    AtkColl* atkColl{};
    SCENE(Component, atkColl)

    Ref<Entity> _entity;
    double _atkDuration = 0;  // since the last hit
};

// Arcs to a place, where its blast is announced meanwhile.
class JumpBall : public Component {
public:
    void Init(int type, Entity* entity, HitPtr hitInfo, Vec3 startPos, Vec3 endPos, float size, double duration);

private:
    std::vector<Node*> goBall;  // by type
    SCENE(Component, goBall)
};

class JumpBallBoom : public Component {
public:
    void Init(int type, Entity* entity, HitPtr hitInfo, float size, double duration);

private:
    void Burst(Node* blast, HitPtr hitInfo, float size);

    Picture* sprRange{};      // the warning, of radius 1
    std::vector<Node*> goFx;  // by type
    SCENE(Component, sprRange, goFx)

    Ref<Entity> _entity;
};
