// The skills in the hero's window: the template skills/SkillTab.
#pragma once

#include "engine/scene/Resources.h"

class Navigation;

class SkillSettings : public Component {
public:
    void UpdateView() { NotBuilt("skills: their tab in the hero's window"); }
    Navigation* GetSkillSlot(int /*skillId*/) {
        NotBuilt("skills: find a slot for the navigator");
        return nullptr;
    }
};
