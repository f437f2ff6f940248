// Keeps the pets' expeditions and their reminders up to date.
#pragma once

#include "engine/Resources.h"

struct PetQuestSystem {
    static void UpdateNotifications() { NotBuilt("pets: red dots of the expeditions"); }
    static void OnResume() { NotBuilt("pets: refresh the expeditions after time away"); }
};
