#include "battle/BattleTest.h"
#include "engine/canvas/Widgets.h"

class HeroUnit : public BattleTest {
protected:
    HeroUnit() {
        hero->_updateLock = false;
        hero->onEventAttack.Add(hero, [this] { attacks++; });
    }
    int attacks = 0;
};

TEST_F(HeroUnit, WalksUpToItsReachAndStrikesAsItsWeaponDoes) {
    const struct {
        eWeaponClass weapon;
        double reach;
        int64_t lost;
        int poison, freeze;
    } cases[] = {{eWeaponClass::Greatsword, 1.4, 100, 0, 0},
                 {eWeaponClass::Bow, 12.5, 300, 0, 0},
                 {eWeaponClass::Dagger, 1.4, 100, 1, 0},
                 {eWeaponClass::Staff, 8.5, 200, 0, 2}};
    for (const auto& [weapon, reach, lost, poison, freeze] : cases) {
        SCOPED_TRACE(NameOf(weapon));
        hero->node->position = {};
        hero->ResetEntity();
        hero->RefreshWeaponType(weapon);
        attacks = 0;
        Entity* monster = Dummy({-16, 0});
        RunUntil([&] { return attacks == 1; });
        hero->_updateLock = true;
        EXPECT_NEAR(hero->GetPosition().x, -16 + reach + monster->hitColl->radius, 0.1);
        EXPECT_EQ(hero->GetDirection(), -1);
        Run(0.9);
        EXPECT_EQ(Lost(monster), lost);
        EXPECT_EQ(monster->GetCnt(eCCType::Poison), poison);
        EXPECT_EQ(monster->GetCnt(eCCType::Freeze), freeze);
        EXPECT_EQ(monster->GetPosition().x < -16, reach < 2);
        monster->ForceDeath();
    }
}

TEST_F(HeroUnit, FacesTheNearestEnemyAndAimsAtItsMiddle) {
    Entity* victim = Dummy({-0.6, 0.8}, 1'000'000);
    Dummy({1.5, 0});
    Run(0.1);
    EXPECT_EQ(hero->GetDirection(), -1);
    EXPECT_NEAR(hero->spine->aim, 53, 1);
    victim->ForceDeath();
    Run(0.1);
    EXPECT_EQ(hero->GetDirection(), 1);
    EXPECT_NEAR(hero->spine->aim, 0, 1);
}

TEST_F(HeroUnit, SwingsAsOftenAsItsAttackSpeedSaysAndThriceThatWithDoubleAttacks) {
    Dummy({1, 0}, 1'000'000)->_ccProtected = true;
    const double swing = hero->spine->Length("Attack");
    for (const auto& [speed, relic, factor] : {std::tuple(40, 0, 1), {140, 0, 2}, {40, 100, 3}}) {
        hero->_stats.attack_speed = float(speed);
        bonuses.relics[Relic::DoubleAttack] = float(relic);
        Run(swing);
        attacks = 0;
        Run(6 * swing);
        EXPECT_NEAR(attacks, 6 * factor, 1.5);
    }
}

TEST_F(HeroUnit, ThrowsItsRedSlashOnTheFourthSwingAndThenOnEveryThird) {
    Dummy({1, 0}, 1'000'000)->_ccProtected = true;
    bonuses.skinSkills[SkinSkill::RedCrescent] = 3;
    bonuses.mastery[Mastery::DamageOnAttack] = 10;
    std::vector<int> slashes;
    hero->onEventAttack.Add(hero, [&] {
        if (Live("warrior_skill_2_red")) slashes.push_back(attacks);
    });
    RunUntil([&] { return attacks == 8; }, 20);
    EXPECT_EQ(slashes, std::vector({4, 7}));
    EXPECT_FLOAT_EQ(hero->Buffs().damagePerNesting, 0.5f);
}

