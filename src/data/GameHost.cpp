/*
 * Passes red dots on to the notification system, if there is one, and holds back calls until the
 * game is ready.
 */
#include "data/GameHost.h"

#include <utility>

#include "data/NotificationSystem.h"

void GameHost::SetNotification(std::string_view path, bool value) {
    if (Notification* dot = GetNotification(path)) dot->SetValue(value);
}

Notification* GameHost::GetNotification(std::string_view path) {
    return NotificationSystem::ins ? NotificationSystem::ins->GetNotification(path) : nullptr;
}

void WhenInitialized(Mortal* owner, std::function<void()> call) {
    if (GameHost::Initialized) return call();
    GameHost::OnGameInitialized.Add(owner, [call = std::move(call), done = false]() mutable {
        // The notice may come again, but the flag lets the call through only once.
        if (!std::exchange(done, true)) call();
    });
}
