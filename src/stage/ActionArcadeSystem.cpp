/*
 * Lets other code wait until the game can be played, and sets red dots by their path. Both work
 * through static state, so no host is needed.
 */
#include "stage/ActionArcadeSystem.h"

#include "engine/Resources.h"
#include "ui/NotificationSystem.h"

// After the boot the call runs before this returns; earlier it is kept under its owner until
// OnGameInitialized is raised.
void ActionArcadeSystem::WhenInitialized(Mortal* owner, std::function<void()> call) {
    if (Initialized) call();
    else OnGameInitialized.Add(owner, std::move(call));
}

Notification* ActionArcadeSystem::GetNotification(std::string_view path) {
    return NotificationSystem::ins ? NotificationSystem::ins->GetNotification(path) : nullptr;
}

void ActionArcadeSystem::SetNotification(std::string_view path, bool value) {
    // Without a NotificationSystem the value is dropped, not kept for later.
    if (Notification* dot = GetNotification(path)) dot->SetValue(value);
}

void ActionArcadeSystem::ForceSaveUserData() { NotBuilt("host: save the record to the server"); }
void ActionArcadeSystem::TryRequestSetUserData(float, float) { NotBuilt("host: save the record to the server soon"); }
void ActionArcadeSystem::CheckReinforcePopupEvent() { NotBuilt("training: red dots of the early stages"); }

bool ActionArcadeSystem::ShowNewbieRankingButtonIfPossible() {
    NotBuilt("ranking: show the button of the newcomers' ranking");
    return false;
}
