// The pass of the biweekly event. Its chest is described by options and gives tickets.
#pragma once

#include "events/model/EventPass.h"

// Declared without its values, which is enough for the signatures below. The underlying type is
// therefore int, and the full definition must agree.
enum class eBiweeklyEventPassPointRewardType;

// Holds no state of its own, so one instance serves successive events.
class BiweeklyPass : public EventPass {
public:
    // The shop row that Product() looks up.
    static constexpr int32_t PASS_BUY_SHOP_ID = 80;
    static BiweeklyPass& Get();
    static int32_t ChestPrice();  // points
    // "Defeating 5 bosses"
    static std::string SourceText(eBiweeklyEventPassPointRewardType source, int32_t payouts = 1);

    PassRecord& Record() const override;
    std::vector<Row> StepRows() const override;
    Chest ChestTerms() const override;
    const ShopSpecData* Product() const override;
    std::vector<PointSource> PointSources() const override;
    std::string ChestDescription() const override;
    DateTime End() const override;
    bool IsBoostMode() const override;

private:
    bool IsChestOpened() const override;
    void BeginChestDay() override;
    std::string ChestRefusal(ChestRewardState state) const override;
    std::vector<RewardData> GrantStep(const PassCell& cell) override;
    std::vector<RewardData> GrantChest(const RewardData& reward) override;
    void ShowRewards(std::vector<RewardData> granted) override;
    bool ClaimsFreeTrackFirst() const override { return true; }
    // Fits GrantChest, which reports a single opening per call and takes exactly one off the count
    // to find the openings before it.
    int32_t MostChestsAtOnce() const override { return 1; }
};
