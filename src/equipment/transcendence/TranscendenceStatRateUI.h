// The odds of a roll: the stats with their ranges, and a page of grades for each number of stars.
#pragma once

#include "engine/canvas/Widgets.h"

class TranscendenceStatRateUI : public Component {
public:
    void Open();

private:
    void Created() override;
    void Turn(int pages);
    void ShowGradeInfo();

    Node* statInfo{};  // the others are its clones
    std::vector<Node*> gradeInfos;
    std::vector<Image*> pageStars;
    Button *previousPage{}, *nextPage{};
    SCENE(Component, statInfo, gradeInfos, pageStars, previousPage, nextPage)

    int activeGradeIdx = 0;  // the stars of the page
};
