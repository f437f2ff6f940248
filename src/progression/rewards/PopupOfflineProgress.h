// Shows what the hero earned while the player was away. The game stands still behind it, but not for long when nobody
// is there.
#pragma once

#include "ui/stack/PopupModel.h"

class PopInPanel;
struct OfflineReward;

class PopupOfflineProgress : public PopupModel {
public:
    static void OpenWhenRewardIsReady(Mortal* owner);  // from now on, for as long as the owner lives
    void SetData(const OfflineReward& reward);

private:
    void Created() override;
    void EveryFrame() override;
    void OnOpened() override;
    void OnClosed() override;
    static void Take(bool adWatched);

    double openedAt = 0;    // in real time
    bool isPutOff = false;  // until somebody touches the screen

    Button *normalRewardButton{}, *adRewardButton{}, *toastPopupButton{};
    PopInPanel* toastPopup{};
    Node* maxReached{};
    Node *stageRise{}, *skillPointGain{}, *expGain{};
    Text *elapsedTimeText{}, *stageBefore{}, *stageAfter{}, *stageClearSec{};
    Text *goldRewardText{}, *skillPointRewardText{}, *expText{}, *bonus{};
    SCENE(PopupModel, normalRewardButton, adRewardButton, toastPopupButton, toastPopup, maxReached, stageRise,
          skillPointGain, expGain, elapsedTimeText, stageBefore, stageAfter, stageClearSec, goldRewardText,
          skillPointRewardText, expText, bonus)
};
