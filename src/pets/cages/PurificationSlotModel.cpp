/*
 * Shows one purification slot and passes the player's clicks on to Purification. It keeps no copy
 * of the cage: Cage() looks it up anew by slotIndex, and UpdateView derives the whole display from
 * it on a tick while the slot is shown. A change made by a click therefore needs no redraw of its
 * own. The sale of a locked slot is left to the listeners of OnClickBuyPurificationSlot.
 */
#include "pets/cages/PurificationSlotModel.h"

#include <algorithm>

#include "ads/BuyForAd.h"
#include "analytics/AppEventButton.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "pets/cages/PetBox.h"
#include "pets/model/CageOpening.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/Online.h"
#include "ui/widgets/CurrencyButton.h"
#include "ui/widgets/Ticker.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PurificationSlotModel)

void PurificationSlotModel::Created() {
    slotButton->onClick += [this] { OnClickSlotModel(); };
    accelerateButton->onClick += [this] { OnClickAccelerate(); };
    skipButton->OnEventSubCurrency += [this](CurrencyButton&) { OnClickSkip(); };
    detailButton->onClick += [this] { OpenDetail(); };
    TickWhileShown(slotButton->node, [this] {
        if (GameHost::Initialized) UpdateView();
    });
}

Purification::Cage PurificationSlotModel::Cage() const { return PlayerDataManager::GetPurifyingSlot(slotIndex); }

// ---- What it shows

void PurificationSlotModel::UpdateView() {
    const Purification::Cage cage = Cage();
    // NONE stands for a slot without a cage, so the state UPDATE implies a cage and ShowCountdown
    // may dereference it.
    const CountDownState state = cage ? cage->State() : CountDownState::NONE;
    const bool isLocked = Purification::IsLocked(slotIndex);
    locked->SetActive(isLocked);
    empty->SetActive(!isLocked && !cage);
    main->SetActive(cage != nullptr);
    // OpenDetail relies on this: it shows the CageSpec, which a cage must have for the button to
    // appear.
    detailButton->node->SetActive(cage && cage->CageSpec() && cage->id != kStarterCageId);
    ShowAll(whileUpdate, state == CountDownState::UPDATE);
    ShowAll(whileExpire, state == CountDownState::EXPIRE);
    priceText->text = NumberText(Purification::SlotPrice(), "N0");
    if (cage) ShowCage(*cage);
    if (state == CountDownState::UPDATE) ShowCountdown(*cage);
}

void PurificationSlotModel::ShowCage(PetBoxItem& cage) {
    petBox->SetData(Cage());
    nameText->text = ToLocalizedString(Format("pet_box_name_{0}", cage.id));
    // Clears the mark on the cage itself, so the effect starts once for a new cage and not at
    // every tick.
    if (!std::exchange(cage.IsNew, false)) return;
    // Switching it off first makes the effect start over if it is still active from an earlier
    // cage.
    fxOnStart->SetActive(false);
    fxOnStart->SetActive(true);
}

void PurificationSlotModel::ShowCountdown(const PetBoxItem& cage) {
    remainedTime->text = Utils::GetClockText(cage.RemainedTime());
    // A share of 0.01 is drawn as 0.05, so the bar never looks empty.
    gaugeBar->SetValue(std::clamp(Purification::Proportion(cage), 0.05f, 1.f));
    skipButton->UpdateButton(Purification::GetPrice(cage));

    const bool mayWatch = Purification::CanWatchAd(cage);
    // Only the look changes: the button still takes clicks, and BuyForAd has an alert for that
    // case.
    accelerateButton->style = mayWatch ? "good" : "unaffordable";
    acclerateText->text = mayWatch ? ToLocalizedString("ui_skip_purification")
                                   : Format(ToLocalizedString("ui_time_reamained_for_watch_ad"),
                                            Utils::GetClockText(cage.RemainedTimeForAcclerate()));
}

// ---- What the player does

void PurificationSlotModel::OnClickSlotModel() {
    if (!Utils::NetWorkCheck(true)) return;
    if (Purification::IsLocked(slotIndex)) OnClickBuyPurificationSlot();
    else if (!Cage()) Announce::Alert("ui_select_pet_box_first");
    else if (Purification::Open(Cage())) {
        detailRoot->Close();
        TutorialManager::Teach(Dialogue::kTeam);
    }
    UpdateView();
}

void PurificationSlotModel::OnClickAccelerate() {
    const Purification::Cage cage = Cage();
    if (!cage) return;
    if (Purification::CanWatchAd(*cage)) {
        if (!Utils::NetWorkCheck(true)) return;
        // Also counts for an advertisement that fails or is closed early.
        AppEventDataContainer::LogButtonInteractionDetail("accelerate_purification", "pet", "cage");
    }
    // The functions hold the cage of this click, not the slot, so the reward goes to that cage
    // even if the slot has another by then.
    BuyForAd("accelerate_purification", {.available = [cage] { return Purification::CanWatchAd(*cage); },
                                         .grant = [cage] { Purification::AccleratePurify(*cage); },
                                         .unavailableAlert = "ui_watch_ad_failed_wait"});
}

void PurificationSlotModel::OnClickSkip() {
    // The tests run from left to right, so Cage() is known to be there before it is dereferenced.
    if (Utils::NetWorkCheck(true) && Cage() && Purification::ImmediatePurify(*Cage()))
        ZTSound::PlaySound("sfx_item_buy");
}

void PurificationSlotModel::OpenDetail() {
    if (detailRoot->IsOpen() || !Cage()) return;
    facts->Show(*Cage()->CageSpec());
    detailRoot->Open();
}
