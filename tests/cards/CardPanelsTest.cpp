/*
 * Taps open a panel of the card window, then one TopPopupClose has to hide that panel alone and
 * leave the window open.
 */
#include "WindowTest.h"

TEST_F(WindowTest, TheBackKeyClosesACardsPanelsBeforeTheirWindow) {
    Player::GetOption().monsterCardOpened = true;
    Player::AddMonsterCard(std::make_shared<MonsterCard>(1, 1, 1), "", "");
    Open(PopupType::MonsterCard);
    const auto press = [this](const std::string& control) {
        Play("tap " + control);
        Settle();
    };
    press("tabInventory");
    for (const char* panel : {"detailPopup", "selectPopup"}) {
        press("card");
        // selectPopup lies one tap further than detailPopup, behind the equip button.
        if (panel == std::string("selectPopup")) press("equipButton");
        EXPECT_TRUE(Visible(panel));
        PopupManager::TopPopupClose();
        EXPECT_FALSE(Visible(panel));
        EXPECT_TRUE(PopupManager::IsOpened(PopupType::MonsterCard));
    }
}
