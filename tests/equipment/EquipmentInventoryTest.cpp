#include "core/GameEventManager.h"
#include "progression/model/QuestSystem.h"
#include "rules/RulesTest.h"

using Trigger = GameEventManager::TriggerEvent;

class Inventory : public RulesTest {
protected:
    std::vector<GameEvent>& Watch(Trigger event) {
        GameEventManager::RegisterEventHandler(event, &root, [this](const GameEvent& sent) { events.push_back(sent); });
        return events;
    }

    EquipmentInventory& inventory = RulesTest::Inventory();
    std::vector<GameEvent> events;
};

TEST_F(Inventory, AGainIsCountedCollectedAndAnnounced) {
    const auto& firsts = Watch(Trigger::FirstAcquireEquipment);
    int counted = 0, updates = 0;
    QuestSystem::OnEquipmentAcquisitionCountAdded.Add(&root, [&](int count) { counted += count; });
    EquipmentInventory::OnUpdateInventory.Add(&root, [&] { updates++; });

    const Item first = Gain(kBow, 2), second = Gain(kBow, 3);
    EXPECT_NE(first->uid, second->uid);
    EXPECT_TRUE(inventory.IsValid(second->uid));
    EXPECT_EQ(inventory.equipmentDic.at("eq_4"), std::vector({first, second}));
    EXPECT_EQ(Player::GetEqGetCnt(), 3u);
    EXPECT_EQ(counted, 2);
    EXPECT_EQ(updates, 2);
    ASSERT_EQ(firsts.size(), 1u);
    EXPECT_EQ(firsts[0].Get<int>(), kBow);
    EXPECT_EQ(Record().gamePlayData.equipmentCollections, std::vector<std::string>({"1_1", "4_2", "4_3"}));
    EXPECT_EQ(TakeReports("EQUIPMENT_EARNED").at(1), "test,gift,eq_4,4,3,1");
}

TEST_F(Inventory, TheThousandthItemIsRefusedWithoutATrace) {
    while (inventory.itemList.size() < 997) inventory.itemList.push_back(std::make_shared<EquipmentItem>());
    EXPECT_TRUE(inventory.IsCapacityEnough(1));
    EXPECT_FALSE(inventory.IsCapacityEnough(2));
    Gain(kRing);
    Gain(kRing);
    TakeReports("EQUIPMENT_EARNED");
    EXPECT_FALSE(inventory.AddEquipment(std::make_shared<EquipmentItem>(kBow, 1, 0), "", ""));
    EXPECT_EQ(inventory.itemList.size(), 999u);
    EXPECT_EQ(Player::GetEqGetCnt(), 3u);
    EXPECT_TRUE(Player::IsFirstAcquisition(kBow));
    EXPECT_TRUE(TakeReports("EQUIPMENT_EARNED").empty());
}

TEST_F(Inventory, AHigherGradeOrAnEmptyArmorSlotMakesAnItemBetter) {
    const auto isBetter = [&](int series, int grade) { return inventory.IsBetterThanWorn({series, grade, 0}); };
    EXPECT_TRUE(isBetter(kHelmet, 1));
    EXPECT_FALSE(isBetter(kBow, 1));
    Wear(kHelmet, 2);
    Wear(kSword, 3, 0);
    Wear(kBow, 2, 1);
    EXPECT_FALSE(isBetter(kHelmet, 2));
    EXPECT_TRUE(isBetter(kHelmet, 3));
    EXPECT_FALSE(isBetter(kStaff, 2));
    EXPECT_TRUE(isBetter(kStaff, 3));
    EXPECT_TRUE(isBetter(kSword, 3)) << "the bow is worse";
}

TEST_F(Inventory, TheFourthLikeItemStartsTheTutorialAndSoDoesTheNextUntilItWasSeen) {
    const auto& tutorials = Watch(Trigger::GatherSameGradeEquipment);
    for (const int series : {kBow, kBow, kBow, kStaff}) Gain(series);
    Gain(kBow, 2);
    const Item fourth = Gain(kBow + 1);
    Run(0.9);
    EXPECT_TRUE(tutorials.empty());
    Run(2);
    ASSERT_EQ(tutorials.size(), 1u);
    EXPECT_EQ(&tutorials[0].Get<EquipmentItem>(), fourth.get());

    Gain(kBow);
    Run(2);
    EXPECT_EQ(tutorials.size(), 2u);
    Gain(kBow);
    Player::AddDialogueHistory(14);
    Run(2);
    EXPECT_EQ(tutorials.size(), 2u);
}

TEST_F(Inventory, TheTutorialIsNotRepeatedOnANewDevice) {
    const auto& tutorials = Watch(Trigger::GatherSameGradeEquipment);
    Player::AddDialogueHistory(14);
    for (int i = 0; i < 4; i++) Gain(kBow);
    Run(2);
    EXPECT_TRUE(tutorials.empty());
}

