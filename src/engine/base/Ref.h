// Pointing at what somebody else may destroy.
#pragma once

#include <memory>
#include <stdexcept>
#include <type_traits>

#include "engine/base/Text.h"

struct EmptyRef : std::runtime_error {
    explicit EmptyRef(const std::type_info& type);
};

// Base of what a Ref may point to.
class Mortal {
public:
    Mortal();
    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;

    bool Alive() const { return alive != nullptr; }

protected:
    ~Mortal();
    void EndLife();  // every Ref is empty from here on, though the memory may last a little

private:
    template <class T>
    friend class Ref;
    std::shared_ptr<char> alive;
};

template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target(target) {
        if (target) alive = static_cast<Mortal*>(target)->alive;
    }
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : Ref(other.Get()) {}

    explicit operator bool() const { return !alive.expired(); }
    T* Get() const { return *this ? target : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) throw EmptyRef(typeid(T));
        return *target;
    }
    bool operator==(const Ref& other) const { return Get() == other.Get(); }

private:
    T* target = nullptr;
    std::weak_ptr<char> alive;
};
