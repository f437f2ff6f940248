// The outside support desk. Without its library, its pages open in the browser.
#pragma once

#include "engine/scene/Scene.h"

class SupportDeskScript : public Component {
public:
    inline static Ref<SupportDeskScript> ins;

    void ShowFAQs() const;

    void Created() override { ins = this; }
    SCENE(Component)
};
