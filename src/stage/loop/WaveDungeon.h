// The mode of the numbered stages: a wave of monsters that come in batches around the hero, or one boss against the
// clock.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/spec/WaveSpecs.h"
#include "stage/loop/SummoningMode.h"

class BossTimer;
class Entity;

class WaveDungeon : public SummoningMode {
public:
    inline static Ref<WaveDungeon> ins;

    void Init() override;
    void Stop() override;

    // Only developers force a name or a count.
    void SummonMonster(const std::string& forcedName = "", std::optional<int> count = {});
    void SummonBoss(const std::string& forcedName = "");

    static bool StageHasBoss();  // the current one
    bool BossTimerEnabled() const { return bossTimerEnabled; }
    void AddBossTimer(float seconds) { _bossTimer -= seconds; }

    bool FightsBoss() const;  // until he has fallen

    void Created() override { ins = this; }
    void EveryFrame() override;

private:
    void UpdateBossTimer();
    void UpdateSummon();
    void EnterMonster(const std::string& forcedName, Vec3 place);
    void EnterBoss(Entity& boss, const std::string& skin);
    void CallBackDeath(Entity& unit) override;
    void Clear();
    void ShowMonstersLeft() const;
    void RewardBossDefeat(const WaveRewardSpecData& boss);
    void PlaceGimmicks();

    BossTimer* bossTimer{};
    SCENE(Dungeon, bossTimer)

    bool isBoss = false;
    int maxSummonCnt = 0, summonCnt = 0, killCount = 0;
    std::optional<double> summonTime;  // since the last batch; none: no more come
    double summonCoolTime = 0;         // until the next one

    std::optional<WaveRewardSpecData> specReward;  // while a region's boss is being fought
    bool bossTimerEnabled = false;
    double _elapsed = 0;    // since the boss entered
    double _bossTimer = 0;  // the same, less the time that was granted
    double _fallEnds = 0;   // in real time
};

// Places to both sides of `center`, which keep apart if they can.
std::vector<Vec3> ScatterGimmicks(Vec3 center, int count);
