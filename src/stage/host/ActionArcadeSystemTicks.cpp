// What the host keeps ticking. Those that go by game time stand still during a dialogue. The clovers' time runs on, and
// no faster at a higher game speed.
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "events/model/SeasonEventSystem.h"
#include "growth/model/Clovers.h"
#include "pets/model/CountDownSystem.h"
#include "pets/model/PetQuestSystem.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/QuestSystem.h"
#include "rules/HeroStatSystem.h"
#include "stage/host/ActionArcadeSystem.h"

// A run that fails must not be the last of the session.
static void Tick(void (*work)()) { Faults::Guard("a periodic routine", work); }

static void PostDailyPacks() { PlayerDataManager::GetGamePlayData().UpdateCardDailyPack(); }

static void UpdateEventClocks() {
    PlayerDataManager::GetBiweeklyEventDataSet().CheckNowOpenedEvent();
    SeasonEventSystem::FollowSchedule();
}

void ActionArcadeSystem::StartPeriodicRoutines() {
    EverySecond([] { HeroStatSystem::Instance->UpdateCachedValue(false); });
    EveryRealSecond([] { OfflineRewardSystem::UpdateSystem(false); });
    EveryRealSecond(Clovers::CountOffSecond);
    EverySecond(CountDownSystem::UpdateSystem);
    EverySecond(QuestSystem::UpdateSystem);
    EverySecond(UpdateEventClocks);
    EverySecond(PostDailyPacks);
    UpdatePetQuestNotifications();
}

Routine ActionArcadeSystem::EverySecond(void (*work)()) {
    while (true) {
        Tick(work);
        co_await Seconds(1);
    }
}

Routine ActionArcadeSystem::EveryRealSecond(void (*work)()) {
    while (true) {
        Tick(work);
        co_await RealSeconds(1);
    }
}

Routine ActionArcadeSystem::UpdatePetQuestNotifications() {
    while (true) {
        Tick(PetQuestSystem::UpdateNotifications);
        co_await RealSeconds(60);
        Tick(PlayerDataManager::UpdatePetQuest);
    }
}
