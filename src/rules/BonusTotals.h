// Several bonuses of any kinds, added up.
//
//     const int strikes = 6 + WholeOf(RuneEffect::BladeFlurryStrikes, SkinSkill::BladeFlurryStrikes);
#pragma once

#include "rules/Bonus.h"

bool Owns(auto source) { return Bonus::Of(source).owned; }
float ValueOf(auto... sources) { return (Bonus::Of(sources).value + ...); }
float ShareOf(auto... sources) { return (Bonus::Of(sources).Share() + ...); }  // of figures in percent
int WholeOf(auto... sources) { return (Bonus::Of(sources).Whole() + ...); }    // each is cut before it is added
