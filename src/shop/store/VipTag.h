// The badge with the VIP points that a product gives: the template shop/VipTag.
#pragma once

#include "engine/canvas/Widgets.h"

struct ShopSpecData;

class VipTag : public Component {
public:
    void Show(const ShopSpecData& product);  // hides it when the product gives none

private:
    Text* points{};
    SCENE(Component, points)
};
