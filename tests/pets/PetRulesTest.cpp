#include <gmock/gmock.h>

#include "StageTest.h"
#include "WindowTest.h"
#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/NotificationSystem.h"
#include "engine/io/Web.h"
#include "events/model/SeasonEventSystem.h"
#include "net/protocol/PostPackets.h"
#include "pets/model/CageOpening.h"
#include "pets/model/CountDownSystem.h"
#include "pets/model/PetMileage.h"
#include "pets/model/PetQuestSystem.h"
#include "pets/model/PetStatSystem.h"
#include "pets/model/PetUpgrade.h"
#include "pets/model/Purification.h"
#include "progression/model/PostRewards.h"
#include "progression/model/QuestSystem.h"
#include "rules/Rewards.h"
#include "shop/model/ProductBuy.h"

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using TestTables::SetOption;

class PetTest : public WindowTest {
protected:
    PetTest() {
        Player::GetOption().petOpened = true;
        Announce::OnAlert.Add(&listener, [this](std::string_view key, bool, float) { alert = key; });
        Announce::OnReward.Add(&listener, [this](const RewardShowing& showing) { shown = showing; });
        GameEventManager::RegisterEventHandler("RefreshPet", &listener, [this](auto&) { refreshes++; });
        Frame();
    }

    static std::vector<Pets::PetPtr> Give(int count, int id, int grade = 1) {
        std::vector<Pets::PetPtr> pets;
        for (int i = 0; i < count; i++) Player::AddPet(pets.emplace_back(std::make_shared<Pet>(id, grade, 0)), "", "");
        return pets;
    }
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
    static bool Dot(std::string_view path) { return GameHost::GetNotification(path)->Value(); }
    void Press(const std::string& control) {
        Play("tap " + control);
        Settle();
    }

    Node listener{"listener"};
    std::string alert;
    RewardShowing shown;
    int refreshes = 0;
};

TEST_F(PetTest, AnUpgradeTakesItsMaterialsOutOfEveryPresetAndShowsInTheFight) {
    const auto pets = Give(3, 2);
    EXPECT_FALSE(Pets::Upgrade(pets[0]));
    EXPECT_EQ(alert, "need_pet");

    Give(1, 2);
    Player::TryEquipPet(*pets[1], 1, 1);
    Player::TryEquipPet(*pets[2], 1, 5);
    EXPECT_TRUE(Pets::Upgrade(pets[0]));
    EXPECT_THAT(Player::GetAllPets(), ElementsAre(pets[0]));
    EXPECT_EQ(pets[0]->grade, 2);
    EXPECT_FALSE(Pets::InSlot(1, 1) || Pets::InSlot(5, 1));
    EXPECT_EQ(refreshes, 1);
}

TEST_F(PetTest, TheAutomaticUpgradeWorksUpTheGradesOfItsRegionAndSparesThePreset) {
    const auto pets = Give(16, 1);
    Give(4, 6);
    Player::TryEquipPet(*pets[9], 1, 1);
    EXPECT_TRUE(Pets::AutoUpgrade(1, 1));
    EXPECT_THAT(Player::GetPetListById(1), ElementsAre(pets[9]));
    EXPECT_THAT(Player::GetPetListById(6), SizeIs(4));
    ASSERT_THAT(shown.rewards, SizeIs(2));
    EXPECT_EQ(shown.rewards[1].grade, 3);
    EXPECT_EQ(refreshes, 1);

    EXPECT_FALSE(Pets::AutoUpgrade(1, 1));
    EXPECT_EQ(alert, "auto_pet_upgrade_target_not_exist");
}

TEST_F(PetTest, TheAutomaticUpgradeSparesADungeonsPresetWhenAPetOfAnotherOneComesFirst) {
    constexpr int kDungeonPreset = 5;
    Player::TryEquipPet(*Give(3, 1, 2)[1], 1, 2);
    const auto worn = Give(4, 1)[2];
    Player::TryEquipPet(*worn, 1, kDungeonPreset);
    EXPECT_TRUE(Pets::AutoUpgrade(1, kDungeonPreset));
    EXPECT_THAT(Player::GetAllPets(), testing::Contains(worn));
}

TEST_F(PetTest, TheTeamIsListedFirstAndAddsItsAbilities) {
    const auto top = Give(1, 3, 6)[0], low = Give(1, 1)[0], worn = Give(1, 7, 4)[0];
    Player::TryEquipPet(*worn, 2, 1);
    EXPECT_THAT(Pets::Listed(Pets::kAllRegions, 1), ElementsAre(worn, top, low));
    PetStatSystem source;
    source.UpdateValue();
    EXPECT_EQ(source.value.attack_damage, 10);
}

