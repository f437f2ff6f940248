// For the account's requests, which the player has to wait out.
#pragma once

#include <functional>

class Component;

// The overlay, for a little longer than the transport waits: no answer reaches a player who has gone back to the game.
void CoverRequest();

// Brings the server's copy up to date, then goes on under the overlay. Offline or after a failure it says so instead.
void AfterServerSave(Component* owner, std::function<void()> goOn);
