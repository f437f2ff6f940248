// A new player with a hero on the field, and short ways to give the hero equipment.
#pragma once

#include <set>

#include "BonusTable.h"
#include "PlayerTest.h"
#include "rules/HeroOnField.h"

struct StandInHero final : HeroOnField {
    StandInHero() { current = this; }
    eWeaponClass WeaponClass() const override { return weaponClass; }
    BuffSums Buffs() const override { return buffs; }
    bool Carries(eCCType kind) const override { return carried.contains(kind); }
    const EnhanceDungeonData* ScrollFloor() const override { return floor; }

    eWeaponClass weaponClass = eWeaponClass::Greatsword;
    BuffSums buffs;
    std::set<eCCType> carried;
    const EnhanceDungeonData* floor = nullptr;
};

struct GearHelpers {
    using Item = EquipmentInventory::Item;

    // The first series of each kind in the test tables. A new player wears a sword of grade 1.
    enum Series {
        kSword = 1,
        kBow = 4,
        kStaff = 10,
        kHelmet = 13,
        kArmor = 16,
        kShoes = 19,
        kNecklace = 22,
        kRing = 25
    };

    static EquipmentInventory& Inventory() { return PlayerDataManager::GetEquipmentInventory(); }
    static Item Gain(int series, int grade = 1) {
        const auto item = std::make_shared<EquipmentItem>(series, grade, 0);
        EXPECT_TRUE(Inventory().AddEquipment(item, "test", "gift"));
        return item;
    }
    static Item Wear(int series, int grade = 1, int slot = 0) {
        const Item item = Gain(series, grade);
        Inventory().TryEquipItem(item, slot);
        return item;
    }
};

class RulesTest : public PlayerTest, protected GearHelpers {
protected:
    StandInHero hero;
};
