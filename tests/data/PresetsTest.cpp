/*
 * Checks the equipment, pet and monster card presets: what a slot accepts, what pushes something
 * else out, and what is left after a restart. The Gain helpers create a thing, hand it to the
 * player and return the shared pointer, so tests can compare by identity or uid. SaveAndRestart
 * loads the state anew, which is why later checks go by uid, id or slot and not by the old
 * pointers.
 */
#include "PlayerTest.h"

class Presets : public PlayerTest {
protected:
    static constexpr int kBow = 4, kHelmet = 13;  // series

    static auto GainItem(int series) {
        const auto item = std::make_shared<EquipmentItem>(series, 1, 0);
        Player::GetEquipmentInventory().Add(item);
        return item;
    }
    static auto GainPet(int id) {
        const auto pet = std::make_shared<Pet>(id, 1, 0);
        Player::AddPet(pet, "", "");
        return pet;
    }
    static auto GainCard(int type) {
        const auto card = std::make_shared<MonsterCard>(type, 1, 1);
        Player::AddMonsterCard(card, "", "");
        return card;
    }
    void SaveAndRestart() {
        Player::Save();
        Restart();
    }
};

TEST_F(Presets, AGameThatEndedInTheMasterDungeonReturnsToThePlayersOwn) {
    const int bow = GainItem(kBow)->uid, helmet = GainItem(kHelmet)->uid;
    // Slot 0 is empty on purpose, and 4711 is the uid of no item in the bag. The restart has to
    // turn the unknown uid into 0 but leave slot 0 empty, because the bow in the second slot
    // already is a weapon.
    Player::GetPreset(2)->equippedItemUIDs = {0, bow, helmet, 4711};
    Player::GetGamePlayData().lastEquippedEquipmentPresetId = 2;
    // Preset 5 belongs to the dungeon for equipment and pets. Equipment goes back to the
    // remembered id 2, pets to 1. Card preset 9 does not exist, so choosing it must leave 3
    // selected.
    Player::SetPreset(5);
    Player::SetPetPreset(5);
    Player::SetMonsterCardPreset(3);
    Player::SetMonsterCardPreset(9);
    SaveAndRestart();
    EXPECT_EQ(Player::GetSelectedPresetId(), 2);
    EXPECT_EQ(Player::GetSelectedPetPresetId(), 1);
    EXPECT_EQ(Player::GetSelectedMonsterCardPresetId(), 3);
    EXPECT_FALSE(Player::GetPreset(5)->activated);
    EXPECT_EQ(Player::GetCurrentPreset()->equippedItemUIDs, (std::array<int32_t, 7>{0, bow, helmet}));
    EXPECT_FALSE(Player::Weapon1());
    EXPECT_EQ(Player::Weapon2()->uid, bow);
    EXPECT_EQ(Player::Helmet()->uid, helmet);
}

TEST_F(Presets, APresetWithoutWeaponsGetsTheFirstOneAndABagWithoutAnyThatOfANewPlayer) {
    const int sword = Player::Weapon1()->uid;
    // Preset 3 holds no weapon, so loading has to put the first one of the bag into it.
    Player::SetPreset(3);
    SaveAndRestart();
    EXPECT_EQ(Player::Weapon1()->uid, sword);

    Player::GetEquipmentInventory().itemList.clear();
    SaveAndRestart();
    ASSERT_TRUE(Player::Weapon1());
    EXPECT_EQ(Player::Weapon1()->id, 1);
}

TEST_F(Presets, ArmourIsCopiedWithoutTheWeaponsAndAnItemLeavesAllPresets) {
    const auto helmet = GainItem(kHelmet);
    Player::TryEquipItemToPreset(*helmet, 2, 1);
    // Copies from preset 1 to 2, after which the helmet is in both, while the weapon of preset 1
    // stays behind.
    Player::CopyPresetArmors(1, 2);
    EXPECT_TRUE(Player::IsEquippedOnPreset(helmet.get(), 2));
    EXPECT_FALSE(Player::IsEquippedOnPreset(Player::Weapon1().get(), 2));
    EXPECT_EQ(Player::GetUIDEquippedPreset(helmet->uid).size(), 2u);
    Player::UnEquipFromAllPreset(helmet->uid);
    EXPECT_FALSE(Player::IsEquippedItem(helmet->uid));
    EXPECT_THROW(Player::CopyPresetArmors(1, 8), std::out_of_range);
}

