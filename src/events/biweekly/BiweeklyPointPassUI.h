// The gauge that shows the event's pass points as they come in.
#pragma once

#include "ui/widgets/PointGauge.h"

enum class eBiweeklyEventPassPointRewardType : int;

class BiweeklyPointPassUI : public PointGauge {
public:
    void UpdateLastPointAndGrade(eBiweeklyEventPassPointRewardType pointRewardType, int32_t multiple);

private:
    Standing Current() const override;
    int32_t Need(int32_t grade) const override;
    void OnShowBegins() override;
    void ShowGrade(int32_t grade, bool justReached) override;
};
