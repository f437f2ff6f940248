// The panel beside the skills: what the tapped one does, its runes, and the button that levels it.
#pragma once

#include "ui/widgets/PopInPanel.h"

class CurrencyButton;
class NotificationUI;
class RuneSlot;
class Skill;
class SkillSlot;

// Shows whichever skill was last handed to it. It holds only a pointer, so the skill must stay
// where it is in the player's record.
class SkillDetailMiniPopup : public PopInPanel {
public:
    // Binds and draws the skill but does not open the panel; the caller does that next.
    void SetSkillData(Skill& skill);
    void UpdateView();
    // The pointer outlives closing, so the test for being open is what makes this false
    // afterwards.
    bool Shows(const Skill* skill) const { return IsOpen() && skill == BindedData; }

private:
    void Created() override;

    // Needs a bound skill, as it does not check for one.
    void ShowLevelUpButton();
    void OnClickLevelUp();
    void ReportLevelUpSoon(uint64_t cost);

    SkillSlot* skillSlot{};
    Text *skillName{}, *coolTime{}, *desc{}, *unlockDesc{}, *damageNow{}, *damageNext{};
    std::vector<Image*> skillIconDesc;
    std::vector<RuneSlot*> runeSlots;
    Node *lockRoot{}, *levelUpRoot{}, *cardUpDesc{}, *rectOnMaxLevel{};
    CurrencyButton* buttonLevelUp{};
    NotificationUI* notificationUI{};
    Particles* fxSkillLevelUp{};
    SCENE(PopInPanel, skillSlot, skillName, coolTime, desc, unlockDesc, damageNow, damageNext, skillIconDesc, runeSlots,
          lockRoot, levelUpRoot, cardUpDesc, rectOnMaxLevel, buttonLevelUp, notificationUI, fxSkillLevelUp)

    Skill* BindedData = nullptr;
};
