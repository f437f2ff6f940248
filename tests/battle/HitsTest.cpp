#include "battle/BattleTest.h"
#include "battle/field/DamageText.h"
#include "stage/loop/ZTGame.h"

using enum eCCType;

class Hits : public BattleTest {
protected:
    const DamageText& LastNumber() const {
        auto numbers = root.GetBelow<DamageText>();
        std::erase_if(numbers, [](const DamageText* number) { return !number->Active(); });
        return *std::ranges::max(numbers, {}, [](const DamageText* number) { return number->txtMesh->order; });
    }
};

TEST_F(Hits, GoThroughDefenceShieldAndDrainToADeathThatComesOnce) {
    Entity* monster = Dummy();
    int deaths = 0;
    monster->CallBackDeath.Add(monster, [&](Entity&) { deaths++; });
    monster->_stats.defense = 100;
    monster->_ccEntity->PushCnt(Shield, 1);
    monster->_ccEntity->PushHitInfo(Shield, std::make_shared<HitInfo>(HitInfo{._shield = 300}));
    hero->_hp = 100;

    const HitPtr hit = Hit(600);
    hit->_hpDrain = 0.5;
    EXPECT_FALSE(monster->BeHit(*hit));
    EXPECT_EQ(LastNumber().txtMesh->text, " 500");
    EXPECT_EQ(monster->_hp, 800);
    EXPECT_EQ(hero->_hp, 350);
    EXPECT_EQ(monster->GetCnt(Shield) + Live("FX_Shield"), 0);
    EXPECT_EQ(hit->_damage, 600);
    EXPECT_GT(monster->spine->flash.a, 0);

    const HitPtr last = Hit(900);
    last->_ccData.push_back({Poison, 3});
    EXPECT_TRUE(monster->BeHit(*last));
    EXPECT_FALSE(monster->BeHit(*last));
    EXPECT_EQ(deaths, 1);
    EXPECT_EQ(monster->GetCnt(Poison), 0);
    EXPECT_TRUE(ZTEntity::ins->_enemyTeamList.empty());
    RunUntil([&] { return !monster->Active(); });
}

