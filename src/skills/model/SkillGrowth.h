// What the player buys for a skill: levels, rune slots, and the reset. Each answers whether it happened.
#pragma once

#include <cstdint>
#include <vector>

class Rune;
class Skill;

namespace SkillGrowth {

int32_t UnlockStage();       // of the tab of skills
bool LevelUp(Skill& skill);  // for skill stones; a skill that is not learned yet cannot be bought

// What the place of each rune offers, in their order. NoSlot: another one must be bought first.
enum class RunePlace { Equipped, Free, NoSlot, RuneLocked };
std::vector<RunePlace> RunePlaces(const Skill& skill);

uint64_t RuneSlotPrice(const Skill& skill);  // gems
bool BuyRuneSlot(Skill& skill, Rune& rune);  // and puts the rune into it

void RefreshRedDots();  // lit for a skill that has a free slot, and a rune for it

uint64_t ResetPrice();  // gems
bool ResetAll();        // every skill to level 1; the stones come back, and bought rune slots stay

}  // namespace SkillGrowth
