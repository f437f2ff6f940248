// The base of every unit on the battle field. A unit begins a new life whenever it is shown, joins the registry a frame
// later and leaves it when it dies.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "battle/field/AtkColl.h"
#include "battle/hits/HitInfo.h"
#include "battle/units/HpBar.h"
#include "data/Stat.h"
#include "engine/base/Notice.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"
#include "engine/world/Puppet.h"

class CCEntity;
class SpeechBubble;

class Entity : public Component {
public:
    // ---- Life
    void Created() override;
    void Shown() override;
    void Hidden() override;
    virtual void ResetEntity();
    virtual void EntityUpdate();  // each physics step, from the registry
    virtual bool IsDeath() const { return _hp < 1; }
    virtual void Death(bool force);
    void ForceDeath();  // at once and unseen

    // ---- Stats
    virtual const Stat& GetStat() const { return _stats; }
    void RestoreStats();  // to those of its template
    bool IsHero() const { return unitType == eUnitType::Hero; }
    bool IsBoss() const { return unitType == eUnitType::Boss; }
    bool IsNormalMonster() const { return unitType == eUnitType::None; }
    int64_t GetHp() const { return _hp; }
    int64_t GetMaxHp() const;
    float GetHpPer() const;
    int64_t GetDefense() const;
    virtual float GetHpSpd() const;  // regained in a second
    float GetAttackSpeed() const;    // of the attack's clip
    float GetMoveSpeed() const;
    int GetCnt(eCCType kind) const;  // of its crowd control

    // ---- Dealing hits
    virtual HitPtr GetHitInfo(bool isBaseAttack, bool isPet);
    virtual int64_t GetDamage(bool isBaseAttack) const;
    int GetCriticalPer(bool isBaseAttack) const;
    float GetCriticalDamage(const HitInfo& hit) const;  // a multiplier
    virtual void Attack() {}                            // at the clip's event "Attack_Hit"
    bool IsContainsEntity(const Entity* unit) const;    // in its attack trigger
    Entity* GetTargetAtkColl() const;                   // the nearest living one in there

    // ---- Taking hits
    virtual bool BeHit(HitInfo& hit);  // true: it killed
    bool HeroDodge() const;
    void Heal(int64_t heal, bool fx = false, std::string_view fxName = "");
    virtual void RefreshHpBar();

    // ---- Place and movement
    Vec3 GetPosition() const { return node->WorldPosition(); }
    Vec3 GetCenterPos() const;  // what hits and effects aim at
    Vec3 GetHpPosition() const;
    int GetDirection() const;  // 1: it faces right; -1: left
    void SetDirection(int direction);
    virtual void UpdateTargetLook(Vec3 targetPos);
    void UpdateTargetLook(const Entity* target);  // null: its own target
    void ForceMove(Vec3 endPos, float moveSpeed, float moveEndTime, std::function<void()> callBack);  // one at a time
    void ForceMoveEnd();
    bool IsForceMoving() const { return forcedMove.has_value(); }
    void KnockBack(const HitInfo& hit);

    // ---- Look
    void SetAnimation(eState state, bool loop, float timeScale = -1, bool force = false);  // -1: as drawn
    void SetAnimationLock(bool on) { animationLock = on; }
    void SetSpineColor(Color color);
    void SetSpineColorShader(Color color);  // fills the figure with it, as strongly as its alpha says
    void SpineFadeOut(float duration);
    virtual void SetActiveTrail(bool) {}
    void RefreshOrder();  // who stands lower is drawn in front

    // ---- Speech. Lines wait for their turn, unless one overwrites all others.
    void Speech(std::string text, float duration, float scale = 1, bool overwrite = false);
    void Shout(std::string text, float duration, float scale);  // with a blow: it neither waits nor outlasts that
    bool IsSpeeching() const;
    bool IsTelling() const { return IsSpeeching() && !shouts; }  // a line that wants to be read
    void StopSpeech();
    bool wasCutShort = false;  // the last balloon was taken away before its time

