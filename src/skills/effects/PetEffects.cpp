#include "skills/effects/PetEffects.h"

#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "pets/companions/SoulEntity.h"
#include "pets/model/PetSpecs.h"
#include "stage/loop/ZTGame.h"

COMPONENT(FX_AroundIce)
COMPONENT(FX_AroundPoison)
COMPONENT(FX_WheelWave)
COMPONENT(FX_DurationControll)
COMPONENT(FX_SSS_Energy)

static constexpr int kGradeA = 3, kGradeSS = 5;
static constexpr size_t kTimeRow = 1, kSizeRow = 2;  // of a pet's abilities

// ---- Ice

void FX_AroundIce::Init(SoulEntity* soul, HitPtr hit) {
    constexpr double kForming = 0.65, kFading = 0.3;
    const int grade = soul->_petGrade;
    node->scale = Vec3(1, 1, 1) * (grade >= kGradeA ? 1 + soul->_spec.at(kSizeRow)->n_value_1 * 0.01 : 1);
    lingering->scale = {1, 1, 1};
    for (Node* look : {forming, lingering, fading}) look->SetActive(look == forming);
    Bind(soul->_entity.Get(), std::move(hit));

    Later(kForming, [this] { lingering->SetActive(true); });
    Later(kForming + 0.15, [this] { StrikeInside(); });
    Later(kForming + soul->_spec.at(kTimeRow)->condition_value - kFading, [this, grade] {
        Fade(grade);
        ScaleTo(lingering, 0, kFading).OnEnd([this] { Return(); });
    });
}

void FX_AroundIce::Fade(int grade) {
    forming->SetActive(false);
    fading->SetActive(true);
    CCEntity* holder = _entity ? _entity->_ccEntity : nullptr;
    if (!holder) return;
    if (grade >= kGradeSS) holder->PopCnt(eCCType::Pet14Critical, -1);
    holder->PopCnt(eCCType::PetAtkUp, -1);
}

// ---- Poison

static constexpr double kCloudGrowth = 0.45;

void FX_AroundPoison::Init(Entity* owner, HitPtr hit, const SoulEntity* soul, float def) {
    _def = def;
    running = false;
    Begin(owner, std::move(hit), {.period = 0.75, .staggered = true, .leavers = Leavers::Forgotten});
    if (growsIn) ScaleTo(node, std::exchange(node->scale, {}).x, kCloudGrowth);
    else ZTSound::PlaySingleSound("sfx_soul_aroundpoison");

    const double begin = growsIn ? kCloudGrowth : 1.3;
    Later(begin, [this] {
        running = true;
        if (growsIn) ZTSound::PlaySingleSound("sfx_soul_poisonrain");
    });
    const double end = begin + soul->_spec.at(kTimeRow)->condition;
    LastFor(end + (growsIn ? kCloudGrowth : 0));
    Later(end, [this] { RemoveObject(); });
}

void FX_AroundPoison::RemoveObject() {
    running = false;
    if (growsIn) ScaleTo(node, 0, kCloudGrowth).OnEnd([this] { Return(); });
    else Return();
}

void FX_AroundPoison::EveryFrame() {
    if (running) Tick();
}

void FX_AroundPoison::Hold(Entity& unit, bool entering) {
    if (!entering || _def == 0 || !unit._ccEntity) return;
    unit._ccEntity->_defDecrease = _def;
    unit._ccEntity->PushCnt(eCCType::DefDecrease, 1);
}

void FX_AroundPoison::Release(Entity& unit) {
    if (_def != 0 && unit._ccEntity) unit._ccEntity->PopCnt(eCCType::DefDecrease, -1);
}

// ---- The rolling wave

