#include <gmock/gmock.h>

#include "StageTest.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/GameEventManager.h"
#include "data/NotificationSystem.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "pets/companions/SoulEntity.h"
#include "pets/model/PetStatSystem.h"
#include "rules/RewardFormulas.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/PopupManager.h"

namespace {

class Pay : public StageTest {
protected:
    void SetUp() override {
        BootAt(1);
        Game().StopDungeon();
    }
    static bool RewardShown() { return PopupManager::IsOpened(PopupType::PopupReward); }
    static uint64_t Have(CurrencyType type) { return Player::GetCurrency(type); }
    void GainLevel() { Game().AddExp(int(Player::GetNeedExp())); }
};

TEST_F(Pay, LevelsGatherInTheOpenWindow) {
    int notices = 0;
    Game().OnEventLevelUp.Add(&Game(), [&] { notices++; });
    int64_t three = 0;
    for (int level = 3; level >= 1; level--) {
        Player::SetLevel(level);
        three += Player::GetNeedExp();
    }
    const uint64_t gems = Have(CurrencyType::GEM);
    Game().AddExp(int(three) + 1);
    EXPECT_EQ(Player::GetLevel(), 4);
    EXPECT_EQ(Player::GetExp(), 1);
    EXPECT_EQ(notices, 3);
    EXPECT_EQ(Have(CurrencyType::GEM) - gems, 50u + 75 + 100);
    EXPECT_EQ(Game()._levelUpJewel, 50 + 75 + 100);
    Run(1);
    EXPECT_EQ(TextOf("txtLvUpBefore"), "1");
    EXPECT_EQ(TextOf("txtLvUpAfter"), "4");

    Run(2.1);
    EXPECT_FALSE(RewardShown()) << "no other window waited behind it";
    GainLevel();
    Run(1);
    EXPECT_EQ(TextOf("txtLvUpBefore"), "4");
}

TEST_F(Pay, TheLastLevelEndsAllExperience) {
    TestTables::SetOption("MAX_HERO_LEVEL", 3);
    Game().AddExp(1'000'000);
    const uint64_t gems = Have(CurrencyType::GEM);
    const int64_t exp = Player::GetExp();
    Game().AddExp(1'000'000);
    EXPECT_EQ(Player::GetLevel(), 3);
    EXPECT_EQ(Game()._levelUpPoint, 2);
    EXPECT_EQ(Player::GetExp(), exp);
    EXPECT_EQ(Have(CurrencyType::GEM), gems);
}

TEST_F(Pay, KillsTeachTheSkillsOfTheWeaponInHand) {
    WeaponProficiency& sword = Player::GetWeaponProficiency(Hero().WeaponClass());
    while (sword.level < 5) GameEventManager::SendEvent(GameEventManager::EnemyEvent::Dead, 0);
    for (int skill = 1; skill <= 5; skill++) EXPECT_EQ(Player::GetSkill(skill)->level, skill <= 4) << skill;
}

TEST_F(Pay, EachDungeonPaysItsCurrencyAndSaves) {
    Game()._diff = 2;
    Game()._goldStageCount = 500;
    const std::tuple<eStageType, CurrencyType, uint64_t> cases[] = {
        {eStageType::Gold, CurrencyType::GOLD, Utils::GetDungeonGold(500)},
        {eStageType::Stone, CurrencyType::GEM, Utils::GetStoneDungeonReward(2)},
        {eStageType::Relics, CurrencyType::EQUIPMENT_STONE, Utils::GetEnhanceScroll(2)},
    };
    Player::SetClearDiff(1, 9);
    for (const auto& [dungeon, currency, amount] : cases) {
        const uint64_t before = Have(currency);
        server.TakePaths();
        Game().DungeonClearReward(dungeon, -1, -1);
        Run(0.2);
        EXPECT_EQ(Have(currency) - before, amount) << NameOf(dungeon);
        EXPECT_TRUE(RewardShown());
        EXPECT_THAT(server.TakePaths(), testing::Contains("data/setUserData"));
        PopupManager::CloseAll();
    }
    EXPECT_EQ(Player::GetClearDiff(0), 3);
    EXPECT_EQ(Player::GetClearDiff(1), 9);
}

TEST_F(Pay, OnlyTheFirstScrollsAreAnnouncedOnceTheirWindowIsClosed) {
    int announced = 0;
    GameEventManager::RegisterEventHandler(GameEventManager::TriggerEvent::FirstCurrencyAcquisition, &Game(),
                                           [&](auto&) { announced++; });
    for (const int before : {0, 1}) {
        Game().DungeonClearReward(eStageType::Relics, -1, -1);
        Run(3.2);
        EXPECT_EQ(announced, before);
        PopupManager::CloseAll();
        Run(3.2);
        EXPECT_EQ(announced, 1);
    }
}

TEST_F(Pay, ACardSetWaitsForTheRewardThatIsShown) {
    Game().DungeonClearReward(eStageType::Stone, -1, -1);
    MonsterCardSystem::ShowRewardMonsterCard(SpecDataManager::GetMonsterCardSetSpecDataAll().at(0), 1);
    Run(1);
    EXPECT_EQ(TextOf("txtTitle"), "reward_1");
    PopupManager::CloseAll();
    Run(1);
    EXPECT_EQ(TextOf("txtTitle"), "card_set_reward_title");
}

TEST_F(Pay, ALevelLightsTheStepOfTheLevelPack) {
    Player::GetOption().shopOpened = true;
    Player::GetShopProduct()._levelPackPurchase = 1;
    TestTables::SetOption("LEVEL_UP_PACKAGE_1_LEVEL_1", 2);
    GainLevel();
    EXPECT_TRUE(ActionArcadeSystem::GetNotification("shop/level1")->Value());
    EXPECT_FALSE(ActionArcadeSystem::GetNotification("shop/level2")->Value());
}

TEST_F(Pay, EquippedPetsTakeTheFieldWithAnAbilityForEachGrade) {
    TestTables::Change([](GameSpec& spec) {
        for (PetAbilitySpecData& ability : spec.spec_pet_ability) {
            ability.stats_1 = ability.pet_id == 1 ? 1000 : 1013;
            ability.n_value_1 = 10;
        }
    });
    const auto small = std::make_shared<Pet>(1, 2, 0), great = std::make_shared<Pet>(2, 6, 1);
    Player::SetStageCheat(2000);
    for (const auto& pet : {small, great}) {
        Player::AddPet(pet, "", "");
        ASSERT_TRUE(Player::TryEquipPet(*pet, pet->id, 1));
    }
    GameEventManager::SendEvent(GameEventManager::PetEvent::RefreshPet, 0);
    EXPECT_EQ(PetStatSystem::EquippedAbilities().attack_damage, 20);
    EXPECT_FLOAT_EQ(PetStatSystem::EquippedAbilities().hp_per, 0.5f);
    EXPECT_EQ(Find("petList", 2).Get<SoulEntity>()->_tsTarget.Get(), Hero().petSlot[1]);

    Player::TryUnEquipPet(*small, 1);
    GameEventManager::SendEvent(GameEventManager::PetEvent::RefreshPet, 0);
    EXPECT_EQ(PetStatSystem::EquippedAbilities().attack_damage, 0);
    EXPECT_FALSE(Visible("petList", 2));
}

}  // namespace
