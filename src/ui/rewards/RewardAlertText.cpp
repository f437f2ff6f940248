#include "ui/rewards/RewardAlertText.h"

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"

COMPONENT(RewardAlertText)

void RewardAlertText::SetReward(const std::vector<RewardData>& rewards) {
    for (size_t i = 0; i < cellReward.size(); i++) {
        if (i < rewards.size()) cellReward[i]->Init(rewards[i], true, false, true);
        else cellReward[i]->node->SetActive(false);
    }
}

// It lies above the windows. Who opens one while it shows has read enough.
void RewardAlertText::AfterFrame() {
    if (PopupManager::IsAnyOpened()) HideAlert();
}