    Notice<Entity&> CallBackDeath, CallBackBeHit;
    inline static Notice<Entity&> OnBossHealth;             // what the boss has left, or can have, changed
    inline static Notice<eSkillType, float> OnCooldownCut;  // a hit gives the hero seconds of it back; -1: all
    inline static Notice<const HitInfo&, int64_t> OnHurt;   // by the hit, and the health that it has cost

    eTeamType teamType{};
    eUnitType unitType{};
    float moveSpeed = 0, attackSpeed = 100;  // its stats begin with these
    float flashStrength = 1;
    std::string stunFXKey = "FX_Stun";
    Puppet* spine{};
    AtkColl* atkColl{};
    Optional<HitColl> hitColl;
    HpBar* hpBar{};
    Node* tsDamageTxtPos{};
    Optional<Node> fxMove;  // shown while a boss rushes
    SCENE(Component, teamType, unitType, moveSpeed, attackSpeed, flashStrength, stunFXKey, spine, atkColl, hitColl,
          hpBar, tsDamageTxtPos, fxMove)

    Stat _stats;
    int64_t _hp = 1000;
    eState _state = eState::Idle;  // `Return` and `Return_Loop` hold until their owner writes `None` here
    Ref<Entity> _target;
    CCEntity* _ccEntity = nullptr;                       // from its first registration on
    std::map<std::string, float, std::less<>> _slowDic;  // each is taken off the move speed
    bool _updateLock = false;                            // it does not act by itself
    bool _moveLock = false;
    bool animationLock = false;  // only its death is played
    bool updateDirectionLock = false;
    bool _ccProtected = false;  // against knock-back, freeze and stun
    bool _protected = false;    // against every hit
    float _protectPer = 0;      // the share of the damage that the hero is spared
    HitPtr _reflectHitInfo;     // sent back to whoever hurts it
    float _baseAttackSpeed = 0;
    float _petMaxHpBuff = 0;

protected:
    virtual void UpdateTarget() {}
    virtual void UpdateMove() { RefreshOrder(); }
    virtual void OnAtkCollTriggerEnter(Entity&) {}
    virtual void OnAtkCollTriggerExit(Entity&) {}
    virtual void EndSpine(eState finished);
    virtual void BeHitEffect();

    void WalkTowards(Vec2 place) { StepTowards(place, GetMoveSpeed()); }
    Tween& FadeSpine(double from, double to, double seconds);
    void StopFading();
    static void RollCritical(HitInfo& hit);
    void BeHitDamageText(const HitInfo& hit);

    std::string fadeId;  // of all steps that fade it in or out

private:
    struct ForcedMove {
        Vec3 to;
        double speed, secondsLeft;
    };
    struct Line {
        std::string text;
        float seconds;
        bool isShout = false;
    };

    Routine Register();
    void InitCCEntity();
    bool StepTowards(Vec2 place, double speed);  // false: the edge of the field stopped it
    void UpdateForceMove();
    void UpdateHpSpd();
    void ExplodeIfMarked();
    void Play(eState state, bool loop);
    Routine ShowSpeech(float scale);

    // ---- The steps of a hit, in their order
    bool RefusesHits() const;
    void TakeDamage(HitInfo& hit);
    void RuneDamageSetting(HitInfo& hit) const;
    void BeHitDefense(HitInfo& hit) const;
    void BeHitPoisonInfo(HitInfo& hit) const;
    void ReduceDamage(HitInfo& hit) const;
    void BeHitReflect(const HitInfo& hit) const;
    void BeHitAreaSynergy(HitInfo& hit) const;
    void ShowDamageText(const HitInfo& hit) const;
    void PoisonBoom(const HitInfo& hit);
    void BeHitCCData(const std::vector<CCData>& ccData);
    void HitChainThunder(HitInfo& hit);

    std::optional<ForcedMove> forcedMove;
    std::function<void()> CallBackForceMoveEnd;
    double _hpSpdHealTime = 0;
    double flashEnd = 0;  // game time
    bool died = false;    // in this life
    std::deque<Line> speeches;
    Routine speechCoroutine;
    Ref<SpeechBubble> lastSpeech;
    bool shouts = false;  // in that balloon
};
