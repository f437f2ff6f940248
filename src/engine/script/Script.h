// Plays the game from a text: `emberwake --headless --script FILE`. One command a line; see docs/script.md.
#pragma once

#include <functional>
#include <string>
#include <string_view>

class Node;

namespace Script {
// Throws at the first command that cannot be carried out, with its line and the reason.
void Run(std::string_view text);
// Commands of the game's own ("record FILE"). They fail by throwing.
void Add(const std::string& name, std::function<void(std::string_view rest)> carryOut);
// The same for one that plays until something holds ("reach STAGE SECONDS"), and fails after its seconds.
void AddWait(const std::string& name, std::function<bool(double number)> holds);
inline std::function<std::string()> openWindow;  // its name, for the message of a tap that did not get through
// A template in place of the one shown before, in the world or on a canvas above all others; then plays one frame.
Node* Show(std::string_view name);
}  // namespace Script
