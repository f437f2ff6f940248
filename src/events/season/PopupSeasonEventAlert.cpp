// Announces a season event, once.
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonRecords.h"
#include "events/season/SeasonArt.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/Ticker.h"

// Opening marks the event as announced, whether or not the player goes on to the festival.
class PopupSeasonEventAlert : public PopupModel {
    static DynamicSeasonEventData& Event() { return PlayerDataManager::GetDynamicSeasonEventData(); }

    void Created() override {
        buttonOpen->onClick += [this] {
            PopupManager::Open(PopupType::SeasonEvent);
            PopupManager::Close(*this);
        };
    }

    void OnOpened() override {
        PopupModel::OnOpened();
        Event().IsShowAlert = true;
        // Saved at once, so the mark outlasts a restart and Announce does not open the alert
        // again.
        PlayerDataManager::AppendSave();
        SeasonArt::DressTitle(*title);
        descText->text = SeasonArt::DatesText();
        // Fills in the time without waiting for the next frame, or closes straight away if the
        // event is over.
        EveryFrame();
    }

    void EveryFrame() override {
        // The grace period does not count here: the alert closes at the event's end.
        if (!Event().IsValid() || Event().endDate < Timer::Time()) return PopupManager::Close(*this);
        timeText->text = Utils::GetLeftTimeString(Timer::GetRemainedSpan(Event().endDate));
    }

    Text *title{}, *descText{}, *timeText{};
    Button* buttonOpen{};
    SCENE(PopupModel, title, descText, timeText, buttonOpen)
};

COMPONENT(PopupSeasonEventAlert)
