/*
 * Ties the skills tab together: four class boxes, the detail panel of a tapped skill and the panel
 * about a proficiency, of which opening one closes the other. UpdateView redraws the boxes from
 * the player's record and passes the refresh on to the detail panel while that is open. It runs on
 * a ticker while the tab is shown, after level-ups and after a reset. Which slot is marked is not
 * stored but asked of the detail panel.
 */
#include "skills/screens/SkillSettings.h"

#include <algorithm>

#include "core/GameEventManager.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "equipment/model/EquipmentRecords.h"
#include "skills/model/SkillGrowth.h"
#include "skills/model/SkillRecords.h"
#include "skills/screens/SkillDetailMiniPopup.h"
#include "skills/screens/SkillSetBoxUI.h"
#include "skills/screens/SkillSlot.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/Navigation.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/Ticker.h"
#include "ui/windows/PopupAsk.h"

COMPONENT(SkillSettings)

using Player = PlayerDataManager;

static std::vector<eWeaponClass> ClassesWornFirst() {
    using enum eWeaponClass;
    std::vector classes = {Greatsword, Bow, Dagger, Staff};
    // The second weapon goes first so that the first one ends up in front. With a Dagger as first
    // and a Bow as second weapon, the list becomes Bow, Greatsword, Dagger, Staff and then Dagger,
    // Bow, Greatsword, Staff. The partition is stable, so classes not worn keep their order.
    for (const auto& weapon : {Player::Weapon2(), Player::Weapon1()})
        if (weapon) std::ranges::stable_partition(classes, [&](eWeaponClass of) { return of == weapon->weaponClass; });
    return classes;
}

void SkillSettings::Created() {
    for (SkillSlot* slot : Slots()) slot->OnSlotClicked += [this](SkillSlot& tapped) { OnSlotClicked(tapped); };
    // The box is captured rather than its class, because a change of weapons can give the box
    // another class later.
    for (SkillSetBoxUI* box : skillBoxes)
        box->buttonInfo->onClick += [this, box] { OnClickInfo(box->bindedWeaponClass); };
    buttonReset->onClick += [this] { OnClickReset(); };
    // The panel can close in several ways, and this one handler clears the mark for all of them.
    miniPopup->onClosed += [this] { MarkChosenSlot(); };
    GameEventManager::RegisterEventHandler(GameEventManager::PlayerEvent::SkillLevelUp, this, [this](auto&) {
        // Several level-ups in one frame lead to a single redraw, and a hidden tab does none.
        if (Active()) OncePerFrame(this, "skills", [this] { UpdateView(); });
    });
    TickWhileShown(node, [this] { UpdateView(); });  // the fight behind the window earns proficiency and stones
}

void SkillSettings::UpdateView() {
    const std::vector<eWeaponClass> classes = ClassesWornFirst();
    // Happens once, on the first redraw: the preview starts with the class worn first, and later
    // changes of weapon do not replace the choice.
    if (SelectedClass == eWeaponClass::None) hero->ShowOwn(SelectedClass = classes.front());
    for (size_t i = 0; i < classes.size(); i++) skillBoxes.at(i)->UpdateBox(classes[i]);
    if (miniPopup->IsOpen()) miniPopup->UpdateView();
}

std::vector<SkillSlot*> SkillSettings::Slots() const {
    std::vector<SkillSlot*> slots;
    for (const SkillSetBoxUI* box : skillBoxes)
        slots.insert(slots.end(), box->skillSlots.begin(), box->skillSlots.end());
    return slots;
}

Navigation* SkillSettings::GetSkillSlot(int skillId) {
    // Slots have no skill before the first UpdateView, so an early call finds nothing and returns
    // null.
    for (SkillSlot* slot : Slots())
        if (slot->BindedData && slot->BindedData->id == skillId) return slot->node->Get<Navigation>();
    return nullptr;
}

void SkillSettings::MarkChosenSlot() {
    for (SkillSlot* slot : Slots()) slot->SetSelected(miniPopup->Shows(slot->BindedData));
}

void SkillSettings::OnSlotClicked(SkillSlot& slot) {
    // A tap on the skill already shown changes nothing and does not open the panel again.
    if (miniPopup->Shows(slot.BindedData)) return;
    infoRect->Close();
    miniPopup->SetSkillData(*slot.BindedData);
    miniPopup->Open();
    // Must follow Open, since Shows is false for a closed panel and no slot would be marked.
    MarkChosenSlot();
}

void SkillSettings::OnClickInfo(eWeaponClass weaponClass) {
    // Closing the detail panel also removes the mark from its slot, through the handler added in
    // Created.
    miniPopup->Close();
    infoRect->Show(weaponClass);
}

void SkillSettings::OnClickReset() {
    // Price and refund are read together before the question, so the player is shown the figures
    // of that moment. With no stones spent there is nothing to give back, and the question is not
    // asked.
    const uint64_t gems = SkillGrowth::ResetPrice(), stones = Player::GetSkillDataSet().SpentStones();
    if (stones == 0) return GameUIManager::ShowAlert("popup_skill_reset_fail");
    PopupAsk::AskFor({.title = ToLocalizedString("popup_ask_skill_reset_title"),
                      .content = Format(ToLocalizedString("popup_ask_skill_reset_content"), gems, stones),
                      .gems = gems,
                      .refundLabel = ToLocalizedString("ui_ask_desc_reset_skill_point"),
                      .refundIcon = GameResourceManager::GetCurrencyIcon(CurrencyType::SKILL_STONE),
                      .refund = stones,
                      .reset = [this] {
                          // The tab is redrawn whether or not the reset succeeded, and the result
                          // then goes back to the question.
                          const bool done = SkillGrowth::ResetAll();
                          UpdateView();
                          CvsInGame::RefreshUnlockSkill();  // level 1 is also given to skills that were not learned
                          return done;
                      }});
}
