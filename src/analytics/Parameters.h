// The typed parameters of an event, and the barrier behind which every event is built and sent.
#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <variant>
#include <vector>

#include "analytics/AnalyticsEvent.h"
#include "engine/base/Notice.h"

namespace Analytics {

// A literal, or the name of an enumeration's value. It only looks at its text.
struct Name : Text {
    Name(const char* text) : Text(text) {}
    Name(Text text) : Text(text) {}
    template <NamedEnum E>
    Name(E named) : Text(NameOf(named)) {}
};

struct Parameter {
    using Absent = std::monostate;
    using Value = std::variant<Absent, int32_t, int64_t, uint64_t, float, double, std::string>;

    // A number keeps its type. A flag becomes "True" or "False", an enumeration's value its name.
    template <class T>
    Parameter(Name key, const T& given) : name(key) {
        if constexpr (std::is_same_v<T, bool> || std::is_enum_v<T>) value = NumberText(given);
        else if constexpr (std::is_convertible_v<T, Text>) value = std::string(given);
        else value = given;
    }

    std::string ValueText() const;  // "" for an absent one

    Text name;
    Value value;
};

using Parameters = std::vector<Parameter>;
using Own = std::initializer_list<Parameter>;  // those that an event adds to the common ones

// Each name once, in the order of their adding.
struct ParameterTable {
    bool Add(const Parameter& parameter);  // false: the name is there, and keeps its value
    void Set(const Parameter& parameter);  // in the place of the one of that name, or else at the end

    Parameters entries;
};

inline Notice<Text, Own> OnRaised;  // whether or not anything is sent

// Calls `send` while the analytics services run. Its failure ends this event, never the raiser.
void Raise(Name event, Own own, const std::function<void()>& send);

}  // namespace Analytics
