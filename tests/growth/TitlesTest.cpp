/*
 * Checks how earned titles turn into stats and how the window equips them. TitleSystem adds titles
 * to the record, TitleStatSystem sorts their keys into shared tables by weapon or skill, and the
 * hero's own title source holds the plain stats. All owned titles count, whether equipped or not.
 */
#include <gmock/gmock.h>

#include "growth/model/TitleSystem.h"
#include "rules/HeroStatSystem.h"
#include "ui/FrameTest.h"

class TitlesTest : public FrameTest {
protected:
    // The tables are static and would carry this test's bonuses into the next one.
    ~TitlesTest() override { TitleStatSystem::ResetTitleStats(); }
    HeroStatSystem hero;
};

TEST_F(TitlesTest, AFloorBringsTheTitlesBelowItAndShowsTheNextOfItsLadder) {
    // Title 18 comes with two below it, 0.1 each, and 17 is one of them, so asking for it later is
    // refused.
    EXPECT_TRUE(TitleSystem::TryAddTitle(18));
    EXPECT_THAT(Player::GetTitleDataSet().TitleDatas(), testing::SizeIs(3));
    EXPECT_FLOAT_EQ(hero.titleStatSystem.value.attack_damage_per, 0.3f);
    Run(3);
    EXPECT_EQ(TextOf("nextRewardItem/nameText"), "title_19");
    EXPECT_FALSE(TitleSystem::TryAddTitle(17));
    Settle();
    EXPECT_EQ(Toast(), "alert_already_acquired_title");
}

TEST_F(TitlesTest, TheKeysFillTheTablesOfTheirWeaponOrSkill) {
    TestTables::Change([](GameSpec& spec) {
        auto row = spec.spec_title.begin();
        for (const auto& [key, value] : {std::pair("attack_damage_per_on_equip_bow", "10"),
                                         {"attack_damage_per_on_equip_bow", "15"},
                                         {"critical_damage_per_on_equip_dagger", "7"},
                                         {"attack_damage_per_all_skill_cooltime_staff", "9"},
                                         {"critical_damage_per_skill_20", "50"},
                                         {"critical_damage_per_skill_20", "30"},
                                         {"sword_skill_damage_by_bow_level", "2"},
                                         {"attack_damage_per_by_bow_level", "0.5"},
                                         {"attack_damage_per", "much"}}) {
            row->stat_key_1 = key;
            (row++)->stat_value_1 = value;
        }
    });
    Player::GetWeaponProficiency(eWeaponClass::Bow).level = 4;
    // Brings the eight titles below it as well, so all nine rows count.
    TitleSystem::TryAddTitle(9);
    TitleStatSystem::OnUpdateTitleStats();
    EXPECT_EQ(TitleStatSystem::attackDamagePerOnEquipDic[2], 25);
    EXPECT_EQ(TitleStatSystem::criticalDamagePerOnEquipDic[3], 7);
    EXPECT_EQ(TitleStatSystem::attackDamagePerOnCoolTimeDic[4], 9);
    // Two titles for the same skill do not add up: the later 30 replaces the 50, whereas the bow's
    // 10 and 15 make 25.
    EXPECT_EQ(TitleStatSystem::GetSkillCriticalDamagePer(20), 30);
    EXPECT_EQ(TitleStatSystem::skillDamageDic[1], 8);
    EXPECT_EQ(TitleStatSystem::skillDamageDic[2], 0);
    // 0.5 for each of the four bow levels; "much" is no number and adds nothing.
    EXPECT_EQ(hero.titleStatSystem.value.attack_damage_per, 2);
}

TEST_F(TitlesTest, TheWindowPutsOneTitleOnInPlaceOfAnotherAndTakesItOff) {
    TitleSystem::CheckPreviousTitle(3);
    Open(PopupType::Title);
    Play("tap equipButton 2\nrun 0.1\ntap equipButton\nrun 0.1");
    EXPECT_EQ(TextOf("currentEquippedTitle/nameText"), "title_1");
    Tap("unequipButton");
    EXPECT_TRUE(Visible("titleStateText"));
    EXPECT_EQ(TitleSystem::EquippedTitleData(), nullptr);
}
