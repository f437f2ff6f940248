// Shows what a hero can beat, and what is recommended for it, for tuning the recommended powers (docs/content.md).
#pragma once

namespace Trials {

// Each ladder from its first rung on, until two in a row are lost: the levels of the dungeons, whatever they have paid
// so far, the floors of the masters of the worn weapons, and the guardians.
//
//     trial gold level=3 power=18200 advised=50000 won=1 tenths=254
//
// In the gold dungeon, which nobody loses, five runners felled are a win.
void Run();

}  // namespace Trials
