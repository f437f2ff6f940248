/*
 * Keeps a pointer to the tapped skill and redraws everything from it, so the same UpdateView
 * serves a new choice, a rune change and a refresh from outside. The level-up button has its own
 * smaller redraw, which also runs right after each tap. A tap goes through the checks for a
 * learned skill and an enabled button, then through the payment, and only then to the effects and
 * the reports. The rune slots lead on to the rune window.
 */
#include "skills/screens/SkillDetailMiniPopup.h"

#include "analytics/AppEventButton.h"
#include "analytics/NewAppEvent.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "skills/model/SkillGrowth.h"
#include "skills/model/SkillRecords.h"
#include "skills/model/SkillTexts.h"
#include "skills/screens/PopupRune.h"
#include "skills/screens/RuneSlot.h"
#include "skills/screens/SkillSlot.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PaidAction.h"

COMPONENT(SkillDetailMiniPopup)

void SkillDetailMiniPopup::Created() {
    PopInPanel::Created();
    buttonLevelUp->OnEventSubCurrency += [this](CurrencyButton&) { OnClickLevelUp(); };
    for (RuneSlot* slot : runeSlots)
        slot->OnSlotClicked += [this](RuneSlot& tapped) {
            // A skill not learned yet opens no rune window. A tap on an unfilled place passes
            // null, and the window then marks no line.
            if (BindedData->level > 0) PopupRune::OpenFor(*BindedData, tapped.BindedData);
        };
    // The rune window changes the same Skill object, so a redraw is enough and nothing has to be
    // handed over.
    PopupRune::OnRunesChanged.Add(this, [this] { UpdateView(); });
}

void SkillDetailMiniPopup::SetSkillData(Skill& skill) {
    BindedData = &skill;
    UpdateView();
    // These pictures depend on the id alone, so they are set when the skill is chosen and not at
    // each refresh.
    for (Image* icon : skillIconDesc) icon->sprite = GameResourceManager::GetSkillIcon(skill.id);
}

void SkillDetailMiniPopup::UpdateView() {
    // A rune change can be announced before any skill was chosen here.
    if (!BindedData) return Close();
    const Skill& skill = *BindedData;
    skillSlot->SetSlot(BindedData);
    skillName->text = SkillTexts::Title(skill);
    desc->text = SkillTexts::GetDesc(skill);
    coolTime->text = SkillTexts::CoolTime(skill);
    unlockDesc->text = SkillTexts::UnlockHint(skill);
    damageNow->text = SkillTexts::Damage(skill);
    damageNext->text = SkillTexts::Damage(skill, 1);
    // Drawing the slots also answers whether one is free while a rune waits, and that answer
    // becomes the panel's red dot.
    notificationUI->UpdateView(ShowRunePlaces(runeSlots, *BindedData));
    ShowLevelUpButton();
}

void SkillDetailMiniPopup::ShowLevelUpButton() {
    using enum CommonButton::State;
    const Skill& skill = *BindedData;
    // Lacking the card counts as an end too, so the button goes away in both cases. The two
    // notices below exclude each other, and the one about the card wins.
    const bool learned = skill.level > 0, needsCard = skill.NeedsCardVariant(), atEnd = needsCard || skill.IsMaxLevel();
    lockRoot->SetActive(!learned);
    levelUpRoot->SetActive(learned && !atEnd);
    cardUpDesc->SetActive(needsCard);
    rectOnMaxLevel->SetActive(atEnd && !needsCard);
    buttonLevelUp->node->SetActive(!atEnd);
    buttonLevelUp->UpdateButton(skill.GetLevelUpCost(), learned ? None : Disabled);
}

void SkillDetailMiniPopup::OnClickLevelUp() {
    Skill& skill = *BindedData;
    // The button is disabled for an unlearned skill but its tap still arrives, and this explains
    // which proficiency level is needed. It must come before the state check, which would swallow
    // the tap.
    if (skill.level == 0)
        return GameUIManager::ShowAlert(Format(ToLocalizedString(TextKey::kSkillNeedsProficiency), skill.NeedLevel()),
                                        false);
    if (buttonLevelUp->ButtonState() != CommonButton::State::Enabled) return;

    // The price is read before the level rises, since afterwards it would be that of the next
    // level.
    const uint64_t cost = skill.GetLevelUpCost();
    const auto celebrate = [this] {
        fxSkillLevelUp->node->SetActive(true);
        fxSkillLevelUp->Play();
        Pulse(skillSlot->node, 1.15, 0.04, 0.12);
    };
    if (PaidAction(
            this, "sfx_etc_levelup", [&skill] { return SkillGrowth::LevelUp(skill); }, celebrate)) {
        AppEventDataContainer::LogButtonInteractionDetail("skill_level_up", "hero", "skill");
        ReportLevelUpSoon(cost);
    }
    ShowLevelUpButton();  // at once: a held button may fire again in this frame
}

// A run of quick level-ups is reported once.
void SkillDetailMiniPopup::ReportLevelUpSoon(uint64_t cost) {
    constexpr const char* kReport = "skill_level_up_report";
    // Level, id and cost are copied now, because another skill may be bound by the time the report
    // goes out.
    const auto report = [level = BindedData->level, id = BindedData->id, cost] {
        NewAppEvent::SkillLevelUp(level, id, cost, "skill_stone");
    };
    // Each level-up cancels the waiting report and starts the delay again. Quick steps from level
    // 10 to 13 send one report, with level 13 and the cost of the last step.
    Tweens::Kill(kReport);
    After(1, report).Real().Id(kReport).For(this);
}
