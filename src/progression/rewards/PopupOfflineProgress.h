// Shows what the hero earned while the player was away, and goes on earning: the game stands still behind it.
#pragma once

#include "progression/model/OfflineRewardSystem.h"
#include "ui/stack/PopupModel.h"

class PopInPanel;

class PopupOfflineProgress : public PopupModel {
public:
    static void OpenWhenRewardIsReady(Mortal* owner);  // from now on, for as long as the owner lives
    void SetData(const OfflineReward& reward);
    void OnClickBackKey() override;

private:
    void Created() override;
    void OnOpened() override;
    void OnClosed() override;
    static void Pay(bool adWatched);

    OfflineReward shown;

    Button *normalRewardButton{}, *adRewardButton{}, *toastPopupButton{};
    PopInPanel* toastPopup{};
    Node* maxReached{};
    Node *stageRise{}, *skillPointGain{}, *bonusStones{}, *expGain{};
    Text *elapsedTimeText{}, *stageBefore{}, *stageAfter{}, *stageClearSec{};
    Text *goldRewardText{}, *skillPointRewardText{}, *expText{}, *bonus{};
    SCENE(PopupModel, normalRewardButton, adRewardButton, toastPopupButton, toastPopup, maxReached, stageRise,
          skillPointGain, bonusStones, expGain, elapsedTimeText, stageBefore, stageAfter, stageClearSec, goldRewardText,
          skillPointRewardText, expText, bonus)
};
