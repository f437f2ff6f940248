// Units that are ready for use, though no stage mode makes them today.
#pragma once

#include "battle/units/HeroEntity.h"

// Plays the clips of a unit without being one.
class NonPlayerCharacter : public Component {
public:
    void SetAnimation(eState state, bool loop, float timeScale = -1, bool force = false);  // -1: as drawn

    Optional<Puppet> spine;
    SCENE(Component, spine)

private:
    eState _state = eState::None;
};

// Colours single parts of a puppet.
struct SpineSlotColorData {
    void SetColor(Puppet& skeleton) const;

    std::vector<std::string> _slotNames;
    std::vector<Color> _slotColors;  // in the order of the names
};

// A pet as a unit of its own, without any stats: it stands and shoots. The pets that the player equips are SoulEntity.
class PetEntity : public Entity {
public:
    const Stat& GetStat() const override;
    void EntityUpdate() override;
    void Attack() override;
    void SetSpine();
    void UpdateAtkCollTarget() { _atkCollTarget = GetTargetAtkColl(); }

    Ref<Entity> _atkCollTarget;

private:
    void UpdateTarget() override;
    void UpdateMove() override { SetAnimation(eState::Attack, true, GetAttackSpeed()); }
};

// A double of the hero. Its template gives it the unit type `Clone`, which the registry leaves out.
class CloneEntity : public HeroEntity {};

// Summons three or four monsters at the places of its children, and again a while after the last of them has died.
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