TEST_F(PetTest, APurificationRunsOnWhileTheGameIsClosedAndPaysOnce) {
    Player::AddPetBox(1002, "");
    Player::AddPetBox(1001, "");
    CountDownSystem::UpdateSystem();
    EXPECT_TRUE(Dot("pet/box/1"));
    EXPECT_TRUE(Purification::StartPurifty(*Purification::HeldCages()[0]));
    EXPECT_FALSE(Dot("pet/box/1"));
    EXPECT_FALSE(Purification::StartPurifty(*Purification::HeldCages()[0]));
    EXPECT_FALSE(Purification::Open(Player::GetPurifyingSlot(1)));

    Player::Save();
    Restart(1201);
    CountDownSystem::UpdateSystem();
    EXPECT_TRUE(Dot("pet_check/box/1"));
    const auto cage = Player::GetPurifyingSlot(1);
    EXPECT_TRUE(Purification::Open(cage));
    EXPECT_FALSE(Purification::Open(cage));
    EXPECT_EQ(Player::GetGamePlayData().petOpenCnt, 1) << "offers wait for it";
    EXPECT_FALSE(Dot("pet_check/box/1"));
    EXPECT_THAT(Pets::Listed(2, 1), SizeIs(2));
    EXPECT_EQ(Player::GetPetMilage(), 0);
}

// The festival's pass counts a batch as one.
TEST_F(PetTest, CagesCountForQuestsAndPassesHoweverTheyAreOpened) {
    SetOption("BIWEEKLY_EVENT_UNLOCK_STAGE", 1);
    TestTables::Change([](GameSpec& spec) {
        spec.spec_season_event_pass_quest = {{1, 2, "purification_count", 100, "", 0, 5}};
        ShopSpecData& gift = spec.spec_shop.at(0);
        std::tie(gift.pid, gift.item_1, gift.item_cnt_1) = std::tuple("season_event_package_1", "petCage1", 2);
    });
    Record().biweeklyEventDataset.InitializeData();
    int quests = 0, festival = 0;
    QuestSystem::OnPurificationCountAdded.Add(&listener, [&](int cages) { quests += cages; });
    SeasonEventSystem::OnPurificationCountAdded.Add(&listener, [&](int cages) { festival += cages; });
    int32_t& biweeklyPoints = Record().biweeklyEventDataset._eventPass->_obscuredPoint;
    int32_t& batches = Record().DynamicSeasonEvent.PassData._purificationCount;

    const struct {
        const char* way;
        int cages;
        std::function<void()> open;
    } cases[] = {{"cleansed", 1, [] { Utils::OpenPurifiedCage(Player::AddPetBox(1001, "")); }},
                 {"from the shop", 1, [] { Utils::ProductBuy("cage1", ""); }},
                 {"from a package", 3, [] { Utils::ProductBuy("pack9", ""); }},
                 {"from an event's package by post", 2, [] {
                      ResPacketGetPostData post;
                      std::tie(post.item_type, post.item_idx) = std::pair("package", 1);
                      PostRewards::Reward(post);
                  }}};
    for (const auto& [way, cages, open] : cases) {
        SCOPED_TRACE(way);
        quests = festival = biweeklyPoints = batches = Record().petMilage = 0;
        open();
        EXPECT_EQ(std::tuple(quests, festival, batches), std::tuple(cages, cages, 1));
        EXPECT_EQ(biweeklyPoints, 3 * cages);
        EXPECT_EQ(Player::GetPetMilage() > 0, way != cases[0].way) << "only a cleansed cage brings no bonus pet nearer";
        if (shown.type == eRewardPopupType::Pet) EXPECT_EQ(shown.title, "reward_title_pet");
    }
}

