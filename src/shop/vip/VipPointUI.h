// The gauge that shows VIP points as they come in.
#pragma once

#include "ui/widgets/PointGauge.h"

class VipIcon;

class VipPointUI : public PointGauge {
public:
    void UpdateLastPointAndGrade() { FollowRecord(); }

private:
    Standing Current() const override;
    int32_t Need(int32_t grade) const override;
    bool IsTop(int32_t grade) const override;
    void OnShowBegins() override;
    void ShowGrade(int32_t grade, bool justReached) override;
    double BarSeconds(double from, double to) const override { return (to - from) / 2; }

    VipIcon *fromIcon{}, *toIcon{};
    SCENE(PointGauge, fromIcon, toIcon)
};
