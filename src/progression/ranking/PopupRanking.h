// The ranking window: the first places with their heroes, a list of the others, and the player's own row.
#pragma once

#include "net/protocol/RankingPackets.h"
#include "ui/stack/PopupModel.h"

class HeroPreview;
class PopInPanel;

// A row, or with a hero one of the first places.
class PopupRankingCellView : public Component {
public:
    void SetData(const RankingCellData* row);  // null hides it

private:
    void ShowUnranked();

    Text *rank{}, *nickName{}, *stage{}, *reward{};
    Node* goReward{};
    Optional<HeroPreview> hero;
    SCENE(Component, rank, nickName, stage, reward, goReward, hero)
};

class PopupRanking : public PopupModel {
protected:
    void Created() override;
    void OnOpened() override;
    void Tick();
    void SetData(const RankingDataContainer& answer);
    virtual void RefreshTimeUI();

    std::vector<PopupRankingCellView*> rankers;
    PopupRankingCellView* myRow{};
    RecyclingList* list{};
    Text *title{}, *dayCountdown{}, *refreshCountdown{};
    Button* buttonInfo{};
    PopInPanel* info{};
    Node* noRanking{};
    SCENE(PopupModel, rankers, myRow, list, title, dayCountdown, refreshCountdown, buttonInfo, info, noRanking)

    RankingDataContainer data;
};

class PopupRankingGlobal : public PopupRanking {
    void RefreshTimeUI() override;
};
