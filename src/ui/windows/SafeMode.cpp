#include "ui/windows/SafeMode.h"

#include "ui/stack/NotBuiltAlert.h"

// It stays off as long as there is no screen whose swipe would end it.
void SafeMode::OnSafeModeTouch(bool active) {
    if (active) AlertNotBuilt("battery saver: its screen");
    else safeMode = false;
}

void SafeMode::SetDie() {
    if (safeMode) NotBuilt("battery saver: show that the hero fell");
}
