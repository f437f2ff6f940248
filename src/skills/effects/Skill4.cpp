#include "skills/effects/Skill4.h"

#include <map>

#include "battle/field/Motion.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/caster/SkillEntity.h"
#include "stage/loop/ZTGame.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(Skill4)

static constexpr double kHoverPace = 2.3;  // seconds for a unit of length
static constexpr int kAboveUnits = 900000;

void SkillModel::RemoveObject() {
    if (SkillEntity* caster = SkillEntity::OfHero()) caster->RemoveSkillObj(this);
}

int Skill4::Count() { return 4 + WholeOf(RuneEffect::SwordDanceSwords, SkinSkill::SwordDanceSwords); }

void Skill4::Created() {
    atkColl->OnUnitEnter.Add(this, [this](Entity& unit) { OnEnter(unit); });
}

void Skill4::Init(Entity* entity, HitPtr hitInfo, int idx) {
    _entity = entity;
    _hitInfo = std::move(hitInfo);
    _target = nullptr;
    leaving = false;
    steered = thrust = 0;
    steerSeconds = 0.45;
    node->scale = {0.3, 0.3, 0.3};
    atkColl->Init(entity);
    ChooseBlade();
    SetState(eSkill4State::Idle);

    FlyIn(idx);
    Later(1.5, [this] { hunting = Hunt(); });
    Later(10 + ValueOf(SkinSkill::SwordDanceDuration, Relic::SwordDanceDuration, RuneEffect::SwordDanceDuration),
          [this] { FlyOff(); });
    if (ZTGame::ins && ZTGame::ins->_stageType != eStageType::Master) HideOnEnterDungeon();
}

void Skill4::RemoveObject() {
    Tweens::KillAll(node);
    Return();
    SkillModel::RemoveObject();
}

Routine Skill4::HideOnEnterDungeon() {
    co_await Until([] { return ZTGame::ins && ZTGame::ins->_stageType == eStageType::Master; });
    RemoveObject();
}

// After the costume that the hero's greatsword wears.
void Skill4::ChooseBlade() {
    static const std::map<int, int> kBladeOfCostume = {{61, 6},   {64, 7},   {85, 8},   {88, 9},  {124, 10},
                                                       {121, 11}, {109, 12}, {145, 13}, {157, 14}};
    const int costume =
        PlayerDataManager::GetPlayerData().skinDataSet.GetEqSkinIdxList(int(eWeaponClass::Greatsword))[1];
    const auto index = size_t(ValueOr(kBladeOfCostume, costume, costume));
    const Sprite blade = index < sprWeaponList.size()
                             ? sprWeaponList[index]
                             : GameResourceManager::GetAddressableSpriteByName(Format("fxt_sword_{0}", index));
    sprWeapon->sprite = blade ? blade : sprWeaponList.at(0);
}

void Skill4::SetState(eSkill4State newState) {
    state = newState;
    Tweens::KillAll(node);
    const bool hunts = state == eSkill4State::Target;
    trail->node->SetActive(hunts);
    sprWeapon->order = hunts ? -kAboveUnits : kAboveUnits;
}

// ---- In the fan

void Skill4::FlyIn(int idx) {
    static constexpr FanPlace kFan[] = {{{0.11, 2.83}, 0.4},     {{-0.78, 2.75}, 14}, {{0.93, 2.78}, -9.5},
                                        {{-1.645, 2.397}, 25},   {{1.75, 2.54}, -25}, {{2.44, 2.09}, -36.386},
                                        {{-2.399, 1.8}, 45.524}, {{-2.88, 1.07}, 69}, {{3.0, 1.53}, -52.2}};
    const int place = idx % int(std::size(kFan));
    home = kFan[place];
    node->position = {double(Random::Below(-30, 30)), 30};
    node->turn = Utils::GetZangleFromTwoPosition(Place(), home.at);
    trail->node->SetActive(true);
    MoveTo(node, home.at, 0.65).Curve(Ease::Linear).Delay(place * 0.08).OnEnd([this] {
        node->position += home.at;  // it bounces off, and then sinks back
        TurnTo(node, home.turn, 0.3);
        RandomMove();
    });
}

