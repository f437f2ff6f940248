// The pages of the festival's second tab.
#include "core/Timer.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonEventPass.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "events/season/EventViewBase.h"
#include "events/season/SeasonArt.h"
#include "events/shared/PassView.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Ticker.h"

// Connects the shared PassView to the festival: the rules come from SeasonEventPass, the pictures
// and colours from the running event. ShowPass can be repeated at any time, while UpdateView also
// resets the panel and the scroll position.
class EventPassView : public EventViewBase {
    void Created() override {
        // A refresh of the pass may change what can be collected, so the notifications and the
        // window's counters follow it.
        view->OnRefreshed += [this] {
            SeasonEventSystem::CheckNoti();
            RefreshParentUI();
        };
        view->BuyPanel().OnPurchaseBegins += [] { GameUIManager::UpdateSeasonEventPassPoint("", 1); };
        SeasonEventPassData::OnShowPoint.Add(this, [this](const std::string&, int32_t) {
            // Several points may arrive within one frame, and the shared key joins them into one
            // redraw. A page out of sight skips them, since UpdateView draws it afresh.
            if (Active()) OncePerFrame(this, "points", [this] { ShowPass(); });
        });
    }

    void UpdateView() override {
        view->BuyPanel().Close();
        ShowPass();
        // The goal is sought last, once the pass has been filled.
        view->FocusNextGoal();
    }

    void ShowPass() {
        using enum SeasonAutomationType;
        const auto picture = [](SeasonAutomationType slot) { return GameResourceManager::GetSeasonEventSprite(slot); };
        view->Show(rules, {.name = ToLocalizedString("season_event_pass"),
                           .nameColor = SeasonArt::ColorOf(SeasonArt::Row().color_pass_ribbon_text),
                           .point = picture(dice_piece_image),
                           .chest = picture(pass_coinbank_box),
                           .badge = picture(pass_pay_badge),
                           .coinScale = SeasonArt::Row().Exp_v_bar_event_coin_size * 0.01});
    }

    PassView* view{};
    SCENE(EventViewBase, view)

    SeasonEventPass rules;
};

// Nothing counts towards an event's quests, so it lists none and only tells the time until their next day.
class EventQuestView : public EventViewBase {
    void UpdateView() override {
        // The date without its time plus one day is the coming midnight, so at 15:00 nine hours
        // are left. As a function it moves on to the next day by itself.
        ShowCountdown(
            textRemainTime, [] { return Timer::Time().Date().AddDays(1); }, Utils::GetLeftTimeString);
    }

    Text* textRemainTime{};
    SCENE(EventViewBase, textRemainTime)
};

COMPONENT(EventPassView)
COMPONENT(EventQuestView)
