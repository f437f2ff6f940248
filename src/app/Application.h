// The program: starts the engine, loads the first scene, and plays in a window or by a script.
#pragma once

#include <string_view>
#include <vector>

namespace Application {
// The exit status: 0; 1 when the start or a script failed, or a script's run logged a fault; 2 for bad arguments.
int Run(const std::vector<std::string_view>& words);
void ConnectEngine();  // gives the engine the game's texts, sounds and script commands
}  // namespace Application
