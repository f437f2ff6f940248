// The window of the five clovers.
#pragma once

#include <vector>

#include "ui/stack/PopupModel.h"

class CellClover;

class PopupCloverBuff : public PopupModel {
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    std::vector<CellClover*> cells;  // by slot
    Node *bubbleAds{}, *bubbleEndless{};
    SCENE(PopupModel, cells, bubbleAds, bubbleEndless)
};
