// Shows the player's coupon for the sister product, and what each VIP level earns there.
#pragma once

#include "ui/stack/PopupModel.h"

class PopInPanel;

class PopupVeskRewardInfoCell : public Component {
public:
    void Init(int32_t vipLevel, int32_t reward);

private:
    Text *txtVipLevel{}, *txtReward{};
    SCENE(Component, txtVipLevel, txtReward)
};

class PopupVeskReward : public PopupModel {
private:
    void Created() override;
    void OnOpened() override;
    void OnClickCopyCouponCode();
    void OpenRewardInfo();

    Text *txtSnapShotDesc{}, *txtCouponCode{};
    Button *buttonCopy{}, *buttonStore{}, *buttonInfo{};
    PopInPanel* goInfo{};
    PopupVeskRewardInfoCell* infoCell{};  // the others are its clones
    SCENE(PopupModel, txtSnapShotDesc, txtCouponCode, buttonCopy, buttonStore, buttonInfo, goInfo, infoCell)
};
