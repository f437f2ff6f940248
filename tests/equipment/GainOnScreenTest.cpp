#include "WindowTest.h"
#include "data/NotificationSystem.h"
#include "equipment/model/EquipmentRecords.h"
#include "stage/host/ActionArcadeSystem.h"

namespace {

class GainOnScreen : public WindowTest {
protected:
    static constexpr int kBow = 4, kHelmet = 13;

    static bool Gain(int series, int grade) {
        return Player::GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(series, grade, 0));
    }
    static bool Lit(std::string_view path) { return ActionArcadeSystem::GetNotification(path)->Value(); }
};

TEST_F(GainOnScreen, OnlyABetterItemLightsTheWayToIt) {
    Gain(kBow, 1);
    EXPECT_FALSE(Lit("hero"));
    Gain(kBow, 2);
    EXPECT_TRUE(Lit("hero/equipment/weapon/bow/4/2"));
    EXPECT_TRUE(Lit("hero"));
    Gain(kHelmet, 1);
    EXPECT_TRUE(Lit("hero/equipment/helmet/13/1"));
}

TEST_F(GainOnScreen, AFullBagSaysSoAndLightsNothing) {
    Add("ui/GameFrame");
    Player::GetEquipmentInventory().itemList.resize(EquipmentInventory::Capacity, Player::Weapon1());
    EXPECT_FALSE(Gain(kHelmet, 1));
    Frame();
    EXPECT_EQ(TextOf("alert/alertText"), "alert_7");
    EXPECT_FALSE(Lit("hero"));
}

}  // namespace
