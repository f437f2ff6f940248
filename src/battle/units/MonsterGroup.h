// Summons three or four monsters at the places of its children, and again a while after the last of them has died.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Scene.h"

class Entity;

class MonsterGroup : public Component {
public:
    void Init(std::vector<std::string> names);  // the first group comes in the next frame
    void SummonMonster();
    void Death(Entity* unit);
    void MonsterAllKill();
    void StopSummon() { _update = false; }

    void EveryFrame() override;

    double summonCoolMax = 12;
    SCENE(Component, summonCoolMax)

    std::vector<Ref<Entity>> _entityList;

private:
    std::vector<std::string> _enemyList;
    double _summonCool = 0;
    bool _update = false;
};
