/*
 * Compares the game clock with event dates that are given as text.
 */
#include "data/time/EventDay.h"

#include <algorithm>

#include "core/Timer.h"

std::string EventDay::End(const std::string& eventEnd) {
    // Whichever comes first: the coming midnight or the event's end.
    return std::min(Timer::Time().Date().AddDays(1), Utils::DateOf(eventEnd)).Text();
}

// The end moment itself still counts as running.
bool EventDay::Running(const std::string& end) { return !end.empty() && Timer::Time() <= Utils::DateOf(end); }
