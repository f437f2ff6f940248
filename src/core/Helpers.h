// Two small habits of the whole game.
#pragma once

#include <functional>

class Mortal;

// Now if the game is initialised, else once when it is, unless the owner is gone by then.
void WhenInitialized(Mortal* owner, std::function<void()> call);

// For analytics: an error in a report is noted in the log and goes no further.
void Report(const std::function<void()>& send);
