#include "battle/BattleTest.h"

using Units = BattleTest;

TEST_F(Units, RequestsForClipsFollowTheirOrderOfRank) {
    using enum eState;
    const struct {
        const char* what;
        eState before;
        bool locked, stunned;
        eState asked, state;
        const char* clip;
    } cases[] = {
        {"plain", Idle, false, false, Move, Move, "Move"},
        {"locked", Idle, true, false, Move, Idle, "Idle"},
        {"death passes the lock", Idle, true, false, Death, Death, "Death"},
        {"a stun replaces the picture only", Idle, false, true, Attack, Attack, "Stun"},
        {"a stun is not asked for twice", Move, false, true, Stun, Move, "Move"},
        {"death passes a stun", Idle, false, true, Death, Death, "Death"},
        {"the return holds against death", Return, false, false, Death, Return, "Return"},
        {"and goes on in its loop", Return, false, true, Return_Loop, Return_Loop, "Return_Loop"},
        {"but not back", Return_Loop, false, false, Return, Return_Loop, "Return_Loop"},
    };
    for (const auto& [what, before, locked, stunned, asked, state, clip] : cases) {
        hero->_ccEntity->AllReset();
        hero->_state = None;
        hero->SetAnimationLock(false);
        hero->SetAnimation(before, true);
        hero->SetAnimationLock(locked);
        hero->_ccEntity->PushCnt(eCCType::Stun, stunned);
        hero->SetAnimation(asked, true);
        EXPECT_EQ(hero->_state, state) << what;
        EXPECT_EQ(hero->spine->Clip(), clip) << what;
    }
}

TEST_F(Units, AForcedMoveEndsAtItsGoalEvenAtTheOriginOrWhenItsTimeIsUp) {
    int ended = 0;
    hero->node->position = {3, 0};
    hero->ForceMove({}, 30, 1, [&] { ended++; });
    hero->ForceMove({9, 9}, 30, 1, [&] { ended += 100; });
    Run(0.1);
    EXPECT_LE(Distance(hero->GetPosition(), {}), 0.1);
    EXPECT_EQ(ended, 1);

    hero->ForceMove({30, 0}, 10, 0.5, [&] { ended++; });
    Run(1);
    EXPECT_NEAR(hero->GetPosition().x, 5, 0.11);
    EXPECT_EQ(ended, 2);

    Make<Wall>()->node->position = {8, 0.5};
    hero->ForceMove({30, 0}, 10, 5, [&] { ended++; });
    Run(1);
    EXPECT_NEAR(hero->GetPosition().x, 7, 0.3);
    EXPECT_EQ(ended, 3);
}

TEST_F(Units, AreStoppedByAWallAndByTheEdgeOfTheFieldButMayComeInFromBeyondIt) {
    Wall* wall = Make<Wall>();
    wall->node->position = hero->GetCenterPos() + Vec3(-5, 0);
    const Vec3 hitBox = hero->hitColl->node->position;
    const std::pair<double, double> goalsAndEnds[] = {{-50, -5 + wall->radius + hero->hitColl->radius}, {50, 33}};
    for (const auto& [goal, end] : goalsAndEnds) {
        hero->ForceMove({goal, 0}, 20, 10, nullptr);
        RunUntil([&] { return !hero->IsForceMoving(); }, 3);
        EXPECT_NEAR(hero->GetPosition().x, end, 0.01);
        EXPECT_EQ(hero->hitColl->node->position, hitBox);
    }
    Entity* monster = Monster("Enemy1", {38, 0});
    Run(1);
    EXPECT_NEAR(monster->GetPosition().x, 38 - monster->GetMoveSpeed(), 0.3);
}

TEST_F(Units, AKnockBackPushesAwayFromTheAttackerAndLetsGoAgain) {
    const HitPtr hit = Hit(1);
    hit->_knockBackValue = 2;
    for (const auto& [from, isProtected, to] :
         {std::tuple(Vec2{3, 4}, false, Vec2{4.2, 5.6}), {{3, 4}, true, {3, 4}}, {{}, false, {}}}) {
        Entity* monster = Dummy(from);
        monster->_ccProtected = isProtected;
        monster->BeHit(*hit);
        Run(0.05);
        EXPECT_EQ(monster->_updateLock, !isProtected);
        Run(0.05);
        EXPECT_LT(Distance(monster->GetPosition(), to), 0.01);
        EXPECT_FALSE(monster->_updateLock);
    }
}

