#include "skills/effects/BowEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/ScreenEffects.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "data/ZTSound.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "rules/Relic.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/caster/SkillEntity.h"
#include "skills/model/Variants.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(archer_skill_1)
COMPONENT(FX_ChargeShot)
COMPONENT(FX_ArcherSkill4)
COMPONENT(archer_skill_4)

static int HomingArrowsOfUltimate() { return WholeOf(SkinSkill::ArrowStormHoming, RuneEffect::ArrowStormHoming); }

void archer_skill_1::Init(Entity* entity, HitPtr hitInfo) {
    Bind(entity, std::move(hitInfo));
    Later(0.15, [this] { StrikeInside(); });
    ReturnAfter(1);
}

void FX_ChargeShot::Shown() { ShowOnly(goFx, HasCard(eSkillType::ChainShot)); }

void FX_ChargeShot::Init(Entity* owner, HitPtr hit) {
    hit->_fontSize = 60;
    Bind(owner, HitBuilder(hit).Afresh().SecondPower(eSkillType::Card_ChainShot));
    Later(1, [this] {
        if (_entity->IsDeath()) return;
        Utils::StartNewEarthQuake(0.3, 0, 0.2);
        ZTSound::PlaySingleSound("sfx_hero_skill_card_7", 0.7);
        StrikeInside();
    });
}

void FX_ArcherSkill4::Init(Entity* owner, HitPtr hit, double rotate) {
    constexpr double kBegin = 1, kEnd = 2.2;
    ZTSound::PlaySingleSound("sfx_hero_ultimateskill_003");
    tsFire->turn = rotate;
    Bind(owner, std::move(hit));
    Later(kBegin, [] {
        SkillEntity::OfHero()->ShootExtraArrows(HomingArrowsOfUltimate(), "HeroArrowProjectile", {});
        SkillEntity::OfHero()->Shout(eSkillType::AroundShot, 1);
    });
    const double gap = 0.2 / (1 + ShareOf(Relic::ArrowStormSpeed));
    for (double second = kBegin; second < kEnd - 1e-6; second += gap) Later(second, [this] { StrikeInside(); });
    Later(kEnd, [] {
        SkillEntity::Shade(false);
        SkillEntity::OfHero()->Free();
    });
}

void archer_skill_4::Init(Entity* entity, float size, HitPtr hitInfo, float attackDelay) {
    constexpr double kBegin = 1, kSeconds = 1.25;
    for (Node* decoration : goFx) decoration->SetActive(Random::Below(0, 3) == 1);
    const float scale = 1 + ShareOf(SkinSkill::StarRainSize);
    tsGround->scale = {scale, scale, scale};
    SkillEntity::OfHero()->ShootForcedArrows(HomingArrowsOfUltimate());
    ZTSound::PlaySingleSound("sfx_hero_skill_012", 1, 1.5);

    Later(kBegin, [=, this, owner = Ref(entity)] {
        Utils::StartNewEarthQuake(kSeconds, 0, 0.2);
        ColliderAttack::CreateColliderAt(
            Place(), owner.Get(), hitInfo,
            {.collSize = size * scale, .update = true, .duration = attackDelay, .seconds = kSeconds});
    });
    ReturnAfter(kBegin + kSeconds + 0.5);
}
