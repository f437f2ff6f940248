/*
 * Derives the season's number and its end from Timer's clock, one season to a calendar month.
 */
#include "shop/SeasonPass.h"

#include "core/Timer.h"
#include "data/spec/SpecDataManager.h"

int32_t Utils::NowSeason() {
    const int32_t start = SpecDataManager::GetOptionValue("SEASON_START_DATE_YYYYMMDD");
    const DateTime now = Timer::Time();
    // The start's month counts as season 1: with 20240315, May 2024 gives 0 * 12 + 5 - 3 + 1 = 3.
    return (now.Year() - start / 10000) * 12 + now.Month() - start / 100 % 100 + 1;
}

DateTime Utils::SeasonEndTime() {
    const DateTime now = Timer::Time();
    // Stepping from day 1 finds the last day whatever the month's length.
    return DateTime(now.Year(), now.Month(), 1, 23, 59, 59).AddMonths(1).AddDays(-1);
}
