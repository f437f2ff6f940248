// What a screen keeps up to date while it is shown. Times are real time; starting again replaces what ran before.
#pragma once

#include <functional>
#include <string>

#include "core/DateText.h"

class Component;
class Node;
class Text;

// Calls `tick` now if the node is shown, each time it is shown again, and every `seconds` meanwhile.
void TickWhileShown(Node* node, std::function<void()> tick, double seconds = 1);
void StopTicking(Node* node);

using TimeForm = std::function<std::string(TimeSpan left)>;  // one of those in core/DateText.h

// Counts down to `end` on the game clock. `onEnd` comes once for each end that passes while the label is shown or has
// passed when it is shown.
void ShowCountdown(Text* label, std::function<DateTime()> end, TimeForm form, std::function<void()> onEnd = {});

// However often it is asked for under one name, the call comes once, later in this frame: a held button applies many
// levels and refreshes its window once.
void OncePerFrame(Component* owner, std::string_view name, std::function<void()> call);
