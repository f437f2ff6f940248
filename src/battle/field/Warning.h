// The red mark on the ground that announces a monster's strike.
#pragma once

#include <functional>

class Entity;
class Picture;

// Shows the mark, reddens it for so many seconds of game time, hides it and calls `strike`. With `calledOff`, that is
// called instead when the owner has fallen meanwhile. Nothing is called when the mark's effect has gone back to its
// pool.
void WarnThenStrike(Picture& mark, double seconds, Entity* owner, std::function<void()> strike,
                    std::function<void()> calledOff = {});
