/*
 * Reads event dates from text and works out when a daily limit runs out.
 */
#include "events/EventDay.h"

#include <algorithm>

#include "core/Timer.h"

DateTime EventDay::DateOf(const std::string& text) {
    DateTime date;
    Utils::TryConvertStringToDateTime(text, date);
    return date;
}

// On the event's last day its own end can come before midnight, and the earlier of the two counts.
std::string EventDay::End(const std::string& eventEnd) {
    return std::min(Timer::Time().Date().AddDays(1), DateOf(eventEnd)).Text();
}

// The end moment itself still counts as running.
bool EventDay::Running(const std::string& end) { return !end.empty() && Timer::Time() <= DateOf(end); }
