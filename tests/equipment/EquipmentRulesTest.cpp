#include "equipment/EquipmentRulesTest.h"

#include "equipment/model/Forging.h"
#include "equipment/model/Wearing.h"
#include "rules/HeroStatSystem.h"

namespace {

using enum eEquipType;

TEST_F(EquipmentRules, ListsGoByGradeLevelSeriesAndThenTheActivePreset) {
    const Item spare = Gain(kHelmet + 1), worn = Gain(kHelmet + 1), lowSeries = Gain(kHelmet);
    const Item leveled = AtLevel(2, kHelmet + 2), mythic = Gain(kHelmet + 2, 6);
    Equipment::Wear(worn, 0);
    Player::TryEquipItemToPreset(*leveled, 2, 3);
    EXPECT_EQ(Equipment::Arranged({Helmet}, false), Items({mythic, leveled, lowSeries, worn, spare}));
    EXPECT_EQ(Equipment::Arranged({Helmet}, true), Items({mythic, lowSeries, spare}));
    EXPECT_EQ(Equipment::ArrangedForSell({Helmet}, true), Items({lowSeries, spare}));

    const Item bow = Gain(kBow);
    EXPECT_EQ(Equipment::Arranged({Weapon, eWeaponClass::Bow}, false), Items({bow}));
    EXPECT_EQ(Equipment::Arranged({Weapon}, false), Items({sword, bow}));
}

TEST_F(EquipmentRules, TheTwoWeaponsDifferInClassAndTheLastStaysOn) {
    const Item otherSword = Gain(kSword + 1), bow = Gain(kBow);
    ExpectRefused("local_163", [&] { return Equipment::Wear(otherSword, 1); });
    ExpectRefused("local_130", [&] { return Equipment::TakeOff(sword); });
    EXPECT_TRUE(Equipment::Wear(bow, 1));
    EXPECT_TRUE(Equipment::TakeOff(sword));
    EXPECT_EQ(Player::GetCurrentPreset()->equippedItemUIDs, (std::array{0, bow->uid, 0, 0, 0, 0, 0}));
}

TEST_F(EquipmentRules, ANewWeaponTakesThePlaceOfTheWeakerOne) {
    const auto slotFor = [](eWeaponClass weaponClass) { return Equipment::SlotForWeapon(weaponClass); };
    EXPECT_EQ(slotFor(eWeaponClass::Staff), 1) << "nothing is worn there";
    Equipment::Wear(Gain(kBow, 2), 1);
    EXPECT_EQ(slotFor(eWeaponClass::Staff), 0);
    EXPECT_EQ(slotFor(eWeaponClass::Bow), 1) << "there can be but one bow";
    Equipment::Wear(Gain(kSword, 3), 0);
    EXPECT_EQ(slotFor(eWeaponClass::Staff), 1);
    Equipment::TakeOff(Equipment::WornAt(eEquipType::Weapon, 0));
    EXPECT_EQ(slotFor(eWeaponClass::Staff), 0);
    EXPECT_EQ(slotFor(eWeaponClass::Bow), 1) << "beside the bow it would be refused";
}

TEST_F(EquipmentRules, AutoEquipKeepsEachWeaponsClassAndFillsWhatIsEmpty) {
    ExpectRefused("empty_autoEq", Equipment::AutoEquip);
    const Item betterSword = Gain(kSword, 2);
    EXPECT_TRUE(Equipment::AutoEquip()) << "no second weapon is needed for a better first";
    EXPECT_EQ(Player::Weapon1(), betterSword);

    Gain(kBow, 3), Gain(kHelmet, 3), AtLevel(9, kHelmet, 2);
    const Item staff = Gain(kStaff, 4), helmet = AtLevel(2, kHelmet, 3);
    EXPECT_TRUE(Equipment::AutoEquip());
    EXPECT_EQ(Items({Player::Weapon1(), Player::Weapon2(), Player::Helmet()}), Items({betterSword, staff, helmet}));
    EXPECT_FALSE(Equipment::AutoEqCheck());
    Equipment::Wear(AtLevel(2, kHelmet + 1, 3), 0);
    EXPECT_FALSE(Equipment::AutoEqCheck()) << "no better piece, so no exchange";

    Equipment::TakeOff(betterSword);
    Gain(kStaff, 5);
    EXPECT_TRUE(Equipment::AutoEquip());
    EXPECT_EQ(Player::Weapon1()->weaponClass, eWeaponClass::Bow) << "the best that is no staff";
    EXPECT_EQ(Player::Weapon2()->grade, 5);
}

TEST_F(EquipmentRules, PresetsKeepTheirPiecesAcrossSwitchesAndARestart) {
    const Item helmet = Gain(kHelmet), ring = Gain(kRing);
    Equipment::Wear(helmet, 0);
    Equipment::SwitchPreset(2);
    EXPECT_EQ(Player::Weapon1(), sword);
    EXPECT_FALSE(Player::Helmet() || helmet->Equipped);
    Equipment::Wear(ring, 1);

    Player::Save();
    Restart();
    Equipment::SwitchPreset(99);
    EXPECT_EQ(Player::GetSelectedPresetId(), 2);
    EXPECT_EQ(Player::Rings()->uid, ring->uid);
    Equipment::SwitchPreset(1);
    EXPECT_EQ(Player::Helmet()->uid, helmet->uid);
    EXPECT_FALSE(Player::Rings());
}

TEST_F(EquipmentRules, LevelsCostScrollsUpToTheCapAndAResetGivesThemAllBack) {
    HeroStatSystem stats;
    stats.UpdateSystem();
    const int64_t power = stats.GetHeroForce();
    ExpectRefused("local_134", [&] { return Equipment::LevelUp(*sword); });
    ExpectRefused("popup_eq_reset_fail", [&] { return Equipment::ResetLevel(*sword); });

    Player::AddEquipmentStone(1'000'000);
    while (!sword->IsMaxLevel()) ASSERT_TRUE(Equipment::LevelUp(*sword));
    EXPECT_EQ(Scrolls(), 1'000'000 - sword->GetUsedScroll());
    EXPECT_GT(stats.GetHeroForce(), power);
    ExpectRefused("local_133", [&] { return Equipment::LevelUp(*sword); });
    ExpectRefused("alert_4", [&] { return Equipment::ResetLevel(*sword); });

    Player::SetCurrency(CurrencyType::GEM, 130);
    EXPECT_TRUE(Equipment::ResetLevel(*sword));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 30u);
    EXPECT_EQ(Scrolls(), 1'000'000u);
    EXPECT_EQ(stats.Value().attack_damage, 50 + sword->equipmentStat.attack_damage);
    EXPECT_EQ(stats.GetHeroForce(), power);
}

