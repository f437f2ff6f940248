/*
 * Lets the player choose gear or pets by stepping through kinds or areas, and starts the purchase
 * only with an accepted choice. An arrow leads to SetIndex, which redraws the picker and then
 * raises onChange, whereupon the package repaints its buy button. On a press the picks go to
 * Choose in the order of the pickers; a tap on a candidate opens its details.
 */
#include "shop/offers/ChoiceViews.h"

#include "core/Lists.h"
#include "data/Localize.h"
#include "pets/screens/PetAbilities.h"
#include "pets/screens/PetSlot.h"
#include "shop/model/Offers.h"
#include "shop/screens/PackageCells.h"
#include "shop/screens/PurchaseButton.h"
#include "shop/screens/ShopDetails.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SelectEquipmentRect)
COMPONENT(SelectAreaRect)
COMPONENT(EquipmentSpecialPackage)
COMPONENT(PetSpecialPackage)

template <class Cell>
static std::vector<Cell*> ShowCandidates(OfferPicker* picker, Cell* pattern, const std::vector<int32_t>& ids) {
    return BindCells(pattern, ids, [picker](Cell& cell, int32_t id) {
        cell.Init(id);
        // Set and not +=, as the cells are bound again with each choice and must report their new
        // id alone.
        cell.btn->onClick.Set([picker, id] { picker->onDetail(id); });
    });
}

// ---- The pickers

void OfferPicker::Created() {
    btnLeft->onClick += [this] { OnClickLeft(); };
    btnRight->onClick += [this] { OnClickRight(); };
}

void OfferPicker::SetIndex(int32_t to) {
    // Stored first, since ShowChoice and the listeners of onChange read it back.
    index = to;
    const bool chosen = index > 0;
    goList->SetActive(chosen);
    goNonSelect->SetActive(!chosen);
    kindIcon->node->SetActive(chosen);
    for (Button* arrow : {btnLeft, btnRight}) {
        // Stopped first, so that a repeated reset does not lay one throb over another.
        StopPulse(arrow->node);
        if (!chosen) Throb(arrow->node).Real();
    }
    if (chosen) ShowChoice();
    else txtName->text = "-";
    onChange();
}

int32_t SelectEquipmentRect::Choices() const { return Offers::kGearKinds; }

void SelectEquipmentRect::ShowChoice() {
    txtName->text = ToLocalizedString(Offers::GearKindKey(GetIndex()));
    const auto cells = ShowCandidates(this, choiceCell, Offers::GearOfKind(GetIndex()));
    // The icon is borrowed from the first cell, so the cells must be filled before.
    kindIcon->sprite = cells.empty() ? Sprite() : cells.front()->imgEqIcon->sprite;
}

int32_t SelectAreaRect::Choices() const { return Offers::kPetAreas; }

void SelectAreaRect::ShowChoice() {
    // Area 1 has the title bg_title_2, while its icon and pets go by 1.
    txtName->text = ToLocalizedString(Format("bg_title_{0}", GetIndex() + 1));
    kindIcon->sprite = GameResourceManager::GetRegionIcon(GetIndex());
    ShowCandidates(this, choiceCell, Offers::PetsOfArea(GetIndex()));
}

// ---- The views

void ChosenRewardPackage::Created() {
    SpecialPackageElement::Created();
    for (OfferPicker* picker : pickers) {
        picker->onChange += [this] { RefreshBuyBtnUI(); };
        picker->onDetail += [this](int32_t id) { ShowDetail(id); };
    }
}

void ChosenRewardPackage::UpdateView() {
    RefreshUI();
    // Each refresh drops the choices, and the onChange that this raises turns the button grey.
    for (OfferPicker* picker : pickers) picker->SetIndex(0);
}

void ChosenRewardPackage::OnClickBuy() {
    // A refusal from Choose ends the press here, before the purchase begins.
    if (Choose(Picks())) SpecialPackageElement::OnClickBuy();
}

std::vector<int32_t> ChosenRewardPackage::Picks() const {
    std::vector<int32_t> picks;
    for (const OfferPicker* picker : pickers) picks.push_back(picker->GetIndex());
    return picks;
}

// Until everything is chosen the button only looks grey: a press still works, and says what is missing.
void ChosenRewardPackage::RefreshBuyBtnUI() { buyLook->look = Contains(Picks(), 0) ? Look::Grey : Look::Normal; }

bool EquipmentSpecialPackage::Choose(const std::vector<int32_t>& picks) { return Offers::ChooseGear(picks); }

void EquipmentSpecialPackage::ShowDetail(int32_t id) { equipmentDetail->Init(id); }

bool PetSpecialPackage::Choose(const std::vector<int32_t>& picks) { return Offers::ChoosePets(picks); }

void PetSpecialPackage::ShowDetail(int32_t id) {
    // Built for this panel at the grade the offer names, whatever the player owns.
    const auto pet = std::make_shared<Pet>(id, Offers::kPickedGrade, 0);
    petIcon->SetData(pet);
    petName->text = pet->Name();
    abilities->Show(*pet);
    petDetail->Open();
}
