#include "skills/effects/Whirls.h"

#include "battle/field/ScreenEffects.h"
#include "battle/hits/HitBuilder.h"
#include "battle/units/Entity.h"
#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "rules/RuneEffect.h"
#include "skills/model/SkillSpecs.h"

COMPONENT(FX_AroundStun)
COMPONENT(FX_Bring)
COMPONENT(FX_Skill_3)

static constexpr double kSeconds = 0.35;

// As long as the Maelstrom's rune stuns, whether or not the player has that rune.
void FX_AroundStun::Init(Entity* owner) {
    const int seconds = Truncate<int>(SpecDataManager::GetRuneSpecdata(int(RuneEffect::MaelstromStun))->value_1);
    Bind(owner, HitBuilder(*owner).Times(0).Inflict(eCCType::Stun, seconds));
    Utils::StartNewEarthQuake(0.2, 0, 0.15);
    Later(kSeconds, [this] {
        StrikeInside();
        Return();
    });
}

void FX_Bring::Init(Entity* owner, HitPtr hit) {
    Bind(owner, std::move(hit));
    Utils::StartNewEarthQuake(0.2, 0, 0.15);
    ReturnAfter(kSeconds);
}

void FX_Bring::EveryFrame() {
    constexpr double kNearEnough = 1.5;
    for (Entity* unit : Inside())
        if (Distance(unit->GetPosition(), Place()) > kNearEnough) Pull(*unit, moveSpeed);
}

void FX_Skill_3::Init(Entity* owner, double size, HitPtr hit) {
    _hitEntityList.clear();
    node->scale = {size, size, size};
    if (Owns(RuneEffect::MaelstromStun)) HitBuilder(hit).Inflict(eCCType::Stun, WholeOf(RuneEffect::MaelstromStun));
    FX_Bring::Init(owner, std::move(hit));
}

void FX_Skill_3::EveryFrame() {
    FX_Bring::EveryFrame();
    for (Entity* unit : Inside())
        if (AddUnique(_hitEntityList, Ref(unit))) unit->BeHit(*_hitInfo);
}
