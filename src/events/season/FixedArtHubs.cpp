// The windows of the first three festivals, from before the tables named an event's pictures. Each opens only during
// its own event, knows no grace period and has red dots of its own. Only the debug menu leads to one of them.
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonRecords.h"
#include "events/model/SeasonShop.h"
#include "events/season/EventGameView.h"
#include "events/season/SeasonHub.h"
#include "shop/model/OfferRules.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"

class FixedArtHub : public SeasonHub {
    static DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

    bool HostsTheEvent() const override { return Event().id == eventId; }

    void OnTabShown() override {
        SeasonHub::OnTabShown();
        if (IsOnTab(eEventMenuType::QUEST)) goUserDice->SetActive(true);
    }

    void OnClosed() override {
        SeasonHub::OnClosed();
        if (PopupKey() == NameOf(PopupType::SeasonSummer)) OfferRules::TellSummerPromotion();
    }

    void EveryFrame() override {
        if (CloseWithoutEvent()) return;
        textLeftTime->text =
            ToLocalizedString(leftTimePrefix) + Utils::GetLeftTimeString(Timer::GetRemainedSpan(Event().endDate));
    }

    void RefreshUI() override {
        SeasonHub::RefreshUI();
        CheckNoti();
    }

    void CheckNoti() const {
        GameHost::SetNotification(boardDot->key, Event().eventDice > 0);
        GameHost::SetNotification(packageDot->key, SeasonShop::IsAdReady());
    }

    void CheatDouble() override { GetEventView<EventGameView>()->CheatDouble(); }

    int32_t eventId = 0;
    std::string leftTimePrefix;  // a text key
    NotificationUI *boardDot{}, *packageDot{};
    SCENE(SeasonHub, eventId, leftTimePrefix, boardDot, packageDot)
};

COMPONENT(FixedArtHub)
