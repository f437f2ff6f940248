/*
 * Checks how Bonus looks up the player's bonuses: without a game, from a BonusTable that a test
 * fills in, and from the player's record. A lookup gives an object that is true when the bonus is
 * owned and carries its values, so owning a bonus and its being worth something are separate
 * questions.
 */
#include "rules/HeroStatSystem.h"
#include "rules/RulesTest.h"

using PlayerBonuses = RulesTest;

TEST(Bonus, IsNothingWithoutAGame) {
    // One lookup of each kind, as they take different ways to their data; without a game they have
    // to give an empty bonus instead of failing.
    for (const Bonus bonus :
         {Bonus::Of(Relic::WaveGold), Bonus::Of(Mastery::Attack), Bonus::Of(SkinSkill::GreatswordSweeps),
          Bonus::Of(RuneEffect::MaelstromHaste), Bonus::CardSet(eMonsterCardSetBuff::reflect_boss_attack)}) {
        EXPECT_FALSE(bonus);
        EXPECT_EQ(bonus.value, 0);
    }
    EXPECT_EQ(Bonus::Cached(), Stat::zero);
}

TEST(Bonus, CardVariantsTakeTwoCardsMoreForEachSkill) {
    const BonusTable bonuses({.synergies = {{eSynergy::sword, 1}, {eSynergy::bow, 4}, {eSynergy::staff, 8}}});
    // The pattern repeats after 16. Four bow cards open two of the four bow types (4, 5 and 20,
    // 21), eight staff cards open all four (12 to 15 and 28 to 31), and a single sword card opens
    // none. The loop also asks for -1 and 32, just outside the range.
    const std::set unlocked = {4, 5, 12, 13, 14, 15, 20, 21, 28, 29, 30, 31};
    for (int type = -1; type <= 32; type++) EXPECT_EQ(Bonus::HasCardVariant(type), unlocked.contains(type)) << type;
}

TEST_F(PlayerBonuses, AreasHaveARowForTwoCardsAndOneForFour) {
    using enum eSynergy;
    TestTables::Change([](GameSpec& spec) {
        // Numbers the synergy rows from 1, so the value of a bonus tells which row it was read
        // from.
        int position = 0;
        for (MonsterCardOptionSpecData& row : spec.spec_monster_card_option) {
            if (row.key != "synergy") continue;
            row.val_4 = std::to_string(++position);
            row.val_5 = "1.5";
        }
    });
    const BonusTable bonuses({.synergies = {{sword, 8}, {area_2, 3}, {area_3, 2}, {area_4, 1}, {area_7, 4}}});
    // Three cards still read the row for two, here 17. Areas take two rows each, so area_7 has 27
    // and 28, and its four cards read the second.
    EXPECT_EQ(Bonus::CardArea(area_2).value, 17);
    EXPECT_EQ(Bonus::CardArea(area_7).value, 28);
    EXPECT_EQ(Bonus::CardArea(area_3).value2, 1.5f);
    EXPECT_FALSE(Bonus::CardArea(area_4));
    // Eight cards, but sword is not an area.
    EXPECT_FALSE(Bonus::CardArea(sword));
}

TEST_F(PlayerBonuses, ComeFromTheRecord) {
    EXPECT_FALSE(Bonus::Of(Relic::WaveGold));
    Record().relicsDataSet.relicDatas.push_back(std::make_shared<RelicData>(RelicData{5, 1}));
    Record().relicsDataSet.RefreshStatData();
    EXPECT_EQ(Bonus::Of(Relic::WaveGold).value, Record().relicsDataSet.GetRelicStatData(8)->relicValue);

    EXPECT_FALSE(Bonus::Of(Mastery::WaveGold));
    Record().masteryDataSet.GetMasteryData(106)->lv = 2;
    EXPECT_EQ(Bonus::Of(Mastery::WaveGold).value, 10);

    SkinStatSystem::skinSkillDic[116] = 0;
    EXPECT_TRUE(Bonus::Of(SkinSkill::BossesSlower));  // owned, though it is worth nothing

    constexpr auto kBuff = eMonsterCardSetBuff::pet_sss_amount_dmg_up;
    MonsterCardSystem::listAppliedCardSetBuff = {{kBuff, 3, 5}, {kBuff, 9, 9}};
    // The same buff is listed twice and the first entry counts: 5, not 9.
    EXPECT_EQ(Bonus::CardSet(kBuff).Second().Whole(), 5);
}

TEST_F(PlayerBonuses, RunesCountWhileEquippedAndTheLateOnesOnlyWithCards) {
    EXPECT_FALSE(Bonus::Of(RuneEffect(64)));
    // Both runes are unlocked and enabled alike, so the cards alone explain why 65 still gives
    // nothing.
    for (const int id : {64, 65}) {
        Rune& rune = *Record().skillDataSet.GetRune(id);
        rune.locked = false;
        rune.enabled = true;
    }
    EXPECT_EQ(Bonus::Of(RuneEffect(64)).value, 10);
    EXPECT_EQ(Bonus::Of(RuneEffect(64)).value2, 5);
    EXPECT_FALSE(Bonus::Of(RuneEffect(65)));
    // An id without a rune gives an empty bonus, not an error.
    EXPECT_FALSE(Bonus::Of(RuneEffect(999)));
}
