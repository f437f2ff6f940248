/*
 * Numbers a card variant at a fixed distance from its base skill, so that arithmetic on the type
 * and one question to the cards settle which row applies.
 */
#include "skills/model/Variants.h"

#include "data/spec/SpecDataManager.h"
#include "rules/Bonus.h"

bool IsCardVariant(eSkillType skill) { return int(skill) >= Utils::kCardVariantOffset; }
bool HasCard(eSkillType skill) { return Bonus::HasCardVariant(int(skill)); }
eSkillType InForce(eSkillType base) { return HasCard(base) ? eSkillType(int(base) + Utils::kCardVariantOffset) : base; }
// Types count from 0, four to a class, so the last of each class matches: 3, 7, 11, 15.
bool IsUltimate(eSkillType skill) { return int(skill) % 4 == 3; }
const SkillSpecData& RowOf(eSkillType skill) { return SpecDataManager::GetSkillSpecDatas().at(size_t(skill)); }
