// The window of the biweekly event: the board, the daily gift, the pass and the shop.
#pragma once

#include "events/shared/EventHub.h"

enum class eBiweeklyEventUIState { Minigame, DailyReward, EventPass, Shop };

class PopupBiweeklyEventPass;

class PopupBiweeklyEvent : public EventHub {
    void Created() override;
    void OnOpened() override;
    void Hidden() override;
    void OnTabShown() override;
    void ClosePopup();
    void UpdateLeftTime();
    void CountTickets();

    PopupBiweeklyEventPass* pagePass{};
    Text* textEventCurrency{};
    SCENE(EventHub, pagePass, textEventCurrency)

    int32_t shownTickets = 0;
};
