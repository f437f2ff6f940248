// The casts of the greatsword.
#include "battle/hits/CCEntity.h"
#include "skills/casts/Casting.h"
#include "skills/effects/GreatswordEffects.h"
#include "skills/effects/Skill4.h"
#include "skills/effects/Whirls.h"

using enum eSkillType;

// ---- Ember Dash, Blazing Wake

bool SkillEntity::OnWarriorSkill1(const Aim& aim) {
    const auto end = aim.DashThrough();
    if (end) WarriorSkill1(*end);
    return end.has_value();
}

static void WreatheInFlames(Entity& hero, const HitInfo& dashHit, const std::function<void()>& onKill) {
    const SkillSpecData& row = RowOf(Card_Skill_1);
    const float seconds = row.value_2 + ValueOf(RuneEffect::BlazingWakeDuration);
    const float strikeGap = std::max(row.value_1 - ValueOf(SkinSkill::BlazingWakeSooner), 0.1f);
    const Placing around{hero.GetCenterPos(), 0, 1 + ShareOf(RuneEffect::BlazingWakeSize), hero.node};
    StartEffect<warrior_skill_1>("warrior_skill_1", around, &hero,
                                 HitBuilder::CopyOf(dashHit).Afresh().As(Card_Skill_1), seconds, strikeGap, onKill);
}

void SkillEntity::WarriorSkill1(Vec3 end) {
    const HitPtr hit = HitBuilder(*_entity)
                           .Power(Skill_1)
                           .CriticalDamage(SkinSkill::EmberDashAndFlurryCriticalDamage)
                           .Monsters(RuneEffect::BlazingWakeMonsters)
                           .Bosses(RuneEffect::BlazingWakeBosses);
    ResetCoolTime(Skill_3, ValueOf(RuneEffect::EmberDashHastensMaelstrom));
    StrengthenBy(RuneEffect::EmberDashBuff);
    AddBossTimerByChance(SkinSkill::EmberDashBossTime);
    hit->_trueDamage = Chance::Above0To99(ValueOf(SkinSkill::EmberDashTrueDamage));
    if (const Bonus protection = Bonus::Of(RuneEffect::EmberDashProtection); protection && _entity->_ccEntity)
        _entity->_ccEntity->_protectTime = protection.value;

    const auto feed = [this] {
        if (Owns(RuneEffect::EmberDashHeal)) HealBy(ShareOf(RuneEffect::EmberDashHeal));
    };
    Jolt();
    if (HasCard(Skill_1)) WreatheInFlames(*_entity, *hit, feed);
    else ShowEffect("FX_Skill_1", {_entity->GetCenterPos(), AngleOf(end - _entity->GetPosition()), 1, node});
    Dash(end, {.pace = 1.5f, .hit = hit, .onKill = feed});
}

// ---- Blade Flurry, Crescent Flurry

bool SkillEntity::OnWarriorSkill2(const Aim& aim) {
    const auto direction = aim.Direction(HasCard(Skill_2) ? INFINITY : aim.indicator.range);
    if (!direction) return false;
    WarriorSkill2(*direction, 6 + WholeOf(RuneEffect::BladeFlurryStrikes, SkinSkill::BladeFlurryStrikes,
                                          SkinSkill::BladeFlurryMoreStrikes, SkinSkill::BladeFlurryMostStrikes));
    return true;
}

static HitPtr FlurryHit(Entity& hero) {
    HitBuilder hit(hero);
    if (HasCard(Skill_2)) hit.SecondPower(Card_Skill_2).Credit(Card_Skill_2);
    else hit.Power(Skill_2);
    return hit.KnockBack(0.2f)
        .Monsters(SkinSkill::BladeFlurryMonsters, RuneEffect::BladeFlurryMonsters)
        .Bosses(SkinSkill::BladeFlurryBosses, RuneEffect::BladeFlurryBosses)
        .CriticalDamage(SkinSkill::EmberDashAndFlurryCriticalDamage);
}

static void HurlCrescent(Entity& hero, const HitInfo& hit, Vec2 direction, bool big) {
    const Placing placing{hero.GetCenterPos(), AngleOf(direction) + (big ? 0 : Random::Real(-15, 15)),
                          1 + ShareOf(RuneEffect::CrescentSize)};
    auto* crescent = StartEffect<warrior_skill_2>(big ? "warrior_skill_2_Big" : "warrior_skill_2", placing, &hero,
                                                  HitBuilder::CopyOf(hit).KnockBack(0));
    if (crescent && direction.x < 0) crescent->node->scale.x *= -1;
    ZTSound::PlaySingleSound("sfx_hero_skill_card_2");
}

