// Base of the managers that live from the title screen to the end: `class PopupManager : public
// SceneSingleton<PopupManager>`, reached as `PopupManager::Instance->Open(…)`.
#pragma once

#include "engine/scene/Node.h"

template <class T>
class SceneSingleton : public Component {
public:
    inline static Ref<T> Instance;  // empty until the first one is created

    // A class with a `Created` of its own calls this one first, and stops when it answers false: a later copy has just
    // destroyed its node.
    bool BecomeInstance() {
        if (Instance && Instance.Get() != this) {
            node->Destroy();
            return false;
        }
        node->kept = true;
        Instance = static_cast<T*>(this);
        return true;
    }
    void Created() override { BecomeInstance(); }
};
