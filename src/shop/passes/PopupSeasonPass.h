// The season pass's window: the way to the next step, the two tracks, and behind them the gem chest.
#pragma once

#include "ui/rewards/PassBoard.h"
#include "ui/stack/PopupModel.h"

class PopInPanel;

class SeasonGemChest : public Component {
public:
    void UpdateChest();

private:
    PassMarker* marker{};
    std::vector<Node*> pictures;  // empty, filling, full
    Text *amount{}, *level{};
    std::vector<Text*> descriptions;
    Node *goMax{}, *goPaid{}, *goUnpaid{};
    SCENE(Component, marker, pictures, amount, level, descriptions, goMax, goPaid, goUnpaid)
};

class PopupSeasonPass : public PopupModel {
public:
    static void OnClickBuy();  // the special offer of the pass while that runs, else the plain purchase

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;

    void OpenUI();
    void UpdateTime();
    void RefreshUI();
    void RefreshGauge();
    void ShowPointSources();

    void OnClickCell(const PassCell& cell);
    void Claim(std::vector<PassCell> cells);

    PassBoard* board{};
    SeasonGemChest* chest{};
    Text *txtSeasonCnt{}, *txtSeasonEndTime{}, *txtMyCnt{}, *txtMyStep{}, *txtNextStep{};
    Slider* sldCul{};
    Node *goIconJewelLevel{}, *goBought{};
    Button *buttonBuy{}, *buttonAllClaim{}, *buttonInfo{};
    PopInPanel* info{};
    std::vector<Text*> txtQuestName, txtQuestPoint;  // by eSeasonQuestType
    SCENE(PopupModel, board, chest, txtSeasonCnt, txtSeasonEndTime, txtMyCnt, txtMyStep, txtNextStep, sldCul,
          goIconJewelLevel, goBought, buttonBuy, buttonAllClaim, buttonInfo, info, txtQuestName, txtQuestPoint)

    int32_t shownSeason = 0;
};
