// The views of the offers that leave nothing to choose: shop/OfferViews.xml.
#pragma once

#include "shop/offers/PopupSpecialPackage.h"

class CellDesc;
class CostumeSetView;
class HeroPreview;
class PopInPanel;
class RewardStrip;
class VipIcon;

// Adds the number of jewels in the product to the common parts. Without a product the text is left
// untouched.
class JewelSpecialPackage : public SpecialPackageElement {
    void UpdateView() override;

    Text* txtRewardCnt{};
    SCENE(SpecialPackageElement, txtRewardCnt)
};

class SeasonPassSpecialPackage : public SpecialPackageElement {
    void UpdateView() override;
    // Used only if the player asks for the offer; one that opens by itself comes without the
    // season pass window below it.
    std::optional<PopupType> Backdrop() const override { return PopupType::PopupSeasonPass; }

    RewardStrip* rewards{};
    Text *txtPoints{}, *txtClaimTime{};
    SCENE(SpecialPackageElement, rewards, txtPoints, txtClaimTime)
};

class NoAdSpecialPackage : public SpecialPackageElement {
    void UpdateView() override;
    // Passes the tap on only while the offer is still available.
    void OnClickBuy() override;

    Text *textReward1{}, *textReward2{};
    SCENE(SpecialPackageElement, textReward1, textReward2)
};

class StarterSpecialPackage : public SpecialPackageElement {
    void Created() override;
    void UpdateView() override;
    // Expects skins only, since each itemIdx is worn as a skin.
    void DressFigure(const std::vector<RewardData>& costumes);

    Text* desc{};
    HeroPreview* figure{};
    Button* skinDetailButton{};
    PopInPanel* skinDetailRect{};
    // Shows the first of the pack's costumes, and its clones the others.
    CellReward* costumeCell{};
    CostumeSetView* costumeSetView{};
    SCENE(SpecialPackageElement, desc, figure, skinDetailButton, skinDetailRect, costumeCell, costumeSetView)
};

// Closes as soon as the player has the level that it leads to.
class VipSpecialPackage : public SpecialPackageElement {
    void UpdateView() override;
    // Checks the player's level before it updates the time, in each frame.
    void UpdateTime() override;
    std::optional<PopupType> Backdrop() const override { return PopupType::PopupVip; }
    // Fills the two lists of perks that the leap adds, the general ones and those of the tail.
    void UpdateStat();

    Text *txtDesc{}, *descText{}, *tailDesc{};
    VipIcon *beforeVipIcon{}, *afterVipIcon{};
    RewardStrip* rewards{};
    // One pattern for each list; the lists are bound apart, and either may be empty.
    CellDesc *cellDesc{}, *cellTailDesc{};
    Node* goTailRoot{};
    ScrollView* perkScroll{};
    SCENE(SpecialPackageElement, txtDesc, descText, tailDesc, beforeVipIcon, afterVipIcon, rewards, cellDesc,
          cellTailDesc, goTailRoot, perkScroll)
};

// Closes as soon as the promotion is over.
class GoogleSummerPromotionSpecialPackage : public SpecialPackageElement {
    void UpdateView() override;
    // Takes the place of the base's clock, and closes the window when the promotion ends.
    void UpdateTime() override;
};
