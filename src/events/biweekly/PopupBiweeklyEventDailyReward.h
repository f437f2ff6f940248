// The daily gift's tab of the biweekly event: a card for each day.
#pragma once

#include "events/model/BiweeklyDaily.h"
#include "events/shared/EventHub.h"

class CellReward;

class PopupBiweeklyEventDailyRewardCell : public Component {
public:
    // Draws the state that the day has at the moment of the call, so a claim or a new day needs
    // another call.
    void Initialize(const BiweeklyDaily::Day& day);

private:
    Button* button{};
    CellReward* cellReward{};
    Text *textDate{}, *textTickets{};
    // At most one of the three is shown, and a future day shows none.
    Node *iconToday{}, *iconAdAble{}, *iconCheck{};
    SCENE(Component, button, cellReward, textDate, textTickets, iconToday, iconAdAble, iconCheck)
};

class PopupBiweeklyEventDailyReward : public EventPage {
public:
    void Initialize() override;

private:
    void Created() override;

    // The pattern that BindCells works from to show one card per day.
    PopupBiweeklyEventDailyRewardCell* day{};
    SCENE(EventPage, day)

    int32_t shownDay = 0;
};
