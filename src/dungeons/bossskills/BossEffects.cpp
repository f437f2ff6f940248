/*
 * Runs the effects of boss skills from warning to strike. Area effects share `Announce`, which
 * hides the visuals, shows the marks and then hands control to the strike it was given. Thorns
 * strike once, the fire wall repeats, and the nova ball starts its own boom. A check in every
 * frame ends an effect whose boss is gone.
 */
#include "dungeons/bossskills/BossEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/Warning.h"
#include "battle/units/Entity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"

COMPONENT(BossThornSkill)
COMPONENT(BossFireWall)
COMPONENT(BossNovaBall)
COMPONENT(BossNovaBoom)

static bool HasFallen(const Ticket<Entity>& boss) { return !boss || boss->IsDeath(); }

void BossEffect::EveryFrame() {
    if (HasFallen(boss)) End();
}

void BossAreaEffect::EveryFrame() {
    if (HasFallen(boss)) Return();
}

void BossAreaEffect::Announce(Entity* entity, HitPtr hitInfo, double seconds, std::function<void()> strike) {
    boss = entity;
    Bind(entity, std::move(hitInfo));
    goFx->SetActive(false);
    for (Picture* mark : sprRange)
        WarnThenStrike(*mark, seconds, entity, [=, this] {
            // Every mark has its own warning, but only the last one's callback goes on, so the
            // strike happens once. The list must not be empty.
            if (mark != sprRange.back()) return;
            goFx->SetActive(true);
            strike();
        });
}

void BossThornSkill::Init(Entity* entity, HitPtr hitInfo, double startDelay, std::function<void()> callBack) {
    // The warning ends 0.5 s early and the strike follows 0.35 s later: a delay of 1.5 warns for
    // 1.0 and strikes at 1.35.
    Announce(entity, std::move(hitInfo), startDelay - 0.5, [=, this] {
        ReturnAfter(2);
        Later(0.35, [=, this] {
            if (HasFallen(boss)) return;
            Utils::StartNewEarthQuake(0.8, 0, 0.1);
            ZTSound::PlaySound(kBossSkillSound);
            StrikeInside();
            callBack();
        });
    });
}

void BossFireWall::Init(Entity* entity, HitPtr hitInfo, double startDelay) {
    // Leaves 1.1 s after the warning, room for about seven strikes at 0.15 s apart.
    ReturnAfter(startDelay + 1.1);
    Announce(entity, std::move(hitInfo), startDelay, [this] {
        Utils::StartNewEarthQuake(1, 0, 0.1);
        Burn();
    });
}

void BossFireWall::Burn() {
    Later(0.15, [this] {
        StrikeInside();
        Burn();
    });
}

void BossNovaBall::Init(Entity* entity, HitPtr hitInfo, Vec3 endPos) {
    constexpr double kFlight = 1.5;
    boss = entity;
    JumpTo(node, endPos, 3, kFlight).Curve(Ease::Linear);
    ReturnAfter(kFlight + 0.2);
    // The flight time is also the boom's warning time, so the explosion comes as the ball lands.
    StartEffect<BossNovaBoom>(boomName, {endPos}, entity, std::move(hitInfo), kFlight);
}

void BossNovaBoom::Init(Entity* entity, HitPtr hitInfo, double time) {
    boss = entity;
    goFx->SetActive(false);
    // `Explode` ends by shrinking this node to 0, so a further use must stop that tween and
    // restore the size.
    Tweens::KillAll(goFx);
    goFx->scale = {1, 1, 1};
    WarnThenStrike(*sprRange, time, entity, [=, this] { Explode(hitInfo); });
}

void BossNovaBoom::Explode(HitPtr hitInfo) {
    if (HasFallen(boss)) return;
    goFx->SetActive(true);
    Utils::StartNewEarthQuake(0.8, 0, 0.1);
    attack = ColliderAttack::CreateColliderAt(Place(), boss.Get(), std::move(hitInfo),
                                              {.collSize = 2.5, .update = true, .duration = 0.1f});
    Later(2.4, [this] {
        RemoveAttack();
        ScaleTo(goFx, 0, 0.3);
        ReturnAfter(0.3);
    });
}

void BossNovaBoom::RemoveAttack() {
    if (attack) attack->RemoveCollider();
}

void BossNovaBoom::End() {
    // The attack is a separate object and has to be removed along with the effect.
    RemoveAttack();
    Return();
}
