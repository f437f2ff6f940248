/*
 * Checks what costumes add to the hero, what they cost and how they are worn, first on the rules
 * and then through the hero window. The list of owned ids in the player's record is the source.
 * The skin stat system turns it into attack bonuses and fills a static table of skills, which is
 * why tests that write the list directly must have it updated.
 */
#include <gmock/gmock.h>

#include "BonusTable.h"
#include "core/NumberText.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/Costumes.h"
#include "rules/HeroStatSystem.h"
#include "rules/Rewards.h"
#include "ui/FrameTest.h"

class CostumesTest : public FrameTest {
protected:
    CostumesTest() {
        TestTables::SetOption("COSTUME_SALE_PERCENT", 50);
        TestTables::SetOption("COSTUME_VIEW_GRADE_MAX", 7);
    }
    // The table is static and outlives the test, so skills left in it would reach the next one.
    ~CostumesTest() override { SkinStatSystem::skinSkillDic.clear(); }

    static const SkinSpecData& Skin(int id) { return *SpecDataManager::GetSkinSpecData(id); }
    // Returns the hero's own value by reference, so the next update changes what the caller holds.
    const Stat& Own(std::vector<int> ids) {
        Player::GetSkinDataSet()._skinDataList = std::move(ids);
        hero.skinStatSystem.UpdateValue();
        return hero.skinStatSystem.value;
    }
    HeroStatSystem hero;
};

TEST_F(CostumesTest, SkillsAddUpButASetGivesTheBonusesOfItsFirstPartsOnce) {
    TestTables::Change([](GameSpec& spec) {
        // Costumes 1 to 3 get skills 11 to 13. Costumes 4 to 6 share skill 5, and the last two of
        // them are put into one set.
        for (size_t i = 0; i < 3; i++) spec.spec_skin[i].stat_key_3 = Format("skill_{0}", 11 + i);
        for (size_t i = 3; i < 6; i++) spec.spec_skin[i].stat_key_2 = "skill_5", spec.spec_skin[i].stat_value_2 = 10;
        spec.spec_skin[4].group = spec.spec_skin[5].group = 1;
    });
    using Skills = std::unordered_map<int, float>;
    // Owning 3 alone gives skill 11: the number of parts counts, not which they are. 999 has no
    // row and adds nothing. 4 and 5 add up to 20, while 5 and 6 are one set and give 10 once.
    for (const auto& [owned, skills] : {std::pair<std::vector<int>, Skills>{{3}, {{11, 5}}},
                                        {{2, 3}, {{11, 5}, {12, 5}}},
                                        {{3, 1, 2, 999}, {{11, 5}, {12, 5}, {13, 5}}},
                                        {{4, 5}, {{5, 20}}},
                                        {{5, 6}, {{5, 10}}},
                                        {{}, {}}}) {
        Own(owned);
        EXPECT_EQ(SkinStatSystem::skinSkillDic, skills);
    }
}

TEST_F(CostumesTest, OneThatComesAsARewardCountsAtOnce) {
    Utils::RewardPayments(RewardData(eItemType::Skin, 1, 1), "pack", "Shop");
    // The test calls no update here, so the reward itself has to bring the bonus.
    EXPECT_FLOAT_EQ(hero.skinStatSystem.value.attack_damage_per, 0.1f);
}

TEST_F(CostumesTest, TheNumberOfCostumesAndOfTheFineOnesRaisesTheAttack) {
    BonusTable bonuses;
    bonuses.relics[Relic::DamageAfterDefeat] = 50;
    hero.DebugStat.skin_cnt_damage_per = 2;
    // 0.2 is the costumes' own, 0.04 is two costumes at 2 percent each, and 0.5 comes from the
    // relic's 50.
    EXPECT_FLOAT_EQ(Own({1, 3}).attack_damage_per, 0.2f + 0.04f + 0.5f);
}

TEST_F(CostumesTest, TheDiscountMustBeEarnedAndItsPriceRoundsToEven) {
    SkinSpecData skin = Skin(1);
    // Half of 25 is 12.5 and becomes 12, half of 35 is 17.5 and becomes 18.
    for (const auto& [price, sale] : {std::pair(25, 12u), {35, 18}, {1000, 500}}) {
        skin.price_value = price;
        EXPECT_EQ(Costumes::SalePrice(skin), sale);
    }
    // The loop left the price at 1000, so this gold pays for the sale only. At level 99 the sale
    // is not earned and the full price is out of reach, so both ways fail for different reasons.
    Player::SetGold(500);
    Player::GetWeaponProficiency(eWeaponClass::Greatsword).level = 99;
    EXPECT_FALSE(Costumes::Buy(skin, true));
    Settle();
    EXPECT_EQ(Toast(), "skin_notBuy");
    EXPECT_FALSE(Costumes::Buy(skin, false));
    Settle();
    EXPECT_EQ(Toast(), "local_17");
    Player::GetWeaponProficiency(eWeaponClass::Greatsword).level = 100;
    EXPECT_TRUE(Costumes::Buy(skin, false));  // the full price was still on show when it was earned
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GOLD), 0u);

    // A condition of 0 counts as fulfilled instead of being divided by.
    skin.condition_value = 0;
    EXPECT_EQ(Costumes::QuestShare(skin), 1);
    EXPECT_FALSE(SpecDataManager::HaveSkinSet(Skin(13)));
}

TEST_F(CostumesTest, TryingOnChangesNothingAndABoughtCostumeIsWornAndCountsAlsoWhenTakenOff) {
    Record().obscuredlevel = 50;
    Player::SetGold(1000);
    Open(PopupType::Hero);
    // A tap on the cell only tries the costume on, so it must not be worn yet.
    Play("tap tabSkin\nrun 0.2\ntap btnCell");
    EXPECT_TRUE(Visible("previewMark"));
    EXPECT_EQ(TextOf("txtMission"), "skin_disscountMissionPer");
    EXPECT_FALSE(Costumes::IsWorn(Skin(1)));
    Play("tap btnBuy\nrun 0.5\ntap buyFull\nrun 0.2");
    EXPECT_TRUE(Costumes::IsWorn(Skin(1)));
    Tap("btnUnEq");
    EXPECT_FALSE(Costumes::IsWorn(Skin(1)));
    EXPECT_FLOAT_EQ(hero.skinStatSystem.value.attack_damage_per, 0.1f);
}

TEST_F(CostumesTest, WhoHasEarnedTheDiscountIsOfferedNoOtherPrice) {
    Record().obscuredlevel = 50;
    Player::SetGold(1000);
    Open(PopupType::Hero);
    Play("tap tabSkin\nrun 0.2\ntap btnBuy\nrun 0.5");
    EXPECT_TRUE(Visible("buyFull"));
    // The discount is earned while the purchase window is open, and the window has to drop the
    // full price without being opened again.
    Player::GetWeaponProficiency(eWeaponClass::Greatsword).level = 100;
    Run(1.1);
    EXPECT_FALSE(Visible("buyFull"));
    Play("tap buySale\nrun 0.2");
    EXPECT_TRUE(Costumes::IsWorn(Skin(1)));
}
