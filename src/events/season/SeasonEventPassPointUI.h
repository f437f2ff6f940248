// The gauge that shows the festival's pass points as they come in.
#pragma once

#include "ui/widgets/PointGauge.h"

class SeasonEventPassPointUI : public PointGauge {
public:
    void UpdateLastPointAndGrade(const std::string& questType, int32_t multiple);

private:
    Standing Current() const override;
    int32_t Need(int32_t grade) const override;
    void ShowGrade(int32_t grade, bool justReached) override;
};
