// An event of one of the analytics catalogues, raised like a function: `NewAppEvent::FairyEarned(at, detail, id, 6)`.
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
struct Event {
    std::string_view name;
    void operator()(Values... values) const { Raise(name, {NumberText(values)...}); }
};

}  // namespace Analytics
