/*
 * Pits monsters against the hero frame by frame and checks what they cost him and what they leave
 * on the field. The tests spawn through the helpers of BattleTest, move time on with Run, RunUntil
 * or Frame, and read the result from the shared hero, the monster or the counts of live items.
 * Bonuses have to be set before the spawn they are meant for. Loops over several kinds refill the
 * hero and wait for the last monster's remains to go, or one round would be measured in the next.
 */
#include "battle/BattleTest.h"
#include "battle/units/EnemyKinds.h"
#include "battle/units/SpareUnits.h"
#include "core/GameEventManager.h"
#include "engine/scene/Tween.h"
#include "stage/loop/ZTGame.h"

using Monsters = BattleTest;

TEST_F(Monsters, EveryKindReachesTheHeroHurtsItAndLeavesNothingBehind) {
    std::vector<std::string> names;
    for (const auto& [kind, count] : {std::pair("Enemy", 10), {"Boss", 10}, {"BossEq", 7}})
        for (int number = 1; number <= count; number++) names.push_back(kind + std::to_string(number));
    for (const std::string& name : names) {
        SCOPED_TRACE(name);
        // Without the refill the loss of the round before would end the RunUntil below at once,
        // before this monster has struck.
        hero->_hp = 1000;
        Entity* monster = Monster(name, {5.5, 1});
        RunUntil([&] { return Lost(hero) > 0; });
        // The run stops at the first loss, so this is one blow; two in the same frame would show
        // as 20.
        EXPECT_EQ(Lost(hero), 10);
        EXPECT_EQ(monster->IsBoss(), name.starts_with("Boss"));
        monster->ForceDeath();
        RunUntil([&] { return !monster->Active() && Tweens::Count() == 0 && Live("FXTornado") == 0; });
    }
    for (const char* item : {"Enemy5_Projectile", "Enemy7_Projectile", "JumpBall", "JumpBallBoom", "ColliderAttack"})
        EXPECT_EQ(Live(item), 0) << item;
}

TEST_F(Monsters, ABeesPoisonIsNotInTheShotsOfThoseWhoUseItsStingAgain) {
    TestTables::SetOption("MASTER_POISON_DURATION", 3);
    const auto poison = [this] { return hero->GetCnt(eCCType::StingerPoison); };
    // The bee goes first, so that its used shot is there to be taken again by Enemy5. The other
    // way round, poison left on the shot would go unnoticed.
    for (const auto& [name, expected] : {std::pair("EnemyBeePoison_1", 3), {"Enemy5", 0}}) {
        hero->_hp = 1000;
        Entity* monster = Monster(name, {3, 0}, 1000, 100);
        RunUntil([&] { return Lost(hero) > 0; });
        EXPECT_EQ(poison(), expected) << name;
        monster->ForceDeath();
        RunUntil([&] { return poison() == 0 && Live("Enemy5_Projectile") == 0; });
    }
}

TEST_F(Monsters, ASwingMissesAHeroWhoHasLeft) {
    Entity* monster = Monster("Enemy1", {1, 0});
    // The hero leaves once the swing has begun; the return to Move tells that it is over, so a
    // blow could have landed by then.
    RunUntil([&] { return monster->_state == eState::Attack; });
    hero->node->position = {-9, 0};
    RunUntil([&] { return monster->_state == eState::Move; });
    EXPECT_EQ(Lost(hero), 0);
}

TEST_F(Monsters, EnterWeakenedOnceForEachResetAndWithTheSpeedOfTheirTemplate) {
    // Mastery and relic add up for a common monster: 15 + 10 = 25 percent off 1000 leaves 750. A
    // boss takes only the 50, which leaves 500.
    bonuses.mastery = {{Mastery::MonstersWeaker, 15}, {Mastery::BossesWeaker, 50}};
    bonuses.relics[Relic::MonstersWeaker] = 10;
    Entity* monster = Utils::CreateMonster("Enemy1", 1, 1000, {20, 0});
    // A second reset must start from the full value again; weakening the weakened one would give
    // about 562.
    monster->ResetEntity();
    Run(0.3);
    EXPECT_EQ(monster->_stats.attack_damage, 750);
    EXPECT_EQ(monster->spine->color.a, 255);

    Entity* boss = Monster("Boss1", {20, 0}, 1, 1000);
    EXPECT_EQ(boss->_stats.attack_damage, 500);
    // Keeps the right speed and spoils the one on the unit, so that only a fresh start from the
    // template can bring it back.
    const float speed = std::exchange(boss->_stats.move_speed, 0.1f);
    boss->ForceDeath();
    RunUntil([&] { return !boss->Active(); });
    // The same object has to come back, else the check of its speed would say nothing about reuse.
    ASSERT_EQ(Monster("Boss1", {20, 0}), boss);
    EXPECT_EQ(boss->GetMoveSpeed(), speed);
}

