/*
 * Drives a master through its fight: the subclass supplies a sequence of patterns, `PlaySequence`
 * executes them in a circle, and longer actions run as routines of their own. `Run` collects those
 * routines and `Place` collects the hazards, so that `EndBattle` can end both together. Patterns
 * that a subclass doesn't handle fall through to `ExecuteSkill` here.
 */
#include "dungeons/master/MasterDungeonBoss.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/ZTSound.h"
#include "dungeons/bossskills/BossSkillEntity.h"
#include "engine/base/Random.h"
#include "rules/MonsterFormulas.h"
#include "stage/hud/TimeBar.h"

static constexpr char kHoldEntry[] = "WindUp";

// The product is formed in 128 bits, since a large amount times the percentage could overflow 64.
// The result is cut off and capped at `INT64_MAX`: 30 percent of 250 is 75, 50 percent of 99 is
// 49.
int64_t PercentOf(int64_t amount, int percent) {
    return int64_t(std::min<__int128>(__int128(amount) * percent / 100, INT64_MAX));
}

Entity& HeroUnit() { return *ZTEntity::GetHeroEntity(); }

void MasterDungeonBoss::OnStartBattle() {
    _entity->_ccProtected = false;
    // Removed before it is added, so that a second start doesn't leave two death callbacks.
    _entity->CallBackDeath.Remove(this);
    _entity->CallBackDeath.Add(this, [this](Entity&) { OnEnemyDead(); });
    if (_entity->fxMove) _entity->fxMove->SetActive(false);
    Run(PlaySequence(InitializeSkillSequence()));
}

void MasterDungeonBoss::OnEnemyDead() {
    _entity->CallBackDeath.Remove(this);
    ZTSound::PlaySound(deathSound);
    EndBattle();
}

void MasterDungeonBoss::EndBattle() {
    // `std::exchange` empties each list before its members are stopped or returned. A call that
    // arrives again, from the unit's death, from `Hidden` or from the dungeon's `Stop`, therefore
    // finds nothing left to do.
    for (Routine& step : std::exchange(steps, {})) step.Stop();
    for (const auto& hazard : std::exchange(hazards, {}))
        if (hazard) hazard->Return();
}

Routine MasterDungeonBoss::PlaySequence(SkillSequence sequence) {
    // The sequence must not be empty, as it is indexed at once and its size is the divisor. With
    // four patterns `next` runs 0, 1, 2, 3, 0.
    for (size_t next = 0; !_entity->IsDeath(); next = (next + 1) % sequence.size()) {
        ExecuteSkill(sequence[next]);
        const double pause = sequence[next].GetDuration();
        // Without this a pattern with no pause would loop on without ever giving the frame back.
        if (pause <= 0) co_return;
        co_await Seconds(pause);
        // Lifts the lock that a pattern may have set on the unit's ordinary skills; the pause
        // after the pattern thus decides how long it lasts.
        node->Get<BossSkillEntity>()->SetUpdateSkillLock(false);
    }
}

// ---- The steps that any master may use

void MasterDungeonBoss::ExecuteSkill(const SkillPattern& pattern) {
    if (pattern._enemySkillType == eEnemySkill::SummonHalfClone) SummonHalfClone(pattern.amount);
    if (pattern._enemySkillType == eEnemySkill::RecoverableBarrier) RecoverableBarrier();
}

void MasterDungeonBoss::SummonHalfClone(int summonCount) {
    ZTSound::PlaySound("sfx_monster_boss_skill_active");
    for (int i = 0; i < summonCount; i++)
        Utils::CreateMonster("EnemyGoatSmall", _entity->GetMaxHp() / 5, _entity->GetStat().attack_damage,
                             Around(_entity->GetPosition()))
            ->spine->SetSkins({"03"});
}

// A shield that is not broken in time heals it fully.
void MasterDungeonBoss::RecoverableBarrier() {
    const auto bar =
        std::ranges::find_if(node->children, [](const auto& child) { return child->template Get<TimeBar>(); });
    // The barrier needs a direct child with a `TimeBar`; a master's template without one fails
    // here, before any shield is given.
    if (bar == node->children.end()) throw std::logic_error("add time bar component under target entity");
    (*bar)->SetActive(true);
    (*bar)->Get<TimeBar>()->SetTimer(10, [this] {
        // Even one point of shield left when the timer ends brings the heal; at 0 nothing happens.
        if (_entity->_ccEntity->_curShieldHp > 0) _entity->Heal(_entity->GetMaxHp());
    });
    _entity->_ccEntity->PushCnt(eCCType::Shield, 1);
    _entity->_ccEntity->PushHitInfo(
        eCCType::Shield, std::make_shared<HitInfo>(HitInfo{._shield = _entity->GetMaxHp(), ._shieldCnt = 1}));
    ZTSound::PlaySound("sfx_soul_shield");
}

// ---- For the steps

void MasterDungeonBoss::Run(Routine step) {
    // Drops finished routines, so the list doesn't grow with each pattern of a long fight.
    std::erase_if(steps, [](const Routine& earlier) { return !earlier; });
    steps.push_back(std::move(step));
}

void MasterDungeonBoss::Pose(eState state, bool loop) {
    // An earlier pose may still hold the lock, so it is opened for the change and closed again to
    // keep the unit's own fighting from replacing the animation.
    _entity->SetAnimationLock(false);
    _entity->SetAnimation(state, loop, -1, true);
    _entity->SetAnimationLock(true);
}

void MasterDungeonBoss::Relax() {
    _entity->SetAnimationLock(false);
    _entity->SetAnimation(eState::Idle, true);
}

// The entry slows the unit by its whole move speed. `emplace` leaves an existing entry alone and
// reports false, so a step that gets false must not call `Release`: the hold belongs to another.
bool MasterDungeonBoss::Hold() { return _entity->_slowDic.emplace(kHoldEntry, _entity->GetStat().move_speed).second; }
void MasterDungeonBoss::Release() { _entity->_slowDic.erase(kHoldEntry); }

double MasterDungeonBoss::DistanceToHero() const { return Distance(_entity->GetPosition(), HeroUnit().GetPosition()); }

Vec3 MasterDungeonBoss::Around(Vec3 place) { return place + Vec3{Random::Real(-2.5, 2.5), Random::Real(-2, 2)}; }

void MasterDungeonBoss::SpawnFX(Vec3 place) { ShowEffect("FXReturn", {.at = place, .scale = 0.5}); }