TEST_F(PetTest, AdvertisementsShortenAPurificationAndGemsFinishIt) {
    SetOption("PURIFICATION_IMMEDIATELY", 5);
    SetOption("PURIFICATION_ACCERERATE_SEC", 300);
    const auto cage = Player::AddPetBox(1003, "");
    for (const auto& [seconds, gems] : {std::pair(-5, 5u), {599, 5u}, {601, 10u}, {899, 10u}, {99'999, 500u}}) {
        PetBoxItem priced(1003);
        priced.targetDateTimeString = Timer::Time().AddSeconds(seconds).Text();
        EXPECT_EQ(Purification::GetPrice(priced), gems) << seconds;
    }

    Purification::StartPurifty(*cage);
    Purification::AccleratePurify(*cage);
    EXPECT_NEAR(cage->RemainedTime().TotalSeconds(), 1500, 1);
    EXPECT_FALSE(Purification::CanWatchAd(*cage));

    Player::AddGem(100);
    const uint64_t left = Gems() - Purification::GetPrice(*cage);
    EXPECT_TRUE(Purification::ImmediatePurify(*cage));
    EXPECT_FALSE(Purification::ImmediatePurify(*cage));
    EXPECT_EQ(Gems(), left);
    EXPECT_EQ(cage->State(), CountDownState::EXPIRE);
}

TEST_F(PetTest, DevelopersHastenAHeldCageForNothingWhileASlotIsFree) {
    SetOption("PURIFICATION_ACCERERATE_SEC", 300);
    const uint64_t gems = Gems();
    const auto cage = Player::AddPetBox(1003, ""), later = Player::AddPetBox(1003, "");
    Purification::AccelerateFree(*cage);
    EXPECT_NEAR(cage->RemainedTime().TotalSeconds(), 1500, 1);
    Purification::FinishFree(*later);
    EXPECT_EQ(later->State(), CountDownState::WAIT) << "nothing could open it outside a slot";
    Purification::FinishFree(*cage);
    EXPECT_TRUE(Purification::Open(Player::GetPurifyingSlot(1)));
    EXPECT_EQ(Gems(), gems);
}

TEST_F(PetTest, TheFirstBonusPetIsSsAndSparePointsStay) {
    SetOption("PET_MILAGE_SS_PROB", 0);
    Player::AddPetMilage(250);
    for (const int grade : {5, 4}) {
        ASSERT_TRUE(Pets::ClaimMileage());
        EXPECT_EQ(Player::GetAllPets().back()->grade, grade);
    }
    EXPECT_FALSE(Pets::ClaimMileage());
    EXPECT_EQ(Player::GetPetMilage(), 50);
}

TEST_F(PetTest, AFullTeamAsksForASlotAndForgetsTheQuestionWhenClosed) {
    const auto first = Give(1, 1)[0], second = Give(1, 2)[0];
    Player::TryEquipPet(*first, 1, 1);
    const auto offerSecond = [&] {
        for (const char* control : {"tabTeam", "pet 2", "buttonEquip"}) Press(control);
    };
    Open(PopupType::Pet);
    offerSecond();
    EXPECT_TRUE(Visible("petChangeRoot"));
    PopupManager::Close(PopupType::Pet);
    Open(PopupType::Pet);
    Press("petSlots");
    EXPECT_EQ(Pets::InSlot(1, 1), first);

    offerSecond();
    Press("petChangeRoot/close");
    Press("petSlots");
    EXPECT_EQ(Pets::InSlot(1, 1), first) << "the choice has ended";

    offerSecond();
    Press("petSlots 2");  // locked
    Press("petSlots");
    EXPECT_THAT(Player::GetCurrentEquippedPetDatas(), ElementsAre(second));
    Press("preset2");
    EXPECT_THAT(Player::GetCurrentEquippedPetDatas(), IsEmpty());
    EXPECT_EQ(refreshes, 2);

    for (const char* control : {"preset1", "petSlots", "buttonEquipped"}) Press(control);
    EXPECT_FALSE(Visible("buttonEquipped"));
}

TEST_F(PetTest, TheUpgradeWindowStaysThroughItsEffect) {
    Give(8, 1);
    Open(PopupType::Pet);
    for (const char* control : {"tabTeam", "pet", "buttonUpgrade"}) Press(control);
    Play("tap PetUpgrade/buttonUpgrade\ntap PetUpgrade/buttonUpgrade\ntap PetUpgrade/close");
    TapBehindWindows();
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PetUpgrade));
    EXPECT_THAT(Player::GetAllPets(), SizeIs(5));
    Run(1);
    Press("PetUpgrade/close");
    EXPECT_FALSE(PopupManager::IsOpened(PopupType::PetUpgrade));
    EXPECT_FALSE(Visible("pet", 6)) << "it was used up";
}

TEST_F(PetTest, TheBookRemembersSpeciesAndTurnsAcrossRegions) {
    Player::RemovePet(Give(1, 5)[0]);
    Open(PopupType::PetCollections);
    EXPECT_EQ(TextOf("countText"), "01/15");
    Press("tabElements");
    EXPECT_EQ(alert, "alert_pet_need_grade_sss");
    Press("slots 5");
    EXPECT_TRUE(Visible("stroyDesc"));
    Press("buttonRight");
    EXPECT_EQ(TextOf("PetCollectionDetail/title"), Pet(6, 1, 0).Name());
    EXPECT_FALSE(Visible("stroyDesc"));
}

// ---- Expeditions