TEST_F(Inventory, TheHeroNeverPutsDownTheLastWeapon) {
    const Item sword = Player::Weapon1();
    EXPECT_FALSE(inventory.TryUnEquipItem(sword));
    EXPECT_FALSE(inventory.TryUnEquipItem(eEquipType::Weapon, 0));
    EXPECT_TRUE(sword->Equipped);

    const Item bow = Wear(kBow, 1, 1);
    EXPECT_TRUE(inventory.CheckSameIDEquipped(Gain(kBow, 5).get()));
    EXPECT_TRUE(inventory.TryUnEquipItem(sword));
    EXPECT_FALSE(sword->Equipped);
    EXPECT_FALSE(inventory.CheckSameIDEquipped(sword.get()));
    EXPECT_EQ(inventory.equippedItems.at(eEquipType::Weapon), std::vector<Item>({nullptr, bow}));
}

TEST_F(Inventory, AnItemTakesThePlaceOfTheOneWorn) {
    const Item old = Wear(kShoes), shoes = Gain(kShoes, 2);
    EXPECT_FALSE(inventory.TryEquipItem(0, 0));
    EXPECT_FALSE(inventory.TryEquipItem(shoes, 1));
    EXPECT_TRUE(inventory.TryEquipItem(shoes->uid, 0));
    EXPECT_FALSE(old->Equipped);
    EXPECT_EQ(inventory.GetEquipment(eEquipType::Shoes, 0), shoes);
    EXPECT_FALSE(inventory.GetEquipment(eEquipType::None, 0));
    inventory.EmptySlots();
    EXPECT_FALSE(shoes->Equipped);
}

TEST_F(Inventory, TheSlotsComeBackFromThePresetAfterARestart) {
    const int sword = Player::Weapon1()->uid, helmet = Wear(kHelmet)->uid, spare = Gain(kHelmet)->uid;
    const Item ring = Wear(kRing, 6);
    ring->listTranscendenceStat[1] = {1, 12, true};
    ring->SetLevel(9);
    inventory.SavePresets();
    EXPECT_EQ(Player::GetPreset(1)->equippedItemUIDs, (std::array{sword, 0, helmet, 0, 0, 0, ring->uid}));

    Player::Save();
    Restart();
    ASSERT_TRUE(Player::Rings());
    EXPECT_EQ(Player::Rings()->equipmentStat, ring->equipmentStat);
    EXPECT_TRUE(Player::Helmet()->Equipped);
    EXPECT_FALSE(Player::GetEquipmentInventory().uidDic.at(spare)->Equipped);
}

TEST_F(Inventory, LoadingKeepsEveryItemAndGivesEachItsOwnUid) {
    EquipmentInventory loaded;
    FromJson(R"({"itemList": [
        {"id": 1, "uid": 0, "grade": 3, "level": 1, "listTranscendenceStat": null},
        {"id": 1, "uid": 7, "grade": 6, "level": 1, "listTranscendenceStat": null}, null,
        {"id": 99, "uid": 7, "grade": 1, "level": 1, "key": "lost"}]})",
             loaded);
    loaded.InitializeInventory();
    const auto items = loaded.itemList;
    ASSERT_EQ(items.size(), 3u);
    EXPECT_EQ(loaded.uidDic.size(), 3u);
    EXPECT_FALSE(loaded.IsValid(0));
    EXPECT_EQ(loaded.uidDic.at(7), items[1]);
    EXPECT_TRUE(items[0]->listTranscendenceStat.empty());
    EXPECT_EQ(items[1]->listTranscendenceStat.size(), 5u);
    EXPECT_EQ(items[2]->equipmentStat, Stat::zero);
    EXPECT_EQ(items[2]->Name(), "lost");
}

TEST_F(Inventory, RemovingTouchesNothingButTheItem) {
    const Item bow = Gain(kBow), twin = std::make_shared<EquipmentItem>(*bow);
    EXPECT_FALSE(inventory.Remove(twin));
    EXPECT_TRUE(inventory.IsValid(bow->uid));
    EXPECT_TRUE(inventory.Add(twin));
    EXPECT_NE(twin->uid, bow->uid);

    EXPECT_TRUE(inventory.Remove(inventory.itemList[1]));
    EXPECT_FALSE(inventory.IsValid(bow->uid));
    EXPECT_EQ(inventory.equipmentDic.at("eq_4"), std::vector({twin}));

    inventory.RemoveAll();
    EXPECT_EQ(inventory.itemList, std::vector({Player::Weapon1()}));
    EXPECT_EQ(inventory.uidDic.size(), 1u);
    EXPECT_TRUE(inventory.equipmentDic.at("eq_4").empty());
}
