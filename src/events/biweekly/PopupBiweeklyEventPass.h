// The pass tab of the biweekly event.
#pragma once

#include "events/shared/EventHub.h"

class PassView;

class PopupBiweeklyEventPass : public EventPage {
public:
    void Initialize() override;
    void FocusNextGoal();

    // The panel that sells the pass, over another window.
    static void OpenPopupPassBuy(Node& window, std::function<void()> onBought);

private:
    void Created() override;

    PassView* view{};
    SCENE(EventPage, view)
};
