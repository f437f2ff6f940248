// Runs the stages, one after the other.
#pragma once

#include "engine/Resources.h"
#include "stage/StageType.h"

class Entity;
struct EnhanceDungeonData;
struct MonsterCardSetSpecData;

class ZTGame : public Component {
public:
    inline static Ref<ZTGame> ins;

    static void ShowRewardMonsterCard(const MonsterCardSetSpecData&, int /*level*/) {
        NotBuilt("cards: show the banner of a set that was reached");
    }

    void OnFailStage(eStageType, std::string_view /*reason*/, int /*state*/, int /*amount*/) {
        NotBuilt("stage: fail");
    }
    void AddExp(int) { NotBuilt("stage: gain experience"); }
    void AddGold(Entity*) { NotBuilt("stage: pay the gold of a kill"); }
    void AddSkillPoint(Entity*) { NotBuilt("stage: pay the skill stones of a boss"); }

    eStageType _stageType = eStageType::Wave;
    int _levelUpStartLv = 0, _levelUpJewel = 0, _levelUpPoint = 0;
    EnhanceDungeonData* _selectEnhanceData = nullptr;  // the chosen floor of the scroll dungeon
    int _diff = 0;                                     // a dungeon's level, counted from 0
    bool _isRebirthing = false, _isRush = false;
    bool _isPlaying = false;  // a stage is being fought
};
