// The page of the festival's packages, with the gauge of their mileage. The template events/Packages.
#pragma once

#include <vector>

#include "events/season/EventViewBase.h"
#include "ui/widgets/MilageUI.h"

class CellReward;
class VipTag;
struct ShopSpecData;

class EventPackageViewItem : public Component {
public:
    void SetData(const ShopSpecData& package);

private:
    void Created() override;
    void ShowRewards(const ShopSpecData& package);
    void UpdatePrice(const ShopSpecData& package);
    void UpdateTimer();
    void OnClickBuy() const;

    Button* buttonBuy{};
    Text *textName{}, *textPrice{}, *textTimer{}, *textSale{};
    Node *goAds{}, *goTimer{}, *goSale{};
    VipTag* vipTag{};
    OptionalList<CellReward> listReward;
    Optional<Image> rewardImage;  // with the count, in place of the list: the grace period's packages
    Optional<Text> rewardCountText;
    SCENE(Component, buttonBuy, textName, textPrice, textTimer, textSale, goAds, goTimer, goSale, vipTag, listReward,
          rewardImage, rewardCountText)

    int32_t specID = 0;
};

class EventMileageUI : public MilageUI {
public:
    void UpdateView() override;

private:
    void Created() override;
    float Current() const override;
    float Target() const override;
    bool IsRewardable() const override;
    void ProcessReward() override;
    std::string alertOnRewardable() const override { return "season_event_mileage_full_desc"; }

    Text *textMileageNeedAmount{}, *textMileageRewardAmount{}, *textDetailDesc{}, *textRewardDiceAmount{};
    SCENE(MilageUI, textMileageNeedAmount, textMileageRewardAmount, textDetailDesc, textRewardDiceAmount)
};

class EventPackageView : public EventViewBase {
public:
    void UpdateView() override;

private:
    void Created() override;

    std::vector<EventPackageViewItem*> listEventPackageViewItem;  // one for each of the event's rows, in their order
    Node *runningObj{}, *dimmedObj{};                             // hold those sold before the end, and after it
    EventMileageUI* mileageUI{};
    SCENE(EventViewBase, listEventPackageViewItem, runningObj, dimmedObj, mileageUI)
};
