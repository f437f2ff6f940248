/*
 * Runs a pet from its events to its action. SetUp waits until the game is initialised, loads the
 * rows and subscribes to the wave and hero events; these and the frame time feed Count, which
 * calls the virtual OnAction through CheckAction once the threshold is reached. An element runs
 * beside this with its own condition and timer. OnRefresh rebuilds look and element from the
 * grade, and does nothing until the rows are loaded.
 */
#include "pets/companions/SoulEntity.h"

#include <algorithm>

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/Amounts.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/GameHost.h"
#include "data/ZTSound.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Puppet.h"
#include "pets/elements/PetElementBase.h"
#include "pets/model/PetRecords.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(SoulEntity)

using Bus = GameEventManager;

// Defined here because the unique_ptr needs the complete PetElementBase, which the header only
// declares.
SoulEntity::SoulEntity() = default;
SoulEntity::~SoulEntity() = default;

void SoulEntity::Created() {
    WhenInitialized(this, [this] { SetUp(); });
}

void SoulEntity::SetUp() {
    using enum ePetElemCondition;
    if (!_entity) _entity = ZTEntity::GetHeroEntity();
    _spec = SpecDataManager::GetPetAbilitySpecData(petId);
    // Must precede OnRefresh, whose Refreshed may shorten it.
    _actionDelay = Row(C).condition_value;

    const auto on = [this](Bus::EventId event, auto handler) {
        Bus::RegisterEventHandler(event, this, [handler](const GameEvent&) { handler(); });
    };
    on(Bus::WaveEvent::WaveStart, [this] {
        OnWaveStart();
        if (ElementWaitsFor(AT_FIRST)) OnWaveStartForElem();
    });
    on(Bus::WaveEvent::WaveEnd, [this] { OnWaveEnd(); });
    on(Bus::HeroActionEvent::Attack, [this] {
        Count(Trigger::HeroAttack);
        if (ElementWaitsFor(NORMAL_ATTACK)) element->UpdateNormalAttack();
    });
    on(Bus::HeroActionEvent::Skill, [this] { Count(Trigger::HeroSkill); });
    on(Bus::HeroActionEvent::Hit, [this] {
        Count(Trigger::HeroHit);
        if (ElementWaitsFor(NOT_DAMAGED_SEC)) element->UpdateNotDamagedSec();
    });
    HeroEntity::OnWeaponChanged.Add(this, [this] {
        if (ElementWaitsFor(WEAPON_CHANGE)) element->ActElement();
    });
    // A Shown that came earlier found no rows and did nothing; this makes up for it.
    OnRefresh();
}

void SoulEntity::OnRefresh() {
    if (_spec.empty() || !Active()) return;
    SpriteSetting();
    SetElement();
    Refreshed();
}

void SoulEntity::EveryFrame() {
    // Shares of the distance in a sixtieth of a second. In a flight it would be left behind.
    constexpr double kTrackingSpeed = 0.035, kFlyingSpeed = 0.3;
    const double share = ShareInFrame(ZTEntity::Suspended() ? kFlyingSpeed : kTrackingSpeed);
    // Has reads the C row, which does not exist before SetUp.
    if (!_spec.empty()) Count(Trigger::CoolTime, float(Clock::gameFrame));
    const Vec3 place = node->WorldPosition();
    if (_tsTarget) {
        Vec3 goal = _tsTarget->WorldPosition();
        if (ZTEntity::Suspended() && _entity) goal.y += _entity->spine->node->position.y;  // a flight lifts his figure
        // At a distance of 2 and a share of 0.035 it moves 0.07, so it slows down as it comes
        // near.
        node->SetWorldPosition(place + (goal - place) * share);
    }
    // The lower on the field, the higher the order: a y of 1.5 gives -1500, one of -0.2 gives 200.
    tsSpr->order = -Truncate<int>(SpritePosition().y * 1000);
}

// ---- The trigger

CCEntity* SoulEntity::HeroHolder() const { return _entity ? _entity->_ccEntity : nullptr; }

void SoulEntity::Count(Trigger trigger, float amount) {
    if (!HeroHolder() || !Has(trigger)) return;
    _actionCnt += amount;
    CheckAction();
}

void SoulEntity::CheckAction() {
    if (!Active() || _actionCnt < _actionDelay) return;
    OnAction();
    // Anything above the threshold is dropped, and the count is emptied also when the species
    // declined to act.
    _actionCnt = 0;
}

