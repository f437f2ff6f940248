// Dates of events. What an event limits by the day starts anew at midnight, and ends with the event.
#pragma once

#include <string>

#include "core/DateText.h"

namespace EventDay {

DateTime DateOf(const std::string& text);  // of a table or a record; the earliest date when it is none
std::string End(const std::string& eventEnd);
bool Running(const std::string& end);  // false: not set, or passed

}  // namespace EventDay
