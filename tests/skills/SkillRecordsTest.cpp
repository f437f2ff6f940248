#include <gmock/gmock.h>

#include "BonusTable.h"
#include "PlayerTest.h"

using testing::ElementsAre;

class SkillRecordsTest : public PlayerTest {
protected:
    std::vector<bool> Unlocked() const {
        std::vector<bool> unlocked;
        for (size_t i = 0; i < 3; i++) unlocked.push_back(!skill.runes[i].Locked());
        return unlocked;
    }
    void LevelUpWhileAllowed() {
        while (skill.TryLevelUpSkill()) {
        }
    }

    BonusTable bonuses;
    SkillDataSet& skills = Record().skillDataSet;
    Skill& skill = skills.GetSkill(6);  // the bow's second
};

TEST_F(SkillRecordsTest, OnlyTheCardVariantLeadsBeyondLevelFifty) {
    TestTables::SetOption("SKILL_MAX_LEVEL", 60);
    bonuses.synergies[eSynergy::bow] = 3;
    LevelUpWhileAllowed();
    EXPECT_EQ(std::pair(skill.level, skill.Desc()), std::pair(50, std::string("skill_6_desc")));
    bonuses.synergies[eSynergy::bow] = 4;
    LevelUpWhileAllowed();
    EXPECT_EQ(std::pair(skill.level, skill.Desc()), std::pair(60, std::string("skill_22_desc")));

    const uint64_t spent = std::exchange(skills.accUsedSkillStone, 0);
    skills.InitAccUsedStone();
    EXPECT_EQ(skills.accUsedSkillStone, spent) << "a record from before the total counts what was paid";
}

TEST_F(SkillRecordsTest, RunesUnlockAtTheirLevelsAndShareTheSlots) {
    while (skill.level < 9) skill.TryLevelUpSkill();
    EXPECT_THAT(Unlocked(), ElementsAre(true, false, false));
    skill.TryLevelUpSkill();
    EXPECT_THAT(Unlocked(), ElementsAre(true, true, false));

    EXPECT_FALSE(skill.TryEquipRune(skills.GetSkill(1).runes[0]));
    EXPECT_TRUE(skill.TryEquipRune(skill.runes[0]));
    EXPECT_FALSE(skill.TryEquipRune(skill.runes[1]));
    EXPECT_TRUE(skill.TryUnEquipRune(skill.runes[0]));
    EXPECT_TRUE(skill.TryEquipRune(skill.runes[1]));
    skill.TryRuneReset(skill.runes[0]);
    skill.TryRuneReset(skills.GetSkill(1).runes[1]);
    EXPECT_THAT(Unlocked(), ElementsAre(false, true, false));

    skill.Reset();
    EXPECT_THAT(Unlocked(), ElementsAre(false, false, false));
    EXPECT_EQ(std::pair(skill.level, skill.runes[1].enabled), std::pair(1, false));
}

TEST_F(SkillRecordsTest, AFreeLevelUnlocksItsRuneAndALoadWhatWasMissed) {
    skill.Reset();
    Player::TryLevelupSkill(skill);
    EXPECT_THAT(Unlocked(), ElementsAre(true, false, false));
    EXPECT_EQ(skills.accUsedSkillStone, 0u);
    skill.level = 10;
    skills.InitializeDataSet();
    EXPECT_THAT(Unlocked(), ElementsAre(true, true, false));
}

TEST_F(SkillRecordsTest, LevelsAboveAHundredArePaidBackOnceAtTheOldPrices) {
    bonuses.relics[Relic::SkillLevelCost] = 25;
    bonuses.cached.skill_level_price_per = 25;
    skills.GetSkill(1).level = 100;
    for (int load = 0; load < 2; load++) {
        skill.level = 103;
        skills.PayBackSkillStoneForVersion235(true);
        EXPECT_EQ(skill.level, load == 0 ? 100 : 103);
        EXPECT_EQ(Player::GetCurrency(CurrencyType::SKILL_STONE), 720u + 721 + 723);
    }
}

TEST_F(SkillRecordsTest, ProficiencyDropsSpareExperienceAndStopsAtItsCap) {
    TestTables::SetOption("MAX_WEAPON_PROFICIENCY_LEVEL", 6);
    bonuses.relics[Relic::ProficiencyExp] = 55;
    WeaponProficiency& bow = *skills.GetWeaponProficiency(eWeaponClass::Bow);
    bow.level = 5;
    bow.exp = 4980;
    for (const auto& expected : {std::pair(5, 4995), {6, 0}, {6, 0}}) {
        bow.AddExp();
        EXPECT_EQ(std::pair(bow.level, bow.exp), expected);
    }
    EXPECT_THAT(TakeReports("PROFICIENCY_UP"), ElementsAre("Bow,6"));
}

TEST_F(SkillRecordsTest, ProficiencyGivesItsBonusEveryFiveLevels) {
    using enum eWeaponClass;
    for (const auto& [weapon, level, text] : {std::tuple(Greatsword, 4, ""),
                                              {Greatsword, 14, "attack_damage 16%"},
                                              {Bow, 5, "critical_rate 0.5%"},
                                              {Dagger, 15, "attack_speed 4.5%"},
                                              {Staff, 10, "critical_power 5%"},
                                              {None, 5, "undefined weapon type"}})
        EXPECT_EQ(WeaponProficiency::GetWeaponProficiencyBonus(weapon, level), text);
}

TEST_F(SkillRecordsTest, ARuneDescribesItselfWithItsValuesWhenTheTextHasPlacesForThem) {
    TestTables::Change([](GameSpec& spec) { spec.spec_rune[1].value_2 = 0; });
    for (const auto& [id, text, shown] :
         {std::tuple(1, "{0} for {1}", "<color=white>10</color> for <color=white>5</color>"),
          {1, "{0} only", "{0} only"},
          {2, "{0} only", "<color=white>10</color> only"}}) {
        TestTables::SetText("rune_desc_" + std::to_string(id), text);
        EXPECT_EQ(skills.GetRune(id)->Desc(), shown);
    }
}