TEST_F(Units, RegenerateBySecondsOrWhenStrongByTenths) {
    for (const auto& [rate, afterHalf, afterOne] : {std::tuple(9.9f, 0, 9), {25, 10, 20}, {9000, 900, 900}}) {
        Entity* monster = Dummy();
        Run(0.9 + 1 / 60.0);
        monster->_stats.hp_recover_rate = rate;
        monster->_hp = 100;
        Run(0.5);
        EXPECT_EQ(monster->_hp - 100, afterHalf);
        Run(0.5);
        EXPECT_EQ(monster->_hp - 100, afterOne);
    }
}

TEST_F(Units, SlowsAddUpAndNeverWalkBackwards) {
    Entity* monster = Dummy();
    monster->_stats.move_speed = 4;
    monster->_slowDic = {{"first", 0.5f}, {"second", 1.5f}};
    bonuses.relics = {{Relic::MonstersSlower, 25}, {Relic::BossesSlower, 90}};
    EXPECT_FLOAT_EQ(monster->GetMoveSpeed(), 1.5f);
    monster->_slowDic["third"] = 9;
    EXPECT_EQ(monster->GetMoveSpeed(), 0);
}

TEST_F(Units, SayTheirLinesInTurnUnlessOneOverwrites) {
    hero->Speech("first", 1);
    hero->Speech("second", 1);
    hero->Speech("third", 1);
    const auto said = [&] { return Find("textMesh").Get<Label>()->text; };
    Run(0.9);
    EXPECT_EQ(said(), "first");
    Run(0.3);
    EXPECT_EQ(said(), "second");
    hero->Speech("urgent", 1, 1, true);
    Run(0.2);
    EXPECT_EQ(said(), "urgent");
    Run(1);
    EXPECT_FALSE(hero->IsSpeeching());
    EXPECT_EQ(Live("SpeechBubble"), 0);
}

TEST_F(Units, ShoutOnlyWithTheirBlow) {
    TimeScale::Hold(hero);  // as a guardian's greeting does
    hero->Shout("Arrow Storm!", 1, 1);
    Run(0.9);
    EXPECT_TRUE(hero->IsSpeeching());
    Run(0.2);
    EXPECT_FALSE(hero->IsSpeeching());
    TimeScale::Release(hero);

    hero->Speech("One shard! Six to go.", 1);
    hero->Shout("Sword Dance!", 1, 1);
    Run(1.1);
    EXPECT_FALSE(hero->IsSpeeching()) << "it came late";
}

TEST_F(Units, ALongLineShrinksIntoTheBalloonAndTheNextHasItsSizeBack) {
    const auto say = [&](const std::string& line) {
        hero->Speech(line, 1, 1, true);
        Run(0.2);
        return Find("textMesh").Get<Label>();
    };
    const double usual = say("Hi")->height;
    EXPECT_LT(say(std::string(80, 'm'))->height, usual / 2);
    const Label* line = say("It\u2019s Tallow\u2019s");
    EXPECT_EQ(line->text, "It's Tallow's");
    EXPECT_EQ(line->height, usual);
}

TEST_F(Units, OneWhoLeftInMidSpeechIsSilentInItsNextLife) {
    Entity* monster = Dummy();
    monster->Speech("farewell", 1);
    monster->ForceDeath();
    RunUntil([&] { return !monster->Active(); });
    ASSERT_EQ(Dummy(), monster);
    Run(1);
    EXPECT_FALSE(monster->IsSpeeching());
}

TEST_F(Units, RestTheirBarWhileAShieldTakesTheHits) {
    hero->_hp = 500;
    hero->_ccEntity->_maxShieldHp = 200, hero->_ccEntity->_curShieldHp = 50;
    hero->RefreshHpBar();
    Run(0.2);
    EXPECT_EQ(hero->node->Find("tsHpBar")->scale.x, 1);
    EXPECT_EQ(hero->node->Find("tsShieldBar")->scale.x, 0.25);
    hero->_ccEntity->_curShieldHp = 0;
    hero->RefreshHpBar();
    Run(0.2);
    EXPECT_EQ(hero->node->Find("tsHpBar")->scale.x, 0.5);
    EXPECT_FALSE(hero->node->Find("tsShieldBar")->Active());
}

TEST_F(Units, FadeOutWithTheirBarAndAreWholeInTheNextLife) {
    Entity* monster = Dummy();
    monster->SpineFadeOut(1);
    Run(0.5);
    EXPECT_FALSE(monster->hpBar->Active());
    Run(0.6);
    EXPECT_EQ(monster->spine->color.a, 0);
    monster->ResetEntity();
    Run(1);
    EXPECT_TRUE(monster->hpBar->Active());
    EXPECT_EQ(monster->spine->color.a, 255);
}
