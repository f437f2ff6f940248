#include "stage/hud/BgChangeUiFx.h"

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "stage/loop/Ladder.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/RectTransformPositionModifier.h"

COMPONENT(BgChangeUiFx)

bool BgChangeUiFx::RegionsFlyBy() {
    constexpr uint64_t kVeteranStage = 1500;
    return PlayerDataManager::GetBestStage() > kVeteranStage;
}

bool BgChangeUiFx::WasRead() { return secondsShown >= 1 || RegionsFlyBy(); }

void BgChangeUiFx::Shown() {
    shown = this;
    secondsShown = 0;
    node->Get<RectTransformPositionModifier>()->StandClear();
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

// It is drawn above the windows, so it makes way for them. Only to a veteran, whose regions fly by, it shows beside
// one.
void BgChangeUiFx::Created() {
    PopupManager::OnOpening.Add(this, [this] {
        if (RegionsFlyBy()) return;
        Tweens::KillAll(node);
        node->SetActive(false);
    });
}

void BgChangeUiFx::AfterFrame() { secondsShown += Clock::realFrame; }
