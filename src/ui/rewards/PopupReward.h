// Presents rewards: reveals them one after the other, and stays open until their effects have ended. Most callers go
// through GameUIManager::ShowReward; those that fill it themselves may do so before or after opening it.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/player/RewardData.h"
#include "engine/scene/Routine.h"
#include "ui/stack/PopupModel.h"

class CellRelic;
class CellReward;
class CurrencyButton;
class Grid;
class Group;
class Image;
class Text;

class PopupReward : public PopupModel {
public:
    void Init(eRewardPopupType type, std::string title, std::string subTitle, std::vector<RewardData> rewardDatas,
              std::function<void()> closeCallBack = {});
    void RefreshLevelUpUI();  // another level was gained while it shows the last one
    bool IsFxEnd() const;

    void Close() override;  // refused until the effects have ended, unless the game is paused
    void OnOpened() override;
    void OnClosed() override;
    void TemplateFilled() override;
    void AfterFrame() override { FitGrid(); }

    // The caller's to fill or to show, after Init.
    Node *closePanel{}, *userTitleRewardUI{}, *cardSetRewardUI{};
    Image *petCage{}, *imageWaveBossClear{};
    Group *monsterCardSummonButtonCanvasGroup{}, *equipmentSummonButtonsCanvasGroup{};
    std::vector<CurrencyButton*> currencyButtons;  // of the equipment summons; each opening hides them

    // Offer another summon once the effects have ended.
    bool showMonsterCardButtons = false, showCurrencyButtons = false;

private:
    void ChooseLayout();
    double ArrangeGrid(size_t count);  // both answer the scale of the cells
    double ArrangeBand(size_t count);
    void TakeCell(const Node& place, bool showsName);
    void FitGrid();
    void EndFill();
    void ShowHeading(std::string title, std::string subTitle);
    void ScheduleReveals(std::vector<RewardData> rewards, double scale);
    void ShowRelic(const std::vector<RewardData>& rewards);
    Routine ShowSummonButtons();
    Routine ShowCurrencyButtons();
    std::string FillId() const;

    Group* group{};
    Text *txtTitle{}, *txtSubTitle{};
    std::vector<Node*> goTitleList;  // by eRewardPopupType
    Node *rtMainRoot{}, *goCellRoot{};
    Grid* gridCells{};
    Node* cellPlace{};  // the grid's first child; the others are its clones
    CellRelic* cellRelic{};
    Node *dimmer{}, *levelUpBand{}, *levelUpCellPlace{};
    Text *txtLvUpTitle{}, *txtLvUpBefore{}, *txtLvUpAfter{}, *txtLvUpRise{};
    SCENE(PopupModel, closePanel, userTitleRewardUI, cardSetRewardUI, petCage, imageWaveBossClear,
          monsterCardSummonButtonCanvasGroup, equipmentSummonButtonsCanvasGroup, currencyButtons, group, txtTitle,
          txtSubTitle, goTitleList, rtMainRoot, goCellRoot, gridCells, cellPlace, cellRelic, dimmer, levelUpBand,
          levelUpCellPlace, txtLvUpTitle, txtLvUpBefore, txtLvUpAfter, txtLvUpRise)

    std::vector<CellReward*> openCellList;
    eRewardPopupType popupType = eRewardPopupType::Dungeon;
    std::function<void()> closeCallBack;
};
