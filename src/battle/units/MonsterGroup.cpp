#include "battle/units/MonsterGroup.h"

#include "battle/field/ZTMonsterPool.h"
#include "battle/units/Entity.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"

COMPONENT(MonsterGroup)

void MonsterGroup::Init(std::vector<std::string> names) {
    _entityList.clear();
    _enemyList = std::move(names);
    _update = true;
    _summonCool = summonCoolMax;
}

void MonsterGroup::EveryFrame() {
    if (_update && _entityList.empty() && (_summonCool += Clock::gameFrame) >= summonCoolMax) SummonMonster();
}

void MonsterGroup::SummonMonster() {
    _entityList.clear();
    _summonCool = 0;
    for (size_t i = 0, count = size_t(Random::Within(3, 4)); i < count; i++) {
        Entity* unit = ZTMonsterPool::Take<Entity>(Random::Pick(_enemyList), node->children.at(i)->WorldPosition());
        if (!unit) continue;
        unit->node->SetActive(true);
        _entityList.push_back(unit);
    }
}

void MonsterGroup::Death(Entity* unit) { std::erase(_entityList, Ref(unit)); }

void MonsterGroup::MonsterAllKill() {
    for (const auto& unit : std::vector(_entityList))
        if (unit) unit->ForceDeath();
    StopSummon();
}
