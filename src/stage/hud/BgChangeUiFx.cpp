#include "stage/hud/BgChangeUiFx.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "stage/loop/Ladder.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(BgChangeUiFx)

bool BgChangeUiFx::RegionsFlyBy() {
    constexpr uint64_t kVeteranStage = 1500;
    return PlayerDataManager::GetBestStage() > kVeteranStage;
}

void BgChangeUiFx::Shown() {
    shown = this;
    const bool brief = PopupManager::IsAnyOpened() && RegionsFlyBy();
    const double fade = brief ? 0.3 : 0.5, leavesAt = brief ? 0.5 : 2;

    cg->alpha = 0;
    Tweens::KillAll(node);
    Sequence(node)
        .Then(FadeTo(cg, 1, fade))
        .At(leavesAt, FadeTo(cg, 0, fade))
        .OnEnd([this] { node->SetActive(false); })
        .Real();

    const int32_t region = Ladder::Region(PlayerDataManager::GetStage());
    Localize(txtBgName, "bg_title_" + std::to_string(region));
    txtBgName->color = bgColors.at(size_t(region - 1));
    imgBg->sprite = spriteBg.at(size_t(region - 1));
}

// It is drawn above the windows. Who opens one while he reads has read enough; to a veteran, whose regions fly by, it
// shows below the window.
void BgChangeUiFx::AfterFrame() {
    if (PopupManager::IsAnyOpened() && !RegionsFlyBy()) {
        Tweens::KillAll(node);
        return node->SetActive(false);
    }
    constexpr double kOverTheField = 0.78, kBelowAWindow = 0.125;  // shares of the screen's height
    node->box->anchorMin.y = node->box->anchorMax.y = PopupManager::IsAnyOpened() ? kBelowAWindow : kOverTheField;
}
