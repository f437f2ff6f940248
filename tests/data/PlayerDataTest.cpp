/*
 * Checks how a player's record is created, loaded, brought up to date from older forms, and raised
 * in level. Load takes JSON through the steps that turn it into the current record, and LoadAgain
 * does the same with the record's own saved text. Together they show two rules: a load fills in
 * what is missing without resetting what is there, and a conversion happens only once. The last
 * tests cover the experience needed for a level and the level cap, using options that they set or
 * remove themselves.
 */
#include <gmock/gmock.h>

#include "PlayerTest.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/player/SaveJsonUtils.h"

using testing::Each;
using testing::ElementsAre;
using testing::SizeIs;

class PlayerDataTest : public PlayerTest {
protected:
    // Parsing comes first, then Init completes what the text lacks, and ConvertObscured takes over
    // values from older members. The current record is replaced, so a reference taken before the
    // call must not be used after it.
    static KZ::PlayerData& Load(std::string_view json) {
        Player::playerData = SaveJsonUtils::DeserializeObject<KZ::PlayerData>(json);
        Record().Init();
        Record().ConvertObscured();
        return Record();
    }
    static KZ::PlayerData& LoadAgain() { return Load(SaveJsonUtils::SerializeObject(Record())); }
};

TEST_F(PlayerDataTest, ANewPlayerStartsWithGoldAGiftAndTheFirstOffers) {
    const KZ::PlayerData& record = Record();
    EXPECT_TRUE(record.isValid);
    EXPECT_EQ(record.currency._goldObscuredULong, 1000u);
    EXPECT_EQ(std::tuple(record.obscuredlevel, record._stageObscured, record._bestStageObscured,
                         record._nowBestStageObscured, record.enhanceStage),
              std::tuple(1, 1u, 1u, 0u, -1));
    // The only gems of a new player come as a post; gold is in the balance from the start.
    ASSERT_THAT(record.localPostList, SizeIs(1));
    const ResPacketGetPostData& gift = *record.localPostList[0];
    EXPECT_EQ(std::tuple(gift.item_type, gift.item_count, gift.message, gift._isLocal),
              std::tuple("gem", 1000, "firstuser_reward", true));
    // The count of rushes starts at its maximum, which is read from the options and not fixed in
    // code.
    EXPECT_EQ(record.rushCnt, SpecDataManager::GetOptionValue("RUSH_MAX_CNT"));
    EXPECT_EQ(record.rushAdTime, "0001/01/01 00:00:00");
    EXPECT_EQ(record.shopProduct._randPackId2, SpecDataManager::GetOptionValue("SHOP_FIRST_PACK2"));
    EXPECT_EQ(std::pair(record.DynamicSeasonEvent.id, record.DynamicSeasonEvent.boardIdx), std::pair(2, 1u));
    EXPECT_THAT(record.presets, SizeIs(7));
    EXPECT_THAT(record.petPresets, SizeIs(7));
    EXPECT_THAT(record.cardPresets, SizeIs(7));
}

TEST_F(PlayerDataTest, AnotherStartChangesNothing) {
    Record().rushCnt = 0;
    // Conversion lowers 55 to 40 in an older record, as a table further down shows. This record is
    // already converted, so 55 has to survive.
    Record().enhanceStage = 55;
    Record().vipInfo._obscuredVip = 2;
    Record().vipInfo._accumulatedPoint = 7;
    Record().seasonPassInfo._obscuredStep = 3;
    Record().reinforceDataSet.hp.LevelUp();
    Player::AddPet(std::make_shared<Pet>(1, 1, 0), "", "");
    Player::AddMonsterCard(std::make_shared<MonsterCard>(1, 1, 1), "", "");
    const std::string before = SaveJsonUtils::SerializeObject(Record());
    // A time stamp renewed by loading would differ after a minute and show up in the comparison of
    // the whole text.
    Clock::Sleep(60);
    EXPECT_EQ(SaveJsonUtils::SerializeObject(LoadAgain()), before);
}

