// The eight runes of one skill: equips them, takes them off, and sells the slots for more.
#pragma once

#include "ui/stack/PopupModel.h"

class CommonButton;
class Rune;
class RuneSlot;
class Skill;
class SkillSlot;

// One line of the list.
class RuneUIElement : public Component {
public:
    void SetData(Rune& rune, int unlockLevel);

    CommonButton* equipButton{};
    RuneSlot* slot{};

private:
    Text *runeName{}, *runeDesc{}, *runeUnlockConditionText{};
    Node* unlockRoot{};
    SCENE(Component, equipButton, slot, runeName, runeDesc, runeUnlockConditionText, unlockRoot)
};

class PopupRune : public PopupModel {
public:
    static void OpenFor(Skill& skill, const Rune* tapped = nullptr);

    inline static Notice<> OnRunesChanged;

private:
    void Created() override;
    void OnOpened() override;

    void UpdateView();
    void OnClickEquip(Rune& rune);
    void OfferSlot(Rune& rune);
    void ShowChange(const Rune& rune);

    SkillSlot* skillSlot{};
    std::vector<RuneSlot*> runeSlots;
    std::vector<RuneUIElement*> runeUIElements;
    Text *title{}, *slotCount{};
    Button* cardRuneLock{};  // shown while the card runes have no effect
    SCENE(PopupModel, skillSlot, runeSlots, runeUIElements, title, slotCount, cardRuneLock)

    Skill* BindedSkillData = nullptr;
    const Rune* BindedRuneData = nullptr;  // its line is marked
};
