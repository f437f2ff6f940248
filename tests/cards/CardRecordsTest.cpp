/*
 * Checks card records without a window: how a card climbs, how its lines become stats, and how the
 * history of top cards feeds the set bonuses. Gain makes a card and adds it to the player, and the
 * tests then read the card, the record behind `cards` or the bonus. What a card has once reached
 * stays in the history after the card is gone, and the sets count from there.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/NumberText.h"
#include "rules/Bonus.h"

using testing::ElementsAre;
using testing::SizeIs;

class CardRecordsTest : public PlayerTest {
protected:
    static std::shared_ptr<MonsterCard> Gain(int type, int grade, int star) {
        const auto card = std::make_shared<MonsterCard>(type, grade, star);
        Player::AddMonsterCard(card, "", "");
        return card;
    }
    MonsterCardDataSet& cards = Record().monsterCardDataSet;
};

TEST_F(CardRecordsTest, AnUpgradeClimbsStarsThenGradesButMakesNoSecondSssCardOfAType) {
    const auto card = Gain(1, 5, 2), twin = Gain(1, 5, 3);
    // From 5_3 the card goes to 6_1, 6_2 and 6_3; the fifth call is refused and leaves the key as
    // it was.
    for (const auto& [allowed, key] :
         {std::pair(true, "1_5_3"), {true, "1_6_1"}, {true, "1_6_2"}, {true, "1_6_3"}, {false, "1_6_3"}}) {
        EXPECT_EQ(card->Upgrade(), allowed);
        EXPECT_EQ(card->DicId(), key);
        EXPECT_EQ(card->MonsterStat.attack_damage, 10 * card->grade + card->star);
    }
    // The twin stands at 5_3, and its next step would be a second card of grade 6 of this type.
    EXPECT_FALSE(twin->Upgrade());
    EXPECT_THAT(cards.sssCardHistory, ElementsAre(16, 17, 18));

    const int uid = card->uid;
    // The first in the list is `card`, which was gained first. With it gone the twin's way is
    // free, although the history still holds its stars.
    cards.Remove(cards.monsterCardList[0]);
    EXPECT_EQ(MonsterCardDataSet::GetUidDic(uid), nullptr);
    EXPECT_TRUE(twin->Upgrade());
}

TEST_F(CardRecordsTest, OnlyTheThirdLineGivesATrainingBonusAsAFactor) {
    TestTables::Change([](GameSpec& spec) {
        MonsterCardSpecData& row = spec.spec_monster_card[0];
        row.stat_key_2 = "training_damage_per";
        row.stat_key_3 = "training_hp_per";
        // Both lines get the same 1.25: the second is taken as it stands, the third as a factor,
        // so 1.25 - 1 = 0.25.
        row.stat_value_2 = row.stat_value_3 = 1.25f;
    });
    const Stat stat = Gain(1, 1, 1)->MonsterStat;
    EXPECT_EQ(std::pair(stat.training_damage_per, stat.training_hp_per), std::pair(1.25f, 0.25f));
}

TEST_F(CardRecordsTest, ASetRisesWithTheStarsThatAllItsCardsHaveHadInARow) {
    const auto buff = [] { return Bonus::CardSet(eMonsterCardSetBuff::skill_stone_get_up).value; };
    // The card is removed at once, yet its star goes on counting for the set.
    cards.Remove(Gain(1, 6, 1));
    Gain(2, 6, 1);
    EXPECT_EQ(buff(), 0);
    Gain(3, 6, 1);
    // Star 3 is now there for the three types, but type 3 has skipped star 2, so the set stays at
    // level 1 and gives 10.
    for (const int type : {1, 2, 3}) Gain(type, 6, 3);
    for (const int type : {1, 2}) Gain(type, 6, 2);
    EXPECT_EQ(buff(), 10);
    // Closes the gap, and the level jumps from 1 to 3.
    Gain(3, 6, 2);
    EXPECT_EQ(buff(), 30);
    ASSERT_THAT(cards.monsterCardSetList, SizeIs(1));
    EXPECT_EQ(cards.monsterCardSetList[0].level, 3);
}

TEST_F(CardRecordsTest, EachStarOfASetHelpsMore) {
    for (const int star : {1, 2, 3}) {
        for (const int type : {4, 5, 6}) Gain(type, 6, star);
        EXPECT_EQ(Bonus::CardSet(eMonsterCardSetBuff::skill_levelup_cost_down).value, 5 * star);
    }
}

TEST_F(CardRecordsTest, ASetTellsWhatEachStarAddsAndWhatItGivesByNow) {
    for (const int star : {1, 2, 3}) TestTables::SetText(Format("stat_skill_stone_get_up_{0}", star), "+{0}%");
    const MonsterCardSetSpecData& set = SpecDataManager::GetMonsterCardSetSpecDataAll().at(0);
    const auto plus = [](int percent) { return Format("+<color=#fff3eb>{0}</color>%", percent); };
    EXPECT_THAT(set.Desc(), ElementsAre(plus(10), plus(10), plus(10)));
    // Level 0 shows the same as level 1, so a set not yet earned tells what its first star would
    // give; three stars add up to 30.
    EXPECT_THAT((std::array{set.Total(0), set.Total(1), set.Total(3)}), ElementsAre(plus(10), plus(10), plus(30)));
}
