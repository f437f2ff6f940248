// The gauge that shows the season pass's points as they come in.
#pragma once

#include "ui/widgets/PointGauge.h"

enum class eSeasonQuestType : int;

std::string SeasonQuestText(eSeasonQuestType type, int32_t questValue);  // where points come from

class SeasonPassPointUI : public PointGauge {
public:
    void UpdateLastPointAndGrade(eSeasonQuestType questType, int32_t questValue);

private:
    Standing Current() const override;
    int32_t Need(int32_t grade) const override;
    void ShowGrade(int32_t grade, bool justReached) override;
};
