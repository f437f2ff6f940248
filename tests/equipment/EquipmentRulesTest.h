// A new player with a sword, and the last alert that a rule has raised.
#pragma once

#include "data/Announce.h"
#include "equipment/model/Bag.h"
#include "rules/RulesTest.h"

class EquipmentRules : public RulesTest {
protected:
    using Items = Equipment::Items;

    EquipmentRules() {
        Announce::OnAlert.Add(&root, [this](std::string_view key, bool, float) { alert = key; });
    }

    static Item AtLevel(int level, int series, int grade = 1) {
        const Item item = Gain(series, grade);
        item->SetLevel(level);
        return item;
    }
    static Items Several(int count, int series, int grade = 1) {
        Items items;
        while (count-- > 0) items.push_back(Gain(series, grade));
        return items;
    }
    static uint64_t Scrolls() { return Player::GetCurrency(CurrencyType::EQUIPMENT_STONE); }

    void ExpectRefused(std::string_view withAlert, const std::function<bool()>& action) {
        const std::string before = ToJson(Record());
        alert.clear();
        EXPECT_FALSE(action());
        EXPECT_EQ(alert, withAlert);
        EXPECT_EQ(ToJson(Record()), before);
    }

    std::string alert;
    const Item sword = Player::Weapon1();
};
