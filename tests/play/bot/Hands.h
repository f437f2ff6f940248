// How the bot lets time pass and touches the screen.
#pragma once

#include <functional>
#include <string_view>

class Node;

namespace Hands {

inline double frameSeconds = 1 / 60.0;

void Wait(double seconds);                                        // of real time
bool WaitUntil(const std::function<bool()>& holds, double most);  // false: it did not come about

// False: no finger can reach it now.
bool Tap(std::string_view name);
bool Tap(Node& control);

void DismissTopWindow();

}  // namespace Hands
