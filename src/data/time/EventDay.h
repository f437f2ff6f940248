// Dates of events. What an event limits by the day starts anew at midnight, and ends with the event.
#pragma once

#include <string>

#include "core/DateText.h"

namespace EventDay {

std::string End(const std::string& eventEnd);
bool Running(const std::string& end);  // false: not set, or passed

}  // namespace EventDay
