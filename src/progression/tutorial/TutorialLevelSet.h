// The village of the first run, with the monsters of the skill lesson and the woodpile that keeps them busy until then.
#pragma once

#include <vector>

#include "engine/scene/Scene.h"

class NPCEntity;
class Visual;

class TutorialLevelSet : public Component {
public:
    void Created() override;
    void Destroyed() override;

    void BlinkArrows();
    void HideArrows();

    NPCEntity* figure{};

private:
    std::vector<Visual*> arrows;
    std::vector<Node*> monsterPlaces;
    SCENE(Component, figure, arrows, monsterPlaces)
};
