// A toast with a row of rewards.
#pragma once

#include <vector>

#include "ui/frame/AlertText.h"

class CellReward;
struct RewardData;

class RewardAlertText : public AlertText {
public:
    void SetReward(const std::vector<RewardData>& rewards);  // as many as it has cells
    void AfterFrame() override;

private:
    std::vector<CellReward*> cellReward;
    SCENE(AlertText, cellReward)
};
