// The mastery tree in the hero's window: the template growth/MasteryTab.
#pragma once

#include "engine/canvas/Widgets.h"

class CellMastery;
class MasteryDetail;
class MasteryMiniPopup;
class SelectGroup;
struct MarsterySpecData;

class MasterySettings : public Component {
public:
    static void RefreshPointUI();  // the hero has gained a level

    void Created() override;
    void Shown() override;

private:
    using Row = MarsterySpecData;
    inline static Ref<MasterySettings> ins;

    void OnTabChanged();
    void Refresh();
    void RefreshPoints();
    void RefreshTree();
    void RefreshLinks(const std::vector<const Row*>& nodes);

    void OnClickCell(const Row& row);
    void OnClickLevelUp();
    void OnClickShowResetUI();

    SelectGroup* _sg{};
    std::vector<Node*> _goLock;  // of each tab
    CellMastery* treeCell{};
    Image* treeLink{};
    Vec2 treeStep;  // from column to column, and from lane to lane
    MasteryDetail* _masteryDetail{};
    MasteryMiniPopup* miniPopup{};
    Text *_txtPoint{}, *_txtUsePoint{}, *_txtResetPoint{}, *_txtResetPrice{};
    Button *buttonSummary{}, *buttonReset{};
    Sprite _askSprite;
    SCENE(Component, _sg, _goLock, treeCell, treeLink, treeStep, _masteryDetail, miniPopup, _txtPoint, _txtUsePoint,
          _txtResetPoint, _txtResetPrice, buttonSummary, buttonReset, _askSprite)

    int selectedId = 0;
};