class PetQuestTest : public PetTest {
protected:
    // Three offers, each for one pet of grade C, and three pets, of which two fit.
    PetQuestTest() {
        for (const int id : {1, 2, 3})
            Player::GetPetQuests().push_back(std::make_shared<PetQuest>(*SpecDataManager::GetPetQuestSpecData(id)));
        Player::GetPetQuestDataSet().lastResetDateString = Timer::Time().Date().Text();
        quests = Player::GetPetQuests();
        Give(2, 1);
        Give(1, 1, 2);
    }

    PetQuestDataSet::Quests quests;
};

TEST_F(PetQuestTest, APetGoesOnOneAtATimeAndEachPaysOnce) {
    EXPECT_TRUE(Dot("pet/quest"));
    PetQuestSystem::StartAll();
    EXPECT_NE(quests[0]->InProgressUIDs(), quests[1]->InProgressUIDs());
    EXPECT_EQ(quests[2]->QuestState(), PetQuest::State::Wait);
    EXPECT_FALSE(Dot("pet/quest"));
    EXPECT_FALSE(PetQuestSystem::ClaimQuestReward(quests[0]));

    for (const auto& quest : {quests[0], quests[1]}) quest->SubRemainedTime(600);
    PetQuestSystem::OnResume();
    EXPECT_TRUE(Dot("pet_check/quest"));
    EXPECT_TRUE(Dot("pet/quest"));

    const uint64_t before = Gems();
    PetQuestSystem::ClaimAll();
    EXPECT_FALSE(PetQuestSystem::ClaimQuestReward(quests[0]));
    EXPECT_EQ(Gems(), before + 20);
    EXPECT_THAT(shown.rewards, SizeIs(1));
    EXPECT_FALSE(Dot("pet_check/quest"));
}

TEST_F(PetQuestTest, AnOfferThatTheNewDayTookAwayCannotStart) {
    Player::ResetPetQuest();
    EXPECT_FALSE(PetQuestSystem::StartQuest(quests[0], PetQuestSystem::FillSlots(*quests[0])));
}

TEST_F(PetQuestTest, ThePlayerChoosesAPetAndFinishesForGems) {
    SetOption("PET_QUEST_JEWEL_SUB_AMOUNT_SEC", 1);
    Player::AddCurrency(CurrencyType::GEM, 100);
    const uint64_t before = Gems();
    Open(PopupType::Pet);
    for (const char* control : {"tabExpeditions", "buttonStart", "startQuestButton"}) Press(control);
    EXPECT_EQ(quests[0]->QuestState(), PetQuest::State::Wait);
    EXPECT_EQ(alert, "popup_pet_quest_detail_failed_to_start_1");
    for (const char* control : {"petSlots", "candidate", "startQuestButton"}) Press(control);
    const int price = quests[0]->NeedJewel();
    EXPECT_EQ(TextOf("buttonJewelReward/currencyValue"), NumberText(Gems()) + "/" + NumberText(price));
    Press("buttonJewelReward");
    EXPECT_EQ(Gems(), before + 10 - uint64_t(price));
    EXPECT_THAT(Player::GetPetQuests(), SizeIs(2));

    PetQuestSystem::StartAll();
    for (const auto& quest : quests) quest->SubRemainedTime(600);
    Run(2);
    Press("buttonAllClaim");
    EXPECT_TRUE(Visible("emptyAlert"));
}

TEST_F(PetQuestTest, FinishingForGemsTakesNothingWithoutTheNetwork) {
    Player::AddCurrency(CurrencyType::GEM, 100);
    const uint64_t before = Gems();
    PetQuestSystem::StartAll();
    Web::SetReachable(Reachability::None);
    EXPECT_FALSE(PetQuestSystem::FinishForGems(*quests[0]));
    EXPECT_EQ(Gems(), before);
    Web::SetReachable(Reachability::Carrier);
    EXPECT_TRUE(PetQuestSystem::FinishForGems(*quests[0]) && PetQuestSystem::ClaimQuestReward(quests[0]));
}

class ExpeditionsOfALaunch : public StageTest {};

TEST_F(ExpeditionsOfALaunch, AddNoneToTheOfferOfTheDay) {
    TestTables::Change([](GameSpec& spec) {
        for (auto& row : spec.spec_vip) row.stat_1 = "add_pet_quest_count", row.stat_value_1 = 1;
    });
    Saved().petQuestDataSet.lastResetDateString = Timer::Time().Date().Text();  // all have been sent out and claimed
    BootAt(100);
    Player::UpdatePetQuest();  // as each minute
    EXPECT_THAT(Player::GetPetQuests(), IsEmpty());
    EXPECT_EQ(PetQuestSystem::GetMaxPetQuestCount(), SpecDataManager::GetOptionValue("PET_QUEST_DAILY_RESET_MAX") + 1);
}
