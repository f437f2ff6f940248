#include "battle/BattleTest.h"
#include "battle/field/AutoDespawn.h"
#include "battle/field/ColliderAttack.h"
#include "battle/field/HeroArrowProjectile.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTMonsterPool.h"
#include "core/GameEventManager.h"

class BattleField : public BattleTest {
protected:
    static HeroArrowProjectile* Arrow(std::string_view name = "HeroArrowProjectile") {
        return ZTObjectPool::Take<HeroArrowProjectile>(name, ZTEntity::GetHeroEntity()->GetCenterPos());
    }
    ColliderAttack* Area(Vec3 place, int64_t damage, AreaRule rule) {
        ColliderAttack* area = ColliderAttack::CreateCollider(hero, Hit(damage), std::move(rule));
        area->node->position = place;
        return area;
    }
    static constexpr double kRight = 270;
    ZTEntity& registry = *ZTEntity::ins;
};

TEST_F(BattleField, TheNearestTargetIsTheFirstOfEqualsWithinTheLimit) {
    hero->node->position = {10, 0};
    Entity *first = Dummy({13, 0}), *second = Dummy({7, 0}), *far = Dummy({1, 0});
    constexpr auto kNear = eTargetFindType::Near;
    const Ref<Entity> both[] = {first, second};
    EXPECT_EQ(registry.GetTarget(hero, {}, kNear, 3), first);
    EXPECT_EQ(registry.GetTarget(hero, {}, kNear, 2.99f), nullptr);
    EXPECT_EQ(registry.GetTarget(hero, Vec2()), far);
    EXPECT_EQ(registry.GetTarget(hero, {}, kNear, -1, both), far);
    for (int draw = 0; draw < 10; draw++) EXPECT_EQ(registry.GetRandomTarget(hero, both), far);
    EXPECT_EQ(registry.GetTarget(far), hero);
    first->_hp = 0;
    EXPECT_EQ(registry.GetTargetsInRange({10, 0}, 3), std::vector{second});
}

TEST_F(BattleField, HiddenEnemiesAreSweptAndADialogueHoldsEverybody) {
    Dummy()->node->SetActive(false);
    Entity* monster = Monster("Enemy1", {20, 0});
    GameEventManager::SendEvent(GameEventManager::WorldEvent::UpdateLock);
    Entity* late = Monster("Enemy1", {-20, 0});
    const Vec3 place = monster->GetPosition(), latePlace = late->GetPosition();
    Run(2);
    EXPECT_EQ(registry._enemyTeamList, (ZTEntity::Team{monster, late}));
    EXPECT_EQ(monster->GetPosition(), place);
    EXPECT_EQ(late->GetPosition(), latePlace) << "who arrives meanwhile is held too";
    GameEventManager::SendEvent(GameEventManager::WorldEvent::UpdateUnlock);
    Frame();
    EXPECT_NE(monster->GetPosition(), place);
}

TEST_F(BattleField, PoolsHandOutTheOldestAndCountOnlyWhatReallyMoves) {
    EXPECT_EQ(ZTObjectPool::PopFromPool("Nothing"), nullptr);
    Node *first = ZTObjectPool::PopFromPool("FX_Heal", hero->node), *second = ZTObjectPool::PopFromPool("FX_Heal");
    EXPECT_FALSE(first->Active());
    EXPECT_FALSE(ZTObjectPool::PushToPool("Nothing", first));
    for (Node* item : {second, first, second}) ZTObjectPool::PushToPool(item);
    EXPECT_EQ(Live("FX_Heal") + Live("Nothing"), 0);
    EXPECT_EQ(ZTObjectPool::PopFromPool("FX_Heal"), second);
    first->Destroy();
    EXPECT_NE(ZTObjectPool::PopFromPool("FX_Heal"), first);
}

TEST_F(BattleField, AnEffectsTimeCanBeSetAnewWhileItShows) {
    Node* effect = Utils::CreateFx("FX_Heal", hero->node);
    effect->Get<AutoDespawn>()->SetDestroyDelay(9);
    Run(8.9);
    EXPECT_EQ(Live("FX_Heal"), 1);
    Run(0.2);
    EXPECT_EQ(Live("FX_Heal"), 0);
}

