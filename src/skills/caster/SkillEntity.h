// Casts the hero's skills and keeps their cooldowns. What the HUD asks of it is virtual, so that it can be answered by
// a stand-in.
#pragma once

#include "engine/scene/Resources.h"
#include "skills/model/SkillType.h"

class SkillRange;
class Stick;
class VariableJoystick;

ENUM(eSkillReturnType, None, Cancel, Use)  // to a press: aim it; not now; cast it without aiming
ENUM(eInputType, Down, Up)

class SkillEntity : public Component {
public:
    struct CoolTime {
        float remaining = 0, full = 0;  // seconds
    };

    virtual eSkillReturnType SkillCheck(eSkillType, bool /*isAuto*/) {
        NotBuilt("skills: press a skill's stick");
        return eSkillReturnType::Cancel;
    }
    virtual SkillRange* CreateSkillRange(eSkillType) {
        NotBuilt("skills: make the aim indicator");
        return nullptr;
    }
    virtual void OnSkill(eInputType, SkillRange&, VariableJoystick&) { NotBuilt("skills: cast"); }
    // The stick points so many degrees away from `direction`, to either side.
    static bool CheckDirection(Vec2 direction, double minAngle, double maxAngle, const Stick& stick);

    virtual CoolTime GetCoolTime(eSkillType) const { return {}; }
    static void ResetCoolTime(eSkillType, float /*cool*/) { NotBuilt("skills: shorten a cooldown"); }  // -1: all of it
    static void AllSkillCoolTimeReset() { NotBuilt("skills: end all cooldowns"); }

    virtual void RelicsSkillAroundStun() { NotBuilt("skills: a relic stuns the monsters around"); }
    virtual void RelicsSkillBring() { NotBuilt("skills: a relic pulls the monsters in"); }
};
