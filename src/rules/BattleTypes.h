#pragma once

#include "engine/base/Enum.h"

ENUM(eTeamType, My, Enemy)
ENUM(eUnitType, None, Boss, Hero, Clone, Pet)  // None: a normal monster

// The name of a state is the name of the clip that plays it.
ENUM(eState, None = -1, Idle, Move, Attack, Stun, Death, Death2, Return, Return_Loop, Spell_1, Spell_2, Spell_3,
     Spell_1_Fail, Spell_1_Success, Ready)

// Crowd control and timed buffs.
ENUM(eCCType, Poison, Fire, Freeze, DamagePerUp, AtkSpeedNesting, DamagePerNesting, DodgePerNesting, Stun, Shield,
     DeathBoom, PoisonDot, PetAtkSpeedNesting, DefDecrease, PetAtkUp, Pet14Critical, PetCriticalDmg, PetHp, GimmickCool,
     GimmickAtk, GimmickCriPer, GimmickSkillDmg, GimmickAtkSpd, PetMoveSpeedNesting, StingerPoison, Invincible)
