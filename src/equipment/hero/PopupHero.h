// The hero's window: equipment, skills, mastery, relics and costumes.
#pragma once

#include "engine/scene/Resources.h"
#include "ui/stack/PopupModel.h"

class Navigation;

class PopupHero : public PopupModel {
public:
    Navigation* GetSkillSlot(int /*skillId*/) {
        NotBuilt("skills: find a slot for the navigator");
        return nullptr;
    }

private:
    void OnOpened() override;
};
