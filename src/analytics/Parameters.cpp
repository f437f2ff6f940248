/*
 * Turns a typed parameter into text, keeps a table in which each name stands once, and tells the
 * listeners of an event before it is sent.
 */
#include "analytics/Parameters.h"

#include <algorithm>

#include "analytics/services/AnalyticsServices.h"

namespace Analytics {

std::string Parameter::ValueText() const {
    return std::visit(
        []<class T>(const T& held) -> std::string {
            if constexpr (std::is_same_v<T, Absent>) return "";
            else if constexpr (std::is_same_v<T, std::string>) return held;
            else if constexpr (std::is_integral_v<T>) return std::to_string(held);
            else return NumberText(held);
        },
        value);
}

bool ParameterTable::Add(const Parameter& parameter) {
    if (std::ranges::find(entries, parameter.name, &Parameter::name) != entries.end()) return false;
    entries.push_back(parameter);
    return true;
}

void ParameterTable::Set(const Parameter& parameter) {
    // Add refuses only a name that is already there, so the search here does find an entry to
    // overwrite.
    if (!Add(parameter)) *std::ranges::find(entries, parameter.name, &Parameter::name) = parameter;
}

void Raise(Name event, Own own, const std::function<void()>& send) {
    // The listeners get the event's own parameters, without the common ones, even while no service
    // runs.
    OnRaised(event, own);
    if (AnalyticsServices::Instance) Faults::Guard("the analytics event", event, send);
}

}  // namespace Analytics
