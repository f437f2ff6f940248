// The rules of an event's pass: its steps, its chest, and claiming from both. Each event derives its own, and says
// there where its record and rows are and how it grants. It keeps no state.
#pragma once

#include <string>
#include <vector>

#include "events/model/PassRecord.h"
#include "rules/PassSteps.h"

struct ShopSpecData;

enum class ChestRewardState { Lock, NeedMorePoint, Full, AlreadyGetMax };

class EventPass {
public:
    struct Row {
        int32_t step = 0;
        int32_t point = 0;  // to the next step
        std::optional<RewardData> free, paid;
    };
    struct Chest {
        int32_t price = 0;  // in points; 0: the event has no chest
        int32_t dailyMax = 0;
        std::optional<RewardData> reward;  // of one opening, on the player's track
    };
    struct PointSource {
        std::string name;  // in the player's language
        int32_t points = 0;
    };

    virtual ~EventPass() = default;

    // ---- What stands
    virtual PassRecord& Record() const = 0;
    virtual std::vector<Row> StepRows() const = 0;
    virtual Chest ChestTerms() const = 0;
    virtual const ShopSpecData* Product() const = 0;  // that opens the paid track
    virtual std::vector<PointSource> PointSources() const = 0;
    virtual std::string ChestDescription() const = 0;
    virtual DateTime End() const = 0;  // what is not claimed by then is lost
    virtual bool IsBoostMode() const { return false; }

    std::vector<PassStep> Steps() const;          // a reward that is picked at random is picked anew by each call
    int32_t StepNeed() const;                     // the points from the present step to the next
    std::vector<RewardData> PaidRewards() const;  // all that the product and the paid track give, like ones together
    ChestRewardState GetChestState() const;
    bool IsExistClaimAble() const;

    // ---- What the player does. The claims grant, save and show, or say why not. They take the cells as they were
    // shown, so that he gets the random picks that he saw.
    void BringUpToDate();  // the chest's day, and a cell for a step that the tables have gained
    void Claim(const PassCell& cell);
    void OpenChest();
    void ClaimEverything(const std::vector<PassStep>& steps);

protected:
    virtual bool IsChestOpened() const = 0;                              // the last step is reached
    virtual void BeginChestDay() = 0;                                    // the deposited points stay
    virtual std::string ChestRefusal(ChestRewardState state) const = 0;  // the key of the toast

    // The record is already marked. These answer what they granted.
    virtual std::vector<RewardData> GrantStep(const PassCell& cell) = 0;
    virtual std::vector<RewardData> GrantChest(const RewardData& reward) = 0;
    virtual void ShowRewards(std::vector<RewardData> granted) = 0;

    // How claiming everything goes on: step by step or the free track first, and how many chests it may open.
    virtual bool ClaimsFreeTrackFirst() const { return false; }
    virtual int32_t MostChestsAtOnce() const { return ChestTerms().dailyMax; }

private:
    void Take(const std::vector<PassCell>& cells, int32_t chests);
    bool MarkClaimed(const PassCell& cell);
};
