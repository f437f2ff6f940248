#include "skills/effects/GreatswordEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/Motion.h"
#include "battle/hits/CCEntity.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "rules/RuneEffect.h"
#include "rules/SkinSkill.h"
#include "skills/effects/Skill4.h"

COMPONENT(warrior_skill_1)
COMPONENT(warrior_skill_2)
COMPONENT(warrior_skill_3)
COMPONENT(FX_Skill_4_Cast)

void warrior_skill_1::Init(Entity* owner, HitPtr hit, float skillDuration, float attackDuration,
                           std::function<void()> onKill) {
    collAtk->Attack(owner, std::move(hit),
                    {.update = true, .duration = attackDuration, .notRemove = true, .callBackKill = std::move(onKill)});
    LastFor(skillDuration + 0.2);
    Later(skillDuration, [this] { collAtk->node->SetActive(false); });
    ReturnAfter(skillDuration + 0.2);
}

void warrior_skill_2::Init(Entity* owner, HitPtr hit) {
    collAtk->Attack(owner, std::move(hit), {.collSize = 1.4f, .update = true, .duration = 0.15f, .notRemove = true});
}

void warrior_skill_2::EveryFrame() { MoveAhead(*node, speed * Clock::gameFrame); }

void warrior_skill_3::Init(Entity* owner, HitPtr hit, float duration) {
    constexpr Color kReflected{56, 239, 255};
    // It has the source of the dash's buff, so that the two renew each other and do not add up.
    if (Owns(RuneEffect::IronMaelstromBuff) && owner->_ccEntity)
        owner->_ccEntity->PushBuff(
            {int(RuneEffect::EmberDashBuff), eCCType::DamagePerUp, duration, ShareOf(RuneEffect::IronMaelstromBuff)});
    if (Owns(RuneEffect::IronMaelstromReflects))
        owner->_reflectHitInfo =
            HitBuilder(*owner).Times(ShareOf(RuneEffect::IronMaelstromReflects)).Numbers(kReflected);
    owner->_protectPer = 0.5f + ShareOf(RuneEffect::IronMaelstromProtection);

    node->scale = {4, 4, 4};
    ScaleTo(node, 1.5, 0.2).Curve(Ease::Linear);
    Later(duration, [this, hit, owner = Ref(owner)] { Burst(*owner, hit); });
}

void warrior_skill_3::Burst(Entity& owner, HitPtr hit) {
    owner._reflectHitInfo = nullptr;
    owner._protectPer = 0;
    ShowEffect("warrior_skill_3_boom", {Place(), 0, 2});
    HitBuilder(hit).Afresh().SecondPower(eSkillType::Card_Skill_3).FinalDamage(SkinSkill::IronMaelstromFinalDamage);
    ColliderAttack::CreateColliderAt(Place(), &owner, std::move(hit), {.collSize = 6});
    Return();
    ZTSound::PlaySingleSound("sfx_hero_skill_012");
}

void FX_Skill_4_Cast::Shown() {
    sword->burst = Skill4::Count();
    sword->Play();
}
