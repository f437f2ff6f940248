// The banner of a special offer in the shop.
#pragma once

#include "engine/scene/Resources.h"
#include "engine/scene/Scene.h"
#include "shop/model/ShopSpecs.h"

class SpecialPackageBanner : public Component {
public:
    virtual void OnClick() { NotBuilt("shop: open an offer from its banner"); }
    virtual void RefreshUI() { NotBuilt("shop: the banner of an offer"); }
    void Shown() override { RefreshUI(); }

    SpecialPackageType packageType = SpecialPackageType::None;
    SCENE(Component, packageType)
};
