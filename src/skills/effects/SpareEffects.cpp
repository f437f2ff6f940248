#include "skills/effects/SpareEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"

COMPONENT(AroundShot)
COMPONENT(ArrowSummonSkill)
COMPONENT(FX_NovaFreeze)
COMPONENT(FX_WaveSlash)
COMPONENT(FX_PoisonRain)
COMPONENT(DropSkillStone)
COMPONENT(FXPool)

static constexpr auto kSlowName = "AroundShot";

void AroundShot::Init(Entity* entity, HitPtr hitInfo) {
    constexpr double kSeconds = 3;
    Begin(entity, std::move(hitInfo), {.period = 0.25, .leavers = Leavers::Pursued});
    running = true;
    Later(kSeconds, [this] { running = false; });
    ReturnAfter(kSeconds + 1.5);
}

void AroundShot::EveryFrame() {
    if (ZTGame::ins && ZTGame::ins->IsFadedOut()) Return();
    else if (running) Tick();
}

void AroundShot::Hold(Entity& unit, bool) { unit._slowDic.try_emplace(kSlowName, 0.6f * unit.GetMoveSpeed()); }
void AroundShot::Release(Entity& unit) { unit._slowDic.erase(kSlowName); }

static Vec3 BehindHero() {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return hero ? hero->GetPosition() - Vec3(3.0 * hero->GetDirection(), 0) : Vec3();
}

void ArrowSummonSkill::Shown() {
    for (size_t i = members.size(); i < roots.size(); i++) members.push_back({roots[i]->position});
    for (Member& member : members) member = {member.home, BehindHero() + member.home};
    for (size_t i = 0; i < shooters.size(); i++) ShowShooter(shooters[i], double(i) * 0.05 + Random::Real(0.01, 0.05));
}

Routine ArrowSummonSkill::ShowShooter(Node* shooter, double delay) {
    shooter->SetActive(false);
    co_await Seconds(delay);
    shooter->position = Random::InDisc();
    shooter->SetActive(true);
    co_await Seconds(5);
    shooter->SetActive(false);
}

void ArrowSummonSkill::EveryFrame() {
    for (size_t i = 0; i < roots.size(); i++) {
        Member& member = members[i];
        const Vec3 wanted = BehindHero() + member.home, at = roots[i]->WorldPosition();
        if (member.rest > 0) member.rest -= Clock::gameFrame;
        else if (Distance(member.goal, wanted) > 1) member = {member.home, wanted, Random::Real()};
        roots[i]->SetWorldPosition(at + (member.goal - at) * ShareInFrame(0.05));
    }
}

void FX_NovaFreeze::Init(Entity* owner, HitPtr hit) {
    Utils::StartNewEarthQuake(0.35, 0, 0.3);
    ColliderAttack::CreateColliderAt(Place(), owner, std::move(hit), {.collSize = 3});
    ReturnAfter(1.3);
}

void FX_WaveSlash::Init(Entity* owner, HitPtr hit) {
    auto* wave = ColliderAttack::CreateCollider(
        owner, std::move(hit), {.collSize = float(node->scale.x * 1.3), .update = true, .duration = 0.1f});
    if (!wave) return Return();
    wave->SetParentColl(node);
    MoveTo(wave->node, {0, 7}, 0.56).OnEnd([this, wave] {
        wave->RemoveCollider();
        Return();
    });
}

void FX_PoisonRain::Init(Entity*, HitPtr) { Utils::StartNewEarthQuake(0.15, 0, 0.15); }

Node* DropSkillStone::Counter() const { return CvsInGame::tsSkillStoneDropPos.Get(); }
void DropSkillStone::PulseCounter() const { CvsInGame::BottomHeroIconScaleTween(); }
