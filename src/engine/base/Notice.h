// What an object tells whoever listens: `onClick += [this] { Answer(true); };`
#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Faults.h"
#include "engine/scene/Node.h"

// The list behind every notice. It knows nothing of the arguments, so that its code is compiled once.
class Listeners {
public:
    Listeners() = default;
    Listeners(const Listeners&);
    Listeners& operator=(const Listeners&);
    ~Listeners();

    void Remove(const Mortal* owner);  // a call that is under way still reaches them
    void Clear();

protected:
    struct Listener {
        Listener(Mortal* owner, bool owned);
        virtual ~Listener();
        bool Gone() const { return owned && !owner; }

        const Ref<Mortal> owner;
        const bool owned;
    };
    void Adopt(Listener* listener);
    void TellAll(void (*tell)(Listener& listener, void* what), void* what);

private:
    std::vector<std::shared_ptr<Listener>> listeners;
};

// A notice of something that outlives its listeners (a manager, the event bus): each listener names its owner,
// and hears nothing more once that owner is destroyed.
template <class... Args>
class Notice : public Listeners {
public:
    void Add(Mortal* owner, std::function<void(Args...)> call) { Adopt(new Calling(owner, true, std::move(call))); }

    // Calls the listeners there are now, in order. They may add others, or destroy the object that holds this notice.
    void operator()(Args... args) {
        auto tell = [&](Listener& listener) { static_cast<Calling&>(listener).call(args...); };
        TellAll([](Listener& listener, void* what) { (*static_cast<decltype(tell)*>(what))(listener); }, &tell);
    }

protected:
    struct Calling final : Listener {
        Calling(Mortal* by, bool isOwned, std::function<void(Args...)>&& call)
            : Listener(by, isOwned), call(std::move(call)) {}
        const std::function<void(Args...)> call;
    };
};

// A notice of a control, heard by the component whose template holds the control: both end together.
template <class... Args>
class ControlNotice : public Notice<Args...> {
public:
    void operator+=(std::function<void(Args...)> call) {
        this->Adopt(new typename Notice<Args...>::Calling(nullptr, false, std::move(call)));
    }
    // In place of all listeners: for a cell that is bound again and again.
    void Set(std::function<void(Args...)> call) {
        this->Clear();
        *this += std::move(call);
    }
};
