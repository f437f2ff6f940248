// Stars that fly from the boss's bar to the stage counter when a quick kill jumps stages.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class Particles;

class NextBossFX : public Component {
public:
    void Created() override;

private:
    void Play();
    void Launch(size_t star);

    std::vector<Node*> fxTweenStartTargets;  // one for each star
    Node* fxTweenEndTarget{};
    Particles *fxShine{}, *fxGlow{};
    std::vector<Particles*> fxStars;  // five at most
    SCENE(Component, fxTweenStartTargets, fxTweenEndTarget, fxShine, fxGlow, fxStars)
};
