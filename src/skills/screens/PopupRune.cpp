/*
 * Shows one skill's runes twice, as a row of places above and as a list of lines with equip
 * buttons. OpenFor leaves the skill and the tapped rune in the window, and OnOpened draws from
 * them. A tap on a line equips or takes off its rune, or leads to the purchase of a slot when all
 * are in use. Each successful change ends in ShowChange, which redraws this window and then tells
 * its listeners.
 */
#include "skills/screens/PopupRune.h"

#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/scene/Template.h"
#include "skills/model/SkillGrowth.h"
#include "skills/model/SkillRecords.h"
#include "skills/screens/RuneSlot.h"
#include "skills/screens/SkillSlot.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CommonButton.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(RuneUIElement)
COMPONENT(PopupRune)

void RuneUIElement::SetData(Rune& rune, int unlockLevel) {
    using enum CommonButton::State;
    slot->SetData(&rune);
    runeName->text = rune.Name();
    runeDesc->text = rune.Desc();
    runeUnlockConditionText->text = Format(ToLocalizedString("rune_condition"), unlockLevel);
    unlockRoot->SetActive(rune.Locked());
    equipButton->node->SetActive(!rune.Locked());
    // The states are tested in this order: a locked rune disables the button, an equipped one
    // offers removal, and the rest offer equipping.
    equipButton->SetState(rune.Locked() ? Disabled : rune.enabled ? Negative : Positive);
    node->Get<Panel>()->style = rune.enabled ? "selected" : rune.Locked() ? "inset" : "card";
}

// Both pointers must be set before Open, because OnOpened reads them. They are not copies, so the
// skill has to outlive the window's use of it.
void PopupRune::OpenFor(Skill& skill, const Rune* tapped) {
    auto* window = PopupManager::GetPopup<PopupRune>(PopupType::Rune);
    window->BindedSkillData = &skill;
    window->BindedRuneData = tapped;
    PopupManager::Open(PopupType::Rune);
}

// The handlers are added once, and each looks up its line's rune at the moment of the tap. The
// same lines can therefore serve another skill later.
void PopupRune::Created() {
    for (RuneUIElement* line : runeUIElements)
        line->equipButton->onClick += [this, line] { OnClickEquip(*line->slot->BindedData); };
    cardRuneLock->onClick += [] { GameUIManager::ShowAlert(TextKey::kRunesNeedCards); };
}

void PopupRune::OnOpened() {
    PopupModel::OnOpened();
    if (!BindedSkillData) return Close();  // opened by its type alone
    skillSlot->SetSlot(BindedSkillData);
    cardRuneLock->node->SetActive(!BindedSkillData->HasCardVariant());
    UpdateView();
}

void PopupRune::UpdateView() {
    Skill& skill = *BindedSkillData;
    title->text = ToLocalizedString(Format("skill_{0}", skill.id));
    slotCount->text = Format("{0}/{1}", skill.EquippedRunes(), skill.runeSlotCapacity);
    ShowRunePlaces(runeSlots, skill);
    for (size_t i = 0; i < runeUIElements.size(); i++) {
        Rune& rune = skill.runes.at(i);
        runeUIElements[i]->SetData(rune, Rune::UnlockLevels.at(i));
        runeUIElements[i]->slot->SetSelected(&rune == BindedRuneData);
    }
}

// The rune comes from the bound skill and is unlocked by now, so a refusal to equip it means that
// the slots are full.
void PopupRune::OnClickEquip(Rune& rune) {
    if (rune.Locked()) return GameUIManager::ShowAlert("ui_rune_failed_to_equip");
    if (rune.enabled) BindedSkillData->TryUnEquipRune(rune);
    else if (!BindedSkillData->TryEquipRune(rune)) return OfferSlot(rune);
    ShowChange(rune);
}

void PopupRune::OfferSlot(Rune& rune) {
    PopupAsk& ask = PopupAsk::Get();
    const uint64_t price = SkillGrowth::RuneSlotPrice(*BindedSkillData);
    // The rune is held by reference while the question is open, so the skill's rune list must not
    // be reallocated until it is answered. A failed purchase leaves the question open.
    const auto buy = [this, &ask, &rune] {
        if (!SkillGrowth::BuyRuneSlot(*BindedSkillData, rune)) return;
        ask.Close();
        ShowChange(rune);
    };
    ask.SetTitle(ToLocalizedString("popup_title_purchase_rune_slot"))
        .SetCotentText(Format(ToLocalizedString("popup_content_purchase_rune_slot"), NumberText(price, "N0")))
        .SetOnEventOK(buy, ToLocalizedString("ui_btn_yes"))
        .SetOnEventNO([&ask] { ask.Close(); }, ToLocalizedString("ui_btn_no"));
    PopupManager::Open(PopupType::Ask);
    ask.ShowCostRect(CurrencyType::GEM, price);
}

void PopupRune::ShowChange(const Rune& rune) {
    SkillGrowth::RefreshRedDots();
    ZTSound::PlaySingleSound("sfx_rune_equip");
    // The mark only pointed out the rune that was tapped to get here; it is dropped before the
    // redraw so that the redraw clears it.
    BindedRuneData = nullptr;
    UpdateView();
    // This has to follow UpdateView, which binds the places anew. Only equipped runes are bound to
    // a place, so a rune just taken off finds no match and plays no effect.
    for (RuneSlot* slot : runeSlots)
        if (slot->BindedData == &rune) slot->PlayEquipEffect();
    OnRunesChanged();
}
