// A button with a countdown for each running offer, on the HUD and on the battery saver: shop/OfferButtons.xml.
#pragma once

#include <vector>

#include "engine/canvas/Widgets.h"
#include "shop/model/OfferSpecs.h"

class VipIcon;

class SpecialPackageButton : public Component {
public:
    virtual bool IsOffered() const { return true; }  // false: its offer runs, but is not for sale now
    virtual void RefreshUI();
    void Created() override;

    SpecialPackageType packageType = SpecialPackageType::None;

protected:
    Text* remainedTimeText{};
    Optional<Text> subText;

private:
    void OnClick() const;

    Button* button{};
    Node *goBaseRoot{}, *goSafeModeRoot{};
    SCENE(Component, remainedTimeText, subText, button, goBaseRoot, goSafeModeRoot)
};

class SpecialPackageNoAdButton : public SpecialPackageButton {
    bool IsOffered() const override;
};

class SpecialPackageVIPButton : public SpecialPackageButton {
    bool IsOffered() const override;  // only the highest of the running VIP offers
    void RefreshUI() override;

    VipIcon* vipIcon{};
    SCENE(SpecialPackageButton, vipIcon)
};

class GoogleSummerPromotionButton : public SpecialPackageButton {
    bool IsOffered() const override;
    void RefreshUI() override;
};

// Each second it ends the offers whose time is up, and redraws its buttons.
class SpecialPackageGroup : public Component {
public:
    void UpdateButtons();
    void SetCollapsed(bool collapsed);

private:
    void Created() override;
    std::vector<SpecialPackageType> RunningOffers() const;
    void AddButton(SpecialPackageType type);
    Node& RootOf(SpecialPackageType type) const;
    void ShowButtons();
    void FitRoots();

    std::vector<Node*> buttonRoots;  // one for all; or the general one, the season pass's and that of VIP
    Optional<ScrollView> strip;      // around the general one, as wide as its buttons
    double widest = 0;               // of the strip
    bool isSafeModeGroup = false;
    int maxCnt = -1;  // of the buttons that show; -1: any number
    SCENE(Component, buttonRoots, strip, widest, isSafeModeGroup, maxCnt)

    std::vector<SpecialPackageButton*> spawned;
};
