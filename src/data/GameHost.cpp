#include "data/GameHost.h"

#include "data/NotificationSystem.h"

void GameHost::SetNotification(std::string_view path, bool value) {
    if (Notification* dot = GetNotification(path)) dot->SetValue(value);
}

Notification* GameHost::GetNotification(std::string_view path) {
    return NotificationSystem::ins ? NotificationSystem::ins->GetNotification(path) : nullptr;
}
