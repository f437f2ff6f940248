// What the analytics catalogues share. The game raises their events: `NewAppEvent::FairyEarned(at, detail, id, 6)`.
// Raising never fails and changes nothing in the game.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/NumberText.h"
#include "engine/base/Notice.h"

namespace Analytics {

using Text = std::string_view;

inline Notice<std::string_view, const std::vector<std::string>&> OnRaised;  // the event's name and its values
void StartServices();  // crash reports and attribution, at the launch
void Raise(std::string_view name, const std::vector<std::string>& values);

template <class... Values>
void Report(std::string_view name, const Values&... values) {
    Raise(name, {NumberText(values)...});
}

// An event without values of its own. It is called like a function, and can stand in a table.
struct Event {
    std::string_view name;
    void operator()() const { Report(name); }
};

}  // namespace Analytics
