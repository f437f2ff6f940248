// The effect objects that hits, relics and pets start, and the areas that last.
#include "battle/field/UnitEffects.h"
#include "battle/field/Warning.h"
#include "pets/companions/SoulEntity.h"
#include "pets/model/PetSpecs.h"
#include "skills/CastTest.h"
#include "skills/effects/EffectManager.h"
#include "skills/effects/PetEffects.h"
#include "skills/effects/SpareEffects.h"
#include "stage/loop/Gimmick.h"

namespace {

class SkillEffects : public CastTest {
protected:
    SkillEffects() {
        soul->_entity = hero;
        soul->_petGrade = 5;
        soul->_spec.assign(5, &ability);
    }

    PetAbilitySpecData ability{.condition = 3, .condition_value = 2, .n_value_1 = 20, .desc_1 = ""};
    Node hidden{"soul"};  // so that the soul does not act by itself
    SoulEntity* soul = hidden.Add<SoulEntity>();
};

TEST_F(SkillEffects, AThunderFieldSlowsAndStrikesOnlyThoseInside) {
    bonuses.runes = {{RuneEffect::ThunderheadSlow, {50, 0}}, {RuneEffect::ThunderheadDuration, {3, 0}}};
    Entity* unit = Noting({6, 0});
    Cast(eSkillType::Thunder);
    Run(1);
    EXPECT_TRUE(unit->_slowDic.contains("ThundersSlow"));
    EXPECT_NEAR(blows[unit].at(0).second, 0.45, 0.23);

    unit->node->position.x = 20;
    Run(0.1);
    blows.clear();
    Run(2);
    EXPECT_TRUE(unit->_slowDic.empty() && blows.empty());

    unit->node->position.x = 6;
    Run(3.7);
    EXPECT_EQ(blows[unit].size(), 5);
    Run(0.3);
    EXPECT_TRUE(unit->_slowDic.empty());
}

TEST_F(SkillEffects, ATempestsLastStrokeLandsAlsoInSlowMotion) {
    HoldCards();
    Entity* unit = Noting({6, 0});
    Cast(eSkillType::Thunder);
    Run(3.95);
    TimeScale::Set(0.1);
    Run(3);
    EXPECT_NEAR(double(blows[unit].back().damage), 110, 1);
}

TEST_F(SkillEffects, APoisonPoolSheltersTheHeroWhileInside) {
    bonuses.runes[RuneEffect::VenomFlaskDodge] = {25, 0};
    Noting({2, 0});
    Cast(eSkillType::PoisonBall);
    for (const auto& [x, seconds, dodge] : {std::tuple{0, 1, 25}, {-5, 1, 0}, {0, 1, 25}, {0, 2, 0}}) {
        hero->node->position.x = x;
        Run(seconds);
        EXPECT_EQ(hero->_ccEntity->_dodgePerNesting, dodge);
    }
}

TEST_F(SkillEffects, AChainStrikesFourOnceEachAndJumpsNoWideGap) {
    std::vector<Entity*> row;
    for (const double x : {-30, -10, -2, 6, 14, 22}) row.push_back(Noting({x, 5}));
    const auto chainFrom = [&](size_t first) {
        blows.clear();
        HitInfo hit{._entity = hero, ._damage = 10, ._isChainThunder = true};
        row[first]->BeHit(hit);
        Run(2);
        std::vector<size_t> hits;
        for (const Entity* unit : row) hits.push_back(blows[unit].size());
        return hits;
    };
    EXPECT_EQ(chainFrom(0), (std::vector<size_t>{2, 0, 0, 0, 0, 0}));
    EXPECT_EQ(chainFrom(1), (std::vector<size_t>{0, 2, 1, 1, 1, 0}));
    EXPECT_EQ(Live("ChainShot"), 0);
}

TEST_F(SkillEffects, RelicsStunAndPullWithoutHurting) {
    Entity* unit = Dummy({4, 0});
    caster().RelicsSkillAroundStun();
    Run(0.5);
    EXPECT_GT(unit->GetCnt(eCCType::Stun), 0);
    caster().RelicsSkillBring();
    Run(0.5);
    EXPECT_NEAR(unit->GetPosition().x, 1.4, 0.15);
    EXPECT_EQ(Lost(unit), 0);
}

TEST_F(SkillEffects, AMarkedUnitExplodesOverItsNeighbours) {
    Entity *marked = Dummy({8, 0}), *near = Dummy({11, 0}), *far = Dummy({13, 0});
    marked->_ccEntity->PushCnt(eCCType::DeathBoom, 5);
    marked->_ccEntity->PushHitInfo(eCCType::DeathBoom, Hit(70));
    marked->BeHit(*Hit(5000));
    Run(0.2);
    EXPECT_EQ(Lost(near), 70);
    EXPECT_EQ(Lost(far), 0);
}

TEST_F(SkillEffects, AnIceBurstStrikesWithTheDamageItsMakerSetAfterwards) {
    Entity* unit = Noting({6, 0});
    const HitPtr hit = Hit(10);
    StartEffect<FX_AroundIce>("FX_AroundIce", {{6, 0}}, soul, hit);
    hit->_damage = 30;
    hero->_ccEntity->_petAtkUp = 1;
    Run(2.8);
    EXPECT_EQ(Lost(unit), 30);
    EXPECT_EQ(hero->_ccEntity->_petAtkUp, 0);
    EXPECT_EQ(Live("FX_AroundIce"), 0);
}

TEST_F(SkillEffects, APoisonCloudGivesTheDefenceBackToWhoLeavesAndToWhoStays) {
    for (const auto* cloud : {"FX_AroundPoison", "FX_AroundPoison1"}) {
        Entity *stays = Dummy({6, 0}), *leaves = Dummy({7, 0});
        StartEffect<FX_AroundPoison>(cloud, {{6, 0}}, hero, Hit(10), soul, 0.5f);
        Run(2);
        leaves->node->position.x = 20;
        Run(0.1);
        EXPECT_EQ(stays->_ccEntity->_defDecrease, 0.5f);
        EXPECT_EQ(leaves->_ccEntity->_defDecrease, 0);
        Run(2.5);
        EXPECT_EQ(Live(cloud), 0);
        EXPECT_EQ(stays->_ccEntity->_defDecrease, 0);
        EXPECT_EQ(Lost(stays), 4 * 15);
    }
}

TEST_F(SkillEffects, AWaveChasesAndHoldsItsVictimsAndLetsThemGoAtItsEnd) {
    Entity* unit = Dummy({9, 0});
    bool ended = false;
    StartEffect<FX_WheelWave>("FX_WheelWave", {{4, 0}}, hero, Hit(10), true, 3, [&] { ended = true; });
    Run(2.2);
    EXPECT_TRUE(unit->_moveLock);
    Run(1.6);
    EXPECT_TRUE(ended);
    EXPECT_FALSE(unit->_moveLock);
    EXPECT_EQ(Lost(unit), 40);
    EXPECT_EQ(Live("FX_WheelWave"), 0);
}

TEST_F(SkillEffects, AnEnergyShotBouncesAndEndsByItself) {
    constexpr auto kShot = "FX_SSS_Energy_Projectile";
    Entity* unit = Dummy({6, 0});
    StartEffect<FX_SSS_Energy>(kShot, {hero->GetCenterPos()}, hero, Hit(10), 0);
    EXPECT_EQ(Live(kShot), 0);
    StartEffect<FX_SSS_Energy>(kShot, {hero->GetCenterPos()}, hero, Hit(10), 1);
    Run(11);
    EXPECT_EQ(Lost(unit), 10);
    EXPECT_EQ(Live(kShot), 0);
}

TEST_F(SkillEffects, AWarningIsCalledOffWhenItsOwnerFalls) {
    Entity* owner = Dummy();
    Picture& mark = *Make<Picture>();
    std::string told;
    const auto warn = [&] {
        WarnThenStrike(
            mark, 1, owner, [&] { told += "strike "; }, [&] { told += "off"; });
    };
    warn();
    Run(1.1);
    warn();
    owner->ForceDeath();
    Run(1.1);
    EXPECT_EQ(told, "strike off");
    EXPECT_FALSE(mark.node->Active());
}

TEST_F(SkillEffects, WeatherFollowsItsOptionWhileShown) {
    const Node* weather = Make<EffectObject>()->node;
    for (const bool on : {false, true}) {
        Player::GetOption().weatherFX = on;
        EffectManager::RefreshObject();
        EXPECT_EQ(weather->Active(), on);
    }
}

TEST_F(SkillEffects, ThoseInStoreWorkAndReturn) {
    Entity* unit = Noting({6, 0});
    StartEffect<AroundShot>("AroundShot", {{6, 0}}, hero, Hit(1));
    StartEffect<FX_NovaFreeze>("FX_NovaFreeze", {{6, 0}}, hero, Hit(100));
    StartEffect<FX_WaveSlash>("FX_WaveSlash", {{6, -3}}, hero, Hit(1000));
    StartEffect<FX_GimmickUse>("FX_GimmickUse", {}, 2);
    StartEffect<DropSkillStone>("DropSkillStone", {}, Vec3(3, 0));
    Node* formation = ShowEffect("ArrowSummon", {});
    Run(5);
    EXPECT_NEAR(formation->Find("roots")->WorldPosition().x, -3, 0.1);
    ZTObjectPool::PushToPool(formation);
    EXPECT_GE(Lost(unit), 1000);
    EXPECT_NEAR(double(Lost(unit) % 1000), 112, 1);
    EXPECT_TRUE(unit->_slowDic.empty());
    EXPECT_EQ(EffectsLeft(), std::vector<std::string>());
}

}  // namespace
