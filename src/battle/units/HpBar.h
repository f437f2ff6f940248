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

    Picture* tsHpBar{};
    Optional<Node> tsShieldBar;
    Sprite sprMyHP, sprEnemyHP;
    SCENE(Component, tsHpBar, tsShieldBar, sprMyHP, sprEnemyHP)

    Entity* _entity = nullptr;
};
