// Casts the hero's skills and keeps their cooldowns.
#pragma once

#include "engine/Resources.h"
#include "skills/SkillType.h"

class SkillEntity : public Component {
public:
    static void ResetCoolTime(eSkillType, float /*cool*/) { NotBuilt("skills: shorten a cooldown"); }  // -1: all of it
};
