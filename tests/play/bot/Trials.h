// Shows what a hero can beat, and what is recommended for it, for tuning the recommended powers (docs/content.md).
#pragma once

namespace Trials {

// Each ladder from its first rung on, until two in a row are lost: the levels of the gem and the equipment dungeon,
// whatever they have paid so far, the floors of the masters of the worn weapons, and the guardians. A dungeon's name is
// followed by the number of the weapon that the hero holds as he enters.
//
//     trial gem1 level=3 power=182000 advised=250000 won=0 tenths=254
void Run();

}  // namespace Trials
