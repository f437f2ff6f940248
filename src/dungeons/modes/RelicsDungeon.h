// The scroll dungeon: monsters and guardians keep coming until their deaths have brought enough points. The floor is
// paid however long that takes, but passed only within the time limit.
#pragma once

#include "battle/field/Ticket.h"
#include "stage/loop/SummoningMode.h"

class BossTimer;
class Button;
class FloorBuffs;

class RelicsDungeon : public SummoningMode {
public:
    static constexpr int maxPoint = 125;

    inline static Ref<RelicsDungeon> ins;

    void Init() override;
    void Stop() override;
    void OnClickExit();
    void ExitDungeon();

    void Created() override;
    void EveryFrame() override;

private:
    void UpdateSummon();
    void SummonMonster();
    void Summon(bool isBoss);
    void CallBackDeath(Entity& monster) override;
    void ShowPoints() const;

    Node* hud{};
    BossTimer* timer{};
    FloorBuffs* buffs{};
    Button* buttonExit{};
    SCENE(Dungeon, hud, timer, buffs, buttonExit)

    int point = 0;
    Ticket<Entity> bossEntity;
    float maxTime = 0;
    double time = 0;            // of the run
    double updateDuration = 0;  // since the last summon
};