TEST_F(EquipmentRules, AMergeTakesTheLowestSparePiecesAndNoOthers) {
    const Item target = Gain(kBow, 2), high = AtLevel(9, kBow, 2), worn = Gain(kBow, 2), soleWeapon = Gain(kBow, 2);
    const Item inPreset = AtLevel(3, kBow + 1, 2), a = Gain(kBow + 2, 2), b = Gain(kBow, 2);
    Equipment::Wear(worn, 1);
    Player::TryEquipItemToPreset(*soleWeapon, 0, 2);
    Player::TryEquipItemToPreset(*sword, 0, 3);
    Player::TryEquipItemToPreset(*inPreset, 1, 3);
    EXPECT_EQ(Equipment::MaterialCandidates(*target), Items({a, b, inPreset, high}));

    const Item stranger = std::make_shared<EquipmentItem>(*high);
    for (const Item& third : {worn, soleWeapon, target, a, stranger, Gain(kBow, 1), Gain(kStaff, 2)})
        ExpectRefused("local_131", [&] { return Equipment::Merge(target, {a, b, third}); });
    ExpectRefused("local_131", [&] { return Equipment::Merge(target, {a, b}); });

    EXPECT_TRUE(Equipment::Merge(target, Equipment::ChooseMaterials(*target)));
    EXPECT_EQ(target->grade, 3);
    EXPECT_EQ(Equipment::Owned({Weapon, eWeaponClass::Bow}, 2), Items({high, worn, soleWeapon}));
    EXPECT_EQ(Player::GetPreset(3)->equippedItemUIDs[1], 0);
}

