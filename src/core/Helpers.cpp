#include "core/Helpers.h"

#include <stdexcept>
#include <string>
#include <utility>

#include "engine/Log.h"
#include "stage/ActionArcadeSystem.h"

void WhenInitialized(Mortal* owner, std::function<void()> call) {
    if (ActionArcadeSystem::Initialized) return call();
    ActionArcadeSystem::OnGameInitialized.Add(owner, [call = std::move(call), done = false]() mutable {
        if (!std::exchange(done, true)) call();
    });
}

void Report(const std::function<void()>& send) {
    try {
        send();
    } catch (const std::exception& error) {
        Log::Info(std::string("analytics: ") + error.what());
    }
}
