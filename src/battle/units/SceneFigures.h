// Figures that a scene may carry, though no stage mode makes them.
#pragma once

#include "battle/units/Entity.h"

// Plays the clips of a unit without being one.
class NonPlayerCharacter : public Component {
public:
    void SetAnimation(eState state, bool loop, float timeScale = -1, bool force = false);  // -1: as drawn

    Optional<Puppet> spine;
    SCENE(Component, spine)

private:
    eState _state = eState::None;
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