TEST_F(EquipmentRules, ASeriesHasOneSSSPieceWhichGainsFourStars) {
    const Items rings = Several(16, kRing, 5);
    const auto merge = [](const Item& item) { return Equipment::Merge(item, Equipment::ChooseMaterials(*item)); };
    ASSERT_TRUE(merge(rings[0]));
    EXPECT_EQ(Equipment::SSSInTheWay(*rings.back()), rings[0]);
    ExpectRefused("", [&] { return merge(rings.back()); });

    for (const size_t left : {11u, 9u, 7u, 4u}) {
        const Stat promised = Equipment::AfterMerge(*rings[0])->equipmentStat;
        ASSERT_TRUE(merge(rings[0]));
        EXPECT_EQ(rings[0]->equipmentStat, promised);
        EXPECT_EQ(Equipment::Owned({Rings}, 5).size(), left);
    }
    ExpectRefused("", [&] { return merge(rings[0]); });
}

TEST_F(EquipmentRules, AutoUpgradeRaisesTheHighestLevelWithTheNextThreeAlsoOutOfOtherPresets) {
    Items helmets;
    for (int level = 1; level <= 7; level++) helmets.push_back(AtLevel(level, kHelmet));
    Player::TryEquipItemToPreset(*helmets[5], 2, 2);
    EXPECT_EQ(Equipment::AutoUpgrade({Helmet}), Items({helmets[6]}));
    EXPECT_EQ(Equipment::Owned({Helmet}), Items({helmets[0], helmets[1], helmets[2], helmets[6]}));
    EXPECT_EQ(Player::GetPreset(2)->equippedItemUIDs[2], 0);
    ExpectRefused("auto_eq_upgrade_target_not_exist", [] { return !Equipment::AutoUpgrade({Helmet}).empty(); });
}

TEST_F(EquipmentRules, AutoUpgradeSparesWornPiecesOtherClassesAndGradeS) {
    AtLevel(5, kSword), Several(2, kSword), Several(3, kBow), Several(4, kStaff, 4);
    ExpectRefused("auto_eq_upgrade_target_not_exist", [] { return !Equipment::AutoUpgrade({Weapon}).empty(); });

    sword->SetLevel(6);
    Gain(kBow);
    EXPECT_EQ(Equipment::AutoUpgrade({Weapon, eWeaponClass::Greatsword}), Items({sword})) << "a worn piece may rise";
    EXPECT_EQ(Equipment::Owned({Weapon, eWeaponClass::Bow}).size(), 4u);
}

TEST_F(EquipmentRules, AutoUpgradeClimbsAndListsEachSurvivorOnce) {
    const Items boots = Several(16, kShoes);
    EXPECT_EQ(Equipment::AutoUpgrade({Shoes}), Items({boots[0]}));
    EXPECT_EQ(boots[0]->grade, 3);

    const Item fine = Gain(kArmor, 2);
    Several(2, kArmor, 2), AtLevel(9, kArmor), Several(3, kArmor);
    EXPECT_EQ(Equipment::AutoUpgrade({Armor}), Items({fine})) << "what has just risen leads no merge";

    const Items rings = Several(100, kRing, 3);
    const Items shown = Equipment::AutoUpgrade({Rings});
    EXPECT_EQ(shown.size(), 20u);
    EXPECT_EQ(shown.front(), rings[96]);
}

}  // namespace
