// The small bar over a unit. While the unit has a shield, only the shield's bar moves.
#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/scene/Scene.h"

class Entity;
class Picture;

class HpBar : public Component {
public:
    void Init(Entity* entity);
    void RefreshHpBar();

private:
    bool RefreshShield();

    Node* tsRoot{};
    Picture* tsHpBar{};
    Optional<Node> tsShieldBar;
    Sprite sprMyHP, sprEnemyHP;
    bool showsFull = true;  // off: it appears with the first wound, or a crowd would hide behind its bars
    SCENE(Component, tsRoot, tsHpBar, tsShieldBar, sprMyHP, sprEnemyHP, showsFull)

    Entity* _entity = nullptr;
};
