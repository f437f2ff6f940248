// A skill and its card variant. The cards may change at any time, so ask at the moment of use.
#pragma once

#include "data/spec/SkillType.h"
#include "skills/model/SkillSpecs.h"

bool IsCardVariant(eSkillType skill);
bool HasCard(eSkillType skill);       // its card variant is in force
eSkillType InForce(eSkillType base);  // its card variant, or itself
bool IsUltimate(eSkillType skill);
const SkillSpecData& RowOf(eSkillType skill);
