/*
 * Takes a cage from being held, with slot index 0, through a countdown in a slot to its opening.
 * StartPurifty assigns the slot and the end time, and the time left follows from that end, so
 * hastening and finishing merely move it earlier. Each change to a countdown then refreshes the
 * countdown system and tells the listeners. The cage's state guards the steps: WAIT to start,
 * UPDATE to hasten or pay, EXPIRE to open.
 */
#include "pets/model/Purification.h"

#include <algorithm>

#include "analytics/AppEventButton.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/CageOpening.h"
#include "pets/model/CountDownSystem.h"
#include "rules/Hastening.h"
#include "rules/Price.h"

namespace Purification {
namespace {

using Player = PlayerDataManager;

// A negative option is raised to 0 before the cast, as -1 would otherwise wrap to an enormous
// unsigned price.
uint64_t GemOption(const std::string& key) { return uint64_t(std::max(SpecDataManager::GetOptionValue(key), 0)); }

// The countdown system is brought up to date first, so listeners that read it see the new state.
void Changed() {
    CountDownSystem::UpdateSystem();
    OnChanged();
}

void CountButton(std::string_view button) { AppEventDataContainer::LogButtonInteractionDetail(button, "pet", "cage"); }

// The end may land in the past: with 600 seconds left and a step of 1800 it lies 1200 seconds
// back.
void Shorten(PetBoxItem& cage) {
    const int seconds = SpecDataManager::GetOptionValue("PURIFICATION_ACCERERATE_SEC");
    cage.targetDateTimeString = cage.TargetDateTime().AddSeconds(-seconds).Text();
    Changed();
}

// Tells nobody, because it also runs as the purchase inside Pay; callers follow it with Changed.
void Finish(PetBoxItem& cage) { cage.targetDateTimeString = Timer::TimeString(); }

// A held cage has no countdown to change before it takes a slot. False: none is free.
bool TakeSlot(PetBoxItem& cage) { return cage.State() != CountDownState::WAIT || StartPurifty(cage); }

}  // namespace

std::vector<Cage> HeldCages() {
    std::vector<Cage> held = Player::GetAllPetBoxes();
    // Cages without a spec are dropped here because the sort below reads the spec's grade.
    std::erase_if(held, [](const Cage& cage) { return cage->slotIndex != 0 || !cage->CageSpec(); });
    // Pairs compare the starter flag before the grade, in descending order: grades 1 and 3 and a
    // starter cage come out as starter, 3, 1. Equal cages keep the player's order.
    std::ranges::stable_sort(held, std::greater(), [](const Cage& cage) {
        return std::pair(cage->id == kStarterCageId, cage->CageSpec()->grade);  // whoever called for help comes first
    });
    return held;
}

// ---- The second slot

bool IsLocked(int slot) { return slot > Player::GetPetPurificationSlotCapacity(); }

uint64_t SlotPrice() { return GemOption("PURIFIACTION_SLOT_PRICE"); }

// The slot is added by Pay as the thing bought. No countdown has moved, so only the listeners are
// told.
bool BuySlot() {
    if (!IsLocked(kSlots) || SlotPrice() == 0) return false;
    if (!Pay({CurrencyType::GEM, SlotPrice(), "popup_pet", "buy_purification_slot"}, Player::TryAddSlotCapacity))
        return false;
    OnChanged();
    return true;
}

// ---- The countdown

bool StartPurifty(PetBoxItem& cage) {
    // The spec is required because it supplies the duration.
    if (cage.State() != CountDownState::WAIT || !cage.CageSpec()) return false;
    const int slot = Player::GetAvailablePurificationSlotIndex();
    if (slot < 0) {
        Announce::Alert("purification_failed_lack_capacity");
    } else {
        cage.IsNew = true;
        cage.targetDateTimeString = Timer::Time().AddSeconds(cage.CageSpec()->GetTime()).Text();
        cage.slotIndex = slot;
        GameHost::SetNotification(CountDownSystem::FreeDot(slot), false);
    }
    // Also reached when no slot was free, so the attempt is counted as a button press either way.
    Changed();
    CountButton("start_purification");
    return slot > 0;
}

// With 900 of 3600 seconds left this gives 0.75. A cage without a spec or a duration counts as
// done, which also avoids dividing by zero.
float Proportion(const PetBoxItem& cage) {
    const int total = cage.CageSpec() ? cage.CageSpec()->GetTime() : 0;
    return total > 0 ? 1 - float(cage.RemainedTime().TotalSeconds()) / float(total) : 1;
}

bool CanWatchAd(const PetBoxItem& cage) { return Hastening::CanWatchAd(cage.lastAccleratedTimeString); }

void AccleratePurify(PetBoxItem& cage) {
    if (cage.State() != CountDownState::UPDATE) return;
    // Stored before Shorten, which notifies the listeners: those that ask CanWatchAd must already
    // see the new time.
    cage.lastAccleratedTimeString =
        Hastening::NextAdTime(SpecDataManager::GetOptionValue("PET_BOX_ACCELERATE_INTERVAL"));
    Shorten(cage);
}

void AccelerateFree(PetBoxItem& cage) {
    if (!TakeSlot(cage)) return;
    Shorten(cage);
    CountButton("accelerate_purification");
}

// Units for the time left, multiplied by the gems for each: 12 units at 5 gems cost 60.
uint64_t GetPrice(const PetBoxItem& cage) {
    constexpr int kMostUnits = 100;
    return uint64_t(Hastening::PriceUnits(cage.RemainedTime(), kMostUnits)) * GemOption("PURIFICATION_IMMEDIATELY");
}

bool ImmediatePurify(PetBoxItem& cage) {
    if (cage.State() != CountDownState::UPDATE || GetPrice(cage) == 0) return false;
    const Price price{CurrencyType::GEM, GetPrice(cage), "popup_pet", "immediate_purification", TextKey::kCannotAfford};
    if (!Pay(price, [&] { Finish(cage); })) return false;
    Changed();
    CountButton("skip_purification");
    return true;
}

void FinishFree(PetBoxItem& cage) {
    if (!TakeSlot(cage)) return;
    Finish(cage);
    Changed();
    CountButton("skip_purification");
}

// The pointer is taken by value, so the cage stays alive and its slot index can still be read
// after opening, even if the player's list lets go of it.
bool Open(Cage cage) {
    if (!Contains(Player::GetAllPetBoxes(), cage)) return false;
    if (cage->State() != CountDownState::EXPIRE) {
        Announce::Alert("pet_box_state_time_remained");
        return false;
    }
    Utils::OpenPurifiedCage(cage);
    GameHost::SetNotification(CountDownSystem::ReadyDot(cage->slotIndex), false);
    return true;
}

}  // namespace Purification
