/*
 * Runs set-up at once in an initialised game, else from OnGameInitialized, where a flag stops
 * repeats.
 */
#include "core/Helpers.h"

#include <utility>

#include "stage/host/ActionArcadeSystem.h"

void WhenInitialized(Mortal* owner, std::function<void()> call) {
    if (ActionArcadeSystem::Initialized) return call();
    ActionArcadeSystem::OnGameInitialized.Add(owner, [call = std::move(call), done = false]() mutable {
        if (!std::exchange(done, true)) call();
    });
}
