#include "skills/effects/EffectManager.h"

#include "core/Lists.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"

COMPONENT(EffectObject)

void EffectObject::Created() { EffectManager::Push(this); }

void EffectObject::CheckFx() const {
    if (PlayerDataManager::playerData)
        (goRoot ? goRoot.Get() : node)->SetActive(PlayerDataManager::GetOption().weatherFX);
}

void EffectManager::Push(EffectObject* object) {
    std::erase_if(_objs, [](const auto& listed) { return !listed; });
    AddUnique(_objs, Ref(object));
}

void EffectManager::RefreshObject() {
    for (const auto& object : std::vector(_objs))
        if (object) object->CheckFx();
}
