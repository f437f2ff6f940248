// Casts a boss's timed skills, which its template lists:
//
//     <bossSkillList bossSkillType="Thorn" range="5" startCoolTime="4" coolTimeMax="9"/>
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/base/Enum.h"
#include "engine/base/Fields.h"
#include "engine/scene/Scene.h"

ENUM(eBossSkill, Summon, Straight, Circle, Thorn, Nova, Thorn3, FireWall)  // `Straight` and `Circle` never fire

struct BossSkillData {
    eBossSkill bossSkillType{};
    double range = 0;                           // of thorns: the target must be this near
    double startCoolTime = 0, coolTimeMax = 0;  // before the first cast, and between casts
    int summonCnt = 0;
    int steps = 1;  // of `Thorn3`, to each side
    double stepWidth = 0;
    FIELDS(bossSkillType, range, startCoolTime, coolTimeMax, summonCnt, steps, stepWidth)

    double coolTime = 0;  // below 0: it waits for a target
};

class BossSkillEntity : public Component {
public:
    void SetUpdateSkillLock(bool value) { _updateSkillLock = value; }
    void AddCoolTime(double time);  // to each skill that has less than that left
    std::string GetName() const;    // that a guardian's effects begin with

    void Created() override;
    void Shown() override { StartCoolTimeSetting(); }
    void EveryFrame() override;

    std::vector<BossSkillData> bossSkillList;
    SCENE(Component, bossSkillList)

private:
    void StartCoolTimeSetting();
    bool UpdateSkill(const BossSkillData& skill);  // true: it fired
    void UseSkill(BossSkillData& skill, bool addCoolTime);

    // ---- The casts
    bool Summon(const BossSkillData& skill);
    bool Thorn(const BossSkillData& skill);
    bool Thorn3(const BossSkillData& skill);
    bool Nova();
    bool FireWall();

    bool WindUp(double range);  // false: no target is that near
    void EndWindUp();
    void RaiseThorns(int kind, Vec3 place, int facing, double startDelay);
    void ThrowBall(int ball);
    HitPtr BurningHit() const;
    std::string EffectName(const std::string& ending, const std::string& ofOtherBosses) const;
    void Later(double seconds, std::function<void()> step);  // unless the boss has fallen

    Entity* _entity = nullptr;
    bool _updateSkillLock = false;  // no cooldown runs
    int _thornCnt = 0;
};
