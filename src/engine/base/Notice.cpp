#include "engine/base/Notice.h"

#include "engine/script/Census.h"

static size_t listenerCount = 0;

size_t Census::OfListeners() { return listenerCount; }

Listeners::Listeners(const Listeners&) = default;
Listeners& Listeners::operator=(const Listeners&) = default;
Listeners::~Listeners() = default;

Listeners::Listener::Listener(Mortal* owner, bool owned) : owner(owner), owned(owned) { listenerCount++; }
Listeners::Listener::~Listener() { listenerCount--; }

// Dropping those that are gone here too keeps a notice that is seldom told from growing.
void Listeners::Adopt(Listener* listener) {
    std::erase_if(listeners, [](const auto& other) { return other->Gone(); });
    listeners.emplace_back(listener);
}

void Listeners::Remove(const Mortal* owner) {
    std::erase_if(listeners, [owner](const auto& listener) { return listener->owner.Get() == owner; });
}

void Listeners::Clear() { listeners.clear(); }

void Listeners::TellAll(void (*tell)(Listener&, void*), void* what) {
    std::erase_if(listeners, [](const auto& listener) { return listener->Gone(); });
    for (const auto& listener : std::vector(listeners))
        if (!listener->Gone()) Faults::Guard("a notice", [&] { tell(*listener, what); });
}
