#include "progression/tutorial/TutorialLevelSet.h"

#include "battle/field/ZTEntity.h"
#include "battle/units/EnemyKinds.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "ui/widgets/Motions.h"

COMPONENT(TutorialLevelSet)

// Any hit fells these monsters.
void TutorialLevelSet::Created() {
    for (const Node* place : monsterPlaces) Utils::CreateMonster("Enemy1", 1, 1, place->WorldPosition());
}

void TutorialLevelSet::Destroyed() {
    if (ZTEntity::ins)
        std::erase_if(ZTEntity::ins->_myTeamList, [this](const auto& unit) { return !unit || unit.Get() == figure; });
}

void TutorialLevelSet::BlinkArrows() {
    for (Visual* arrow : arrows) FadeTo(arrow, 1, 1).Curve(Ease::Linear).Loop(-1, true).Real();
}

void TutorialLevelSet::HideArrows() {
    for (Visual* arrow : arrows) {
        Tweens::KillAll(arrow->node);
        arrow->node->SetActive(false);
    }
}
