// What lies on one unit: crowd control with its counts and ticks, timed buffs with their sums, and its shield. Shows an
// icon for each kind above the unit.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "battle/hits/HitInfo.h"
#include "engine/scene/Scene.h"

class Label;

struct Buff {
    static constexpr float kPermanent = -1;

    // Who gives buffs, beside runes and mastery nodes: those use their own ids, all below 1000.
    enum Source : int {
        Pickup = 8000,  // plus the pickup's type
        VolleyCostume = 10000,
        DamageAtWaveStart = 10062,  // a relic effect, as the next two and DamageAfterDefeat
        SwapDamageChance = 10063,
        SwapDamageBonus = 10064,
        PowerShotCostume = 13000,
        SwiftShotCostume = 16000,
        DamageAfterDefeat = 77777,
        WinterOrbCostume = 921001,
        PetAttackSpeed = 2000001,
        PetCriticalDamage = 2000201,
        LightSlowsAttack = 3000002,  // debuffs of the pets' elements
        LightSlowsMove = 3000003,
        WindSlowsAttack = 3000011,
    };

    int _rNo = 0;  // its source: a new buff of the same source renews the old one
    eCCType _ccType{};
    float _duration = 0;  // seconds left
    float _value1 = 0;
    int _maxCnt = 0;  // stacks of the pets' kinds
};

class CCEntity : public Component {
public:
    // ---- Counts: stacks, ticks or seconds, by kind
    int GetCnt(eCCType ccType) const;
    void PushCnt(eCCType ccType, int cnt);
    void PopCnt(eCCType ccType, int cnt);  // below 0: all
    void ResetData(eCCType ccType, int resetCnt);

    // ---- The hit that a kind deals at its ticks, or that brings a shield
    const HitPtr& GetHitInfo(eCCType ccType) const { return _ccHitInfo[size_t(ccType)]; }
    void PushHitInfo(eCCType ccType, HitPtr hitInfo);

    // ---- Buffs
    void PushBuff(const Buff& buff);
    void PopBuff(int rNo);
    int GetBuffCnt() const;  // icons shown

    // ---- The shield
    void SetShield(const HitInfo& hitInfo);
    int64_t Absorb(int64_t damage);  // answers what gets through

    void AllReset();  // when its unit dies or is shown: what a fallen hero is given lasts into the next fight
    void Created() override;
    void EveryFrame() override;

    Ref<Entity> _entity;
    std::vector<Buff> _buffList;
    int64_t _maxShieldHp = 0, _curShieldHp = 0;
    float _protectTime = 0;  // seconds in which the hero takes no hits

    // ---- Sums of buffs, as fractions
    float _damagePerBuff = 0, _damagePerNesting = 0, _atkSpeedNesting = 0;
    float _petAtkSpeedNesting = 0, _petMoveSpeedNesting = 0, _petCriticalDmg = 0;
    int _dodgePerNesting = 0;  // percent

    // ---- Written by whoever pushes their kind
    float _defDecrease = 0, _petAtkUp = 0;
    int _pet14Critical = 0;

private:
    static constexpr size_t kKinds = size_t(eCCType::Invincible) + 1;

    int& Count(eCCType ccType) { return _ccCount[size_t(ccType)]; }
    void Stack(const Buff& buff);
    void Begin(const Buff& buff);
    void ClearSum(eCCType ccType);
    void TellHero() const;

    bool Ticks(eCCType ccType, double interval);
    void UpdateDamageOverTime();
    void UpdateFreeze();
    void UpdateStun();
    void UpdateBuffs();

    Node* AttachFx(std::string_view name) const;
    void EndFreeze();
    void EndShield();
    void RefreshUI();
    void SortingUI();

    Node* icons{};  // each child is named after its kind
    Label* txtPoisonCnt{};
    SCENE(Component, icons, txtPoisonCnt)

    std::array<int, kKinds> _ccCount{};
    std::array<HitPtr, kKinds> _ccHitInfo;
    std::array<double, kKinds> sinceTick{};
    std::array<Node*, kKinds> _goIcon{};
    Ref<Node> _goFreeze, _goStun, _goShield;
};