void Skill4::RandomMove() {
    trail->node->SetActive(false);
    const Vec2 offset{Random::Real(-0.3, 0.3), Random::Real(-0.3, 0.3)};
    MoveTo(node, home.at + offset, kHoverPace * offset.Length()).Curve(Ease::Linear).OnEnd([this] {
        ResetMove(kHoverPace * Distance(node->position, home.at));
    });
}

void Skill4::ResetMove(double seconds) {
    MoveTo(node, home.at, seconds).Curve(Ease::Linear).OnEnd([this] { RandomMove(); });
}

// ---- The hunt

Routine Skill4::Hunt() {
    constexpr double kRecheck = 0.5;
    for (;;) {
        SetState(eSkill4State::Target);
        while (FindTarget()) co_await Seconds(kRecheck);
        SetState(eSkill4State::Idle);
        node->turn = std::remainder(node->turn, 360);
        TurnTo(node, home.turn, 0.4);
        ResetMove(0.4);
        co_await Seconds(kRecheck);
    }
}

bool Skill4::FindTarget() {
    if (!_target) _target = ZTEntity::ins->GetRandomTarget(_entity.Get());
    return bool(_target);
}

void Skill4::EveryFrame() {
    if (leaving) return MoveAhead(*node, targetSpeed * 5 * Clock::gameFrame);
    if (state != eSkill4State::Target) return;
    const float patience = Owns(SkinSkill::SwordDanceSteeringTime) ? ShareOf(SkinSkill::SwordDanceSteeringTime) : 1;
    if (steered < patience * steerSeconds) Steer();
    else Thrust();
}

void Skill4::Steer() {
    if (!_target) {
        hunting.Stop();
        hunting = Hunt();
        return;
    }
    steered += Clock::gameFrame;
    TurnTowards(*node, _target->GetPosition(), targetRotateAngle * Clock::gameFrame);
    MoveAhead(*node, targetSpeed * Clock::gameFrame);
}

void Skill4::Thrust() {
    constexpr double kSeconds = 0.2;
    if (thrust == 0 && _target) TurnTowards(*node, _target->GetPosition());
    thrust += Clock::gameFrame;
    MoveAhead(*node, targetSpeed * 4 * Clock::gameFrame);
    if (thrust < kSeconds) return;
    steered = thrust = 0;
    steerSeconds = Random::Real(0.45, 0.55);
    targetRotateAngle = Random::Below(500, 600);
    Utils::StartNewEarthQuake(0.1, 0, 0.1);
    Later(Random::Real(0, 0.08), [] { ZTSound::PlaySingleSound("sfx_hero_ultimateskill_001-2"); });
}

void Skill4::FlyOff() {
    leaving = true;
    hunting.Stop();
    Tweens::KillAll(node);
    node->turn = Random::Below(0, 360);
    Later(2, [this] { RemoveObject(); });
}

// A new hit by any sword begins the unit's follow-ups anew.
static void FollowUp(Entity& unit, HitPtr hit) {
    const std::string id = "skill86_" + std::to_string(unit.node->id);
    Tweens::Kill(id);
    for (const double second : {1, 3, 5})
        After(second, [hit, victim = Ticket(&unit)] {
            if (victim) victim->BeHit(*hit);
        }).Id(id);
}

void Skill4::OnEnter(Entity& unit) {
    if (state == eSkill4State::Idle) return;
    unit.BeHit(*_hitInfo);
    ShowEffect("FX_Skill_4_Hit", {unit.GetCenterPos(), node->turn});
    if (Owns(SkinSkill::SwordDanceFollowUps))
        FollowUp(unit, HitBuilder::CopyOf(*_hitInfo).Times(ShareOf(SkinSkill::SwordDanceFollowUps)));
}
