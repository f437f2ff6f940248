// What an offer's view and its banner share: the name, the contents, the VIP points and the time that is left.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/canvas/Widgets.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/ShopSpecs.h"

class CellReward;
class VipTag;

class OfferFace : public Component {
public:
    virtual void RefreshUI();
    const ShopSpecData* Spec() const;  // null: the table lacks its product
    void EveryFrame() override { UpdateTime(); }

    SpecialPackageType packageType = SpecialPackageType::None;

protected:
    virtual void UpdateTime();
    virtual std::vector<RewardData> Contents() const;  // of the product, which exists
    static std::string SaleText(float percent);        // "70% off", and from 100 on "500% value"
    static std::string AdFreeDaysText();

    Optional<Text> title, txtTime;
    Optional<Node> timeRoot;
    Optional<VipTag> vipTag;
    Optional<CellReward> contentCell;  // it and its clones show the product's reward lines
    SCENE(Component, packageType, title, txtTime, timeRoot, vipTag, contentCell)
};

// Of its family, if kinds that look alike share one: "Offer" gives the view shop/GemsOffer, "Button" the button
// shop/GemsButton. An offer without a template of its own has the plain one.
std::string OfferTemplate(SpecialPackageType type, std::string_view part);
