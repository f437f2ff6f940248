#include "stage/scenery/BackgroundSpawner.h"

#include "core/UserConfiguration.h"
#include "data/GameSession.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "growth/model/GrowthSpecs.h"

COMPONENT(Background)
COMPONENT(BackgroundSpawner)

static constexpr size_t kFirstRegionSlot = 5, kFirstMasterSlot = 21;

// The camera clears the screen anyway; a picture of the ground would be one more layer over all of it.
void Background::Shown() {
    if (Camera* camera = Camera::Main()) camera->background = ground;
}

static size_t SlotOf(eStageType stageType, int backgroundIndex) {
    if (stageType == eStageType::Wave) return kFirstRegionSlot + size_t(backgroundIndex);
    const TitleSpecData* title = GameSession::_sellectedMasterDungeonTitleSpec;
    if (stageType == eStageType::Master && title && title->weapon_class >= 1 && title->weapon_class <= 4)
        return kFirstMasterSlot + size_t(title->weapon_class - 1);
    return size_t(stageType);
}

void BackgroundSpawner::Show(eStageType stageType, int backgroundIndex) {
    if (Current) Current->node->SetActive(false);
    if (UserConfiguration::MonsterTestMode()) return;
    const size_t slot = SlotOf(stageType, backgroundIndex);
    if (!spawned.contains(slot)) spawned.emplace(slot, Spawn(slot));
    Current = spawned.at(slot);
    Current->node->SetActive(true);
}

Background* BackgroundSpawner::Spawn(size_t slot) {
    const std::string& name = slot < kFirstMasterSlot ? backgroundPrefabs.at(slot)
                                                      : masterDungeonBackgroundPrefabs.at(slot - kFirstMasterSlot);
    return Resources::Build("backgrounds/" + name, *node)->Get<Background>();
}
