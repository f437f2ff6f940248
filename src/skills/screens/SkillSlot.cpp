/*
 * Draws one skill in one of three states: an empty slot, a skill not learned yet (grey, with the
 * lock) or a learned one (with card and level). SetSlot and Shown both end in UpdateSlot, which
 * redraws from BindedData, and a click goes out through OnSlotClicked with the slot itself.
 */
#include "skills/screens/SkillSlot.h"

#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillTexts.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(SkillSlot)

using Pictures = GameResourceManager;

void SkillSlot::TemplateFilled() {
    if (auto* button = node->Get<Button>()) button->onClick += [this] { OnSlotClicked(*this); };
}

void SkillSlot::SetSlot(Skill* skill) {
    BindedData = skill;
    UpdateSlot();
}

void SkillSlot::UpdateSlot() {
    const bool learned = BindedData && BindedData->level > 0;
    skillIcon->enabled = BindedData != nullptr;
    skillCardIcon->enabled = learned;
    levelRect->SetActive(learned);
    lockIcon->SetActive(BindedData && !learned);
    // The icons and the lock are already hidden by now; all that follows reads the skill.
    if (!BindedData) return;

    skillIcon->sprite = Pictures::GetSkillIcon(BindedData->IdInForce());
    skillIcon->look = learned ? Look::Normal : Look::Grey;
    skillCardIcon->sprite = BindedData->HasCardVariant() ? Pictures::sprSkillNumber2() : Pictures::sprSkillNumber1();
    // The bonus stands beside the level and is not added to it: level 12 with a bonus of 3 reads
    // 12+3, and with a bonus of 0 just 12.
    const int32_t bonus = SkillTexts::BonusLevels();
    skillLevel->text = Format(bonus != 0 ? "{0}<color=#85FF62>+{1}</color>" : "{0}", BindedData->level, bonus);
}

void SkillSlot::SetNotification(bool on) { notificationUI->UpdateView(on); }
