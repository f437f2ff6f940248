// Casts the hero's skills and keeps their cooldowns; the casts of each weapon class stand in skills/casts. What the HUD
// asks of it is virtual, so that it can be answered by a stand-in.
#pragma once

#include <array>
#include <functional>
#include <optional>
#include <string_view>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "data/spec/SkillType.h"
#include "engine/base/Notice.h"
#include "engine/scene/Scene.h"

class HeroArrowProjectile;
class HeroEntity;
class HitBuilder;
class SkillModel;
class SkillRange;
class Stick;
class VariableJoystick;
struct Aim;
enum class RuneEffect : int;
enum class SkinSkill : int;

ENUM(eSkillReturnType, None, Cancel, Use)  // to a press: aim it; not now; cast it without aiming
ENUM(eInputType, Down, Up)

class SkillEntity : public Component {
public:
    struct CoolTime {
        float remaining = 0, full = 0;  // seconds
    };

    inline static Notice<> OnEventUseSkill;  // after each cast, once the tutorial is over
    static SkillEntity* OfHero();            // null while there is no battle

    // ---- From press to cast
    virtual eSkillReturnType SkillCheck(eSkillType type, bool isAuto);
    virtual SkillRange* CreateSkillRange(eSkillType type);
    virtual void OnSkill(eInputType input, SkillRange& indicator, VariableJoystick& stick);
    bool Release(eSkillType type, const SkillRange& indicator, Vec2 stick);  // false: nothing was cast
    // The stick points so many degrees away from `direction`, to either side.
    static bool CheckDirection(Vec2 direction, double minAngle, double maxAngle, const Stick& stick);

    // ---- Cooldowns
    virtual CoolTime GetCoolTime(eSkillType type) const;
    void CoolTimeFillMax(eSkillType type);
    static void ResetCoolTime(eSkillType type, float cool);  // shortens it by so many seconds; -1: by all
    static void AllSkillCoolTimeReset();                     // also the swap's; and ends the live skill objects

    // ---- What a weapon swap may set off
    virtual void RelicsSkillAroundStun();
    virtual void RelicsSkillBring();

    // ---- For the objects that casts leave behind
    void RemoveSkillObj(const SkillModel* object);
    void ShootForcedArrows(int count) { ArcherSkill1({}, false, {}, count); }
    void ShootExtraArrows(int count, std::string_view item, std::optional<SkinSkill> criticalDamage);
    void DropMeteorByChance(SkinSkill chance);  // on any enemy
    void Shout(eSkillType ultimate, float seconds) const;
    static void Shade(bool dark);  // the backdrop of ultimates
    void Free() const;             // the hero, at the end of a cast that locked it

    void Created() override;
    void EveryFrame() override;

    Color rareSkillColor;  // of the numbers of ultimates and meteors
    SCENE(Component, rareSkillColor)

private:
    struct DashRule {
        float pace = 1;  // of the hero's clip
        HitPtr hit{};    // for everybody on the way
        std::function<void()> onKill{}, onArrival{};
    };

    // ---- After each cast
    void UseSkill(eSkillType type);
    void ApplyMasteries(eSkillType type) const;

    // ---- Greatsword. Here and below, `On…` resolves the aim, and answers false when it refuses the cast.
    bool OnWarriorSkill1(const Aim&), OnWarriorSkill2(const Aim&), OnWarriorSkill3(const Aim&),
        OnWarriorSkill4(const Aim&);
    void WarriorSkill1(Vec3 end);
    void WarriorSkill2(Vec2 direction, int strikes);
    void WarriorSkill3(double size);
    void WarriorSkill4();
    void SummonSwords();
    void DropGiantBlade(int index);

    // ---- Bow. With a `share` a cast follows another and shoots that part of its arrows.
    bool OnArcherSkill1(const Aim&), OnArcherSkill2(const Aim&), OnArcherSkill3(const Aim&), OnArcherSkill4(const Aim&);
    void ArcherSkill1(Vec3 end, bool isAuto, std::optional<float> share = {}, std::optional<int> forcedCount = {});
    void ArcherSkill2(Vec3 end, std::optional<float> share = {});
    void ArcherSkill3(Vec3 end, float charge);
    void ArcherSkill4(double angle);
    void RainStars(HitBuilder hit);

    // ---- Dagger
    bool OnRogueSkill1(const Aim&), OnRogueSkill2(const Aim&), OnRogueSkill3(const Aim&), OnRogueSkill4(const Aim&);
    void RogueSkill1(Vec3 end);
    void RogueSkill2(Vec2 direction, int stabs);
    void RogueSkill3(Vec3 point);
    void RogueSkill4(Vec3 point);
    void BurstIntoVenom(const HitInfo& dashHit) const;
    void VanishAndStrike(Vec3 point, HitPtr hit);
    void CutAcrossField(Vec3 point, HitPtr hit);

    // ---- Staff
    bool OnStaffSkill1(const Aim&), OnStaffSkill2(const Aim&), OnStaffSkill3(const Aim&), OnStaffSkill4(const Aim&);
    void StaffSkill1(Vec3 end);
    void StaffSkill2(Vec3 point);
    void StaffSkill3(Vec3 point, bool forced, bool withoutGround);  // forced: it has no echo
    void StaffSkill4(Vec2 direction);
    void CastBolts();

    // ---- Steps that casts share. Nothing cancels a delayed one.
    void Later(double seconds, std::function<void()> step);
    void Repeat(int times, double gap, const std::function<void(int i)>& step, int atOnce = 1);
    void Lock(Vec3 facing, std::optional<float> attackPace = {}) const;
    void Dash(Vec3 end, const DashRule& rule);
    void Rush(Vec3 end, float speed, float mostSeconds, const std::function<void()>& onEnd) const;
    void ShadeFor(double seconds);
    void PushBuff(int source, eCCType kind, float seconds, float value) const;
    void StrengthenBy(RuneEffect rune) const;
    void StrengthenBy(SkinSkill skill, int source, float seconds) const;
    void DodgeBy(RuneEffect rune) const;
    void HealBy(float share) const;
    static void AddBossTimerByChance(SkinSkill chance);

    HeroEntity* _entity = nullptr;
    std::array<float, size_t(eSkillType::Card_NovaFreeze) + 1> _coolTimeList{};  // seconds left; ready from 0 down
    std::vector<Ref<SkillModel>> _skillObjList;
};
