// One link of a lightning that jumps from a struck unit to the nearest that it has not struck yet.
#pragma once

#include <vector>

#include "battle/field/Effect.h"

class ChainShot : public Effect {
public:
    using Struck = std::vector<Ref<Entity>>;
    static void CreateChainShot(Vec3 position, Entity* attacker, Entity* target, HitPtr hitInfo, Struck hitList);
    void Init(Entity* attacker, Entity* target, HitPtr hitInfo, Struck hitList);

private:
    int maxChainCnt = 4;  // units that one chain strikes
    Node* tsChain{};
    std::vector<Node*> goColors;  // by the hit's type of chain
    SCENE(Effect, maxChainCnt, tsChain, goColors)
};
