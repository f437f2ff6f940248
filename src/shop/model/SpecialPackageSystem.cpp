/*
 * Carries special offers from their start to their end. The records belong to the player's data,
 * and the two lists share those objects, sorted into running and ended. RefreshData builds the
 * lists after a load; a request then travels as an event to OnEnrollPackageEvent, which adds to
 * the running ones. ActiveExpiredCheck and ClaimReward move a record to the ended ones, where it
 * blocks another start, and Forget takes it out of everything.
 */
#include "shop/model/SpecialPackageSystem.h"

#include "core/GameEventManager.h"
#include "core/Lists.h"
#include "core/Timer.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/Offers.h"
#include "shop/model/ShopRecords.h"

using OfferEvent = GameEventManager::SpecialPacakgeEvent;
using Offers::HistoryOf;

static bool HasEnded(const SpecialPackageHistory& history) {
    // An offer can end with time left and unbought, once Offers reports its kind as reached.
    return history.IsExpired() || Offers::IsReached(Offers::KindOf(history._id));
}

void SpecialPackageSystem::InitializeSystem(Mortal* host) {
    // The lists are filled before the handler listens, so the first request is already checked
    // against the saved offers.
    RefreshData();
    GameEventManager::RegisterEventHandler(OfferEvent::Enroll, host, [](const GameEvent& event) {
        OnEnrollPackageEvent(event.Get<SpecialPackageType>());
    });
}

void SpecialPackageSystem::RefreshData() {
    CurrentActivated = Expired = {};
    for (const auto& history : PlayerDataManager::GetGamePlayData().specialPackageHistories) {
        const ShopSpecData* product = SpecDataManager::GetShoptSpecData(history->_id);
        // A record whose product has left the table joins neither list, but stays in the player's
        // data.
        if (!product) continue;
        // Must come before HasEnded: the running time is not saved, and with 0 seconds a loaded
        // offer would count as over.
        history->Init(product->ad_timer);
        (HasEnded(*history) ? Expired : CurrentActivated).push_back(history);
    }
}

// ---- An offer's life

void SpecialPackageSystem::Request(SpecialPackageType type) { GameEventManager::SendEvent(OfferEvent::Enroll, type); }

void SpecialPackageSystem::OnEnrollPackageEvent(SpecialPackageType type) {
    auto history = HistoryOf(type);
    // A type without a record yields null, which matches nothing in the lists.
    if (Contains(CurrentActivated, history) || Contains(Expired, history) || !Offers::IsLive(type)) return;

    // One that is brought back keeps its record, and with that the count of its returns.
    const ShopSpecData& product = *Offers::ProductOf(type);
    // The 0 is a placeholder; start and running time are set below for new and returning records
    // alike.
    if (!history) history = std::make_shared<SpecialPackageHistory>(product.pid, Timer::Time(), 0);
    history->invokedDateTimeStr = Timer::TimeString();
    history->Init(product.ad_timer);
    // Asked before this record joins the running list, so it cannot find itself. Of two offers
    // started together the first finds None and is marked, and the second finds the first and is
    // not.
    history->untold = Untold() == SpecialPackageType::None;  // of those that start together one opens its window
    PlayerDataManager::GetGamePlayData().AddSpecialPackageHistory(history);
    CurrentActivated.push_back(history);

    // Sent once record and list hold the offer, so that a handler can find it.
    GameEventManager::SendEvent(OfferEvent::Update);
    OnHistoryUpdated();
}

// Goes by the order of starting. An ended offer that the sweep has not moved yet is passed over,
// so it cannot hold back the next window.
SpecialPackageType SpecialPackageSystem::Untold() {
    for (const auto& offer : CurrentActivated)
        if (offer->untold && !HasEnded(*offer)) return Offers::KindOf(offer->_id);
    return SpecialPackageType::None;
}

void SpecialPackageSystem::ActiveExpiredCheck() {
    // The predicate also files the record under Expired. That works because std::erase_if asks
    // once per element, so none is filed twice.
    const auto moved = std::erase_if(CurrentActivated, [](const auto& history) {
        const bool ended = HasEnded(*history);
        if (ended) Expired.push_back(history);
        return ended;
    });
    if (moved > 0) OnHistoryUpdated();
}

void SpecialPackageSystem::ClaimReward(SpecialPackageType type) {
    const auto history = HistoryOf(type);
    if (!history) return;
    // This flag is saved, so RefreshData puts the offer among the ended ones after the next load
    // too.
    history->interacted = true;
    std::erase(CurrentActivated, history);
    // The sweep may have moved it here already, if the time ran out while the player paid.
    AddUnique(Expired, history);
    GameEventManager::SendEvent(OfferEvent::Update);
    OnHistoryUpdated();
}

void SpecialPackageSystem::Forget(SpecialPackageType type) {
    // This pointer keeps the record alive after both lists let go, so its id can still be read
    // below. Nothing is sent to listeners.
    const auto history = HistoryOf(type);
    if (!history) return;
    std::erase(CurrentActivated, history);
    std::erase(Expired, history);
    PlayerDataManager::GetGamePlayData().RemoveSpecialPackageHistory(history->_id);
}

bool SpecialPackageSystem::IsRunning(SpecialPackageType type) {
    const auto history = FindBy(CurrentActivated, &SpecialPackageHistory::_id, ShopSpecData::GetPID(type));
    // Time may have run out since the last sweep, so being in the list is not enough.
    return history && !HasEnded(*history);
}

bool SpecialPackageSystem::IsSpecialPackagePurchased(SpecialPackageType type) {
    const auto history = HistoryOf(type);
    return history && history->interacted;
}

bool SpecialPackageSystem::IsSpecialPackageExpired(SpecialPackageType type) {
    const auto history = HistoryOf(type);
    return history && HasEnded(*history);
}

// ---- The ladder of starter packs

SpecialPackageType SpecialPackageSystem::StarterPack(int number) {
    // Relies on the starter packs having consecutive values in the enum; number 3 is StarterPack1
    // plus 2.
    return SpecialPackageType(int(SpecialPackageType::StarterPack1) + number - 1);
}

int SpecialPackageSystem::GetLastestStarterPackId() {
    // With 5 packs this is 3. On equal starts the lower number stays.
    int latest = (kStarterPacks + 1) / 2;
    DateTime latestStart;
    for (int number = 1; number <= kStarterPacks; number++)
        if (const auto history = HistoryOf(StarterPack(number)); history && history->InvokedDateTime() > latestStart) {
            latest = number;
            latestStart = history->InvokedDateTime();
        }
    return latest;
}

// Packs never offered come first, then those offered but not bought. From 2, with 3 made and 4
// not, the answer is 4; with 3, 4 and 5 all made and only 3 bought, it is 4 again. From 5 nothing
// is left.
int SpecialPackageSystem::GetUpperStarterPack(int from) {
    for (int number = from + 1; number <= kStarterPacks; number++)
        if (!HistoryOf(StarterPack(number))) return number;
    for (int number = from + 1; number <= kStarterPacks; number++)
        if (!IsSpecialPackagePurchased(StarterPack(number))) return number;
    return kNoStarterPack;
}

// Takes the nearest pack below that was never offered and, unlike the way up, does not return to
// unbought ones.
int SpecialPackageSystem::GetLowerStarterPack(int from) {
    for (int number = from - 1; number >= 1; number--)
        if (!HistoryOf(StarterPack(number))) return number;
    return kNoStarterPack;
}
