// The festival's pass. Its chest is the coin bank.
#pragma once

#include "events/model/EventPass.h"

// Ties the shared pass to the season event. It keeps no state of its own, since Record refers to
// the player's event data; a short-lived instance therefore works on the real pass, as
// SeasonEventSystem::IsPassNoti does.
class SeasonEventPass : public EventPass {
public:
    // Product looks up the shop row by this id.
    static constexpr int32_t PASS_BUY_SHOP_ID = 114;

    PassRecord& Record() const override;
    std::vector<Row> StepRows() const override;
    Chest ChestTerms() const override;
    const ShopSpecData* Product() const override;
    std::vector<PointSource> PointSources() const override;
    std::string ChestDescription() const override;
    DateTime End() const override;

private:
    bool IsChestOpened() const override;
    void BeginChestDay() override;
    std::string ChestRefusal(ChestRewardState state) const override;
    std::vector<RewardData> GrantStep(const PassCell& cell) override;
    std::vector<RewardData> GrantChest(const RewardData& reward) override;
    void ShowRewards(std::vector<RewardData> granted) override;
};