TEST_F(PlayerDataTest, LoadingAddsWhatARecordLacksButNoGifts) {
    // Dungeon difficulties may still lie in the preferences; a record without its own takes them
    // from there, by the dungeon's number at the end of the key.
    PlayerPrefEx::setInt("DungeonDiff2", 3);
    PlayerPrefEx::setInt("DungeonClearDiff2", 4);
    // The text mixes the ways in which data can be missing: null, an absent member, a list that is
    // too short, and an entry with only some of its members.
    KZ::PlayerData& record = Load(R"({"petDataSet": null, "cardPresets": null, "smithyDataSet": null,
        "clover": {"cloverLevelList": [3, 1, 1, 1, 2], "cloverExpList": [9, 0, 0, 0, 0]},
        "masteryDataSet": {"_marsteryData": [{"idx": 100, "lv": 4}]},
        "skillDataSet": {"activeSkillList": [{"id": 1, "level": 9, "runes": [{"id": 1, "locked": false}]}]}})");

    EXPECT_THAT(record.clover.cloverLevelList, ElementsAre(3, 1, 1, 1, 2));
    // The end times are absent in the text and must be created, one for each of the five clover
    // levels.
    EXPECT_THAT(record.clover.cloverEndTimeSecondsList, ElementsAre(0, 0, 0, 0, 0));
    EXPECT_THAT(record.masteryDataSet._marsteryData, SizeIs(SpecDataManager::GetMasteryArray().size()));
    // Filling the list up from the tables must not replace the saved row: mastery 100 keeps its
    // level 4, which is worth 20.
    EXPECT_EQ(record.masteryDataSet.GetMasteryData(100)->GetValue(), 20);
    EXPECT_THAT(record.smithyDataSet.smithyDataList, SizeIs(18));
    EXPECT_EQ(record.petDataSet.slotCapacity, 1);
    EXPECT_THAT(record.monsterCardDataSet.GetMonsterCardSlots(), SizeIs(8));
    EXPECT_THAT(record.cardPresets, SizeIs(7));
    EXPECT_EQ(std::pair(record.gamePlayData.GetDiff(2), record.gamePlayData.GetClearDiff(2)), std::pair(3, 4));

    SkillDataSet& skills = record.skillDataSet;
    EXPECT_THAT(skills.weaponProficiencies, SizeIs(4));
    // Skill 16 is not in the text and is added at level 0, meaning it is not yet owned or trained
    // at all.
    EXPECT_EQ(std::pair(skills.GetSkill(16).id, skills.GetSkill(16).level), std::pair(16, 0));
    EXPECT_EQ(skills.GetSkill(1).runeSlotCapacity, 1);
    EXPECT_THAT(skills.GetSkill(1).runes, SizeIs(8));
    // The one open rune comes from the text, and the seven added to reach eight are locked.
    EXPECT_EQ(std::ranges::count(skills.GetSkill(1).runes, false, &Rune::locked), 1);

    // The 1000 gold and the welcome gift are for new players only; a loaded record without them
    // gets neither.
    EXPECT_EQ(record.currency._goldObscuredULong, 0u);
    EXPECT_THAT(record.localPostList, SizeIs(0));
}

TEST_F(PlayerDataTest, PetSlotsThatARecordLacksAreNotOpenForThat) {
    // A capacity of 2 opens slots 0 and 1. The slots that have to be added stay locked.
    const PetDataSet& pets = Load(R"({"petDataSet": {"slotCapacity": 2}})").petDataSet;
    EXPECT_EQ(std::tuple(pets.IsSlotLocked(1), pets.IsSlotLocked(2), pets.IsSlotLocked(3)),
              std::tuple(false, true, true));
}

TEST_F(PlayerDataTest, WhatAnOlderRecordKeptElsewhereIsTakenOverOnce) {
    TestTables::SetOption("MAX_HERO_LEVEL", 150);
    using R = const KZ::PlayerData&;
    // A row holds an older record, a function that reads one value from the loaded record, and the
    // value expected. The functions capture nothing, which is what lets them be stored as plain
    // function pointers.
    const struct {
        const char* older;
        int64_t (*value)(R);
        int64_t expected;
    } cases[] = {
        {R"({"stage": 25000, "_stageObscured": 300})", [](R r) -> int64_t { return r._stageObscured; }, 10000},
        {R"({"bestStage": 20, "_bestStageObscured": 30})", [](R r) -> int64_t { return r._bestStageObscured; }, 30},
        {R"({"nowBestStage": 20})", [](R r) -> int64_t { return r._nowBestStageObscured; }, 20},
        {R"({"stage": 50, "_converObscuredStage": -1})", [](R r) -> int64_t { return r._stageObscured; }, 1},
        {R"({"level": 500})", [](R r) -> int64_t { return r.obscuredlevel; }, 150},
        {R"({"level": -1, "obscuredlevel": 0})", [](R r) -> int64_t { return r.obscuredlevel; }, 1},
        {R"({"enhanceStage": 55})", [](R r) -> int64_t { return r.enhanceStage; }, 40},
        {R"({"enhanceStage": 55, "enhanceStageFix2": -1})", [](R r) -> int64_t { return r.enhanceStage; }, 55},
        {R"({"currency": {"_gem": 70, "_gemObscuredULong": 5, "convertObscured": -1}})",
         [](R r) -> int64_t { return r.currency._gemObscuredULong; }, 70},
        {R"({"currency": {"_gemObscuredULong": 5, "convertObscured": 0}})",
         [](R r) -> int64_t { return r.currency._gemObscuredULong; }, 5},
        {R"({"currency": {"_gem": 70, "_gemObscuredULong": 5, "convertObscured": -2}})",
         [](R r) -> int64_t { return r.currency._gemObscuredULong; }, 5},
        {R"({"reinforceDataSet": {"hp": {"level": 3}}})", [](R r) -> int64_t { return r.reinforceDataSet.hp.Value(); },
         30},
        {R"({"vipInfo": {"_vip": 3, "_point": 8}})", [](R r) -> int64_t { return r.vipInfo._obscuredPoint; }, 8},
        {R"({"vipInfo": {"_vip": 3}})", [](R r) -> int64_t { return r.vipInfo._accumulatedPoint; }, 600},
        {R"({"seasonPassInfo": {"_step": 4}})", [](R r) -> int64_t { return r.seasonPassInfo.Step(); }, 4},
        {R"({"seasonPassInfo": {"_payed": 1}})", [](R r) -> int64_t { return r.seasonPassInfo._obscuredPayed; }, 1},
    };
    // Marks such as convertObscured tell whether the old value still counts: at -1 the 70 gems
    // replace the 5, at -2 they are ignored. Old values are also brought into range, so stage
    // 25000 becomes 10000 and level 500 becomes 150. The lower old best stage of 20 does not
    // replace 30.
    for (const auto& [older, value, expected] : cases) {
        EXPECT_EQ(value(Load(older)), expected) << older;
        // Saving and loading once more must give the same value, which would fail if the
        // conversion ran again.
        EXPECT_EQ(value(LoadAgain()), expected) << older;
    }
    // The old member can be read but is not written any more.
    EXPECT_THAT(SaveJsonUtils::SerializeObject(Record().currency), testing::Not(testing::HasSubstr(R"("_gem")")));
}

