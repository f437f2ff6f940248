// The steps that casts share.
#include "skills/casts/Casting.h"

#include "battle/field/Ticket.h"
#include "battle/hits/Amounts.h"
#include "battle/hits/CCEntity.h"
#include "data/Localize.h"
#include "engine/scene/Tween.h"
#include "stage/loop/WaveDungeon.h"
#include "stage/loop/ZTGame.h"

void SkillEntity::Later(double seconds, std::function<void()> step) { After(seconds, std::move(step)).For(this); }

// Whole division groups the steps: with 3 at once, steps 0 to 2 are due at 0 and 3 to 5 one gap
// later. Even the first goes through Later, so do not count on its having run when this returns.
// `atOnce` must be at least 1.
void SkillEntity::Repeat(int times, double gap, const std::function<void(int)>& step, int atOnce) {
    for (int i = 0; i < times; i++) Later(i / atOnce * gap, [step, i] { step(i); });
}

// ---- The hero's body

void SkillEntity::Lock(Vec3 facing, std::optional<float> attackPace) const {
    // Has to be matched by a later Free, or the hero stays locked.
    _entity->_updateLock = true;
    _entity->UpdateTargetLook(facing);
    if (attackPace) _entity->SetAnimation(eState::Attack, false, *attackPace, true);
}

// Death and dialogues hold the hero by the same lock, and the end of a cast must not lift theirs.
void SkillEntity::Free() const {
    _entity->_updateLock = _entity->IsDeath() || ZTEntity::LockEntities();
    _entity->SetAnimation(eState::Idle, true, -1, true);
}

// While the hero is being knocked back no other forced move can start, and its end would never come.
void SkillEntity::Rush(Vec3 end, float speed, float mostSeconds, const std::function<void()>& onEnd) const {
    // Calling onEnd at once lets the caller finish its cast, with the hero where he stands.
    if (_entity->IsForceMoving() || _entity->IsDeath()) return onEnd();
    _entity->ForceMove(end, speed, mostSeconds, onEnd);
}

// Locks the hero, rushes him to `end` and frees him 0.15 seconds after the rush is over. A blade
// travels along only if the rule has a hit, so the leap of Swift Shot strikes nobody.
void SkillEntity::Dash(Vec3 end, const DashRule& rule) {
    constexpr float kSpeed = 70, kMostSeconds = 0.4f, kRadius = 1.9f, kRecovery = 0.15f;
    Lock(end, rule.pace);
    _entity->SetActiveTrail(true);
    ColliderAttack* blade = nullptr;
    if (rule.hit)
        blade = ColliderAttack::CreateCollider(_entity, rule.hit,
                                               {.collSize = kRadius, .update = true, .callBackKill = rule.onKill});
    if (blade) blade->SetParentColl(node);

    // The blade may be gone by the time this runs, hence the ticket and the check.
    const auto recover = [this, blade = Ticket(blade)] {
        if (blade) blade->RemoveCollider();
        _entity->SetActiveTrail(false);
        Free();
    };
    // The arrival step runs first, while the hero is still locked.
    Rush(end, kSpeed, kMostSeconds, [this, recover, onArrival = rule.onArrival] {
        if (onArrival) onArrival();
        Later(kRecovery, recover);
    });
}

// ---- What an ultimate shows

void SkillEntity::Shade(bool dark) {
    if (ZTGame::ins) ZTGame::ins->SkillFade(dark ? 0.5 : 0, 0.25);
}

void SkillEntity::ShadeFor(double seconds) {
    Shade(true);
    Later(seconds, [] { Shade(false); });
}

void SkillEntity::Shout(eSkillType ultimate, float seconds) const {
    _entity->Shout(ToLocalizedString(RowOf(ultimate).key) + "!", seconds, 1.3f);
}

// ---- Gifts to the hero

void SkillEntity::PushBuff(int source, eCCType kind, float seconds, float value) const {
    if (_entity->_ccEntity) _entity->_ccEntity->PushBuff({source, kind, seconds, value});
}

// The rune's first value is the seconds, its second the strength as a share, and its number the
// source.
void SkillEntity::StrengthenBy(RuneEffect rune) const {
    if (const Bonus bonus = Bonus::Of(rune))
        PushBuff(int(rune), eCCType::DamagePerUp, bonus.value, bonus.Second().Share());
}

void SkillEntity::StrengthenBy(SkinSkill skill, int source, float seconds) const {
    if (Owns(skill)) PushBuff(source, eCCType::DamagePerUp, seconds, ShareOf(skill));
}

void SkillEntity::DodgeBy(RuneEffect rune) const {
    // Unlike in StrengthenBy, the second value is passed as it is, not as a share.
    if (const Bonus bonus = Bonus::Of(rune)) PushBuff(int(rune), eCCType::DodgePerNesting, bonus.value, bonus.value2);
}

// A share of 0.1 with a full health of 500 asks for 50.
void SkillEntity::HealBy(float share) const { _entity->Heal(Product(_entity->GetMaxHp(), share), true); }

void SkillEntity::AddBossTimerByChance(SkinSkill chance) {
    constexpr float kSeconds = 3;
    if (!Owns(chance) || !Chance::AtLeast1To100(ValueOf(chance))) return;
    const bool inWave = ZTGame::ins && ZTGame::ins->_stageType == eStageType::Wave;
    // Outside a wave stage, or with no boss timer running, a lucky draw gives nothing.
    if (inWave && WaveDungeon::ins && WaveDungeon::ins->BossTimerEnabled()) WaveDungeon::ins->AddBossTimer(kSeconds);
}
