// An equipped pet beside the hero.
#pragma once

#include <vector>

#include "engine/scene/Resources.h"

class Entity;
struct PetAbilitySpecData;

class SoulEntity : public Component {
public:
    void OnRefresh() { NotBuilt("pets: fight beside the hero"); }

    int _petGrade = 0, _elementType = 0;
    Ref<Entity> _entity;                           // the hero
    std::vector<const PetAbilitySpecData*> _spec;  // by grade, from C
    Ref<Node> _tsTarget;                           // what it follows
};
