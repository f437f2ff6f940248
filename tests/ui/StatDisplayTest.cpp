/*
 * Checks how hero stats are written into rows and how the power text counts up after a gain. A
 * StatUISet owns a list of rows and two stats: BindedData, the present values, and CompareSource,
 * the change to preview. Setting these shows nothing until UpdateView or UpdateGradeView is
 * called. The expected strings therefore describe the whole row, including whether it is hidden,
 * after each such call.
 */
#include "core/NumberText.h"
#include "rules/HeroStatSystem.h"
#include "rules/RulesTest.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/StatUI.h"
#include "ui/widgets/StatUISet.h"

namespace {

class StatDisplay : public RulesTest {
protected:
    // Builds four rows from one template. Tests address them by position as well as by key: 0 is
    // attack_damage, 1 attack_speed, 2 hp and 3 defense.
    StatUISet& ShowRows(const std::string& row) {
        std::string xml = "<column is='StatUISet' width='500' statUIList='attack_damage|attack_speed|hp|defense'>";
        for (const char* key : {"attack_damage", "attack_speed", "hp", "defense"})
            xml += Format("<use template='{0}' name='{1}' statType='{1}' showBuffText='true'/>", row, key);
        return *ShowXml(xml + "</column>")->Get<StatUISet>();
    }

    // What the row shows after its name.
    std::string Row(const std::string& key) {
        if (!Visible(key)) return "hidden";
        std::string shown;
        for (const char* part : {"/statValue", "/nextGradeStat", "/differeceValue"})
            if (Visible(key + part) && !TextOf(key + part).empty()) shown += " " + TextOf(key + part);
        // Every part was added with a space before it, and this drops the first. A visible row
        // without any text would make substr throw and so fail the test.
        return shown.substr(1);
    }
};

}  // namespace

TEST_F(StatDisplay, RowsShowTheSumAndHowAChangeMovesIt) {
    StatUISet& rows = ShowRows("ui/StatRow");
    rows.BindedData = {.attack_damage = 12000, .attack_speed = 7.5f, .hp = 40};
    rows.UpdateView();
    EXPECT_EQ(Row("attack_damage") + "|" + Row("attack_speed") + "|" + Row("defense"), "12,000|7.5%|hidden");

    // A change is added to the present value: 12,000 + 500, and 0 + 3, which brings the hidden
    // defense row back. For hp, 40 - 40 leaves nothing, so the value reads as a dash, but the row
    // stays because it changed.
    rows.CompareSource = {.attack_damage = 500, .defense = 3, .hp = -40};
    rows.UpdateView();
    EXPECT_EQ(Row("attack_damage"), "12,500 (+500)");
    EXPECT_EQ(Row("attack_speed"), "7.5%");
    EXPECT_EQ(Row("defense"), "3 (+3)");
    EXPECT_EQ(Row("hp"), "- (-40)");
    // The raw text carries the colour tag, which TextOf leaves out of the string checked above.
    EXPECT_EQ(rows.statUIList[2]->differeceValue->text, "<color=#E65F64>(-40)</color>");

    rows.statUIList[2]->UpdateStatUI("hp", "12.5", "");
    EXPECT_EQ(Row("hp"), "12.50");

    // Without present values nothing is shown, though the test has not set the change back to
    // zero.
    rows.BindedData = Stat::zero;
    rows.UpdateView();
    EXPECT_FALSE(Visible("statValue"));
}

TEST_F(StatDisplay, TheDifferenceIsThatOfTheShownValuesAlsoWhereABonusRaisesThem) {
    StatUISet& rows = ShowRows("ui/StatRow");
    rows.changedOnly = true;
    // The half is a bonus on the flat attack: 1,000 * 1.5 = 1,500. Taking 100 away gives 900 * 1.5
    // = 1,350, so the row must say -150 and not -100. Raising the bonus by 0.1 gives 1,600, which
    // is +100 although the flat value did not move.
    rows.BindedData = {.attack_damage = 1000, .hp = 200, .attack_damage_per = 0.5f};
    for (const auto& [change, attack, hp] : {std::tuple{Stat{.attack_damage = -100}, "1,350 (-150)", "hidden"},
                                             {Stat{.hp = 5, .attack_damage_per = 0.1f}, "1,600 (+100)", "205 (+5)"},
                                             {Stat::zero, "hidden", "hidden"}}) {
        rows.CompareSource = change;
        rows.UpdateView();
        EXPECT_EQ(Row("attack_damage"), attack);
        EXPECT_EQ(Row("hp"), hp);
    }
}

