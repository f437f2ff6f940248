// Plays the game from a text: `emberwake --headless --script FILE`. One command a line; see docs/script.md.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Script {
struct Failure {
    int line;
    std::string reason;
};
// Throws Failure at the first command that cannot be carried out.
void Run(std::string_view text);
void Do(std::string_view command);
// Commands of the game's own ("record FILE").
void Add(const std::string& name, std::function<void(std::string_view rest)> carryOut);
bool SaveShot(const std::string& file);  // the screen as a PNG; draws by software when there is no window
}  // namespace Script
