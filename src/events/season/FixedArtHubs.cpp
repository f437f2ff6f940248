// The windows of the first three festivals, from before the tables named an event's pictures. Each opens only during
// its own event and knows no grace period. Only the debug menu leads to one of them.
#include "core/Timer.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonRecords.h"
#include "events/season/SeasonHub.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/Ticker.h"

class FixedArtHub : public SeasonHub {
    static DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

    bool HostsTheEvent() const override { return Event().id == eventId; }

    void OnTabShown() override {
        SeasonHub::OnTabShown();
        if (IsOnTab(eEventMenuType::QUEST)) goUserDice->SetActive(true);
    }

    void EveryFrame() override {
        if (CloseWithoutEvent()) return;
        textLeftTime->text =
            ToLocalizedString(leftTimePrefix) + Utils::GetLeftTimeString(Timer::GetRemainedSpan(Event().endDate));
    }

    int32_t eventId = 0;
    std::string leftTimePrefix;  // a text key
    SCENE(SeasonHub, eventId, leftTimePrefix)
};

COMPONENT(FixedArtHub)
