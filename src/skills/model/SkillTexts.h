// A skill in words, with the numbers that a cast would use now.
#pragma once

#include <cstdint>
#include <string>

class Skill;

namespace SkillTexts {

int32_t BonusLevels();  // that the monster cards add to every skill

std::string Title(const Skill& skill);  // name and level
std::string GetDesc(const Skill& skill);
std::string Damage(const Skill& skill, int32_t levelsMore = 0);  // in percent
std::string CoolTime(const Skill& skill);
std::string UnlockHint(const Skill& skill);

}  // namespace SkillTexts
