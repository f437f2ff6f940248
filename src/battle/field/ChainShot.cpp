#include "battle/field/ChainShot.h"

#include "battle/field/Positions.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/Ticket.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/Entity.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(ChainShot)

void ChainShot::CreateChainShot(Vec3 position, Entity* attacker, Entity* target, HitPtr hitInfo, Struck hitList) {
    if (attacker)
        StartEffect<ChainShot>("ChainShot", {position}, attacker, target, std::move(hitInfo), std::move(hitList));
}

void ChainShot::Init(Entity* attacker, Entity* target, HitPtr hitInfo, Struck hitList) {
    constexpr float kFarthestJump = 15;
    ZTSound::PlaySound("sfx_hero_skill_012-2");
    ShowOnly(goColors, hitInfo->_chainThunderType);
    hitList.push_back(target);
    Entity* next = std::ssize(hitList) < maxChainCnt
                       ? ZTEntity::ins->GetTarget(attacker, Place(), eTargetFindType::Near, kFarthestJump, hitList)
                       : nullptr;
    const Vec3 goal = next ? next->GetCenterPos() : Place();
    tsChain->turn = Utils::GetZangleFromTwoPosition(Place(), goal);
    for (Lightning* bolt : tsChain->GetBelow<Lightning>()) bolt->length = Distance(Place(), goal);

    target->BeHit(*hitInfo);
    Utils::StartNewEarthQuake(0.1, 0, 0.07);
    Later(0.1, [=, attacker = Ref(attacker), next = Ticket(next)] {
        if (next && !next->IsDeath())
            CreateChainShot(next->GetCenterPos(), attacker.Get(), next.Get(), hitInfo, hitList);
    });
}
