// The strikes of the bosses' skills, each announced by a red mark. Their templates are in effects/Bosses.xml.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/field/Effect.h"
#include "battle/field/Ticket.h"

class ColliderAttack;

inline constexpr const char* kBossSkillSound = "sfx_monster_boss_skill_active";

// Ends as soon as its boss has fallen.
class BossEffect : public Effect {
public:
    void EveryFrame() override;

protected:
    virtual void End() { Return(); }

    Ticket<Entity> boss;
};

// The same, for one that strikes what is inside its triggers.
class BossAreaEffect : public AreaEffect {
public:
    void EveryFrame() override;

protected:
    void Announce(Entity* entity, HitPtr hitInfo, double seconds, std::function<void()> strike);

    std::vector<Picture*> sprRange;
    Node* goFx{};
    SCENE(AreaEffect, sprRange, goFx)

    Ticket<Entity> boss;
};

class BossThornSkill : public BossAreaEffect {
public:
    void Init(Entity* entity, HitPtr hitInfo, double startDelay, std::function<void()> callBack);
};

class BossFireWall : public BossAreaEffect {
public:
    void Init(Entity* entity, HitPtr hitInfo, double startDelay);

private:
    void Burn();
};

// Arcs from where it is to a place, where its explosion is announced meanwhile.
class BossNovaBall : public BossEffect {
public:
    void Init(Entity* entity, HitPtr hitInfo, Vec3 endPos);

private:
    std::string boomName = "BossNovaBoom";
    SCENE(Effect, boomName)
};

// Leaves a pool that keeps hurting for a while.
class BossNovaBoom : public BossEffect {
public:
    void Init(Entity* entity, HitPtr hitInfo, double time);

private:
    void Explode(HitPtr hitInfo);
    void RemoveAttack();
    void End() override;

    Picture* sprRange{};
    Node* goFx{};
    SCENE(Effect, sprRange, goFx)

    Ticket<ColliderAttack> attack;
};