TEST_F(Hits, AreChangedStepByStepAndCutAfterEachProduct) {
    const struct {
        const char* what;
        HitInfo hit;
        int64_t lost;
    } cases[] = {
        {"defence", {._damage = 101}, 91},
        {"at least 1, before later steps", {._damage = 4, ._finalDamagePer = 2}, 3},
        {"true damage", {._damage = 101, ._trueDamage = true}, 101},
        {"critical, before defence",
         {._entity = hero, ._damage = 101, ._criticalPer = 100, ._criticalDamagePer = 0.5},
         242},
        {"critical without an attacker",
         {._damage = 100, ._criticalPer = 100, ._knockBackValue = 1, ._hpDrain = 1},
         90},
        {"101, 151, 226",
         {._damage = 101, ._bossDamagePer = 9, ._monsterDamagePer = 0.5, ._frostDamage = 0.5, ._fireDamage = 9},
         216},
        {"a share of the hit points", {._damage = 1, ._hpPerDamage = 0.05f}, 50'001},
        {"enough poison", {._damage = 110, ._poisonInfo = {7, 1.5}}, 150},
        {"too little poison", {._damage = 110, ._poisonInfo = {8, 1.5}}, 100},
        {"a burst of 7 stacks", {._damage = 20, ._poisonBoom = true}, 130},
        {"a burst that needs them, of the stacks that it clears",
         {._damage = 20, ._poisonInfo = {7, 1.5}, ._poisonBoom = true},
         200},
        {"a pet's", {._damage = 110, ._isPet = true}, 125},
        {"nothing", {._hpPerDamage = 0.5}, 0},
        {"outright", {._damage = 1, ._forceNormalMonsterDeath = true}, 1'000'000},
        {"beyond 64 bits", {._damage = INT64_MAX, ._monsterDamagePer = 5, ._hpPerDamage = 0.5}, 1'000'000},
    };
    bonuses.relics[Relic::PetDamage] = 25;
    for (auto [what, hit, lost] : cases) {
        Entity* monster = Dummy({8, 0}, 1'000'000);
        monster->_stats.defense = 10;
        monster->_ccEntity->PushCnt(Freeze, 5);
        monster->_ccEntity->PushCnt(Poison, 7);
        monster->BeHit(hit);
        EXPECT_EQ(Lost(monster), lost) << what;
    }
}

TEST_F(Hits, APoisonBurstLeavesOnlyWhatItsRuneKeeps) {
    Entity* monster = Dummy();
    HitInfo burst{._damage = 1, ._poisonBoom = true};
    bonuses.runes[RuneEffect::NightshadeKeepsPoison] = {50, 0};
    monster->_ccEntity->PushCnt(Poison, 7);
    monster->BeHit(burst);
    EXPECT_EQ(monster->GetCnt(Poison), 3);
    bonuses.runes.clear();
    monster->BeHit(burst);
    EXPECT_EQ(monster->GetCnt(Poison), 0);
    EXPECT_EQ(Lost(monster), 10);

    burst._ccData.push_back({Poison, 3});
    monster->_ccEntity->PushCnt(Poison, 7);
    monster->BeHit(burst);
    EXPECT_EQ(monster->GetCnt(Poison), 3) << "what the hit leaves comes once";
}

TEST_F(Hits, TheirCallbackIsUsedUpByTheFirstTargetThatAccepts) {
    Entity *invincible = Dummy(), *first = Dummy(), *second = Dummy();
    invincible->_ccEntity->PushCnt(Invincible, 1);
    int calls = 0;
    const HitPtr hit = Hit(10);
    hit->_hitCallBack = [&] { calls++; };
    invincible->BeHit(*hit);
    EXPECT_EQ(calls + Lost(invincible), 0);
    first->BeHit(*hit);
    second->BeHit(*hit);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(Lost(second), 10);
}

TEST_F(Hits, OneThatSetsOffTheKillingHitDoesNotKillAgain) {
    Entity* monster = Dummy();
    int deaths = 0;
    monster->CallBackDeath.Add(monster, [&](Entity&) { deaths++; });
    const HitPtr hit = Hit(10);
    hit->_hitCallBack = [&] { monster->BeHit(*Hit(5000)); };
    monster->BeHit(*hit);
    EXPECT_EQ(deaths, 1);
}

TEST_F(Hits, AHugeDrainHealsAndTooMuchProtectionDoesNot) {
    Entity* monster = Dummy({8, 0}, 1LL << 50);
    hero->_hp = 10;
    const HitPtr hit = Hit(6'000'000'000);
    hit->_hpDrain = 0.5;
    monster->BeHit(*hit);
    EXPECT_EQ(hero->_hp, 1000);

    bonuses.mastery[Mastery::DamageTaken] = 60;
    hero->_protectPer = 0.5;
    hero->_reflectHitInfo = Hit(7);
    monster->_hp = 100;
    hero->BeHit(*monster->GetHitInfo(false, false));
    EXPECT_EQ(hero->_hp, 1000);
    EXPECT_EQ(monster->_hp, 93);
}

TEST_F(Hits, OfTheHeroCarryItsGrowthAndThoseOfPetsOnlyTheirOwn) {
    bonuses.relics = {{Relic::GreaterBossDamage, 10},
                      {Relic::BossDamagePerWeaponLevel, 20},
                      {Relic::MonsterDamagePerWeaponLevel, 5},
                      {Relic::DamageOfTargetHealth, 3},
                      {Relic::FineWeaponDamageOfTargetHealth, 50},
                      {Relic::CriticalRatePerWeaponLevel, 2.9f},
                      {Relic::SkillCriticalRate, 4.9f},
                      {Relic::SkillCriticalDamage, 30}};
    bonuses.mastery = {{Mastery::AttackDrain, 8}, {Mastery::SkillDrain, 16}, {Mastery::SkillCriticalRate, 1.9f}};
    bonuses.cached = {.normal_monster_damage_per = 40, .pet_blood = 12};
    hero->_stats.attack_damage_per = 0.255f;

    const HitPtr base = hero->GetHitInfo(true, false), skill = hero->GetHitInfo(false, false);
    EXPECT_EQ(base->_damage, 125);
    EXPECT_FLOAT_EQ(base->_bossDamagePer, 0.3f);
    EXPECT_FLOAT_EQ(base->_monsterDamagePer, 0.45f);
    EXPECT_FLOAT_EQ(base->_hpPerDamage, 0.03f);
    EXPECT_FLOAT_EQ(base->_hpDrain, 0.08f);
    EXPECT_FLOAT_EQ(skill->_hpDrain, 0.16f);
    EXPECT_EQ(base->_criticalPer, 2);
    EXPECT_EQ(skill->_criticalPer, 7);
    EXPECT_FLOAT_EQ(hero->GetCriticalDamage(*base), 2);
    EXPECT_FLOAT_EQ(hero->GetCriticalDamage(*skill), 2.3f);

    Player::Weapon1()->grade = 4;
    EXPECT_FLOAT_EQ(hero->GetHitInfo(true, false)->_hpPerDamage, 0.53f);
    const HitPtr pet = hero->GetHitInfo(false, true);
    EXPECT_FLOAT_EQ(pet->_hpDrainPet, 0.12f);
    EXPECT_EQ(pet->_bossDamagePer + pet->_hpDrain, 0);
}

TEST_F(Hits, AreStrengthenedByTheRelicOfDungeonsOnlyThere) {
    bonuses.relics = {{Relic::DungeonDamage, 50}};
    ZTGame::ins = root.AddChild("game")->Add<ZTGame>();
    for (const auto& [place, damage] : {std::pair(eStageType::Wave, 100), {eStageType::Gold, 150}}) {
        ZTGame::ins->_stageType = place;
        EXPECT_EQ(hero->GetHitInfo(true, false)->_damage, damage) << NameOf(place);
    }
}

TEST_F(Hits, CardsOfAnAreaFinishOffTheWeak) {
    Entity *monster = Dummy(), *boss = Dummy({8, 0}, 1000, "Boss1");
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_monster_card_option) row.val_4 = "5", row.val_5 = "2.5";
    });
    bonuses.synergies = {{eSynergy::area_2, 2}, {eSynergy::area_3, 2}};
    for (Entity* unit : {monster, boss}) {
        unit->BeHit(*Hit(990));
        EXPECT_EQ(unit->_hp, 10);
        unit->BeHit(*Hit(2));
    }
    EXPECT_TRUE(monster->IsDeath());
    EXPECT_EQ(boss->_hp, 5);
}

