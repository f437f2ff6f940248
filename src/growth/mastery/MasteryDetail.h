// The selected node of the mastery tree: what it gives now and next, and its button or why it has none.
#pragma once

#include "engine/canvas/Widgets.h"
#include "ui/widgets/LongPressButton.h"

class CellMastery;
struct MarsterySpecData;

class MasteryDetail : public Component {
public:
    void Init(const MarsterySpecData& row);

    LongPressButton* _goLevelUpBtn{};

private:
    void RefreshText(const MarsterySpecData& row);

    CellMastery* _cell{};
    Text *_txtName{}, *_txtDesc{}, *_txtNextDesc{};
    Node *_goNext{}, *_goMaxLv{}, *_goNo{}, *_goNeedLevel{};
    SCENE(Component, _goLevelUpBtn, _cell, _txtName, _txtDesc, _txtNextDesc, _goNext, _goMaxLv, _goNo, _goNeedLevel)
};
