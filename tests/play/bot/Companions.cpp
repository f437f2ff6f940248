// Pets and monster cards: open and summon what there is, merge, and field the finest of different kinds.
#include <ranges>
#include <set>

#include "Chores.h"
#include "cards/model/CardDeck.h"
#include "cards/model/CardOptions.h"
#include "cards/model/CardSummon.h"
#include "cards/model/CardUpgrade.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "pets/model/PetMileage.h"
#include "pets/model/PetQuestSystem.h"
#include "pets/model/PetTeam.h"
#include "pets/model/PetUpgrade.h"
#include "pets/model/Purification.h"

namespace {

using Player = PlayerDataManager;

// The finest of each kind, the finest first.
template <class Ptr, class Kind, class Rank>
std::vector<Ptr> Finest(std::vector<Ptr> all, Kind kind, Rank rank) {
    std::ranges::stable_sort(all, std::greater(), rank);
    std::set<int> seen;
    std::erase_if(all, [&](const Ptr& one) { return !seen.insert(std::invoke(kind, one)).second; });
    return all;
}

void Purify() {
    for (int slot = 1; slot <= Purification::kSlots; slot++)
        if (const auto cage = Player::GetPurifyingSlot(slot); cage && cage->State() == CountDownState::EXPIRE)
            Purification::Open(cage);
    for (const auto& cage : Purification::HeldCages())
        if (Player::GetAvailablePurificationSlotIndex() != -1) Purification::StartPurifty(*cage);
}

void FieldPets(int preset) {
    auto team = Finest(Player::GetAllPets(), &Pet::id, &Pet::grade);
    const auto openSlots = std::ranges::count(Player::GetEquipSlots(), false, &PetEquipSlot::Locked);
    team.resize(std::min(team.size(), size_t(openSlots)));
    if (std::ranges::is_permutation(team, Player::GetEquippedPetDatas(preset))) return;
    for (const auto& pet : Player::GetEquippedPetDatas(preset)) Pets::UnEquip(*pet, preset);
    for (int slot = 1; const auto& pet : team) Pets::Equip(*pet, slot++, preset);
}

void SendPetsOut() {
    if (PetQuestSystem::CompletedExist()) PetQuestSystem::ClaimAll();
    if (PetQuestSystem::AvailableExist()) PetQuestSystem::StartAll();
}

bool SummonCards() {
    bool summoned = false;
    for (const MonsterCardPack& pack : CardOptions::Packs())
        for (const int size : {2, 1, 0})
            while (Chores::Balance(pack.currencyType) >= Cards::SummonCost(pack, size))
                summoned = !Cards::SummonMonsterCard(pack, size).empty();
    return (Cards::CanClaimMileage() && Cards::ClaimMileage()) || summoned;
}

void FieldCards(int preset) {
    auto deck = Finest(Player::GetMonsterCards(), &MonsterCard::monsterType,
                       [](const Cards::CardPtr& card) { return std::pair(card->grade, card->star); });
    const auto leader = std::ranges::find_if(deck, &MonsterCard::IsLeaderCard);
    if (leader != deck.end()) std::rotate(deck.begin(), leader, leader + 1);
    auto next = deck.begin();
    for (const MonsterCardSlot& slot : Player::GetMonsterCardSlots()) {
        if (slot.Locked() || next == deck.end()) continue;
        if (Cards::CardIn(slot.slotIndex, preset) != *next) Player::TryEquipMonsterCard(**next, slot.slotIndex, preset);
        next++;
    }
}

}  // namespace

void Chores::TendPets() {
    if (!Player::GetOption().petOpened) return;
    const int preset = Player::GetSelectedPetPresetId();
    Purify();
    if (Pets::CanClaimMileage()) Pets::ClaimMileage();
    Pets::AutoUpgrade(Pets::kAllRegions, preset);
    FieldPets(preset);
    if (Player::GetOption().petQuestOpened()) SendPetsOut();
}

void Chores::TendCards() {
    if (!Player::GetOption().monsterCardOpened) return;
    const int preset = Player::GetSelectedMonsterCardPresetId();
    if (SummonCards()) Cards::AutoUpgrade({}, preset);
    Cards::CheckMonsterCardSlots();
    FieldCards(preset);
}
