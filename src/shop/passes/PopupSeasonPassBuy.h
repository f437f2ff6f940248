// Shows all that a season gives, and sells its paid track.
#pragma once

#include "ui/stack/PopupModel.h"

class RewardStrip;
class VipTag;

class PopupSeasonPassBuy : public PopupModel {
private:
    void Created() override;
    void OnOpened() override;
    void Refresh();
    void OnClickBuy();
    void OnBought();

    RewardStrip* rewards{};
    Text *txtPoints{}, *txtPrice{}, *txtClaimTime{};
    VipTag* vipTag{};
    Button* buttonBuy{};
    Node *goBought{}, *goBuyFx{};
    SCENE(PopupModel, rewards, txtPoints, txtPrice, txtClaimTime, vipTag, buttonBuy, goBought, goBuyFx)
};