TEST_F(StatDisplay, UpgradeRowsKeepThePresentValueAndMarkWhatIsNew) {
    StatUISet& rows = ShowRows("ui/StatGradeRow");
    rows.BindedData = {.attack_damage = 100, .attack_speed = 5};
    rows.CompareSource = {.attack_speed = 2.5f, .hp = 30};
    // A grade row puts the present value, the next one and the difference side by side. An
    // unchanged stat repeats its value without a difference, and one that starts from nothing
    // shows a dash and the new icon.
    rows.UpdateGradeView();
    EXPECT_EQ(Row("attack_damage"), "100 100");
    EXPECT_EQ(Row("attack_speed"), "5.0% 7.5% (+2.5)");
    EXPECT_EQ(Row("hp"), "- 30 (+30)");
    EXPECT_EQ(Row("defense"), "hidden");
    EXPECT_TRUE(Visible("hp/newStatIcon"));
    EXPECT_FALSE(Visible("attack_speed/newStatIcon"));
    const auto colour = [&](int row) {
        return rows.statUIList[size_t(row)]->node->Find("nextGradeStat")->Get<Text>()->color;
    };
    EXPECT_EQ(colour(1), Theme::Colour("cyan"));
    EXPECT_EQ(colour(0), Theme::Colour("cream"));

    // Applies the upgrade in one step: the change is added and CompareSource is emptied, so it
    // cannot be counted twice. Hp is then 0 + 30 and no longer new.
    rows.BindedData += std::exchange(rows.CompareSource, Stat::zero);
    rows.UpdateGradeView();
    EXPECT_EQ(Row("hp"), "30");
    EXPECT_FALSE(Visible("newStatIcon"));
}

TEST_F(StatDisplay, AFractionReadsAsPercentAndAPiecesFlatValueStandsWithoutIt) {
    StatUISet& rows = *ShowXml(R"(<column is='StatUISet' width='500' percentCheck='false' statUIList='hp|hp_per'>
        <use template='ui/StatGradeRow' name='hp' statType='hp'/>
        <use template='ui/StatGradeRow' name='hp_per' statType='hp_per'/></column>)")
                           ->Get<StatUISet>();
    rows.BindedData = {.hp = 4000, .hp_per = 0.25f};
    rows.CompareSource = {.hp = 1500, .hp_per = 0.005f};
    rows.UpdateGradeView();
    // The flat value stays 4,000 beside a bonus of 25 percent and is not raised to 5,000. The
    // bonus itself is a fraction, so a change of 0.005 reads as +0.5.
    EXPECT_EQ(Row("hp"), "4,000 5,500 (+1,500)");
    EXPECT_EQ(Row("hp_per"), "25% 25.5% (+0.5)");
}

TEST_F(StatDisplay, ABuffMarksOnlyItsOwnRowAndOnlyWhileItLasts) {
    StatUISet& rows = ShowRows("ui/StatRow");
    rows.BindedData = {.attack_damage = 100, .attack_speed = 5};
    // The last case has no buffs and proves that icon and colour are taken back, not merely left
    // unset.
    for (const auto& [buffs, marked] : {std::pair{BuffSums{.atkSpeedNesting = 0.1f}, "attack_speed"},
                                        {{.damagePerNesting = 0.1f}, "attack_damage"},
                                        {{}, ""}}) {
        hero.buffs = buffs;
        rows.UpdateView();
        for (const StatUI* row : rows.statUIList) {
            EXPECT_EQ(row->buffIcon->Active(), row->node->name == marked);
            EXPECT_EQ(row->statValue->color == Theme::Colour("buffed"), row->node->name == marked);
        }
    }
}

TEST_F(StatDisplay, ThePowerCountsUpFromItsBaselineAndOnlyAfterAGain) {
    HeroStatSystem stats;
    Show("ui/PowerText");
    TimeScale::Set(0);
    // Records the baseline the next gain is measured from. It has to come before the changes,
    // since Show compares the power with it.
    PowerTextUI::UpdateLatestHeroForce();
    const int64_t before = stats.GetHeroForce();

    stats.value.hp -= 10;
    PowerTextUI::Show();
    Run(0.3);
    EXPECT_FALSE(Visible("currentForce"));

    stats.value.attack_damage += 5000;
    PowerTextUI::Show();
    Run(1.2);
    // The second gain arrives while the first is still on display. The count starts over from the
    // old baseline, so the difference covers everything since then, the lost hp included.
    stats.value.attack_damage += 5000;
    PowerTextUI::Show();
    Run(0.15);
    EXPECT_EQ(TextOf("currentForce"), NumberText(before, "N0"));
    EXPECT_EQ(TextOf("diffForce"), NumberText(stats.GetHeroForce() - before, "N0"));
    Run(1.3);
    EXPECT_EQ(TextOf("currentForce"), NumberText(stats.GetHeroForce(), "N0"));
    // The baseline moves up only when the text has gone, which is what let the second gain join
    // the first.
    EXPECT_EQ(PowerTextUI::LastValue, before);
    Run(0.25);
    EXPECT_FALSE(Visible("currentForce"));
    EXPECT_EQ(PowerTextUI::LastValue, stats.GetHeroForce());
}