void SoulEntity::OnWaveStart() {
    if (!HeroHolder()) return;
    if (_tsTarget) node->SetWorldPosition(_tsTarget->WorldPosition());
    _actionCnt = 0;
    // This trigger acts at once and bypasses the threshold.
    if (Active() && Has(Trigger::WaveStart)) OnAction();
}

void SoulEntity::ShortenThreshold() {
    // Starts from the row and not from the present value, so repeated refreshes do not add up: 10
    // less 2 stays 8.
    if (_petGrade >= A) _actionDelay = Row(C).condition_value - float(From(A));
}

void SoulEntity::OnAction() {
    ZTSound::PlaySingleSound("sfx_soul_active");
    if (Node* flash = Utils::CreateFx("FX_Soul_SkillUse", node)) flash->SetWorldPosition(SpritePosition());
}

HitPtr SoulEntity::HeroHit(int percent) const {
    const HitPtr hit = _entity->GetHitInfo(true, true);
    hit->_damage = Product(hit->_damage, float(percent) * 0.01f);
    hit->_fontColor = numbers;
    return hit;
}

// ---- Its look

Vec3 SoulEntity::NearSprite() const { return SpritePosition() + Vec3(1, 1, 1) * Random::Real(-0.5, 0.5); }

void SoulEntity::FirstFrame() {
    Node* figure = tsSpr->node;
    Sequence(figure).Then(TurnTo(figure, -15, 1.5)).Then(TurnTo(figure, 0, 1.5)).Loop();
    const auto wobble = [figure](double share) {
        // The stretch is at most 0.2 and dies away to 0 by the end of each round. What the width
        // gains the height loses.
        const double swell = 0.2 * (1 - share) * Heading(360 * share).y;
        figure->scale = {1 + swell, 1 - swell, 1};
    };
    Progress(figure, 1, wobble).Curve(Ease::Linear).Loop();
    Wander();
}

void SoulEntity::Wander() {
    const Vec2 goal = Vec2(1, 1) * Random::Real(-0.8, 0.8);
    // The duration equals the distance, so short and long ways have the same mean speed.
    MoveTo(tsSpr->node, goal, Distance(tsSpr->node->position, goal)).OnEnd([this] { Wander(); });
}

void SoulEntity::SpriteSetting() {
    if (_goGradeFx) ZTObjectPool::PushToPool(_goGradeFx.Get());
    // Species 1 to 5 give area 1, 6 to 10 area 2 and later ones area 3. Grades 1 and 2 give tier
    // 1, 3 and 4 tier 2, and 5 gives tier 3.
    const int area = std::min((petId - 1) / 5 + 1, 3), tier = (_petGrade + 1) / 2;
    _goGradeFx = Utils::CreateFx(Format("FX_Area{0}_Soul_Aura_{1}", area, tier), tsSpr->node);
    tsSpr->sprite = GameResourceManager::GetPetSprite(Pet::GetSpriteId(petId, _petGrade));
}

// ---- Its element

void SoulEntity::SetElement() {
    // The routines dereference element, so the old one must stop before its element is replaced.
    elementTimer.Stop();
    element = PetElementBase::Create(ePetElemType(_elementType));
    if (element) element->InitializeElem(ePetElemType(_elementType), *this);
}

// True only with an element present; the callers rely on this when they dereference it.
bool SoulEntity::ElementWaitsFor(ePetElemCondition condition) const {
    return Active() && element && element->ElemCondition() == condition;
}

void SoulEntity::OnWaveStartForElem() {
    if (element->ElemType() != ePetElemType::ENERGY) return element->ActElement();
    elementTimer.Stop();
    // Thirty looks, 0.3 seconds apart, cover about nine seconds; then the routine gives up.
    elementTimer = ActElementAfterSpawning(30);
}

void SoulEntity::StartCoolTime(float seconds) {
    elementTimer.Stop();
    elementTimer = ActElementEvery(seconds, Random::Real());
}

void SoulEntity::StartNotDamagedSec(float seconds) {
    elementTimer.Stop();
    // With 3 seconds and a condition_value of 4 the element first acts after 7 seconds, then every
    // 3.
    elementTimer = ActElementEvery(seconds, element->Spec().condition_value);
}

Routine SoulEntity::ActElementEvery(double seconds, double firstWait) {
    co_await Seconds(firstWait);
    while (true) {
        co_await Seconds(seconds);
        element->ActElement();
    }
}

Routine SoulEntity::ActElementAfterSpawning(int tries) {
    for (; tries > 0; tries--) {
        if (!ZTEntity::ins->_enemyTeamList.empty()) co_return element->ActElement();
        co_await Seconds(0.3);
    }
}
