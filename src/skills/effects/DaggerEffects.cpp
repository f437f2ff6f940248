#include "skills/effects/DaggerEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/UnitEffects.h"
#include "battle/hits/CCEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "rules/Chance.h"
#include "rules/RuneEffect.h"
#include "rules/SkinFormulas.h"
#include "rules/SkinSkill.h"
#include "skills/model/Variants.h"
#include "stage/loop/ZTGame.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(VenomBurst)
COMPONENT(RogueShadow)
COMPONENT(FX_PoisonBall)
COMPONENT(FX_PoisonBoom)
COMPONENT(FX_PoisonExplo)

void StabWithFang(Entity& hero, HitPtr hit, Vec3 from, double angle, Node* parent) {
    const float size = 1 + ShareOf(RuneEffect::FangFlurrySize, SkinSkill::FangFlurrySize) +
                       (Owns(SkinSkill::FangFlurryLongFangs) ? 0.3f : 0);
    StartEffect<SlashFx>("FX_RollingSpear", {from, angle + Random::Real(-30, 30), size, parent}, &hero, std::move(hit));
}

void VenomBurst::Init(Entity* entity, HitPtr hitInfo) {
    collAtk->node->SetActive(false);
    Later(strikeDelay, [this, hitInfo, owner = Ref(entity)] {
        collAtk->Attack(owner.Get(), HitBuilder(hitInfo).Numbers(kVenomNumbers, fontSize), {.notRemove = true});
    });
}

// ---- Shadows

void RogueShadow::Init(Entity* hero, HitPtr hitInfo, int shadowCnt, int shadowAttackCnt) {
    _heroEntity = hero;
    _hitInfo = std::move(hitInfo);
    const int slots = int(figures.size()), count = std::clamp(shadowCnt, 0, slots);
    for (Puppet* figure : figures) figure->node->SetActive(false);
    for (int slot = 0; slot < count; slot++) Appear(figures[size_t(slot)], slot, shadowAttackCnt);

    const bool special = Owns(SkinSkill::ShadowFangsGreatShadow) && Chance::AtLeast1To100(50);
    specialFigure->node->SetActive(false);
    specialFigure->node->position = figures[size_t(std::min(count, slots - 1))]->node->position;
    if (special) Appear(specialFigure, count, shadowAttackCnt);
    ReturnAfter((shadowAttackCnt + special) * 0.1 + 1);
}

void RogueShadow::Appear(Puppet* figure, int slot, int stabs) {
    const auto darken = [figure](double share) { figure->color = Color{0, 0, 0}.WithAlpha(share); };
    darken(0);
    figure->node->SetActive(true);
    figure->node->turn = -node->turn;
    figure->order = -Truncate<int>(figure->node->WorldPosition().y * 1000);
    figure->Stop();
    Utils::SetSkin(eWeaponClass::Dagger, *figure, -1);
    Later(slot * 0.12, [=, this] {
        ShowEffect("FXSmoke", {figure->node->WorldPosition()});
        Progress(figure->node, 0.25, darken).OnEnd([=, this] { RollingSpear(figure, stabs); });
    });
}

void RogueShadow::RollingSpear(Puppet* figure, int stabs) {
    Repeat(stabs, 0.1, [=, this](int) { Stab(*figure); });
    Later((stabs - 1) * 0.1 + 0.2, [figure] {
        ShowEffect("FXSmoke", {figure->node->WorldPosition()});
        figure->node->SetActive(false);
    });
}

void RogueShadow::Stab(Puppet& figure) {
    const Vec3 from = figure.node->WorldPosition();
    const Vec3 aim = _heroEntity->_target ? _heroEntity->_target->GetPosition() : tsCenterTarget->WorldPosition();
    figure.node->scale.x = aim.x < from.x ? -1 : 1;
    figure.speed = 4.5;
    figure.Play("Attack", true);

    HitBuilder hit = HitBuilder::CopyOf(*_hitInfo).Numbers(kVenomNumbers).KnockBack(0);
    hit->_finalDamagePer = 0;
    if (const CCData* poison = FindBy(_hitInfo->_ccData, &CCData::_ccType, eCCType::Poison);
        poison && &figure == specialFigure) {
        hit->_ccData.clear();
        hit.Inflict(eCCType::Poison, 2 * poison->_cnt, _hitInfo).FinalDamage(SkinSkill::ShadowFangsGreatShadow);
    }
    StabWithFang(*_heroEntity, hit, from, Utils::GetZangleFromTwoPosition(from, aim));
}

// ---- The flask and its pool

