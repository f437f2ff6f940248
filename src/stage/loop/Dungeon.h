// The base of every stage mode. `ZTGame` calls `Init` when its stage begins and `Stop` to end it; the mode reports how
// it went with `ZTGame::StageClear` or `ZTGame::OnFailStage`.
#pragma once

#include "data/StageType.h"
#include "engine/scene/Scene.h"

class Dungeon : public Component {
public:
    virtual void Init() {}                 // an override calls `Play`
    virtual void Stop() { play = false; }  // an override calls this one
    void Play() { play = true; }

    eStageType stageType{};  // that it plays
    SCENE(Component, stageType)

    bool play = false;
};

// How a stage was cleared.
struct WaveClearInfo {
    bool _isBonus = false;     // the scroll dungeon's floor counts as passed
    bool _fadeEffect = false;  // the hero stays where it is instead of walking on
    bool _isBossWave = false;
    float _remainedBossTime = 0, _elapsedBossTime = 0;  // seconds
};