void SkillEntity::WarriorSkill2(Vec2 direction, int strikes) {
    Lock(_entity->GetPosition() + Vec3(direction));
    const int crescentEvery = 4 - WholeOf(RuneEffect::CrescentSooner, RuneEffect::CrescentSoonerStill);
    Repeat(strikes, 0.1, [=, this](int i) {
        const HitPtr hit = FlurryHit(*_entity);
        const bool last = i == strikes - 1;
        const bool big = (i == 0 && Owns(SkinSkill::CrescentBigFirst)) || (last && Owns(RuneEffect::CrescentBigLast));
        const bool due = crescentEvery == 0 ? i == 0 : i % crescentEvery == 0;
        if (HasCard(Skill_2) && (big || due)) HurlCrescent(*_entity, *hit, direction, big);

        Jolt();
        _entity->SetAnimation(eState::Attack, false, 4.5f, true);
        const float size =
            1 + ShareOf(RuneEffect::BladeFlurrySize, SkinSkill::BladeFlurrySize, SkinSkill::BladeFlurryMoreSize);
        StartEffect<SlashFx>("FX_RollingSlash", {_entity->GetCenterPos(), AngleOf(direction), size, node}, _entity,
                             hit);
        if (last) Later(0.3, [this] { Free(); });
    });
}

// ---- Maelstrom, Iron Maelstrom

bool SkillEntity::OnWarriorSkill3(const Aim& aim) {
    WarriorSkill3(aim.indicator.ts2->scale.x);
    return true;
}

void SkillEntity::WarriorSkill3(double size) {
    const Vec3 at = _entity->GetPosition();
    const HitPtr hit = HitBuilder(*_entity).As(InForce(Skill_3)).CriticalDamage(SkinSkill::MaelstromCriticalDamage);
    if (HasCard(Skill_3))
        StartEffect<warrior_skill_3>("warrior_skill_3", {.at = at, .parent = node}, _entity, hit,
                                     3 + ValueOf(RuneEffect::IronMaelstromDuration));
    StartEffect<FX_Skill_3>("FX_Skill_3", {at}, _entity, size, hit);
}

// ---- Sword Dance, Skyfall Blades

bool SkillEntity::OnWarriorSkill4(const Aim&) {
    WarriorSkill4();
    return true;
}

static HitBuilder SwordHit(Entity& hero) {
    return HitBuilder(hero)
        .Monsters(RuneEffect::SwordDanceMonsters, RuneEffect::SkyfallMonsters)
        .Bosses(RuneEffect::SwordDanceBosses, RuneEffect::SkyfallBosses);
}

void SkillEntity::WarriorSkill4() {
    Shout(Skill_4, 1);
    ShowEffect("FX_Skill_4_Cast", {_entity->GetPosition()});
    ShadeFor(1.5);
    Later(0.5, [this] { SummonSwords(); });
    if (!HasCard(Skill_4)) return;
    Repeat(1 + WholeOf(RuneEffect::SkyfallBlades, RuneEffect::SkyfallMoreBlades, SkinSkill::SkyfallBlades), 0.6,
           [this](int i) { DropGiantBlade(i); });
}

void SkillEntity::SummonSwords() {
    ZTSound::PlaySingleSound("sfx_hero_ultimateskill_001");
    for (int i = 0; i < Skill4::Count(); i++) {
        const HitPtr hit = SwordHit(*_entity)
                               .As(InForce(Skill_4))
                               .Times(UltimateFactor(Skill_4, SkinSkill::SwordDanceDamage, SkinSkill::SkyfallDamage))
                               .AgainstHeld(SkinSkill::SwordDanceAgainstHeld)
                               .Bosses(SkinSkill::SwordDanceBosses)
                               .Numbers(rareSkillColor, kRareFontSize);
        if (auto* sword =
                StartEffect<Skill4>("FX_Skill_4", {.at = _entity->GetPosition(), .parent = node}, _entity, hit, i))
            _skillObjList.push_back(sword);
    }
}

void SkillEntity::DropGiantBlade(int index) {
    if (Node* blade = ShowEffect("warrior_skill_4", {_entity->GetPosition(), 0, 1.3}); blade && index % 2 == 1)
        blade->scale.x *= -1;
    Later(1, [this] {
        ZTSound::PlaySingleSound("sfx_hero_skill_card_4_1", 1.3);
        Utils::StartNewEarthQuake(0.2, 0, 0.3);
        const HitPtr hit = SwordHit(*_entity)
                               .SecondPower(Card_Skill_4)
                               .Credit(Card_Skill_4)
                               .AgainstHeld(SkinSkill::SkyfallAgainstHeld)
                               .Numbers(rareSkillColor, 80);
        ColliderAttack::CreateColliderAt(_entity->GetPosition(), _entity, hit, {.collSize = kWholeField});
    });
}