TEST_F(HeroUnit, TakesTheWeaponsThatAreEquipped) {
    Equip(kBow, 1);
    EXPECT_EQ(hero->WeaponClass(), eWeaponClass::Greatsword);
    EXPECT_EQ(Player::GetActiveSkillList(eWeaponClass::Bow)[0]->level, 1);

    Run(1);
    hero->RefreshWeaponType(eWeaponClass::Bow);
    HeroEntity::RefreshSkinForce();
    EXPECT_EQ(Live("FX_Weapon_Swap"), 1);
    EXPECT_EQ(Player::WeaponIndex(), 1);
    EXPECT_EQ(hero->spine->DataName(), "Hero2");
    EXPECT_EQ(hero->spine->Clip(), "Idle");

    auto& worn = Player::GetEquipmentInventory().equippedItems[eEquipType::Weapon];
    worn[1] = nullptr;
    hero->RefreshWeaponEq();
    EXPECT_EQ(hero->WeaponClass(), eWeaponClass::Greatsword);
    EXPECT_EQ(Player::WeaponIndex(), 0);
    worn[0] = nullptr;
    EXPECT_THROW(hero->RefreshWeaponEq(), std::runtime_error);
}

TEST_F(HeroUnit, FollowsTheStickAlsoStraightAlongAnAxisAndThenDoesNotFight) {
    Dummy({1, 0});
    HeroEntity::moveJoystick = ShowXml("<canvas><stick name='move' keys='true'/></canvas>")->Find("move")->Get<Stick>();
    hero->_stats.hp_recover_rate = 3;
    attacks = 0;
    Play("stick 0 0.5");
    Run(1);
    EXPECT_NEAR(hero->GetPosition().y, 5, 0.1);
    EXPECT_EQ(hero->GetHpSpd(), 6);
    EXPECT_EQ(attacks, 0);

    hero->_ccEntity->PushCnt(eCCType::Stun, 1);
    Run(0.9);
    EXPECT_NEAR(hero->GetPosition().y, 5, 0.1);
}

// As the bull's charge does it. The end of the push frees the hero, who is still stunned.
TEST_F(HeroUnit, StaysWhereItWasPushedWhileItIsStunned) {
    HitInfo charge{._entity = Dummy({4, 0}), ._damage = 10, ._knockBackValue = 2, ._ccData = {{eCCType::Stun, 2}}};
    hero->BeHit(charge);
    Run(0.2);
    const Vec3 pushedTo = hero->GetPosition();
    EXPECT_LT(pushedTo.x, -1);
    Run(1.7);
    EXPECT_EQ(hero->GetPosition(), pushedTo);
    Run(0.3);
    EXPECT_GT(hero->GetPosition().x, pushedTo.x);
}

TEST_F(HeroUnit, IsNotHitWithoutEnemiesOrWhileProtectedAndMayReflectABoss) {
    hero->_updateLock = true;
    HitInfo hit{._damage = 10};
    hero->BeHit(hit);
    Entity* boss = Dummy({20, 0}, 1000, "Boss1");
    hit._entity = boss;
    hero->_ccEntity->_protectTime = 0.5;
    hero->BeHit(hit);
    Run(0.6);
    hero->_ccEntity->PushBuff({1, eCCType::DodgePerNesting, 1, 101});
    hero->BeHit(hit);
    EXPECT_EQ(Lost(hero), 0);

    Run(1.1);
    bonuses.cardSets[eMonsterCardSetBuff::reflect_boss_attack] = {100, 0};
    hero->BeHit(hit);
    EXPECT_EQ(Lost(hero), 10);
    EXPECT_EQ(Lost(boss), 10);
}

TEST_F(HeroUnit, DiesInSlowMotionThatLiftsNoPauseAndLeavesTheMonstersUnhurt) {
    Entity* monster = Dummy();
    EXPECT_TRUE(hero->BeHit(*Hit(5000)));
    Run(0.4);
    EXPECT_EQ(Clock::scale, 0.35);
    EXPECT_FALSE(monster->BeHit(*Hit(5000)));

    TimeScale::Hold(monster);
    Run(1);
    EXPECT_EQ(Clock::scale, 0);
    TimeScale::Release(monster);
    EXPECT_EQ(Clock::scale, 1);
}
