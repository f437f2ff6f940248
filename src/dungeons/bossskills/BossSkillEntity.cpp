/*
 * Casts a boss's skills by cooldown. Each frame counts the cooldowns down unless a lock is set,
 * and tries a skill that has run out through `UpdateSkill`; a cast that reports it fired has its
 * cooldown restarted by `UseSkill`. Thorn casts lock the boss as well until `EndWindUp` frees
 * both. Delayed steps go through `Later`, which drops them if the boss has died by then.
 */
#include "dungeons/bossskills/BossSkillEntity.h"

#include <algorithm>

#include "battle/field/Positions.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "core/NumberText.h"
#include "core/UserConfiguration.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "dungeons/bossskills/BossEffects.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "stage/loop/ZTGame.h"

COMPONENT(BossSkillEntity)

static constexpr double kPauseAfterCast = 2.5;

void BossSkillEntity::Created() { _entity = node->Get<Entity>(); }

// ---- Cooldowns

void BossSkillEntity::StartCoolTimeSetting() {
    // Runs at each showing, so a boss shown again starts with fresh cooldowns and without a lock
    // left from before.
    for (BossSkillData& skill : bossSkillList) skill.coolTime = skill.startCoolTime;
    _updateSkillLock = false;
}

void BossSkillEntity::EveryFrame() {
    if (_updateSkillLock || !_entity || _entity->_updateLock || _entity->IsDeath()) return;
    for (BossSkillData& skill : bossSkillList) {
        skill.coolTime -= Clock::gameFrame;
        // A skill that cannot fire stays due and is tried again in the next frame. A summon does
        // not hold back the other skills.
        if (skill.coolTime <= 0 && UpdateSkill(skill)) UseSkill(skill, skill.bossSkillType != eBossSkill::Summon);
    }
}

bool BossSkillEntity::UpdateSkill(const BossSkillData& skill) {
    switch (skill.bossSkillType) {
        case eBossSkill::Summon:
            return Summon(skill);
        case eBossSkill::Thorn:
            return Thorn(skill);
        case eBossSkill::Thorn3:
            return Thorn3(skill);
        case eBossSkill::Nova:
            return Nova();
        case eBossSkill::FireWall:
            return FireWall();
        default:
            return false;
    }
}

void BossSkillEntity::UseSkill(BossSkillData& skill, bool addCoolTime) {
    // The pause comes first, as it also touches the skill being cast. The other way round, a
    // `coolTimeMax` of 2 would end up as 4.5.
    if (addCoolTime) AddCoolTime(kPauseAfterCast);
    skill.coolTime = skill.coolTimeMax;
}

void BossSkillEntity::AddCoolTime(double time) {
    // With a time of 2.5, a skill at 1 goes to 3.5 while one at 3 stays at 3.
    for (BossSkillData& skill : bossSkillList)
        if (skill.coolTime < time) skill.coolTime += time;
}

// ---- The casts

bool BossSkillEntity::Summon(const BossSkillData& skill) {
    if (!ZTGame::ins) return false;
    // Counts as fired although nothing is summoned, so the cooldown restarts.
    if (UserConfiguration::MonsterTestMode()) return true;
    ZTSound::PlaySound(kBossSkillSound);
    const auto looks = Utils::GetMonsterColorData(ZTGame::ins->_targetBossIdx);
    // The look is picked when the cast starts. Stage, health and place are worked out as each
    // monster appears, 0.1 s apart.
    for (int i = 0; i < skill.summonCnt; i++)
        Later(i * 0.1, [this, look = Random::Pick(looks)] {
            const uint64_t stage = PlayerDataManager::GetStage();
            const Vec3 aside{Random::Real(-2.5, 2.5), Random::Real(-2, 2)};
            Entity* monster = Utils::CreateMonster(Format("Enemy{0}", look.monsterIdx),
                                                   Utils::GetMonsterHp(eStageType::Wave, stage, false),
                                                   Utils::GetMonsterAtkDamage(eStageType::Wave, stage, false),
                                                   Utils::EndPosCheck(_entity->GetPosition() + aside));
            Utils::SetMonsterSkin(Format("Skin{0}", look.colorIdx), *monster->spine);
        });
    return true;
}

// Ahead of the boss and around it, in turn.
bool BossSkillEntity::Thorn(const BossSkillData& skill) {
    if (!WindUp(skill.range)) return false;
    // Reached only after a successful wind-up, so a failed try does not use up a turn. Casts 1 and
    // 3 go ahead, casts 2 and 4 around.
    const bool ahead = ++_thornCnt % 2 == 1;
    RaiseThorns(ahead ? 1 : 2, _entity->GetPosition(), ahead ? _entity->GetDirection() : 1, 1.5);
    return true;
}

