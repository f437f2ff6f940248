// The window of the training: a row for each of the three stats, on a tab for gold and one for relic stones.
#pragma once

#include <vector>

#include "ui/stack/PopupModel.h"

class PopInPanel;
class ReinforceUIElement;
class SelectGroup;

class PopupReinforce : public PopupModel {
public:
    void UpdateTabState(bool isTabGold);

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    void UpdateView();
    void UpdateRows();
    void OnClickReset();

    SelectGroup* tabs{};
    std::vector<ReinforceUIElement*> rows;  // attack, hit points, their recovery
    Node *relicLock{}, *goldContent{}, *relicContent{};
    Text* description{};
    Button *buttonReset{}, *buttonInfo{};
    PopInPanel* info{};
    SCENE(PopupModel, tabs, rows, relicLock, goldContent, relicContent, description, buttonReset, buttonInfo, info)
};
