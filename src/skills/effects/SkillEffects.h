// The effect objects of skills that units and hits start.
#pragma once

#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/scene/Resources.h"

class FX_Shield : public Component {
public:
    void Init(int /*cnt*/) { NotBuilt("skills: show the layers of a shield"); }
};

class FX_DeathBoom : public Component {
public:
    void Init(Entity*, HitPtr) { NotBuilt("skills: the explosion of a marked unit"); }
};

// "FX_RollingSlash", "FX_RollingSpear" and "warrior_skill_2_red": they strike in the place of their owner.
class SlashFx : public Component {
public:
    void Init(Entity*, HitPtr) { NotBuilt("skills: a slash that strikes an area"); }
};

class ChainShot : public Component {
public:
    static void CreateChainShot(Vec3, Entity* /*attacker*/, Entity* /*from*/, HitPtr, std::vector<Entity*> /*struck*/) {
        NotBuilt("skills: let a hit jump on as a chain");
    }
};
