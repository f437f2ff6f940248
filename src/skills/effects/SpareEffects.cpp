#include "skills/effects/SpareEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/Motion.h"
#include "battle/field/Projectile.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "core/Lists.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"

COMPONENT(AroundShot)
COMPONENT(ArrowSummonSkill)
COMPONENT(ArrowShooter)
COMPONENT(Arrow)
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

// Its figure leans away from the viewer, which a flat picture shows by being shorter.
void ArrowShooter::Shown() {
    degree = Random::Below(0, 360);
    node->scale = {};
    ScaleTo(node, 1, 0.25).Curve(Ease::OutCirc);
    node->children.at(0)->scale.y = std::cos(Random::Within(-78, -39) * kDegrees);
    WarmUp();
}

Routine ArrowShooter::WarmUp() {
    for (Node* circle : circles) {
        co_await Seconds(circle == circles.back() ? 0.2 : 0.1);
        circle->SetActive(true);
    }
    shoot = true;
}

void ArrowShooter::Hidden() {
    for (Node* circle : circles) circle->SetActive(false);
    shoot = false;
    DropTarget();
}

void ArrowShooter::EveryFrame() {
    Hover();
    Entity* hero = ZTEntity::GetHeroEntity();
    if (!hero) return;
    ChooseTarget(*hero);
    if (!target || !shoot) return;
    const double goal = Utils::GetZangleFromTwoPosition(target->GetPosition(), node->WorldPosition());
    node->turn += std::remainder(goal - node->turn, 360) * ShareInFrame(0.18);
    if ((frame += Clock::gameFrame) <= 0.0333) return;
    frame = 0;
    Fire(*hero);
}

void ArrowShooter::Hover() {
    degree = (degree > 360 ? 0 : degree) + 180 * Clock::realFrame;
    node->children.at(0)->position = {0, std::sin(degree * kDegrees) * 0.35};
}

void ArrowShooter::ChooseTarget(const Entity& hero) {
    if (target && target->IsDeath()) DropTarget();
    if (target) return;
    const Ref<Entity> found = ZTEntity::ins->GetRandomTarget(&hero);
    if (found && AddUnique(targetList, found)) target = found;
}

void ArrowShooter::DropTarget() {
    std::erase_if(targetList, [this](const auto& unit) { return !unit || unit == target; });
    target = nullptr;
}

void ArrowShooter::Fire(Entity& hero) const {
    auto* arrow =
        ZTObjectPool::Take<Projectile>("FXSkillArcher2_1", node->WorldPosition() + Vec3(Random::InDisc() * 0.45));
    if (!arrow) return;
    arrow->Init(&hero, target.Get());
    arrow->node->turn = node->turn + 180;
    arrow->speed = 0;
    const auto accelerate = [arrow](double share) { arrow->speed = 90 * share; };
    Progress(arrow->node, Random::Real(0.15, 0.32), accelerate).Curve(Ease::InBack);
}

void Arrow::EveryFrame() {
    MoveAhead(*node, speed * Clock::gameFrame);
    node->turn = rotAngle;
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
