// Points at one life of a pooled object: empty once the object is back in its pool, and also when it has been handed
// out again.
#pragma once

#include "engine/scene/Node.h"

template <class T>
class Ticket {
public:
    Ticket(T* object = nullptr) : object(object), life(object ? object->node->life : 0) {}

    T* Get() const {
        return object && object->node->life == life && object->node->ActiveSelf() ? object.Get() : nullptr;
    }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &*object; }

private:
    Ref<T> object;
    int life;
};