TEST_F(PlayerDataTest, TheCardsOfARecordWithoutPresetsGoIntoTheFirstOne) {
    const KZ::PlayerData& record = Load(R"({"equippedMonsterCardUIDs": [0, 11, 12, 13], "monsterCardDataSet": {
        "monsterCardList": [{"uid": 11, "monsterType": 1, "grade": 1, "star": 1},
                            {"uid": 12, "monsterType": 99, "grade": 1, "star": 1}]}})");
    // Card 11 keeps its place 1. Card 12 has a monster type without a row in the tables and card
    // 13 is not in the list, so their places become 0, and the preset is filled up to nine places.
    EXPECT_THAT(record.cardPresets[0].equippedCardUIDs, ElementsAre(0, 11, 0, 0, 0, 0, 0, 0, 0));
    EXPECT_THAT(record.cardPresets[1].equippedCardUIDs, Each(0));
    EXPECT_THAT(record.monsterCardDataSet.monsterCardList, SizeIs(2));  // the one without a row is kept
}

TEST_F(PlayerDataTest, TheExperienceNeededFollowsTheBandsOfLevels) {
    TestTables::SetOption("HERO_LEVEL_UP_NEED_EXP_MULT_100", 600);
    TestTables::SetOption("HERO_LEVEL_UP_NEED_EXP_MULT_140", 1000);
    // The need is the level times the figure of its band: 4 * 60 = 240, 5 * 150 = 750, and 6 * 60
    // = 360 again. The two options set above give 109 * 600 = 65400 and 175 * 1000 = 175000. Level
    // 1 stands apart with 78.
    for (const auto& [level, need] : {std::pair(1, 78),
                                      {4, 240},
                                      {5, 750},
                                      {6, 360},
                                      {15, 1500},
                                      {16, 2560},
                                      {99, 54450},
                                      {109, 65400},
                                      {175, 175000}}) {
        Record().obscuredlevel = level;
        EXPECT_EQ(Record().GetNeedExp(), need) << level;
    }
}

TEST_F(PlayerDataTest, ExperienceRaisesOneLevelAtATimeUpToTheCap) {
    TestTables::SetOption("MAX_HERO_LEVEL", 3);
    KZ::PlayerData& record = Record();
    KZ::PlayerData::ExpFigure = 1.5f;
    // 51 * 1.5 is 76.5, cut to 76, which is two short of the 78 needed.
    EXPECT_FALSE(record.AddExp(51));
    EXPECT_EQ(record.exp, 76);
    // The sum is 76 + 1500 = 1576, enough for several levels, but one call raises only one. Calls
    // with 0 use up the rest step by step.
    EXPECT_TRUE(record.AddExp(1000));
    EXPECT_EQ(std::pair(record.obscuredlevel, record.exp), std::pair(2, 1576L - 78));
    EXPECT_TRUE(record.AddExp(0));
    // At the cap of 3 the 180 are still taken and the answer is still true, but the level stays.
    // That is why only two level reports follow.
    EXPECT_TRUE(record.AddExp(0));
    EXPECT_EQ(std::pair(record.obscuredlevel, record.exp), std::pair(3, 1576L - 78 - 120 - 180));
    EXPECT_THAT(TakeReports("player_levelup"), SizeIs(2));
    EXPECT_THAT(TakeReports("level_03"), SizeIs(1));
}

TEST_F(PlayerDataTest, TablesWithoutALevelCapTakeNoLevelsAway) {
    TestTables::RemoveOption("MAX_HERO_LEVEL");
    // A missing option must not be read as a cap of 0 or 1, which would pull level 12 down.
    EXPECT_EQ(Load(R"({"level": 12})").obscuredlevel, 12);
    Record().AddExp(5000);
    EXPECT_EQ(Record().obscuredlevel, 13);
    // The missing option is still reported, so the gap in the tables does not go unnoticed.
    EXPECT_FALSE(TakeReports("SPEC_OPTION_NULL").empty());
}