void FX_WheelWave::Init(Entity* owner, HitPtr hit, bool cc, double endTime, std::function<void()> endCallBack) {
    constexpr double kLongestShake = 5;  // no other shake starts during one, and a tornado stays for good
    speed = 4;
    _cc = cc;
    running = false;
    _hitList.clear();
    _target = nullptr;
    Begin(owner, std::move(hit), {.period = 0.5, .leavers = Leavers::Pursued});
    Utils::StartNewEarthQuake(std::min(endTime, kLongestShake), 0, 0.05);

    Later(0.34, [this] { running = true; });
    Later(std::max(endTime, 0.34), [this, endCallBack] {
        End();
        if (endCallBack) endCallBack();
    });
    ReturnAfter(endTime + 0.7);
}

void FX_WheelWave::EveryFrame() {
    if (ZTGame::ins && !ZTGame::ins->_isPlaying) return Return();
    if (!running) return;
    Tick();
    FindTarget();
    UpdateMove();
}

void FX_WheelWave::Hold(Entity& unit, bool) {
    if (!_cc || unit._ccProtected) return;
    unit._moveLock = true;
    Pull(unit, moveSpeed);
}

void FX_WheelWave::Release(Entity& unit) {
    if (_cc) unit._moveLock = false;
}

void FX_WheelWave::Strike(Entity& unit) {
    TickingArea::Strike(unit);
    Forget(unit);
}

void FX_WheelWave::End() {
    running = false;
    Utils::StartNewEarthQuake(0.2, 0, 0.3);
    ScaleTo(node, 0, 0.3);
    for (Entity* unit : Tracked()) Strike(*unit);
}

void FX_WheelWave::FindTarget() {
    if (_target || !_entity) return;
    _target = ZTEntity::ins->GetTarget(_entity.Get(), Place(), eTargetFindType::Near, -1, _hitList);
    if (_target) _hitList.push_back(_target.Get());
    else _hitList.clear();
}

void FX_WheelWave::UpdateMove() {
    constexpr double kReached = 1, kTooFar = 7;
    if (!_target) return;
    MoveTowards(*node, _target->GetPosition(), speed * Clock::gameFrame);
    const double distance = Distance(Place(), _target->GetPosition());
    if (distance <= kReached || distance > kTooFar || _target->IsDeath()) _target = nullptr;
}

// ---- Energy

void FX_DurationControll::SetDuration(double duration, bool isEditStartLifetime, bool isEditDuration) const {
    for (Particles* particles : ListParticle()) {
        if (isEditStartLifetime) particles->seconds = duration;
        if (isEditDuration) particles->duration = duration;
        particles->Play();
    }
}

void FX_SSS_Energy::Init(Entity* owner, HitPtr hitInfo, int iter) {
    Stop();
    node->SetActive(true);
    bouncing = PingPongProjectile(owner, std::move(hitInfo), iter);
    if (bouncing) ReturnAfter(10);
    else Return();  // it was never launched
}

Routine FX_SSS_Energy::PingPongProjectile(Ref<Entity> owner, HitPtr hit, int iter) {
    constexpr double kNearEnough = 3;
    Ref<Entity> previous = owner;
    for (int i = 0; i < iter && owner && previous; i++) {
        const Ref<Entity> target = ZTEntity::ins->GetRandomTarget(owner.Get());
        if (!target || target->IsDeath()) co_return;
        const Vec3 goal = target->GetCenterPos();
        Launch(*owner, hit, Utils::GetZangleFromTwoPosition(previous->GetCenterPos(), goal));
        while (Distance(Place(), goal) > kNearEnough) co_await NextStep;
        co_await Seconds(0.05);
        previous = target;
    }
}

void FX_SSS_Energy::Launch(Entity& owner, HitPtr hit, double angle) {
    auto* shot = node->Get<HeroArrowProjectile>();
    shot->InitArrow(&owner, std::move(hit), angle, "", 20);
    shot->_isSpear = true;
    for (const Particles* particles : node->Get<FX_DurationControll>()->ListParticle()) {
        Tweens::KillAll(particles->node);
        particles->node->scale = {1.5, 1.5, 1.5};
        ScaleTo(particles->node, 1, 0.1).Curve(Ease::OutBack);
    }
}
