/*
 * Shows the step whose tab is chosen and sells that step's product. A change of tab or the end of
 * a purchase leads to UpdateView, which parses the step's reward lists afresh and hands one to
 * each slot. A slot with alternatives keeps the page the player turned to, and SavePage passes
 * that page on when a purchase starts.
 */
#include "shop/packages/StepUpPackageUI.h"

#include <algorithm>

#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "shop/model/IAPManager.h"
#include "shop/model/OfferGrants.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/StepUp.h"
#include "shop/store/VipTag.h"
#include "ui/rewards/CellReward.h"
#include "ui/widgets/SelectGroup.h"

COMPONENT(StepUpPackageElement)
COMPONENT(StepUpPackageUI)

// ---- One reward

void StepUpPackageElement::Created() {
    buttonLeft->onClick += [this] { Turn(-1); };
    buttonRight->onClick += [this] { Turn(1); };
}

void StepUpPackageElement::SetRewards(std::vector<RewardData> alternatives, bool isBonus) {
    rewards = std::move(alternatives);
    node->SetActive(!rewards.empty());
    if (rewards.empty()) return;
    for (Button* arrow : {buttonLeft, buttonRight}) arrow->node->SetActive(Selected());
    bonusTag->SetActive(isBonus);
    page = 0;
    // Turning by no pages draws the page just reset to 0 by the same path as the arrows.
    Turn(0);
}

void StepUpPackageElement::Turn(int32_t pages) {
    const auto count = int32_t(rewards.size());
    // Adding count keeps the sum from going negative: one back from page 0 of 3 gives (0 - 1 + 3)
    // % 3 = 2. The list must not be empty here, and SetRewards returns before turning when it is.
    page = (page + pages + count) % count;
    const RewardData& reward = rewards[size_t(page)];
    cell->Init(reward, false, false, true);
    const std::string kind = StepUp::KindKey(reward);
    cell->txtName->node->SetActive(!kind.empty());
    if (!kind.empty()) cell->txtName->text = ToLocalizedString(kind);
}

// ---- The package

void StepUpPackageUI::Created() {
    CellProduct::Created();
    steps->OnEventChangeIndex += [this] { UpdateView(); };
    OnStartBuy = [this] { return SavePage(); };
    OnEndBuy = [this] { UpdateView(); };
}

// Next can lie past the last step, so the move is held to the last tab.
void StepUpPackageUI::Shown() { steps->ForceMove(std::min(StepUp::Next(), StepUp::kSteps)); }

int32_t StepUpPackageUI::Step() const { return steps->CurrentSelectedTabIndex; }

void StepUpPackageUI::UpdateView() {
    constexpr size_t kBonusSlot = 2;
    auto lists = Utils::ParseStepUpPackageReward(Step(), Utils::kEveryChoice);
    if (StepUp::Next() > StepUp::kSteps || !lists) return node->SetActive(false);

    Init(StepUp::ProductId(Step()));
    // A step may list fewer rewards than there are slots. The lists added here are empty, and
    // SetRewards hides a slot that gets one.
    lists->resize(slots.size());
    for (size_t i = 0; i < slots.size(); i++) slots[i]->SetRewards((*lists)[i], i == kBonusSlot);

    buyLook->look = StepUp::CanPurchase(Step()) ? Look::Normal : Look::Grey;
    buyLook->node->SetActive(!StepUp::IsAlreadyPurchased(Step()));
    goPurchased->SetActive(StepUp::IsAlreadyPurchased(Step()));
    for (size_t i = 0; i < checkIcons.size(); i++) {
        // Steps count from 1 and the icons from 0, so checkIcons[0] belongs to step 1.
        const bool bought = StepUp::IsAlreadyPurchased(int32_t(i) + 1);
        checkIcons[i]->SetActive(bought);
        labels.at(i)->SetActive(!bought);
    }
}

void StepUpPackageUI::PriceSettings() {
    CellProduct::PriceSettings();
    const auto before = Spec() ? IAPManager::GetPriceBeforeDiscount(Spec()->pid, StepUp::kDiscount) : std::nullopt;
    txtPriceBeforeDiscount->node->SetActive(before.has_value());
    txtPriceBeforeDiscount->text = before.value_or("");
}

bool StepUpPackageUI::SavePage() {
    // The purchase takes a single choice, the page of the first slot with more than one
    // alternative. Without such a slot it gets no value, not page 0.
    const auto choice = std::ranges::find_if(slots, &StepUpPackageElement::Selected);
    return StepUp::PrepareToBuy(Step(), choice != slots.end() ? std::optional((*choice)->Page()) : std::nullopt);
}
