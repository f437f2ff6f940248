// The master dungeon: one master against the clock, fought in the presets of its weapon class.
#pragma once

#include <vector>

#include "battle/field/Ticket.h"
#include "stage/loop/SummoningMode.h"

class BossTimer;
class Button;
class MasterDungeonBoss;
class Text;

class MasterDungeon : public SummoningMode {
public:
    static void OnEnterMasterDungeon();  // after `MasterTrial::Choose`, before the stage changes

    void Init() override;
    void Stop() override;
    void OnClickExit();

    void Created() override;
    void EveryFrame() override;

private:
    void SummonBoss();
    void CallBackDeath(Entity& unit) override;
    int BossHpPercent() const;

    Node* hud{};
    BossTimer* timer{};
    Button* buttonMasterDungeonExit{};
    Text* masterNameText{};
    std::vector<Node*> portraits;  // by weapon class
    SCENE(Dungeon, hud, timer, buttonMasterDungeonExit, masterNameText, portraits)

    Ticket<MasterDungeonBoss> boss;
    double _bossTimer = 0;  // seconds used up
};
