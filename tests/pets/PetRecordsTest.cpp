#include <gmock/gmock.h>

#include <set>

#include "BonusTable.h"
#include "PlayerTest.h"
#include "core/Timer.h"
#include "data/player/RewardData.h"

using testing::ElementsAre;
using testing::SizeIs;
using PetRecordsTest = PlayerTest;

TEST_F(PetRecordsTest, OnlySssPetsHaveAnElement) {
    std::set<int> drawn;
    for (int i = 0; i < 100; i++) drawn.insert(Pet(1, 6, 0).element);
    EXPECT_THAT(drawn, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10));
    EXPECT_EQ(Pet(1, 6, 4).element, 4);

    Pet pet(3, 4, 0);
    pet.Upgrade();
    EXPECT_EQ(pet.element, 0);
    pet.Upgrade();
    EXPECT_NE(pet.element, 0);
    EXPECT_THAT(Record().gamePlayData.petSSSAccHistory, ElementsAre(3));
}

TEST_F(PetRecordsTest, EveryPetHasAUidOfItsOwnAndTheFirstKeepsASharedOne) {
    PetDataSet pets;
    FromJson(R"({"petList": [{"id": 1, "uid": 5}, {"id": 2, "uid": 5}, {"id": 3}]})", pets);
    pets.Init();
    pets.CheckUID();
    pets.TryAddNewPet(std::make_shared<Pet>(*pets.petList[0]));
    ASSERT_THAT(pets.petList, SizeIs(4));
    EXPECT_EQ(pets.petList[0]->uid, 5);
    EXPECT_FALSE(PetDataSet::uidDic.contains(0));
    for (const auto& pet : pets.petList) EXPECT_EQ(PetDataSet::uidDic.at(pet->uid), pet);

    EXPECT_TRUE(pets.TryRemovePet(pets.petList[0]));
    EXPECT_THAT(pets.petList, SizeIs(3));
}

TEST_F(PetRecordsTest, APetTellsTheAbilitiesOfItsGradeWithTheirNumbers) {
    TestTables::Change([](GameSpec& spec) { spec.spec_pet_ability[21].condition_value = 2.5f; });
    TestTables::SetText("pet_stats_desc_21", "{1} {3}");
    TestTables::SetText("pet_stats_desc_22", "{0}");
    EXPECT_THAT(Pet(5, 2, 0).Desc(),
                ElementsAre("<color=#fff3eb>10</color> <color=#fff3eb>2.5</color>", "<color=#fff3eb>10</color>"));
    for (const auto& [id, grade, sprite] :
         {std::tuple(7, 2, "pet_7_1"), {7, 4, "pet_7_2"}, {7, 5, "pet_7_3"}, {0, 5, "pet_0_0"}})
        EXPECT_EQ(Pet::GetSpriteId(id, grade), sprite);
}

TEST_F(PetRecordsTest, ACageCountsDownAndTakesTheHerosBonusesWithinLimits) {
    PetBoxItem cage(1);
    EXPECT_EQ(cage.State(), CountDownState::WAIT);
    cage.targetDateTimeString = Timer::TextAfter(60);
    EXPECT_EQ(cage.State(), CountDownState::UPDATE);
    Clock::Sleep(60);
    EXPECT_EQ(cage.State(), CountDownState::EXPIRE);

    BonusTable bonuses;
    for (const auto& [speed, seconds] : {std::pair(25.f, 450), {200, 60}}) {
        bonuses.cached.pet_cage_speed = speed;
        EXPECT_EQ(cage.CageSpec()->GetTime(), seconds);
    }
    bonuses.cached.pet_cage_add_cnt = 2.9f;
    EXPECT_EQ(cage.CageSpec()->GetRerwardCnt(true), 3);
    EXPECT_EQ(PetBoxItem(2001).CageSpec()->GetRerwardCnt(true), 1);
}

class ExpeditionTest : public PlayerTest {
protected:
    ExpeditionTest() {
        TestTables::SetOption("PET_QUEST_DAILY_RESET_MAX", 3);
        Player::AddPet(pet, "", "");
    }

    BonusTable bonuses;
    const std::shared_ptr<Pet> pet = std::make_shared<Pet>(1, 1, 0);
    PetQuestDataSet& offer = Record().petQuestDataSet;
};

