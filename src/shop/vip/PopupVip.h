// The VIP window: a row of all levels, and of the viewed one its tail, its perks and its rewards.
#pragma once

#include "shop/model/VipRules.h"
#include "ui/stack/PopupModel.h"

class ClaimCell;
class Grid;
class HeroPreview;
class NotificationUI;
class PopInPanel;
class VipIcon;

class PopupVipButton : public Component {
public:
    void SettingVip(int32_t vip, bool selected, bool isMax);
    Button* myButton{};

private:
    VipIcon* icon{};
    Node *selector{}, *starIcon{}, *nextTerm{};
    NotificationUI* dot{};
    SCENE(Component, myButton, icon, selector, starIcon, nextTerm, dot)
};

// The line of one perk.
class CellDesc : public Component {
public:
    void Show(const VipRules::Perk& perk);

private:
    Text* txtDesc{};
    Image* icon{};
    Node *goNew{}, *goPreview{};
    SCENE(Component, txtDesc, icon, goNew, goPreview)
};

class PopupVip : public PopupModel {
public:
    void OnClickVip(int32_t level);

private:
    enum class Standing { Own, Passed, Later, Top };  // of the viewed level, in the order of `goRoot`

    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    void OnClickBackKey() override;
    void AfterFrame() override { PlaceNoAdBadge(); }

    void ShowOwnLevel();
    void RefreshPerks();
    void RefreshTail();
    void RefreshRewards();
    void RefreshText();
    void RefreshLevelButtons();
    void PlaceNoAdBadge();
    Standing ViewedStanding() const;

    CellDesc *cellDesc{}, *cellTailDesc{};
    ScrollView *perkScroll{}, *levelScroll{};
    Grid* perkGrid{};
    Node* goTailRoot{};
    Text* tailDesc{};
    HeroPreview* figure{};
    ClaimCell* cellReward{};
    std::vector<Node*> goRoot;
    Text *txtMyVip{}, *txtMyPoint{}, *txtSldPoint{};
    Slider* sldPoint{};
    VipIcon *vipIconNow{}, *vipIconNext{};
    PopupVipButton* levelButton{};
    Node *goNoAd{}, *goNoAdLeftPos{}, *goNoAdRightPos{};
    Button* buttonInfo{};
    PopInPanel* info{};
    SCENE(PopupModel, cellDesc, cellTailDesc, perkScroll, levelScroll, perkGrid, goTailRoot, tailDesc, figure,
          cellReward, goRoot, txtMyVip, txtMyPoint, txtSldPoint, sldPoint, vipIconNow, vipIconNext, levelButton, goNoAd,
          goNoAdLeftPos, goNoAdRightPos, buttonInfo, info)

    int32_t vip = 1;  // the viewed level
    std::vector<PopupVipButton*> levelButtons;
};
