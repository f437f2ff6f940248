// What the rules and the windows of the biweekly event all need of it.
#pragma once

#include <string>
#include <string_view>

#include "data/Localize.h"
#include "events/model/BiweeklyRecords.h"

namespace Biweekly {

BiweeklyEventDataSet& Event();
int ThemeIndex();                              // from 0, for its pictures
LocalText ThemeText(std::string_view key_id);  // in the player's language

// For an answer that comes late: it belongs to the event that ran when it was asked for.
std::function<bool()> StillRunning();

// After the event each spare ticket becomes so many gems, up to so many in all.
int32_t GemsPerTicket();
int32_t MostGemsForTickets();

void CheckNotification();  // the red dots of the four tabs

// How the reports describe the event.
struct ReportTags {
    std::string days, eventKey, paidPass;
};
ReportTags Tags();

}  // namespace Biweekly
