/*
 * Lets testers alter the biweekly and seasonal events: their currencies, points, dates, dice and
 * season number. The changes land in three places: the player's record, reached through Player()
 * and Season(), the loaded season tables, which Writable opens for MoveEnd and ChangeCurSeason,
 * and the season window, which the dice cheats bring up first. Amounts typed by the tester are
 * read from values when a row is pressed, not when the list is built.
 */
#include "core/Timer.h"
#include "debug/entries/Entries.h"
#include "events/model/Billboard.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonSpecs.h"
#include "events/season/EventGameView.h"
#include "events/season/SeasonHub.h"
#include "stage/hud/CvsInGame.h"
#include "ui/stack/PopupManager.h"

namespace Debug {
namespace {

const std::string kBiweekly = "BIWEEKLY_EVENT", kSeasonTest = "DynamicSeasonEventTest";

// Returns a reference, so what the rows assign through it lands in the player's record.
DynamicSeasonEventData& Season() { return Player().DynamicSeasonEvent; }

void AddBiweeklyPassPoint() {
    // Without a pass the press does nothing.
    if (const auto pass = Player().biweeklyEventDataset._eventPass)
        pass->AddPoint(120, 1, eBiweeklyEventPassPointRewardType::None, true);
}

// In place of the local posts that wait.
void PostThousand(const char* itemType) {
    // With keeps itemType as a bare pointer inside the action. The rows pass string literals,
    // which last as long as the program; a temporary string's text would not.
    Player().localPostList.clear();
    Player().AddLocalPost(itemType, 1000, "firstuser_reward");
}

void ResetSeasonEvent() {
    // The typed numbers are days from now: 2 and 5 put the end two days ahead and the period date
    // five.
    Season().endDate = Timer::LocalTime().AddDays(values.addValue);
    Season().periodDate = Timer::LocalTime().AddDays(values.changeSeasonValue);
    // Comes after both dates are set, so that the check judges the new ones.
    Season().CheckUpdateDynamicSeasonEvent();
}

// Nothing else writes to the tables. The change lasts until they are loaded again.
SeasonEventSpecData* Writable(const SeasonEventSpecData* row) { return const_cast<SeasonEventSpecData*>(row); }

void MoveEnd(const SeasonEventSpecData* row, DateTime now) {
    // No season row was found, so there is no date to move.
    if (!row) return;
    constexpr double kZoneSeconds = 9 * 3600;  // the testers' clocks are so far ahead of the schedule's
    // Turns minutes from now into the table's text form. At 18:00 with 30 typed, 18:30 less nine
    // hours is written as 09:30. The text has no seconds, so the written time can lie up to a
    // minute early.
    const auto in = [&](int32_t minutes) {
        return now.AddSeconds(60.0 * minutes - kZoneSeconds).Text("yyyy-MM-dd HH:mm");
    };
    // The same two typed fields count minutes here, while ResetSeasonEvent takes them as days.
    Writable(row)->end_date = in(values.addValue);
    Writable(row)->grace_period_date = in(values.changeSeasonValue);
}

void MoveEndOfCurrent() {
    MoveEnd(SpecDataManager::GetCurSeasonEventSpecData(), Config().UseTimeCheat ? Timer::LocalTime() : Timer::Time());
}

void MoveEndOfLatest() {
    const auto started = SpecDataManager::GetBeforeSeasonEventSpecDataList();
    // Takes the last row as the latest, which rests on the order of the list. With no started
    // season nothing is moved.
    if (!started.empty()) MoveEnd(started.back(), Timer::LocalTime());
}

void ChangeCurSeason() {
    // The table row and the player's record get the same number, so that they still agree, and the
    // icon is redrawn last. Without a current row only the record changes.
    if (auto* row = Writable(SpecDataManager::GetCurSeasonEventSpecData())) row->id = values.changeSeasonValue;
    Season().id = values.changeSeasonValue;
    CvsInGame::UpdateSeasonEventIcon();
}

// The window that stands open may be an old festival's.
SeasonHub* HubOnBoard() {
    if (!SeasonHub::Opened()) PopupManager::Open(PopupType::SeasonEvent);
    // Asked again after opening, since the window may not have come up.
    SeasonHub* hub = SeasonHub::Opened();
    // The game view has to be in front before Throw asks the hub for it.
    if (hub) hub->GotoView(eEventMenuType::GAME);
    return hub;  // null: no event runs
}

void ThrowDouble() {
    if (SeasonHub* hub = HubOnBoard()) hub->CheatDouble();
}

// Takes the cheat as a pointer to a member function, so both dice rows share the steps of opening
// the hub and reading the typed value.
void Throw(void (EventGameView::*cheat)(int)) {
    if (SeasonHub* hub = HubOnBoard()) (hub->GetEventView<EventGameView>()->*cheat)(values.addValue);
}

}  // namespace

Entries EventEntries() {
    return {
        {"OpenSummerEventPopup", "Summer Event", Opens(PopupType::SeasonSummer), "여름이벤트_팝업_오픈"},
        {"AddSummerEventCoin1000", "Summer Event", [] { Season().AddEventCoin(1000, kCheat); },
         "여름이벤트_재화_1000개_획득"},
        {"AddBiweeklyPassPoint120", kBiweekly, AddBiweeklyPassPoint, "순환_이벤트_포인트_120_증가"},
        {"AddBiweeklyCurrency100", kBiweekly, [] { Player().biweeklyEventDataset.AddCurrency(100, kCheat, kCheat); },
         "순환_이벤트_코인_100개_추가"},
        {"ResetBiweeklyEvent", kBiweekly, [] { Player().biweeklyEventDataset.ResetAndUpdateToNewSeason(); },
         "순환_이벤트_초기화"},
        {"BillboardInstantRollOn", kBiweekly, [] { Billboard::isRollImadiatelyForTest = true; }, "전광판_즉시_동작_ON"},
        {"BillboardInstantRollOff", kBiweekly, [] { Billboard::isRollImadiatelyForTest = false; },
         "전광판_즉시_동작_OFF"},
        {"PostBiweeklyCurrency1000", kBiweekly, With(PostThousand, "biweeklyEventCurrency"),
         "순환이벤트_우편함_재화1000"},
        {"PostBiweeklyPoint1000", kBiweekly, With(PostThousand, "biweeklyEventPoint"), "순환이벤트_우편함_포인트1000"},
        {"ResetSeasonEventDice", "SeasonEvent", [] { Season().eventDice = 0; }, "시즌이벤트_주사위_초기화"},
        {"AddSeasonEventDice10", "SeasonEvent", [] { Season().AddEventDice(10, kCheat); },
         "시즌이벤트_주사위_10개_추가"},
        {"ThrowSeasonEventDouble", "SeasonEvent", ThrowDouble, "시즌이벤트_더블_주사위_던지기"},
        {"addTime", kSeasonTest, [] { Config().AddSec(values.addValue); }},
        {"resetSeasonEvent", kSeasonTest, ResetSeasonEvent},
        {"resetSeasonEventPeriod", kSeasonTest, MoveEndOfCurrent},
        {"resetSeasonEventPeriodTest", kSeasonTest, MoveEndOfLatest},
        {"buySeasonEvnetPass", kSeasonTest, [] { Season().PassData._obsucredPayed = 1; }},
        {"addSeasonPoint", kSeasonTest, [] { Season().PassData.AddPoint(values.addValue, 1, true, ""); }},
        {"changeCurSeason", kSeasonTest, ChangeCurSeason},
        {"AddEnemyKillQuest", kSeasonTest,
         [] { Utils::TryAddSeasonEventPassPoint(values.seasonType, values.addValue); }},
        {"cheatDice", kSeasonTest, With(Throw, &EventGameView::CheatDiceImmediate)},
        {"cheatDiceValue", kSeasonTest, With(Throw, &EventGameView::CheatDiceValue)},
    };
}

}  // namespace Debug
