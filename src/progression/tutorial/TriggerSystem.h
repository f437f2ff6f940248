// Ties the rows of spec_trigger to the game's events: each starts a dialogue, or lets the hero say a line.
#pragma once

struct TriggerSystem {
    static void InitializeSystem();   // they listen for as long as the tutorial's director lives
    static void AskForLostLessons();  // those that were due before this start, and have not been seen to their end
};
