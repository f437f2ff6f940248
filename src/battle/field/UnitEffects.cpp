#include "battle/field/UnitEffects.h"

#include "battle/field/ColliderAttack.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "engine/base/Random.h"
#include "engine/scene/Template.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(FX_Shield)
COMPONENT(FX_DeathBoom)
COMPONENT(SlashFx)

void FX_Shield::Init(int cnt) { ShowOnly(goFx, cnt - 1); }

void FX_DeathBoom::Init(Entity* dead, HitPtr hitInfo) {
    Utils::StartNewEarthQuake(0.25, 0, 0.25);
    ColliderAttack::CreateColliderAt(dead->GetCenterPos(), ZTEntity::GetHeroEntity(), std::move(hitInfo),
                                     {.collSize = 3.5f});
    node->SetActive(true);
}

void SlashFx::Init(Entity* entity, HitPtr hitInfo) {
    collAtk->Attack(entity, std::move(hitInfo), {.collSize = 1, .notRemove = true});
}

void SlashFx::Shown() {
    if (wobble == 0) return;
    blade->turn = Random::Real(-wobble, wobble);
    blade->scale.x = Random::Coin() ? 1 : -1;
}