TEST_F(Presets, APresetHoldsOnePetOfAKind) {
    const auto cat = GainPet(1), twin = GainPet(1), dog = GainPet(2);  // three pets open the second slot
    EXPECT_TRUE(Player::TryEquipPet(*cat, 2, 1));
    // The twin is refused because a pet of its kind sits in the other slot. It could only take
    // that slot over, so the index offered for it is 2, while the dog is offered the free 1.
    EXPECT_FALSE(Player::TryEquipPet(*twin, 1, 1));
    EXPECT_EQ(Player::GetEquipablePetSlotIndex(1, dog->id), 1);
    EXPECT_EQ(Player::GetEquipablePetSlotIndex(1, twin->id), 2);
    EXPECT_FALSE(Player::IsEquippedPet(*cat));

    // The cat moves from slot 2 to 1 and frees slot 2. The dog then replaces it, so the cat is in
    // neither slot and the twin may enter.
    Player::TryEquipPet(*cat, 1, 1);
    Player::TryEquipPet(*dog, 1, 1);
    EXPECT_FALSE(cat->IsEquipped(1));
    Player::TryEquipPet(*twin, 2, 1);
    EXPECT_EQ(Player::GetCurrentEquippedPetDatas(), (std::vector{dog, twin}));
    // Both slots hold other kinds, so there is no slot to suggest for a third.
    EXPECT_EQ(Player::GetEquipablePetSlotIndex(1, 3), -1);

    SaveAndRestart();
    EXPECT_EQ(Player::GetCurrentEquippedPetDatas().at(1)->EqIndex(1), twin->EqIndex(1));
}

TEST_F(Presets, ACardMovesBetweenOpenSlotsAndLeadsFromTheFirst) {
    const auto card = GainCard(1), twin = GainCard(1), other = GainCard(2);
    // The list counts from 0, so index 7 is slot 8. A slot that was purchased is open even while
    // its locked flag is still set.
    Player::GetMonsterCardSlots().at(7).locked = true;
    EXPECT_FALSE(Player::TryEquipMonsterCard(*card, 8, 1));
    Player::GetMonsterCardSlots().at(7).purchased = true;
    Player::TryEquipMonsterCard(*card, 8, 1);
    Player::TryEquipMonsterCard(*card, 1, 1);
    EXPECT_EQ(Player::GetCurrentEquippedMonsterCardDatas(), std::vector{card});
    EXPECT_TRUE(card->IsEquippedInLeaderCardSlot(1));

    Player::TryEquipMonsterCard(*other, 8, 1);
    // The twin takes slot 8 from the other card and also drives its own kind out of slot 1. Cards
    // differ here from pets, where the second of a kind is refused.
    Player::TryEquipMonsterCard(*twin, 8, 1);
    EXPECT_EQ(Player::GetCurrentEquippedMonsterCardDatas(), std::vector{twin});
    EXPECT_FALSE(card->IsEquipped(1) || other->IsEquipped(1));

    Player::TryEquipMonsterCard(*other, 1, 2);
    SaveAndRestart();
    EXPECT_TRUE(Player::GetEquippedMonsterCardDatas(2).at(0)->IsEquippedInLeaderCardSlot(2));
}

TEST_F(Presets, WhatIsGivenAwayLeavesEveryPreset) {
    const auto pet = GainPet(1);
    const auto card = GainCard(1);
    for (const int preset : {1, 2}) {
        Player::TryEquipPet(*pet, 1, preset);
        Player::TryEquipMonsterCard(*card, 1, preset);
    }
    Player::RemovePet(pet);
    Player::RemoveMonsterCard(card);
    for (const int preset : {1, 2}) {
        // Both were put into slot 1, which is index 0 for pets but is looked up as 1 for cards.
        EXPECT_EQ(Player::GetPetPreset(preset)->equippedPetUIDs[0], 0);
        EXPECT_EQ(Player::GetMonsterCardPreset(preset)->at(1), 0);
    }
}

TEST_F(Presets, AllIsTakenOffAtOnceButTheLastWeapon) {
    // The bow goes into the second weapon slot, so the starting weapon remains as the one that
    // cannot be taken off.
    Player::GetEquipmentInventory().TryEquipItem(GainItem(kBow), 1);
    Player::GetEquipmentInventory().TryEquipItem(GainItem(kHelmet), 0);
    Player::UnEquipAll();
    EXPECT_TRUE(Player::Weapon1());
    EXPECT_FALSE(Player::Weapon2() || Player::Helmet());
}
