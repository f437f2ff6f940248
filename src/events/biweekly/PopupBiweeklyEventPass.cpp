/*
 * Connects the event's pass with the shared pass widgets: Look supplies the themed name and
 * pictures, BiweeklyPass::Get the pass itself. The page and the buying panel use the same pair, so
 * they look alike. Each refresh of the view also updates the red dots.
 */
#include "events/biweekly/PopupBiweeklyEventPass.h"

#include "data/Localize.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "events/model/BiweeklyEvent.h"
#include "events/model/BiweeklyPass.h"
#include "events/shared/PassView.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PopupBiweeklyEventPass)

static PassLook Look() {
    return {.name = ToLocalizedString("biweekly_event_pass"),
            .nameColor = {},
            .point = GameResourceManager::GetbiweeklyEventPoint(Biweekly::ThemeIndex()),
            .chest = GameResourceManager::GetSprite(Format("biweekly_chest_{0}", Biweekly::ThemeIndex() + 1)),
            .badge = GameResourceManager::GetSprite("reward_BiweeklyEventPass")};
}

void PopupBiweeklyEventPass::Created() {
    InitializeOn(Biweekly::Event().OnNeedUpdateUI);
    view->OnRefreshed += Biweekly::CheckNotification;
}

void PopupBiweeklyEventPass::Initialize() { view->Show(BiweeklyPass::Get(), Look()); }

void PopupBiweeklyEventPass::FocusNextGoal() { view->FocusNextGoal(); }

void PopupBiweeklyEventPass::OpenPopupPassBuy(Node& window, std::function<void()> onBought) {
    PassBuyPanel& panel = PassBuyPanel::Of(window);
    Notice<>& eventChanged = Biweekly::Event().OnEventStateChange;
    // The same panel may be opened many times. Removing its earlier listener first keeps one per
    // panel, and the panel closes when the event's state changes.
    eventChanged.Remove(&panel);
    eventChanged.Add(&panel, [&panel] { panel.Close(); });  // what it offered is gone
    panel.OnBought.Set(std::move(onBought));
    panel.Open(BiweeklyPass::Get(), Look());
}