TEST_F(Monsters, ThoseRemovedByTheLastKillTellTheirListenersButAreNotReportedDead) {
    Entity *killed = Dummy(), *removed = Dummy();
    std::string order;
    GameEventManager::RegisterEventHandler(GameEventManager::EnemyEvent::Dead, hero, [&](auto&) { order += "dead"; });
    removed->CallBackDeath.Add(hero, [&](Entity&) { order += "removed, "; });
    killed->CallBackDeath.Add(hero, [&](Entity& unit) {
        order += "killed at " + std::to_string(unit._hp) + ", ";
        // Called from inside the first death, so the second unit's listener runs before the first
        // one's Dead event. That event is heard once although two units fall.
        ZTEntity::ins->EnemyAllKill();
    });
    killed->BeHit(*Hit(5000));
    EXPECT_EQ(order, "killed at 0, removed, dead");
    RunUntil([&] { return !killed->Active() && !removed->Active(); });
}

TEST_F(Monsters, OneSetOnTheStonePassesTheHeroBy) {
    Entity* stone =
        ShowXml("<use template='units/Monster' is='NPCEntity' teamType='My' spine.puppet='Enemy1' at='-4 0'/>")
            ->Get<Entity>();
    // Blows of 10 take it from 15 to 5 and then to 0, where it stays without counting as dead.
    stone->_stats.hp = stone->_hp = 15;
    static_cast<Enemy*>(Monster("Enemy3", {3, 0}))->SetStoneTarget(stone);
    RunUntil([&] { return stone->_hp == 0; });
    EXPECT_EQ(Lost(hero), 0);
    EXPECT_FALSE(stone->IsDeath());
}

TEST_F(Monsters, TheGoldRunnerWandersInsideItsLaneAndNeverFights) {
    Entity* runner = Monster("EnemyGold", {1, 0});
    double walked = 0;
    for (int frame = 0; frame < 1800; frame++) {
        const Vec3 before = runner->GetPosition();
        Frame();
        // Sums the steps, not the distance from the start, since the runner turns back again and
        // again.
        walked += Distance(before, runner->GetPosition());
        ASSERT_NEAR(runner->GetPosition().y, -1.25, 6.27);
    }
    EXPECT_GT(walked, 60);
    EXPECT_EQ(Lost(hero), 0);
}

TEST_F(Monsters, AGroupComesAgainAWhileAfterItsLastDeath) {
    auto* group =
        ShowXml("<node is='MonsterGroup' summonCoolMax='2'><node at='20 {i}' repeat='4'/></node>")->Get<MonsterGroup>();
    group->Init({"Enemy1"});
    Run(3);
    EXPECT_NEAR(double(ZTEntity::ins->_enemyTeamList.size()), 3.5, 0.5);
    // Goes over a copy, because a death takes the unit out of the group's own list.
    for (const auto& unit : std::vector(group->_entityList)) group->Death(unit.Get());
    // 1.9 seconds lie just short of the cooldown of 2; the 0.2 after them pass it.
    Run(1.9);
    EXPECT_TRUE(group->_entityList.empty());
    Run(0.2);
    EXPECT_FALSE(group->_entityList.empty());
    group->MonsterAllKill();
    for (const auto& unit : group->_entityList) EXPECT_TRUE(unit->IsDeath());
}

TEST_F(Monsters, AndTheHeroNeitherActNorAreHurtDuringARebirthOrARush) {
    ZTGame* game = root.AddChild("game")->Add<ZTGame>();
    ZTGame::ins = game;
    Entity* monster = Monster("Enemy1", {8, 0});
    hero->_updateLock = false;
    for (bool* interlude : {&game->_isRebirthing, &game->_isRush}) {
        const auto gap = [&] { return Distance(hero->GetPosition(), monster->GetPosition()); };
        const double before = gap();
        *interlude = true;
        monster->BeHit(*Hit(10));
        hero->BeHit(*Hit(10));
        Run(0.5);
        EXPECT_EQ(gap(), before);
        EXPECT_EQ(Lost(hero) + Lost(monster), 0);
        *interlude = false;
        // The counter-check: with the flag down the two close in again, so it was the flag that
        // held them.
        Run(0.1);
        EXPECT_LT(gap(), before);
    }
}
