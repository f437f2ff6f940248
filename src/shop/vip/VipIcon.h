// The badge of a VIP level with its number: the template shop/VipIcon.
#pragma once

#include "engine/canvas/Widgets.h"

class VipIcon : public Component {
public:
    void Init(int32_t level);  // counted from 1

private:
    void Created() override;

    Text* txtVip{};
    std::vector<Node*> goIcon;
    int32_t vip = -1;  // a level that the template fixes
    SCENE(Component, txtVip, goIcon, vip)
};
