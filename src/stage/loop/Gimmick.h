// The pickups of a boss stage, which players know as charms: they pop out of the hero, land around it, and give a buff,
// time or health when it comes near.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"

// At the edge of the screen, it points to a pickup that is out of sight.
class GimmickFinder : public Component {
public:
    void Init(int type);
    void PointAt(Vec3 place, bool toTheLeft);

private:
    Image* icon{};
    SCENE(Component, icon)
};

// Names what a pickup gave, and floats away.
class GimmickText : public Component {
public:
    void Init(int type, Vec3 place);

private:
    void KeepBetweenButtons(Vec2 place);

    Text* txtDesc{};
    Group* cg{};
    SCENE(Component, txtDesc, cg)
};

// The flash with which a pickup is taken.
class FX_GimmickUse : public Component {
public:
    void Init(int type);

private:
    std::vector<Node*> goFx;  // by type
    SCENE(Component, goFx)
};

class Gimmick : public Component {
public:
    static constexpr int kTypes = 7;
    static constexpr int kBossTime = 5, kHeal = 6;  // the types before them are buffs

    static void Drop(int type, double delay, Vec3 place);  // it pops out of the hero after `delay` seconds
    static void PushBuff(int type);                        // what it gives

    void EveryFrame() override;
    void Hidden() override;

private:
    void Init(int type, double delay, Vec3 place);
    void Jump(Vec3 place);
    void UpdateFinder(Vec3 hero);
    void Collect();

    Picture* look{};
    Node* goShadow{};
    SCENE(Component, look, goShadow)

    int _type = 0;
    bool _endMove = false;  // it has landed, and can be collected
    Ref<GimmickFinder> finder;
};
