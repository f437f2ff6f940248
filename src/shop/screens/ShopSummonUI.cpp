/*
 * Runs the pages for drawing: which are locked, which cage is on offer, and which buttons draw
 * again. The SelectGroup asks IsLocked about a page and calls ExplainLock when a locked one is
 * chosen, while UpdateView shows the same locks as signs. For pets, a change of cage runs
 * UpdateView, which leaves one buy button and fills the cage's details from its cell.
 */
#include "shop/screens/ShopSummonUI.h"

#include "cards/model/MonsterCardSystem.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "rules/TimingFormulas.h"
#include "shop/model/EquipmentDraws.h"
#include "shop/model/ProductBuy.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/TimePacks.h"
#include "shop/screens/CellProduct.h"
#include "shop/screens/ShopDetails.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(ProbabilityBtn)
COMPONENT(ShopSummonUI)
COMPONENT(ShopPetSummonUI)
COMPONENT(DrawAgainButtons)

void ProbabilityBtn::Created() {
    onClick += [this] { Resources::OpenAddress(ToLocalizedString(localKey)); };
}

void ProbabilityBtn::UpdateView() { node->SetActive(ToLocalizedString(localKey).starts_with("https://")); }

void ShopSummonUI::Created() {
    pages->IsLocked = IsLocked;
    pages->OnSelectLocked += ExplainLock;
    // Pages count from 1, so 0 means that none is chosen yet. A page that was already set is kept.
    if (pages->CurrentSelectedTabIndex == 0) ForceMoveTab(kGear);
}

void ShopSummonUI::UpdateView() {
    cardSummonLock->SetActive(IsLocked(kCards));
    petSummonLock->SetActive(IsLocked(kPets));
    oddsPage->UpdateView();
    eqFree->SetActive(Utils::IsLessonDrawLeft());
}

void ShopSummonUI::ForceMoveTab(int page) { pages->ForceMove(page); }

bool ShopSummonUI::IsLocked(int page) {
    if (page == kCards) return !PlayerDataManager::GetOption().monsterCardOpened;
    // Any page other than cards and pets, such as gear, comes out as not locked.
    return page == kPets && TimePacks::PetPackStage() == ePetPackStage::Close;
}

void ShopSummonUI::ExplainLock(int page) {
    if (page == kCards) GameUIManager::ShowUnlockStageAlert(int64_t(MonsterCardSystem::FirstRewardStage()));
    else GameUIManager::ShowUnlockStageAlert(Utils::GetPetUnlockStage() + 1);
}

// ---- Pets

void ShopPetSummonUI::Created() {
    // The first cage is chosen before the listener is attached, so this move does not call
    // UpdateView.
    cages->ForceMove(1);
    cages->OnEventChangeIndex += [this] { UpdateView(); };
}

void ShopPetSummonUI::UpdateView() {
    CellProduct& chosen = CurSelectedProduct();
    for (CellProduct* cell : buttonProducts) cell->node->SetActive(cell == &chosen);
    // The effects add up: with the second cage chosen, the first two are on and the rest are off.
    for (int i = 0; Node * fx : fxByGrade) fx->SetActive(i++ < cages->CurrentSelectedTabIndex);
    // Init reads the row again and writes the price. It comes before cageInfo, which finds the
    // cage through this cell's Spec().
    chosen.Init(chosen.id);
    cageInfo->Init(chosen);
}

CellProduct& ShopPetSummonUI::CurSelectedProduct() const {
    // Tabs count from 1 and the list from 0, so the buttons must stand in the order of the tabs;
    // at() throws if one is missing.
    return *buttonProducts.at(size_t(cages->CurrentSelectedTabIndex - 1));
}

// ---- Drawing again

// The largest draw takes the place of the smallest once the player can pay for it.
void DrawAgainButtons::Created() {
    for (int n = 1; CurrencyButton * button : drawAgain) {
        // The first button takes the row "eqDraw1", the second "eqDraw2" and so on, so the list
        // has to run from the smallest draw to the largest.
        const ShopSpecData* draw = SpecDataManager::GetShoptSpecData(Format("eqDraw{0}", n++));
        button->node->SetActive(draw != nullptr);
        if (!draw) continue;
        button->UpdateButton(uint64_t(draw->GetPriceValue()));
        button->UpdateButtonText(Format(ToLocalizedString("shop_draw"), draw->GetRewardCheck()));
        button->OnEventSubCurrency += [pid = draw->pid](CurrencyButton&) { Utils::ProductBuy(pid, ""); };
    }
    CurrencyButton *smallest = drawAgain.front(), *largest = drawAgain.back();
    // A largest button without a row was hidden above and must not displace the smallest. The
    // state is read only now, after UpdateButton has been given the price. Of three buttons with
    // rows, the first two or the last two stay.
    const bool canPayLargest = largest->node->ActiveSelf() && largest->ButtonState() == CommonButton::State::Enabled;
    (canPayLargest ? smallest : largest)->node->SetActive(false);
    if (Utils::IsLessonDrawLeft()) smallest->node->SetActive(false);  // it would be the free one, not this
}