TEST_F(Hits, ShowNumbersThatTellWhoWasHitAndHowButNeverFloodTheScreen) {
    Entity* monster = Dummy({8, 0}, 1'000'000);
    const HitPtr critical = Hit(6173);
    critical->_criticalPer = 100;
    monster->BeHit(*critical);
    Run(0.2);
    EXPECT_EQ(LastNumber().txtMesh->text, "12.3 K");
    EXPECT_EQ(LastNumber().txtMesh->style, "critical");
    EXPECT_GT(LastNumber().txtMesh->node->WorldPosition().x, 8);

    hero->BeHit(*monster->GetHitInfo(false, false));
    EXPECT_EQ(LastNumber().txtMesh->color, DamageText::kHurt);

    const int64_t before = monster->_hp;
    for (int i = 0; i < 150; i++) monster->BeHit(*Hit(1));
    EXPECT_EQ(monster->_hp, before - 150);
    EXPECT_EQ(Live("DamageText"), 100);
    EXPECT_LE(std::ranges::count_if(root.GetBelow<DamageText>(), &DamageText::InFront), 3);
    EXPECT_EQ(Live("FX_Attack_Hit"), 10);
    Run(0.8);
    EXPECT_EQ(Live("DamageText") + Live("FX_Attack_Hit") + monster->spine->flash.a, 0);
}
