// One strike, as its maker describes it. The target works on a copy, so one record may reach many targets, and what
// its maker changes in it later still counts.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "data/spec/SkillType.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "rules/BattleTypes.h"

class Entity;
struct HitInfo;
using HitPtr = std::shared_ptr<HitInfo>;

// What a hit gains from the poison stacks of its target. A needed count of 0 switches its rule off.
struct HitInfoPoison {
    int _addDamageNeedCnt = 0;
    float _addDamagePer = 0;  // a multiplier
    int _coolResetNeedCnt = 0;
    eSkillType _coolResetType{};
    float _coolValue = 0;
};

// Crowd control that a hit leaves on a target that survives it.
struct CCData {
    eCCType _ccType{};
    int _cnt = 0;       // stacks, ticks or seconds, by kind
    HitPtr _hitInfo{};  // dealt at each tick; never the hit that carries this entry, which could then not be freed
};

struct HitInfo {
    static constexpr int kUsualFontSize = 55;

    HitInfo Copy() const;  // that has not been rolled for a critical hit yet

    Ref<Entity> _entity{};  // the attacker, if any
    int64_t _damage = 0;
    bool _isBaseAttack = false;
    bool _isPet = false;
    bool _trueDamage = false;  // ignores defence
    int _skillId = 0;
    int _power = 0;  // the id of the skill whose percent it deals; 0: none

    float _criticalPer = 0;        // percent
    float _criticalDamagePer = 0;  // added to the attacker's multiplier
    bool _isCritical = false;      // rolled by the target

    // ---- Fractions of extra damage
    float _bossDamagePer = 0, _monsterDamagePer = 0;
    float _moveNotDamage = 0;  // against a frozen, stunned or held target
    float _frostDamage = 0, _fireDamage = 0;
    float _hpPerDamage = 0;  // of the target's present hit points
    float _finalDamagePer = 0;

    // ---- Side effects
    float _knockBackValue = 0;            // a distance
    float _hpDrain = 0, _hpDrainPet = 0;  // fractions of the damage that heal the attacker
    std::vector<CCData> _ccData{};
    HitInfoPoison _poisonInfo{};
    bool _poisonBoom = false;  // deals nothing by itself, but sets off the target's poison stacks
    bool _isChainThunder = false;
    int _chainThunderType = 0;
    bool _forceNormalMonsterDeath = false;
    int _forceNormalMonsterDeathPercent = 0;
    std::function<void()> _hitCallBack{};  // used up by the first target that accepts the hit

    // ---- As the hit of a `Shield` entry
    int64_t _shield = 0;
    int _shieldCnt = 0;

    // ---- Its look
    int _fontSize = 0;  // 0: the usual
    Color _fontColor{};
    std::string _fx{};  // empty: the usual spark
};

inline HitInfo HitInfo::Copy() const {
    HitInfo copy = *this;
    copy._isCritical = false;
    return copy;
}
