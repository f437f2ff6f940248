// The list of the player's cards in the card window.
#pragma once

struct MonsterCardInventoryUI {
    inline static bool reload = false;  // a card came or went: the list is built anew at its next refresh
};
