// One node of the mastery tree: its picture, its level, and whether it is locked.
#pragma once

#include "engine/canvas/Widgets.h"

struct MarsterySpecData;

class CellMastery : public Component {
public:
    void RefreshCell(const MarsterySpecData& row);
    void Select(bool selected) { _goSelect->SetActive(selected); }

    void Hidden() override;

    Optional<Button> _btn;

private:
    Image* _icon{};
    Text* _txtLevel{};
    Panel* _levelBg{};
    Node *_goSelect{}, *_goLock{}, *_fxLevelUp{}, *_fxUnlock{};
    SCENE(Component, _btn, _icon, _txtLevel, _levelBg, _goSelect, _goLock, _fxLevelUp, _fxUnlock)

    int _beforeId = -1, _beforeLv = -1;  // as last drawn: the effects mark a change of the same node
};
