/*
 * Checks the mastery tree from its rules up to its window. The player's level decides how many
 * points there are, MasteryTree::LevelUp spends them if the node is open, and the levels reach the
 * hero through MasteryStatSystem. The last test goes the same way by taps, including a reset paid
 * with gems.
 */
#include <gmock/gmock.h>

#include "BonusTable.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "data/spec/SpecDataManager.h"
#include "growth/mastery/MasterySettings.h"
#include "growth/model/MasteryStatSystem.h"
#include "growth/model/MasteryTree.h"
#include "ui/FrameTest.h"

class MasteryTab : public FrameTest {
protected:
    static const MarsterySpecData& Row(Mastery node) { return *SpecDataManager::GetMarsterySpecData(int(node)); }
    static bool Dot() { return GameHost::GetNotification("hero/mastery")->Value(); }
    void OpenTab() {
        Open(PopupType::Hero);
        Play("tap tabMastery\nrun 0.5");
    }
};

TEST_F(MasteryTab, EveryNodeCanBeReachedFromItsRoot) {
    Record().obscuredlevel = 166;
    // A node may stand in the table before the one it depends on, so a single pass would leave
    // some refused. Level 166 gives 165 points, just enough for 33 * 5.
    for (int round = 0; round < 4; round++)  // one for each column
        for (const auto& row : SpecDataManager::GetMasteryArray())
            while (MasteryTree::LevelUp(row)) {
            }
    EXPECT_EQ(MasteryTree::UsedPoints(), 33 * 5);
}

TEST_F(MasteryTab, ALevelTakesAPointAnOpenTabAndWhatComesBefore) {
    // Level 7 gives six points: five fill Attack, which AttackSpeed waits for, and the sixth goes
    // into AttackSpeed. The dot stays lit until that last point is spent.
    Record().obscuredlevel = 7;
    EXPECT_FALSE(MasteryTree::LevelUp(Row(Mastery::SkillDamage)));
    for (int level = 1; level <= 5; level++) {
        EXPECT_FALSE(MasteryTree::LevelUp(Row(Mastery::AttackSpeed)));
        EXPECT_TRUE(MasteryTree::LevelUp(Row(Mastery::Attack)));
    }
    EXPECT_FALSE(MasteryTree::LevelUp(Row(Mastery::Attack)));
    EXPECT_TRUE(Dot());
    EXPECT_TRUE(MasteryTree::LevelUp(Row(Mastery::AttackSpeed)));
    EXPECT_FALSE(MasteryTree::LevelUp(Row(Mastery::AttackSpeed)));
    EXPECT_FALSE(Dot());
}

TEST_F(MasteryTab, NodesBecomeStats) {
    const BonusTable bonuses(
        {.mastery = {{Mastery::Attack, 6}, {Mastery::SkillDamage, 4.5f}, {Mastery::SkillHaste, 1.5f}}});
    MasteryStatSystem source;
    source.UpdateValue();
    // skill_damage drops its fraction, 4.5 to 4, while the haste keeps it; Attack is a percentage,
    // so 6 becomes 0.06.
    EXPECT_EQ(source.value, (Stat{.skill_damage = 4, .skill_cooltime_reduce = 1.5f, .attack_damage_per = 6 * 0.01f}));
}

TEST_F(MasteryTab, ThePlayerSpendsPointsAndBuysThemBack) {
    Record().obscuredlevel = 6;
    Player::SetCurrency(CurrencyType::GEM, 299);
    OpenTab();
    Tap("buttonReset");
    EXPECT_EQ(NewToast(), "local_129");
    Tap("masteryTab2");
    EXPECT_EQ(NewToast(), "alert_unlock_level");
    Play("tap _btn 2");
    EXPECT_TRUE(Visible("_goNeedLevel"));
    EXPECT_TRUE(Visible("_goNext")) << "level 0 is described by the first two levels";

    Play("tap _btn 1");
    const Vec2 button = Screen::FromCanvas(Find("_goLevelUpBtn").WorldPosition());
    // A press that neither moves nor ends; holding it for 1.2 seconds spends all five points on
    // one node.
    Drag(button, button, false);
    Run(1.2);
    Input::Release();
    EXPECT_TRUE(Visible("_goMaxLv"));
    EXPECT_FALSE(Visible("_goNext"));
    Play("tap _btn 2");
    EXPECT_TRUE(Visible("_goNo"));
    Record().obscuredlevel++;
    // The level was raised directly in the record, so the window has to be told about the new
    // point.
    MasterySettings::RefreshPointUI();
    EXPECT_TRUE(Visible("_goLevelUpBtn"));
    Play("tap buttonSummary\nrun 0.5");
    EXPECT_EQ(TextOf("element/statValue"), "+25%");
    EXPECT_TRUE(std::ranges::count(root.GetBelow<Text>(), "amount_minutes", &Text::text)) << "a unit has its own text";
    Play("tap buttonSummary\nrun 0.5");
    EXPECT_FALSE(Visible("element"));

    Play("tap buttonReset\nrun 0.5\ntap buttonPositive");
    EXPECT_EQ(NewToast(), "local_17");
    Player::SetCurrency(CurrencyType::GEM, 300);
    // The refusal left the question open, so the same button works once there are 300 gems. Level
    // 7 then has its six points back.
    Play("tap buttonPositive\nrun 0.5");
    EXPECT_EQ(TextOf("_txtPoint"), "6");
    EXPECT_TRUE(Dot());
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::Ask));
}
