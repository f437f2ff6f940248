#include "battle/field/AutoDespawn.h"

#include "battle/field/ZTObjectPool.h"
#include "engine/scene/Template.h"

COMPONENT(AutoDespawn)

void AutoDespawn::Shown() {
    if (delay != 0) waiting = Despawn();
}

void AutoDespawn::SetDestroyDelay(double seconds) {
    delay = seconds;
    waiting.Stop();
    if (node->Active()) waiting = Despawn();
}

Routine AutoDespawn::Despawn() {
    co_await Seconds(delay);
    ZTObjectPool::PushToPool(poolKey.empty() ? node->name : poolKey, node);
}