void FX_PoisonBall::Init(Entity* owner, HitPtr hit, Vec3 endPos) {
    JumpTo(node, endPos, 3, 0.5).Curve(Ease::Linear).OnEnd([=, this, owner = Ref(owner)] {
        StartEffect<FX_PoisonBoom>("FX_PoisonBoom", {endPos}, owner.Get(), hit);
        ReturnAfter(0.2);
    });
}

static constexpr float kPoolRadius = 4;

void FX_PoisonBoom::Init(Entity* owner, HitPtr hit) {
    _entity = owner;
    _push = false;
    size = 1 + ShareOf(RuneEffect::VenomFlaskSize, RuneEffect::WitchsBrewSize, SkinSkill::VenomFlaskSize);
    const double seconds =
        3.5 + ValueOf(RuneEffect::VenomFlaskDuration, SkinSkill::VenomFlaskDuration, SkinSkill::VenomFlaskMoreDuration);
    goFx->scale = {size, size, size};
    ShowOnly(goColors, HasCard(eSkillType::PoisonBall));
    Utils::StartNewEarthQuake(seconds, 0, 0.1);
    SummonRogueMonster();

    if (Owns(RuneEffect::VenomFlaskPoison)) {
        HitBuilder splash = HitBuilder::CopyOf(*hit).Times(0);
        splash->_ccData = {{eCCType::Poison, WholeOf(RuneEffect::VenomFlaskPoison)}};
        ColliderAttack::CreateColliderAt(Place(), owner, splash, {.collSize = kPoolRadius * size});
    }
    venom = ColliderAttack::CreateColliderAt(Place(), owner,
                                             HitBuilder(hit).CriticalRate(RuneEffect::WitchsBrewCriticalRate),
                                             {.collSize = kPoolRadius * size, .update = true, .duration = 0.5f});
    Later(seconds + 0.5, [this] { Dry(); });
}

void FX_PoisonBoom::SummonRogueMonster() {
    if (!HasCard(eSkillType::PoisonBall)) return;
    ZTSound::PlaySingleSound("sfx_hero_skill_card_11");
    const HitPtr hit = HitBuilder(*_entity)
                           .SecondPower(eSkillType::Card_PoisonBall)
                           .AgainstPoisoned(RuneEffect::WitchsBrewAgainstPoisoned)
                           .Inflict(eCCType::Poison, 5 + WholeOf(SkinSkill::WitchsBrewPoison))
                           .CriticalRate(RuneEffect::WitchsBrewCriticalRate);
    StartEffect<VenomBurst>("rogue_skill_3", {Place(), 0, size}, _entity.Get(), hit);
}

void FX_PoisonBoom::Dry() {
    constexpr double kSeconds = 0.15;
    if (Owns(RuneEffect::WitchsBrewRisesAgain)) SummonRogueMonster();
    if (venom) venom->RemoveCollider();
    ScaleTo(goFx, 0, kSeconds);
    Later(kSeconds, [this] { RemoveObject(); });
}

void FX_PoisonBoom::EveryFrame() {
    if (ZTGame::ins && ZTGame::ins->IsFadedOut()) return RemoveObject();
    const bool inside = _entity && Distance(_entity->GetPosition(), Place()) <= kPoolRadius * size;
    Shelter(inside && (_push || Owns(RuneEffect::VenomFlaskDodge)));
}

void FX_PoisonBoom::Shelter(bool inside) {
    constexpr int kSource = int(RuneEffect::VenomFlaskDodge);
    CCEntity* holder = _entity ? _entity->_ccEntity : nullptr;
    if (std::exchange(_push, inside) == inside || !holder) return;
    if (inside)
        holder->PushBuff({kSource, eCCType::DodgePerNesting, Buff::kPermanent, ValueOf(RuneEffect::VenomFlaskDodge)});
    else holder->PopBuff(kSource);
}

void FX_PoisonBoom::RemoveObject() {
    Shelter(false);
    if (venom) venom->RemoveCollider();
    Return();
}

// ---- Nightshade

void FX_PoisonExplo::Init(Entity* owner, HitPtr hit) {
    ZTSound::PlaySingleSound("sfx_hero_ultimateskill_002");
    goFxBoom->SetActive(false);
    Later(1, [this, hit, owner = Ref(owner)] {
        goFxBoom->SetActive(true);
        Utils::StartNewEarthQuake(0.5, 0, 0.35);
        ColliderAttack::CreateColliderAt(Place(), owner.Get(), hit, {.collSize = 4, .hitFxName = "FX_RedHit"});
    });
    ReturnAfter(2);
}
