// The far advanced record of the tests, filled up and with everything put on.
#include <set>

#include "Bench.h"
#include "cards/model/CardDeck.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/platform/Loop.h"
#include "engine/script/Script.h"
#include "equipment/model/Wearing.h"
#include "events/model/SeasonRecords.h"
#include "pets/model/PetTeam.h"
#include "play/AdvancedRecord.h"
#include "stage/hud/CvsInGame.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

// Tops the bag up from what it already holds, so i counts on from the pieces of the script's
// record. The three cycles share no factor and combine differently for 1140 pieces: i = 25 gives
// EquipmentItem(2, 1, 0) at level 7.
void FillBag() {
    EquipmentInventory& bag = Player::GetEquipmentInventory();
    for (int i = int(bag.itemList.size()); i < EquipmentInventory::Capacity; i++) {
        const auto weapon = std::make_shared<EquipmentItem>(1 + i % 12, 1 + i % 5, 0);
        weapon->SetLevel(1 + i % 19);
        bag.Add(weapon);
    }
}

// The three numbers repeat after 90 cards, so the collection has many duplicates. A record that
// already has 600 cards gets none.
void FillCards() {
    constexpr int kCards = 600;
    for (int i = int(Player::GetMonsterCards().size()); i < kCards; i++)
        Player::AddMonsterCard(std::make_shared<MonsterCard>(1 + i % 18, 1 + i % 5, 1 + i % 3), "", "");
}

void FieldPets() {
    const int preset = Player::GetSelectedPetPresetId();
    int slot = 1;
    // Slots count from 1. The slot advances only when Equip returns true, so a refused pet leaves
    // its place to the next one.
    for (const Pets::PetPtr& pet : Pets::Listed(Pets::kAllRegions, preset))
        if (slot <= int(Player::GetEquipSlots().size()) && Pets::Equip(*pet, slot, preset)) slot++;
}

void FieldCards() {
    const int preset = Player::GetSelectedMonsterCardPresetId();
    std::set<int> fielded;
    // The size is tested before the insertion, so nothing more is inserted once the slots are
    // full. A second card of a type is passed over. The set has already grown when the card is put
    // on, which makes its size the slot number, beginning with 1.
    for (const Cards::CardPtr& card : Cards::Sort({}, preset))
        if (fielded.size() < Player::GetMonsterCardSlots().size() && fielded.insert(card->monsterType).second)
            Player::TryEquipMonsterCard(*card, int(fielded.size()), preset);
    Cards::ChangePreset(preset);
}

}  // namespace

// The order matters: the script's record comes first, the bag and the cards are topped up from it,
// and only then is anything put on, so that the choice is made from the full collection.
void Bench::MakeLateRecord() {
    Player::GetGamePlayData().returningCount = 20;
    Player::GetDynamicSeasonEventData().IsShowAlert = true;
    Script::Run(AdvancedRecord());
    FillBag();
    FillCards();
    Equipment::AutoEquip();
    FieldPets();
    FieldCards();
    CvsInGame::_auto = true;
    Loop::Run(2);
    CloseWindows();
    // Stops the run here, because a half empty team would make the battle that is measured
    // lighter.
    if (Player::GetCurrentEquippedPetDatas().size() < Player::GetEquipSlots().size() ||
        Player::GetCurrentEquippedMonsterCardDatas().size() < Player::GetMonsterCardSlots().size())
        throw std::runtime_error("the late record has an empty slot for a pet or a card");
}

// Rewards wait in a queue, and offers come a second after the last window.
void Bench::CloseWindows() {
    // Tests again after each 1.1 seconds, so a window that opened meanwhile is closed by the next
    // pass. Returns at once if none is open.
    for (; PopupManager::IsAnyOpened(); Loop::Run(1.1)) PopupManager::CloseAll();
}
