// The effects that are handed out again and again.
#pragma once

#include "engine/Resources.h"

class ZTObjectPool : public Component {
public:
    // Still hidden. Null: there is no such effect.
    static Node* PopFromPool(std::string_view /*itemName*/, Node* /*parent*/ = nullptr) {
        NotBuilt("battle: take an effect from the pool");
        return nullptr;
    }
};
