// Transcendence, the smithy, the summon mileage, the sale and the book, without their windows.
#include "TestTables.h"
#include "data/spec/GameSpec.h"
#include "equipment/EquipmentRulesTest.h"
#include "equipment/model/Forging.h"
#include "equipment/model/Mileage.h"
#include "equipment/model/Sale.h"
#include "equipment/model/Smithy.h"
#include "equipment/model/Transcendence.h"
#include "rules/HeroStatSystem.h"

namespace {

using namespace Equipment;
using enum CurrencyType;

// Gives each test plenty of dice and a worn ring of grade 6, so that a roll fails only for the
// reason the test sets up.
class Transcendence : public EquipmentRules {
protected:
    Transcendence() { Player::AddTranscendenceDice(100'000); }
    bool Roll() { return ChangeStat(*ring); }
    static void OnlyRoll(const std::string& stat) {
        // Each rate is set to zero before one is put back, which leaves a single stat to draw and
        // makes the kind of line a roll brings predictable.
        TestTables::Change([](GameSpec& spec) {
            for (auto& option : spec.spec_option)
                if (option.option_id.starts_with("TRANSCENDENCE_RATE_")) option.option_value = 0;
        });
        if (!stat.empty()) TestTables::SetOption("TRANSCENDENCE_RATE_" + stat, 1);
    }

    // The ring must be declared before the reference below it: members are initialised in the
    // order of declaration, and the reference points into the ring.
    const Item ring = Wear(kRing, 6);
    std::vector<TranscendenceStatData>& lines = ring->listTranscendenceStat;
};

TEST_F(Transcendence, StarsOpenLinesAndLocksKeepThemForMoreDice) {
    // The force is measured before the ring changes, and UpdateSystem is not called again, so the
    // roll itself has to lead to the higher figure.
    HeroStatSystem stats;
    stats.UpdateSystem();
    const int64_t power = stats.GetHeroForce();
    OnlyRoll("HP");
    ring->SetTranscendence(2);
    lines[0] = {1, 12, true};
    lines[1].isLock = lines[4].isLock = true;  // an empty line, and one that is not open
    // A roll costs 10 dice, and the one lock on a filled, open line adds 10. The two locks on
    // empty lines cost nothing.
    EXPECT_EQ(RollCost(*ring), 20u);

    ASSERT_TRUE(Roll());
    EXPECT_EQ(Player::GetCurrency(TRANSCENDENCE_DICE), 100'000u - 20);
    EXPECT_EQ(lines[0].stat, 12);
    // Two stars open three lines. The second stays empty because its lock holds, the fourth and
    // fifth because they are closed, so only the third is rolled.
    EXPECT_EQ(lines[1].id + lines[3].id + lines[4].id, 0);
    EXPECT_EQ(ring->TranscendenceStat, (Stat{.attack_damage = 12, .hp = int64_t(lines[2].stat)}));
    EXPECT_GT(stats.GetHeroForce(), power);
    EXPECT_THAT(TakeReports("WEAPON_TRANSCENDENCE"),
                testing::ElementsAre(testing::ContainsRegex(
                    "Rings,attack_damage;C;YES;12,None;None;YES;0,hp;[A-S]+;NO;[0-9]+,None,None,20")));
}

TEST_F(Transcendence, ARefusalTakesNoDice) {
    lines[0].isLock = true;
    ExpectRefused("not_change_transcendence_stat", [&] { return Roll(); });
    lines[0].isLock = false;
    Player::SetCurrency(TRANSCENDENCE_DICE, 9);
    ExpectRefused("not_enough_transcendence_dice", [&] { return Roll(); });
    Player::SetCurrency(TRANSCENDENCE_DICE, 10);
    OnlyRoll("");
    ExpectRefused("transcendence_unavailable", [&] { return Roll(); });
    OnlyRoll("HP");
    // The first six rows are the grades of the attack stat. Cut to those, the table has no row for
    // HP, although HP still has a rate.
    TestTables::Change([](GameSpec& spec) { spec.spec_transcendence.resize(6); });
    ExpectRefused("transcendence_unavailable", [&] { return Roll(); });
    // This stat still has its rows, so the refusal that follows can come only from the price of
    // zero.
    OnlyRoll("ATTACK_DAMAGE");
    TestTables::SetOption("TRANSCENDENCE_CHANGE_DICE_COST", 0);
    ExpectRefused("transcendence_unavailable", [&] { return Roll(); });
}

TEST_F(Transcendence, ValuesGoInExactStepsFromEndToEnd) {
    TestTables::Change([](GameSpec& spec) { spec.spec_transcendence_grade_rate[0] = {1, 0, 1}; });
    for (const auto& [stat, step] : {std::pair{"HP", 1.0}, {"CRITICAL_RATE", 0.1}}) {
        OnlyRoll(stat);
        std::set<float> seen, expected;
        // Each value is one product turned into a float, not a running sum, because the sets are
        // compared exactly. HP gives 10 to 20, the critical rate 1.0 to 2.0 in tenths: eleven
        // values each.
        for (int steps = 10; steps <= 20; steps++) expected.insert(float(steps * step));
        // If the eleven values are equally likely, 300 rolls practically cannot miss one. At 10
        // dice a roll, both rounds use 6,000 of the 100,000.
        for (int i = 0; i < 300 && Roll(); i++) seen.insert(lines[0].stat);
        EXPECT_EQ(seen, expected) << stat;
    }
}

TEST_F(Transcendence, OnlyAnUnlockedLineOfTheBestPossibleGradeAsksForCaution) {
    // The best grade depends on the stars: grade 4 asks at no star but not at one, and grade 6
    // asks at two stars but not at one.
    for (const auto& [stars, grade, locked, asks] : {std::tuple{0, 4, false, true},
                                                     {1, 4, false, false},
                                                     {1, 6, false, false},
                                                     {2, 6, false, true},
                                                     {2, 6, true, false}}) {
        ring->SetTranscendence(stars);
        lines[0] = {grade, 1, locked};  // the first six rows are the grades of one stat
        EXPECT_EQ(IsStatCaution(*ring), asks) << stars << " stars, grade " << grade;
    }
}

TEST_F(Transcendence, ValuesAreCutAndReadInTheirOwnUnit) {
    EXPECT_EQ(LineValueText("hp_per", 0.12399f), "12.3%");
    // The float nearest to 0.021 lies slightly below it, so a plain cut after multiplying would
    // show 2.0%. The cut has to allow for that error.
    EXPECT_EQ(LineValueText("hp_per", 0.021f), "2.1%");
    EXPECT_EQ(LineValueText("skill_cooltime_reduce", 5), "5%");
    EXPECT_EQ(LineValueText("move_speed", 0.35f), "0.35");
    EXPECT_EQ(StatRangeText("defense_per"), "(1% ~ 12%)");
}

TEST_F(EquipmentRules, TheSmithyReleasesStepByStepAndForGood) {
    const auto release = [] { return ReleaseStat({eEquipType::Weapon, eWeaponClass::Bow}) != 0; };
    const Item first = AtLevel(10, kBow, 6);
    AtLevel(10, kBow + 1, 6);
    ExpectRefused("not_enough_sss_equipment", release);
    // Three pieces are there now, but 10 + 10 + 9 = 29 is one level short of the first step.
    AtLevel(9, kBow + 2, 6);
    ExpectRefused("not_enough_sum_level", release);

    // 71 + 10 + 9 = 90 covers the second step too, so what stops the next release is its price and
    // not the levels.
    first->SetLevel(71);
    EXPECT_TRUE(release());  // the first step is free
    ExpectRefused("local_134", release);
    Player::AddEquipmentStone(501);
    Gain(kBow, 6);  // a fourth piece does no harm
    EXPECT_TRUE(release());
    EXPECT_EQ(Scrolls(), 1u);
    ExpectRefused("not_enough_sum_level", release);

    Inventory().Remove(first);
    Player::Save();
    Restart();
    EXPECT_EQ(Player::GetSmithyDataSet().SmithyStat.attack_damage, 200);
}

TEST_F(EquipmentRules, TheFirstMileagePrizeIsSSAndPointsCarryOver) {
    // With this chance at zero, the grade 5 of the first claim can come only from the rule for the
    // first prize. The second claim shows the plain draw.
    TestTables::SetOption("EQ_MILAGE_SS_PROB", 0);
    Player::AddEquipmentMilage(250);
    for (const int grade : {5, 4}) {
        ASSERT_EQ(ClaimMileage().size(), 1u);
        EXPECT_EQ(Inventory().itemList.back()->grade, grade);
    }
    // Two claims at 100 points each leave 50 of the 250, too few for a third.
    EXPECT_EQ(Player::GetEquipmentMilage(), 50);
    EXPECT_EQ(Record().gamePlayData.equipmentMileageRewardedCountNew, 2);

    const auto claim = [] { return !ClaimMileage().empty(); };
    ExpectRefused("", claim);
    // A price of zero must refuse the claim, or prizes could be taken without end.
    TestTables::SetOption("EQ_MILAGE_MAX_POINT", 0);
    ExpectRefused("", claim);
}

TEST_F(EquipmentRules, ASalePaysEachPieceOnceAndSparesWhatIsNotForSale) {
    ExpectRefused("local_49", [] { return Sell({}); });
    const Item epic = Gain(kHelmet, 4), mythic = Gain(kHelmet, 6), gone = Gain(kHelmet, 5);
    Inventory().Remove(gone);
    Player::SetCurrency(GOLD, 0);
    // Of the seven entries three are paid: the epic helmet once and the two rings. The repeated
    // helmet, the sword, the mythic piece and the one already removed add nothing.
    EXPECT_TRUE(Sell({epic, Gain(kRing, 4), epic, Gain(kRing), sword, mythic, gone}));
    EXPECT_EQ(Player::GetCurrency(GOLD), 550'000u);
    EXPECT_EQ(alert, "550,000 local_50");
    EXPECT_EQ(Inventory().itemList, Items({sword, mythic}));
}

TEST_F(EquipmentRules, AGradeReachedByMergingEntersTheBook) {
    const Item helmet = Several(4, kHelmet, 5).front();
    ASSERT_TRUE(Merge(helmet, ChooseMaterials(*helmet)));
    Several(4, kRing);
    AutoUpgrade({eEquipType::Rings});
    // The keys come in pairs: the grade that was gained and the next one, which only the merge or
    // the automatic upgrade reached.
    for (const char* key : {"13_5", "13_6", "25_1", "25_2"}) EXPECT_TRUE(Record().gamePlayData.IsCollected(key)) << key;
}

}  // namespace