bool BossSkillEntity::Thorn3(const BossSkillData& skill) {
    // The steps are checked before `WindUp`, because it locks the boss and without thorns nothing
    // would call `EndWindUp`.
    if (skill.steps < 1 || !WindUp(skill.range)) return false;
    // The boss's x is taken now, so the rows spread from where it stood at the cast. Two steps of
    // width 3 give x ± 3 first and x ± 6 after 0.35 s.
    for (int i = 0; i < skill.steps; i++)
        Later(i * 0.35, [this, x = _entity->GetPosition().x, aside = skill.stepWidth * (i + 1)] {
            for (const int side : {1, -1}) RaiseThorns(3, {x + side * aside, 0}, 1, 2.3);
        });
    return true;
}

bool BossSkillEntity::Nova() {
    if (!_entity->_target) return false;
    // Holds the cooldowns but not the boss itself. Balls go at 0, 0.5 and 1 s, and the lock opens
    // at 1.5 s. If the boss dies first, the opening is dropped and the next showing clears the
    // lock.
    _updateSkillLock = true;
    for (int ball = 0; ball < 3; ball++) Later(ball * 0.5, [this, ball] { ThrowBall(ball); });
    Later(1.5, [this] { _updateSkillLock = false; });
    return true;
}

bool BossSkillEntity::FireWall() {
    if (!_entity->_target) return false;
    ZTSound::PlaySound(kBossSkillSound);
    auto* wall = StartEffect<BossFireWall>(EffectName("_FireWall", "BossFireWall"), {_entity->GetCenterPos()}, _entity,
                                           BurningHit(), 1.5);
    // Mirrored when the target is to the left or at the same x.
    if (wall && _entity->_target->GetPosition().x <= _entity->GetPosition().x) wall->node->scale.x = -1;
    return true;
}

// ---- Their steps

bool BossSkillEntity::WindUp(double range) {
    const Entity* target = _entity->_target.Get();
    if (!target || Vec2(target->GetPosition() - _entity->GetPosition()).Length() > range) return false;
    // Both locks are set together; whoever calls this must see to it that `EndWindUp` follows.
    _updateSkillLock = _entity->_updateLock = true;
    _entity->SetAnimation(eState::Attack, false, 0.75f, true);
    return true;
}

void BossSkillEntity::EndWindUp() {
    _updateSkillLock = _entity->_updateLock = false;
    _entity->SetAnimation(eState::Idle, true);
}

void BossSkillEntity::RaiseThorns(int kind, Vec3 place, int facing, double startDelay) {
    const HitPtr hit = HitBuilder(_entity->GetHitInfo(false, false)).Times(2.5f).KnockBack(4);
    hit->_fontSize = 70;
    hit->_criticalPer = 70;
    const std::string ending = Format("_ThornSkill{0}", kind);
    auto* thorns = StartEffect<BossThornSkill>(EffectName(ending, "BossEq1" + ending), {place}, _entity, hit,
                                               startDelay, [this] { EndWindUp(); });
    // The thorns call `EndWindUp` when they strike. If no effect was started, the boss must be
    // freed here or it would stay locked.
    if (thorns) thorns->node->scale.x = facing;
    else EndWindUp();
}

// To the left of the target, to its right, and onto it.
void BossSkillEntity::ThrowBall(int ball) {
    static constexpr struct {
        double left, right, height;
    } kLandings[] = {{-6, -3.5, 3}, {3.5, 6, 3}, {-1.5, 1.5, 2}};
    // Checked again, as a ball is thrown up to 1 s after the cast and the target may be gone.
    if (!_entity->_target) return;
    ZTSound::PlaySound(kBossSkillSound);
    // `ball` indexes the table, so it must stay within 0 to 2. Ball 0 lands 3.5 to 6 to the left,
    // up to 3 above or below.
    const auto [left, right, height] = kLandings[ball];
    const Vec3 aside{Random::Real(left, right), Random::Real(-height, height)};
    StartEffect<BossNovaBall>(EffectName("_Ball", "BossNovaBall"), {_entity->GetCenterPos()}, _entity, BurningHit(),
                              _entity->_target->GetCenterPos() + aside);
}

HitPtr BossSkillEntity::BurningHit() const {
    const HitPtr hit = HitBuilder(_entity->GetHitInfo(false, false)).Times(0.2f);
    // The amount is 64 bits wide; anything over INT32_MAX is cut to it.
    hit->_damage = std::min<int64_t>(hit->_damage, INT32_MAX);
    return hit;
}

std::string BossSkillEntity::GetName() const {
    // Two bosses borrow the effects of `BossEq5`.
    return node->name == "BossEq4" || node->name == "BossEq7" ? "BossEq5" : node->name;
}

std::string BossSkillEntity::EffectName(const std::string& ending, const std::string& ofOtherBosses) const {
    // For a node named `BossEq4`, the ending `_Ball` gives `BossEq5_Ball`. A node without `BossEq`
    // in its name gets the fallback.
    return node->name.find("BossEq") != std::string::npos ? GetName() + ending : ofOtherBosses;
}

void BossSkillEntity::Later(double seconds, std::function<void()> step) {
    After(seconds, [this, step = std::move(step)] {
        // Tested when the time is up, not when the step is booked.
        if (Active() && !_entity->IsDeath()) step();
    }).For(this);
}
