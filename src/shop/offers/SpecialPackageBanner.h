// The banners of the special offers in the shop: shop/TimeDeals.xml.
#pragma once

#include "shop/offers/OfferFace.h"

class VipIcon;

class SpecialPackageBanner : public OfferFace {
public:
    virtual void OnClick();
    void RefreshUI() override;

    void Created() override;
    // What changed while the banner was hidden, such as its offer or the price, is caught up with
    // here.
    void Shown() override { RefreshUI(); }

private:
    void ReportClick() const;

    Optional<Button> buttonBanner;
    // A scene may leave these out, and RefreshUI skips those that are absent.
    Optional<Text> txtPrice, textSalePer;
    Optional<Node> saleTag;  // around that text
    SCENE(OfferFace, buttonBanner, txtPrice, textSalePer, saleTag)
};

class NoAdBanner : public SpecialPackageBanner {
public:
    // Does nothing once the offer is no longer available, even if the banner is still on the
    // screen.
    void OnClick() override;
    void RefreshUI() override;

private:
    Text* about{};
    SCENE(SpecialPackageBanner, about)
};

class VIPBanner : public SpecialPackageBanner {
public:
    void RefreshUI() override;

private:
    VipIcon *beforeVipIcon{}, *afterVipIcon{};
    SCENE(SpecialPackageBanner, beforeVipIcon, afterVipIcon)
};

class SeasonPassBanner : public SpecialPackageBanner {
    // Only the list differs; the base binds it to the cells.
    std::vector<RewardData> Contents() const override;
};

class GoogleSummerPromotionBanner : public SpecialPackageBanner {
public:
    void RefreshUI() override;

private:
    // Called in each frame and at each refresh, in place of the base's clock.
    void UpdateTime() override;
};
