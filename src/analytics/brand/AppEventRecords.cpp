/*
 * Converts a typed parameter into the form for the collector, which knows only texts and doubles.
 */
#include "analytics/brand/AppEventRecords.h"

#include <cmath>

// Halves go to the even digit.
static double RoundedToSixPlaces(double number) {
    // From 1e16 on a double has no fraction left to round. Below it, 1.23456789 becomes 1234568
    // millionths, thus 1.234568.
    constexpr double kMillion = 1e6, kWithoutFraction = 1e16;
    return std::abs(number) < kWithoutFraction ? std::nearbyint(number * kMillion) / kMillion : number;
}

Quarix::EventParam::EventParam(const Analytics::Parameter& parameter) : key(parameter.name) {
    std::visit(
        [&]<class T>(const T& value) {
            // An absent value is sent as the text "Null", although ValueText gives "" for it.
            // Whole numbers become doubles, which are exact up to 2^53.
            if constexpr (std::is_same_v<T, Analytics::Parameter::Absent>) string_value = "Null";
            else if constexpr (std::is_same_v<T, std::string>) string_value = value;
            else if constexpr (std::is_integral_v<T>) numeric_value = double(value);
            else if (std::isfinite(value)) numeric_value = RoundedToSixPlaces(value);
            else string_value = parameter.ValueText();  // JSON has no number for it
        },
        parameter.value);
}
