/*
 * Adds up gained currencies by source and kind within one day, using createdDateString to notice
 * when that day is over.
 */
#include "data/player/AnalyticsRecords.h"

#include <algorithm>

#include "core/Timer.h"

void DailyCurrencyAppevent::AddCurrencyAppEvent(uint64_t amount, const std::string& at, const std::string& type,
                                                const std::string& at_detail, const std::string& type_detail) {
    // Comes before the adding, so that a gain after midnight is not counted into the day before.
    if (CheckIsAnotherDay()) SendAndResetAppEvent();
    // Entries merge only when all four texts agree; one difference starts a new entry.
    const auto same = std::ranges::find_if(_listDailyCurrency, [&](const CurrencyAppeventStore& entry) {
        return entry.at == at && entry.type == type && entry.at_detail == at_detail && entry.type_detail == type_detail;
    });
    if (same != _listDailyCurrency.end()) same->AddAmount(amount);
    else _listDailyCurrency.push_back({amount, at, type, at_detail, type_detail});
}

// Not a mere question: an empty date is set to the present first, so a fresh record starts its day
// here instead of counting as an old one.
bool DailyCurrencyAppevent::CheckIsAnotherDay() {
    DateTime created;
    if (createdDateString.empty()) UpdateCreatedDateString();
    // A date that cannot be read begins a new day.
    return !Utils::TryConvertStringToDateTime(createdDateString, created) || created.Date() != Timer::Time().Date();
}

void DailyCurrencyAppevent::UpdateCreatedDateString() { createdDateString = Timer::TimeString(); }
