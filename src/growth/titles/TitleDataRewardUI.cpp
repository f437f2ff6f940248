// A new title in the reward window, beside the one that the next floor brings: the template growth/TitleGain.
#include "engine/scene/Template.h"
#include "growth/model/TitleSystem.h"
#include "growth/titles/TitleDataItem.h"
#include "ui/rewards/RewardPanel.h"

class TitleDataRewardUI : public RewardPanelOf<TitleGain> {
    void Show(const TitleGain& gain) override {
        Fill(*currentRewardItem, gain.current);
        Fill(*nextRewardItem, gain.next);
    }

    static void Fill(TitleDataItem& item, const std::shared_ptr<TitleData>& title) {
        item.node->SetActive(title != nullptr);
        item.SetTitleData(title);
        item.UpdateView();
    }

    TitleDataItem *currentRewardItem{}, *nextRewardItem{};
    SCENE(Component, currentRewardItem, nextRewardItem)
};

COMPONENT(TitleDataRewardUI)
