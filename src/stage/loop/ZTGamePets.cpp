// The equipped pets on the field.
#include "battle/units/HeroEntity.h"
#include "data/player/PlayerDataManager.h"
#include "pets/companions/SoulEntity.h"
#include "pets/model/PetRecords.h"
#include "rules/HeroStatSystem.h"
#include "stage/loop/ZTGame.h"

void ZTGame::PetRefreshIngame() {
    for (SoulEntity* soul : petList) soul->node->SetActive(false);
    size_t slot = 0;
    for (const auto& pet : PlayerDataManager::GetCurrentEquippedPetDatas()) {
        SoulEntity& soul = *petList.at(size_t(pet->id - 1));
        soul._petGrade = pet->grade;
        soul._elementType = pet->element;
        soul._tsTarget = heroEntity->petSlot.at(slot++);
        soul.node->SetActive(true);
        soul.OnRefresh();
    }
    PetStatSystem::OnUpdatePetStats();
    HeroStatSystem::Instance->UpdateCachedValue(true);
}
