/*
 * Drives a turret from its appearance to its shots. `Shown` starts `WarmUp`, which sets `shoot`
 * after the last circle; from then on the frames turn the turret to its target and fire at
 * intervals. All turrets share one list of targets, so an enemy must be given back through
 * `DropTarget`, or no other turret could choose it.
 */
#include "battle/field/ArrowShooter.h"

#include "battle/field/Motion.h"
#include "battle/field/Projectile.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/HeroEntity.h"
#include "core/Lists.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(ArrowShooter)
COMPONENT(Arrow)

// Its figure leans away from the viewer, which a flat picture shows by being shorter.
void ArrowShooter::Shown() {
    degree = Random::Below(0, 360);
    node->scale = {};
    ScaleTo(node, 1, 0.25).Curve(Ease::OutCirc);
    // The height lies between about 0.21 (cos 78) and 0.78 (cos 39).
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
    // `remainder` picks the shorter way round: from 350 to 10 it gives 20, not -340.
    node->turn += std::remainder(goal - node->turn, 360) * ShareInFrame(0.18);
    // At 60 frames a second two frames add up to 0.03333, so every second frame fires.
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
    // This comes before `target` is cleared, since the test compares with it. Units that no longer
    // exist leave the list too.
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
    // `InBack` dips below 0 at first, so the speed is briefly negative before it climbs to 90.
    Progress(arrow->node, Random::Real(0.15, 0.32), accelerate).Curve(Ease::InBack);
}

void Arrow::EveryFrame() {
    MoveAhead(*node, speed * Clock::gameFrame);
    node->turn = rotAngle;
}