TEST_F(BattleField, AMonsterThatLeftTheFieldInsideATriggerIsNotAttackedFromAfarInItsNextLife) {
    for (const bool dies : {true, false}) {
        Entity* monster = Dummy({1, 0});
        EXPECT_EQ(hero->_atkCollTarget.Get(), monster);
        if (dies) monster->ForceDeath();
        else ZTMonsterPool::PushToPool(monster->node);
        RunUntil([&] { return !monster->Active(); });
        ASSERT_EQ(Dummy({20, 0}), monster);
        EXPECT_FALSE(hero->_atkCollTarget || hero->atkColl->IsEntityExist() || monster->atkColl->IsEntityExist());
        ZTMonsterPool::PushToPool(monster->node);
    }
}

TEST_F(BattleField, AnAreaAttackStrikesTheOtherSideOnceAndTellsOfOneKill) {
    Entity *weak = Dummy({1, 0}, 50), *weaker = Dummy({-1, 0}, 40), *strong = Dummy({0, 1}), *outside = Dummy();
    int kills = 0;
    Area({}, 100, {.collSize = 3, .hitFxName = "FX_Fire", .callBackKill = [&] { kills++; }});
    Run(0.3);
    EXPECT_TRUE(weak->IsDeath() && weaker->IsDeath());
    EXPECT_EQ(kills, 1);
    EXPECT_EQ(Lost(strong), 100);
    EXPECT_EQ(Lost(outside) + Lost(hero) + Live("ColliderAttack"), 0);
    EXPECT_EQ(Live("FX_Fire"), 1);
}

TEST_F(BattleField, ALastingAreaAttackKeepsItsIntervalAlsoWhenItIsReused) {
    Entity* monster = Dummy();
    ColliderAttack* area = Area({8, 0}, 1, {.collSize = 1, .update = true, .duration = 0.5});
    Run(1.2);
    EXPECT_EQ(Lost(monster), 3);
    area->RemoveCollider();
    ASSERT_EQ(Area({8, 0}, 100, {.update = true, .duration = 2}), area);
    Run(1.9);
    EXPECT_EQ(Lost(monster), 103);
}

TEST_F(BattleField, AnArrowEndsInItsFirstTargetUnlessItPiercesAtAnyFrameRate) {
    for (const bool pierces : {false, true}) {
        Entity *near = Dummy({5, 0}), *beside = Dummy({5, 0}), *far = Dummy({11, 0});
        HeroArrowProjectile* arrow = Arrow();
        arrow->InitArrow(hero, Hit(10), kRight, "", 45);
        arrow->_isSpear = pierces;
        for (int frame = 0; frame < 10; frame++) Frame(0.1);
        EXPECT_EQ(Lost(near), 10);
        EXPECT_EQ(Lost(beside) + Lost(far), pierces ? 20 : 0);
        EXPECT_EQ(Live("HeroArrowProjectile"), 0);
        registry.EnemyAllKill();
    }
}

TEST_F(BattleField, AGuidedShotFindsItsPointAndIsNotReleasedByItsFormerFlight) {
    Entity* monster = Dummy({-7, 3});
    for (int shot = 0; shot < 8; shot++)
        Arrow("FX_FrozenOrb_Arrow")->InitGuidShot(hero, Hit(1), monster->GetCenterPos());
    Run(1);
    EXPECT_EQ(Lost(monster), 8);

    HeroArrowProjectile* shot = Arrow();
    shot->InitGuidShot(hero, Hit(1), {-20, 0}, 0.2);
    shot->RemoveObject();
    ASSERT_EQ(Arrow(), shot);
    shot->InitArrow(hero, Hit(1), kRight, "", 10);
    Run(1);
    EXPECT_NEAR(shot->node->WorldPosition().x, 10, 0.01);
}

TEST_F(BattleField, TurretsShareTheEnemiesAmongThem) {
    Entity *left = Dummy({-6, 0}, 1'000'000), *right = Dummy({6, 0}, 1'000'000);
    ShowXml(R"(<node><node is="ArrowShooter" at="0 0.5" repeat="2">
                   <node/><node name="circles" hidden="true" repeat="4"/>
               </node></node>)");
    Run(2);
    EXPECT_GT(Lost(left), 1000);
    EXPECT_GT(Lost(right), 1000);
}
