// The window of the daily ladder.
#pragma once

#include <string>
#include <vector>

#include "ui/stack/PopupModel.h"

class CellReward;

class PopupDailyReward : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void RefreshUI();
    void OnClickCollect();

    std::vector<CellReward*> _cells;  // these four by rung
    std::vector<Panel*> _bgs;
    std::vector<Node*> _goCheck, _goRound;
    Button *_btnCollect{}, *_goClosePanel{};
    Text* _txtMasterDesc{};
    std::string styleToday, styleOther, styleLast;  // of a rung's panel
    SCENE(PopupModel, _cells, _bgs, _goCheck, _goRound, _btnCollect, _goClosePanel, _txtMasterDesc, styleToday,
          styleOther, styleLast)
};

// Shows today's reward on the button that opens the window, while it waits.
class DailyRewardMark : public Component {
    void Shown() override;

    CellReward* dailyRewardCell{};
    SCENE(Component, dailyRewardCell)
};
