/*
 * Covers what the clover buffs do to game speed and experience, and which skins the hero's puppet
 * wears. Buff times, the speed choice and the worn skins are set in the record; other bonuses come
 * from a BonusTable, which counts while it is in scope.
 */
#include "engine/world/Puppet.h"
#include "rules/CloverFormulas.h"
#include "rules/RulesTest.h"
#include "rules/SkinFormulas.h"

using namespace Utils;
using CloverFormulas = RulesTest;
using SkinFormulas = RulesTest;

TEST_F(CloverFormulas, TheGameSpeedNeedsAllFourBuffs) {
    SpecDataManager::gameSpeedList = {1.5f};
    // Slot 2 is left out, and that alone keeps the speed at 1.
    for (const int slot : {0, 1, 3}) Record().clover.SetBuffEndTime(slot, 10);
    EXPECT_TRUE(IsCloverActive(3));
    EXPECT_FALSE(IsCloverActive(4));
    EXPECT_EQ(GetTimeScaleGameSpeed(), 1);
    {
        // Removed ads stand in for the missing buff of slot 2, until this scope ends.
        const BonusTable withoutAds({.cached = {.ad_remove = 1}});
        EXPECT_TRUE(IsCloverActive(2));
        EXPECT_EQ(GetTimeScaleGameSpeed(), 1.5f);
    }
    Record().clover.SetBuffEndTime(2, 1);
    // Choice 0 is normal speed and choice 1 the first entry of the list. Choice 2 points past its
    // single entry and falls back to 1.
    const std::pair<int, float> choices[] = {{0, 1}, {1, 1.5f}, {2, 1}};
    for (const auto& [choice, speed] : choices) {
        Record().gameSpeedIdx = choice;
        EXPECT_EQ(GetTimeScaleGameSpeed(), speed) << choice;
    }
}

TEST_F(CloverFormulas, ActiveSlotsGainExperience) {
    BonusTable bonuses({.skinSkills = {{SkinSkill::SecondCloverExp, 50}, {SkinSkill::GreatswordSkillDamage, 900}}});
    for (const int slot : {0, 1}) Record().clover.SetBuffEndTime(slot, 10);
    CloverAddExp(7);
    // Slot 1 gains half as much again: 7 * 1.5 = 10.5, cut to 10. The 900 belongs to another skill
    // and must not count.
    EXPECT_EQ(Record().clover.cloverExpList, std::vector({7, 10, 0, 0, 0}));
    EXPECT_FALSE(CloverLevelUpCheck(0));
    EXPECT_TRUE(CloverLevelUpCheck(1));
    bonuses.cached.ad_remove = 1;
    CloverAddExp(2);
    // With ads removed all five slots are active and gain 2, slot 1 gaining 2 * 1.5 = 3.
    EXPECT_EQ(Record().clover.cloverExpList, std::vector({9, 13, 2, 2, 2}));
}

TEST_F(SkinFormulas, TheHeroWearsThreePartsAndATail) {
    using Skins = std::vector<std::string>;
    Puppet& puppet = *Make<Puppet>();
    SetSkin(std::array{0, 0, 0, 0}, puppet, 12);
    EXPECT_EQ(puppet.Skins(), Skins({"03/03-00", "01/01-00", "02/02-00", "Tail/Tail_12"}));

    Record().vipInfo._obscuredVip = 3;
    Record().skinDataSet.SetEqSkinIdxList(2, 1, 4);
    Record().skinDataSet.SetEqSkinIdxList(2, 3, 15);
    // Neither parts nor a tail are passed this time, so they come from what the record says is
    // worn.
    SetSkin(eWeaponClass::Bow, puppet, -1);
    EXPECT_EQ(puppet.Skins(), Skins({"03/03-01", "01/01-00", "02/02-02", "Tail/Tail_04"}));
    EXPECT_TRUE(IsTailVip(8));
    EXPECT_FALSE(IsTailVip(5));
}
