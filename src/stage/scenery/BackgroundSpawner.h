// Shows the background of a stage. Each is built when it is first needed, and kept.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "data/StageType.h"
#include "engine/scene/Scene.h"

class Background : public Component {
public:
    void Shown() override;

    Node* sideBg{};  // closes the field on the left and right; hidden while the hero flies through
    Color ground;
    int seed = 0;  // added to those of its scenery, so that no two lands lie alike
    SCENE(Component, sideBg, ground, seed)
};

class BackgroundSpawner : public Component {
public:
    void Show(eStageType stageType, int backgroundIndex);  // the index: of a wave stage's region, from 0

    Background* Current = nullptr;

private:
    Background* Spawn(size_t slot);

    std::vector<std::string> backgroundPrefabs;               // by slot
    std::vector<std::string> masterDungeonBackgroundPrefabs;  // by weapon class
    SCENE(Component, backgroundPrefabs, masterDungeonBackgroundPrefabs)

    std::map<size_t, Background*> spawned;
};
