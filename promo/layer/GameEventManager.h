// A table of listeners by the type of their event. It has nothing to do with the game's own event bus.
#pragma once

#include <map>
#include <typeindex>

#include "engine/base/Notice.h"

namespace Quarix::GameEvent {

// For a host that makes room for the banner.
struct ShowBannerEvent {};
struct HideBannerEvent {};
struct BannerLoadedEvent {};

class GameEventManager {
public:
    // An owner has one listener for each type: a second one takes the place of the first, at the end of the order.
    template <class T>
    void RegisterEvent(Mortal* owner, std::function<void(const T&)> callback) {
        if (!callback) return;
        UnregisterEvent<T>(owner);
        _eventTable[typeid(T)].Add(owner, [callback](const void* event) { callback(*static_cast<const T*>(event)); });
    }
    template <class T>
    void UnregisterEvent(const Mortal* owner) {
        _eventTable[typeid(T)].Remove(owner);
    }
    template <class T>
    void Fire(const T& eventArgs) {
        _eventTable[typeid(T)](&eventArgs);
    }

private:
    std::map<std::type_index, Notice<const void*>> _eventTable;
};

}  // namespace Quarix::GameEvent