TEST_F(ExpeditionTest, ItRunsForItsDurationLessWhatRelicsSavedAtTheStart) {
    TestTables::SetOption("PET_QUEST_JEWEL_SUB_AMOUNT_SEC", 7);
    PetQuest quest(*SpecDataManager::GetPetQuestSpecData(25));  // 50 minutes
    bonuses.relics[Relic::ExpeditionTime] = 50;
    EXPECT_EQ(quest.RemainedTimeSpanText(), "00:25:00");
    EXPECT_THROW(quest.NeedJewel(), std::logic_error);
    quest.StartQuest({pet->uid});
    bonuses.relics.clear();
    EXPECT_FLOAT_EQ(quest.ProgressProportion(), 0.5f);
    for (const auto& [wait, text, gems] : {std::tuple(900, "00:10:00", 14), {1, "00:09:59", 7}, {598, "00:00:01", 7}}) {
        Clock::Sleep(wait);
        EXPECT_FLOAT_EQ(quest.ProgressProportion(), float(quest.RemainedTimeSpan().TotalSeconds() / 3000));
        EXPECT_EQ(std::pair(quest.RemainedTimeSpanText(), quest.NeedJewel()), std::pair(std::string(text), gems));
    }
    Clock::Sleep(1);
    EXPECT_EQ(quest.QuestState(), PetQuest::State::Complete);

    TestTables::Change([](GameSpec& spec) { spec.spec_pet_quest_item[24].fairy_grade_3 = 4; });
    EXPECT_EQ(quest.QuestState(), PetQuest::State::Wait) << "it now asks for two pets";
}

TEST_F(ExpeditionTest, ItsRewardFollowsTheKindOfItsRow) {
    using enum eItemType;
    for (const auto& [kind, expected] : {std::pair("cage", std::tuple(Cage, 3, 3, 10)),
                                         {"gem", {Jewel, 0, 0, 10}},
                                         {"random_pet", {RandomPet, 3, 0, 10}},
                                         {"equipment", {Eq, 1, 3, 0}},
                                         {"other", {Gold, 0, 0, 0}}}) {
        TestTables::Change([kind = kind](GameSpec& spec) {
            spec.spec_pet_quest_item[0].reward_type = kind;
            spec.spec_pet_quest_item[0].reward_id = 3;
        });
        const RewardData reward = PetQuest(*SpecDataManager::GetPetQuestSpecData(1)).Rewards().at(0);
        EXPECT_EQ(std::tuple(reward.itemType, reward.itemIdx, reward.grade, reward.cnt), expected) << kind;
    }
}

TEST_F(ExpeditionTest, EachDayBringsNewOnesAndKeepsThoseUnderWay) {
    Player::UpdatePetQuest();
    const auto yesterday = offer.petQuests;
    ASSERT_THAT(yesterday, SizeIs(3));
    yesterday[1]->StartQuest({pet->uid});

    bonuses.cached.add_pet_quest_count = 2;
    Clock::Sleep(12 * 3600 - 1);
    Player::UpdatePetQuest();
    EXPECT_THAT(offer.petQuests, SizeIs(5));
    EXPECT_EQ(offer.petQuests[0], yesterday[0]);

    Clock::Sleep(1);
    Player::UpdatePetQuest();
    ASSERT_THAT(offer.petQuests, SizeIs(6));
    EXPECT_EQ(offer.petQuests[0], yesterday[1]);
    std::set<int> rows;
    for (size_t i = 1; i < 6; i++) rows.insert(offer.petQuests[i]->questId);
    EXPECT_THAT(rows, SizeIs(5));
    EXPECT_LE(*rows.rbegin(), 12) << "the first level offers the grades 1 and 2";
}

TEST_F(ExpeditionTest, TheOfferFollowsTheTablesAndTheBestStage) {
    offer.petQuests.push_back(std::make_shared<PetQuest>(*SpecDataManager::GetPetQuestSpecData(9)));
    offer.petQuests[0]->StartQuest({pet->uid});
    TestTables::Change([](GameSpec& spec) { spec.spec_pet_quest_item.resize(2); });
    Record()._bestStageObscured = 100;
    Player::UpdatePetQuest();
    EXPECT_EQ(offer.Level(), 2);
    EXPECT_THAT(offer.petQuests, SizeIs(2));
}
