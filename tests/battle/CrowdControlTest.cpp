#include "battle/BattleTest.h"
#include "rules/BuffStatSystem.h"

using enum eCCType;

class CrowdControl : public BattleTest {
protected:
    void Burn(Entity* unit, int ticks, int64_t damage) { unit->BeHit(*Carrying({Fire, ticks, Hit(damage)})); }
    HitPtr Carrying(CCData entry) {
        HitPtr hit = Hit(0);
        hit->_ccData.push_back(std::move(entry));
        return hit;
    }
    CCEntity& holder = *hero->_ccEntity;
};

TEST_F(CrowdControl, EachKindCountsItsPushesInItsOwnWay) {
    const struct {
        eCCType kind;
        std::vector<int> pushes;
        int count;
    } cases[] = {{Poison, {3, 4}, 7},           {Stun, {3, 2}, 3},      {Freeze, {3, 4}, 4},     {Shield, {5, 5}, 1},
                 {StingerPoison, {2, 2, 2}, 5}, {DeathBoom, {2, 3}, 2}, {DefDecrease, {4, 1}, 2}};
    for (const auto& [kind, pushes, count] : cases) {
        for (const int push : pushes) holder.PushCnt(kind, push);
        EXPECT_EQ(holder.GetCnt(kind), count) << NameOf(kind);
    }

    std::vector<Vec2> places;
    for (const auto& icon : holder.node->Find("icons")->children)
        if (icon->Active()) places.push_back(icon->position);
    ASSERT_EQ(places.size(), 6u);
    EXPECT_EQ(places[0], Vec2(-0.75, 0.333));
    EXPECT_LT(Distance(places[5], {0.25, 0.733}), 1e-9);
}

TEST_F(CrowdControl, AStunOrAFreezeHoldsAMonsterForItsSecondsUnlessItIsProtected) {
    for (const auto& [kind, fx] : {std::pair(Stun, "FX_Stun"), {Freeze, "FX_Freeze"}}) {
        Entity *held = Monster("Enemy1", {20, 0}), *immune = Monster("Enemy1", {20, 0});
        immune->_ccProtected = true;
        for (Entity* monster : {held, immune}) monster->BeHit(*Carrying({kind, 2}));
        const Vec3 place = held->GetPosition();
        Run(1.9);
        EXPECT_EQ(held->GetPosition(), place);
        EXPECT_EQ(held->spine->Clip(), kind == Stun ? "Stun" : "Move");
        EXPECT_LT(immune->GetPosition().x, 18);
        EXPECT_EQ(Live(fx), 1);
        Run(0.2);
        EXPECT_LT(held->GetPosition().x, place.x);
        EXPECT_EQ(held->spine->Clip(), "Move");
        EXPECT_EQ(Live(fx), 0);
    }
}

TEST_F(CrowdControl, MakingAStunnedUnitImmuneDoesNotUnlockIt) {
    Entity* monster = Monster("Enemy1", {20, 0});
    monster->BeHit(*Carrying({Stun, 1}));
    Run(0.5);
    monster->_ccProtected = true;
    Run(2);
    EXPECT_TRUE(monster->_updateLock);
    monster->_ccProtected = false;
    Run(0.6);
    EXPECT_FALSE(monster->_updateLock);
}

TEST_F(CrowdControl, FireTicksWithTheStrongestHitOfThisLifeOnly) {
    Entity* monster = Dummy();
    Burn(monster, 3, 100);
    Run(0.5);
    EXPECT_EQ(Lost(monster), 100);
    Burn(monster, 3, 10);
    Run(4);
    EXPECT_EQ(Lost(monster), 600);

    Burn(monster, 5, 400);
    RunUntil([&] { return !monster->Active(); });
    ASSERT_EQ(Dummy(), monster);
    EXPECT_EQ(monster->GetCnt(Fire), 0);
    Burn(monster, 1, 10);
    Run(1);
    EXPECT_EQ(Lost(monster), 10);
}

TEST_F(CrowdControl, StacksGrowToTheirLimitAndEndTogether) {
    for (int push = 0; push < 6; push++, Run(1)) {
        holder.PushBuff({1, AtkSpeedNesting, 3, 10});
        holder.PushBuff({2, PetCriticalDmg, Buff::kPermanent, 50, 1});
    }
    Run(1.9);
    EXPECT_EQ(holder.GetCnt(AtkSpeedNesting), 5);
    EXPECT_FLOAT_EQ(hero->GetAttackSpeed(), 1.5f);
    Run(0.2);
    EXPECT_EQ(holder.GetCnt(AtkSpeedNesting), 0);
    EXPECT_FLOAT_EQ(hero->GetAttackSpeed(), 1);
    EXPECT_FLOAT_EQ(holder._petCriticalDmg, 0.5f);
}

TEST_F(CrowdControl, TheHerosStatsFollowItsBuffsAlsoWhenAllAreCleared) {
    BuffStatSystem stats;
    BuffStatSystem::OnUpdateBuffStats.Add(hero, [&] { stats.UpdateValue(); });
    holder.PushBuff({1, DamagePerUp, 5, 0.25});
    holder.PushBuff({2, DamagePerUp, 1, 0.5});
    holder.PushBuff({3, GimmickAtk, 5});
    EXPECT_FLOAT_EQ(stats.Value().attack_damage_per, 1.5f);
    Run(1.1);
    EXPECT_FLOAT_EQ(stats.Value().attack_damage_per, 1);
    holder.AllReset();
    EXPECT_EQ(stats.Value().attack_damage_per, 0);
}

TEST_F(CrowdControl, WhatAFallenHeroIsGivenLastsIntoTheNextFight) {
    Dummy();
    CCEntity& holder = *hero->_ccEntity;
    holder.PushCnt(eCCType::Poison, 3);
    ASSERT_TRUE(hero->BeHit(*Hit(5000)));
    holder.PushBuff({1, eCCType::DamagePerUp, 10, 0.5f});
    Run(2);
    hero->ResetEntity();
    Run(9.5);
    EXPECT_EQ(holder._damagePerBuff, 0.5f);
    EXPECT_EQ(holder.GetCnt(eCCType::Poison), 0);
}
