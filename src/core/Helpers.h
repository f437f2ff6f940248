// Set-up that needs the running game.
#pragma once

#include <functional>

class Mortal;

// Now if the game is initialised, else once when it is, unless the owner is gone by then.
void WhenInitialized(Mortal* owner, std::function<void()> call);
