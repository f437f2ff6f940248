/*
 * Flags and stores a changed value before it tells the listeners.
 */
#include "rules/StatSystem.h"

void StatSystem::UpdateValue() {
    if (LastValue == Value()) return;
    DirtyFlag = true;
    LastValue = Value();
    OnUpdateValue();
}
