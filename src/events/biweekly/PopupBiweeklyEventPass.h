// The pass tab of the biweekly event.
#pragma once

#include "events/shared/EventHub.h"

class PassView;

class PopupBiweeklyEventPass : public EventPage {
public:
    void Initialize() override;
    void FocusNextGoal();

    static void OpenPopupPassBuy(Node& window);  // the panel that sells the pass, over another window

private:
    void Created() override;

    PassView* view{};
    SCENE(EventPage, view)
};
