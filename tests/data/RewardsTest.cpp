/*
 * Follows a reward from its word in the tables to what the player holds. Utils::GetStringToData
 * turns a word and a count into rows, and Utils::RewardPayments pays one row and answers with what
 * was given. The tests then look at currencies, the bag, the mailbox or running effects. Buy walks
 * the whole path, while Grant starts from a finished row where the answer or an exact detail
 * matters.
 */
#include "PlayerTest.h"
#include "core/Timer.h"
#include "data/Announce.h"
#include "rules/Rewards.h"

using Type = eItemType;

class Rewards : public PlayerTest {
protected:
    static std::vector<RewardData> Grant(RewardData reward) { return Utils::RewardPayments(reward, "key", "Shop"); }
    static void Buy(std::string_view word, int32_t count) {
        for (const RewardData& reward : Utils::GetStringToData(word, count)) Grant(reward);
    }
    static auto& Items() { return Player::GetEquipmentInventory().itemList; }
};

TEST(RewardWords, NameTypesAndRows) {
    // The two parsers differ on purpose. The season pass and event words mean nothing to the shop
    // one, and monster_card_5_skin is a costume in the tables but card 5 in the shop. An unknown
    // grade yields no type, though the number 7 is still read.
    const struct {
        const char* word;
        Type inTables, inShop;
        int32_t detail = 0;
    } cases[] = {
        {"costume", Type::Skin, Type::Skin},
        {"seasonPass", Type::SeasonPass, Type::None},
        {"event_dice", Type::SeasonEventDice, Type::None},
        {"Gold", Type::None, Type::None},
        {"", Type::None, Type::None},
        {"random_equipment_ss", Type::RandomEquipmentSS, Type::RandomEquipmentSS},
        {"random_pet_c", Type::RandomPetC, Type::RandomPetC},
        {"equipment_31", Type::Eq, Type::Eq, 31},
        {"skin_12", Type::Skin, Type::Skin, 12},
        {"monster_card_5_skin", Type::Skin, Type::MonsterCard, 5},
        {"OpenPetCage3", Type::OpenCage, Type::OpenCage, 3},
        {"petCage1203", Type::Cage, Type::Cage, 1203},
        {"pet_7_grade_SS", Type::RandomPetSS, Type::RandomPetSS, 7},
        {"pet_7_grade_x", Type::None, Type::None, 7},
        {"pet_grade_", Type::None, Type::None},
    };
    for (const auto& c : cases) {
        // Starts at -1 to show that the parser writes 0 itself when the word has no number.
        int32_t detail = -1;
        EXPECT_EQ(Utils::GetStringToItemType(c.word), c.inTables) << c.word;
        EXPECT_EQ(Utils::GetShopItemToType(c.word, detail), c.inShop) << c.word;
        EXPECT_EQ(detail, c.detail) << c.word;
    }
}

TEST_F(Rewards, EachCurrencyWordPaysItsCurrencyAndNoCountBelowOne) {
    using enum CurrencyType;
    const std::pair<const char*, CurrencyType> cases[] = {
        {"gold", GOLD},
        {"gem", GEM},
        {"relicStone", REINFORCE_STONE},
        {"scroll", EQUIPMENT_STONE},
        {"skillStone", SKILL_STONE},
        {"cardPoint1", CARD_POINT_1},
        {"cardPoint2", CARD_POINT_2},
        {"cardPoint3", CARD_POINT_3},
        {"dice_transcendence", TRANSCENDENCE_DICE},
    };
    // The balance is compared exactly, so gold has to start from nothing.
    Player::SetGold(0);
    for (const auto& [word, currency] : cases) {
        // A negative count must neither take nor give anything; only the 7 may arrive.
        Buy(word, -5);
        Buy(word, 7);
        EXPECT_EQ(Player::GetCurrency(currency), 7u) << word;
    }
}

TEST_F(Rewards, EventRewardsReachTheRunningEvents) {
    Player::SetStageCheat(100);
    // Must pass quietly although nothing can be marked as paid yet.
    Buy("biweeklyEventPass", 1);  // before there is a pass
    BiweeklyEventDataSet& biweekly = Player::GetBiweeklyEventDataSet();
    biweekly.InitializeData();
    for (const char* word : {"dice", "event_coin", "event_mileage", "SeasonEventPass", "SeasonEventPoint",
                             "season_pass", "biweeklyEventCurrency", "biweeklyEventPoint", "biweeklyEventPass"}) {
        Buy(word, -1);
        Buy(word, 2);
    }
    const DynamicSeasonEventData& season = Player::GetDynamicSeasonEventData();
    // Six amounts, each 2 because the count of -1 was ignored. The parentheses matter: with braces
    // the vector would hold the two numbers 6 and 2.
    EXPECT_EQ(
        (std::vector<int64_t>{season.eventDice, season.eventCoin, season.eventMileage, season.PassData._obscuredPoint,
                              biweekly._obscuredCurrency, biweekly._eventPass->_obscuredPoint}),
        std::vector<int64_t>(6, 2));
    // Buying a pass sets a flag, so a count of 2 still leaves 1.
    EXPECT_EQ(season.PassData._obsucredPayed, 1);
    EXPECT_TRUE(biweekly._eventPass->IsPayedUser());
    EXPECT_EQ(Player::GetSeasonPassInfo()._obscuredPayed, 1);
}

TEST_F(Rewards, NamedThingsArriveAsOftenAsCounted) {
    Buy("equipment_33", 2);
    Buy("monster_card_23", 2);
    Buy("petCage2", 3);
    // Unknown equipment and cages are passed over without an error, unlike an unknown card, which
    // throws below.
    Buy("equipment_9999", 1);
    Buy("petCage77", 1);
    // The starting weapon and two copies. The number in the word is not the item's id:
    // equipment_33 arrives with the key 4_3.
    ASSERT_EQ(Items().size(), 3u);
    EXPECT_EQ(Items()[2]->CollectionKey(), "4_3");
    ASSERT_EQ(Player::GetMonsterCards().size(), 2u);
    EXPECT_EQ(Player::GetMonsterCards()[1]->DicId(), "2_2_2");
    EXPECT_EQ(Player::GetAllPetBoxes().size(), 3u);
    EXPECT_EQ(Record().localPostList.size(), 2u);  // the welcome, and one for the first card
    EXPECT_THROW(Buy("monster_card_9999", 1), std::out_of_range);
    EXPECT_THROW(Grant({Type::MonsterCard, 1, 1, 3}), std::out_of_range) << "no card has no star";
}

TEST_F(Rewards, ASecondCopyOfACostumeIsPaidInGems) {
    Buy("skin_2", 1);
    EXPECT_TRUE(Player::GetSkinDataSet().IsHaveSkin(2));
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 0u);
    // The costume is already owned, so 1000 gems come in its place.
    Buy("skin_2", 1);
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM), 1000u);
}

TEST_F(Rewards, ThePetShownIsThePetGranted) {
    // The element is drawn when the word is read, and etcIdx carries it. Paying must use that
    // value and not draw again, or the player would get another pet than the one shown.
    for (const RewardData& shown : Utils::GetStringToData("pet_7_grade_sss", 8)) {
        Grant(shown);
        EXPECT_NE(shown.etcIdx, 0);
        EXPECT_EQ(Player::GetAllPets().back()->element, shown.etcIdx);
    }
    EXPECT_EQ(Player::GetPetListById(7).size(), 8u);
}

TEST_F(Rewards, DrawsAnswerWhatWasDrawn) {
    const auto items = Grant({Type::RandomEquipmentS, 3});
    ASSERT_EQ(items.size(), 3u);
    for (size_t i = 0; i < 3; i++)
        EXPECT_EQ(Items().at(i + 1)->CollectionKey(), std::to_string(items[i].itemIdx) + "_4");

    // 1000 is no series; the answer has to name the one that was really drawn.
    const int32_t series = Grant({Type::Eq, 1, 1000, 2}).at(0).itemIdx;
    EXPECT_LE(series, 27);
    EXPECT_EQ(Items().back()->id, series);

    // Integer division maps pets 6 to 10 to group 2, for example (6 + 4) / 5 and (10 + 4) / 5.
    // Twenty draws make a stray from another group likely to show.
    for (const RewardData& pet : Grant({Type::RandomPet, 20, 2, 3})) EXPECT_EQ((pet.itemIdx + 4) / 5, 2);
    // There is no group 9, yet the player still gets one pet.
    EXPECT_EQ(Grant({Type::RandomPet, 1, 9, 3}).size(), 1u);
    EXPECT_EQ(Grant({Type::RandomPetA, 1}).at(0).grade, 3);
    EXPECT_TRUE(Grant({Type::RandomPetA, 0}).empty());
    // 20 + 1 + 1 pets; the count of 0 added none.
    EXPECT_EQ(Player::GetAllPets().size(), 22u);
}

TEST_F(Rewards, TimesAreAddedToWhatIsLeftAndRunOut) {
    for (int purchase = 0; purchase < 2; purchase++) {
        Buy("grow_pack_time", 60);
        Buy("no_ad_day", 60);
    }
    Player::Save();
    // Two purchases of 60 make 120 seconds, and time goes on while the game is closed. After 105
    // the effect still holds, which it would not if the second purchase had replaced the first. 21
    // more make 126 and end it.
    Restart(105);
    EXPECT_GT(KZ::PlayerData::GoldFigure, 1);
    EXPECT_TRUE(Record().IsFreeAds());
    Run(21);
    EXPECT_EQ(KZ::PlayerData::GoldFigure, 1);
    EXPECT_FALSE(Record().IsFreeAds());
}

TEST_F(Rewards, AGrowUpPackageThatBeginsDuringPlayEndsThereToo) {
    Run(15);
    Buy("grow_pack_time", 60);
    Run(59);
    EXPECT_GT(KZ::PlayerData::GoldFigure, 1);
    // 59 + 12 = 71 seconds, past the 60 bought, with no restart that could end the effect instead.
    Run(12);
    EXPECT_EQ(KZ::PlayerData::GoldFigure, 1);
}

TEST_F(Rewards, ADailyPackPostsEachOfItsDaysOnce) {
    Record().localPostList.clear();
    Buy("card_daily_pack_time_2", 3 * 86'400);
    // The purchase posts the first day at once, and each return to the game on a later day posts
    // one more. The repeated 3 shows that the fourth day brings nothing.
    for (const size_t posts : {1, 2, 3, 3}) {
        EXPECT_EQ(Record().localPostList.size(), posts);
        Loop::Pause();
        Clock::Sleep(86'400);
        Loop::Resume();
    }
}

TEST_F(Rewards, APackageBringsTheVipPointsOfItsName) {
    Player::SetStageCheat(100);
    Grant({Type::Package, 1, 1});
    Grant({Type::Package, 1, 2});
    EXPECT_EQ(Player::GetAccumulatedVipPoint(), 100);
}

TEST_F(Rewards, WhatAFullBagRefusesIsShownAndWaitsInTheMailbox) {
    std::string toast;
    Announce::OnAlert.Add(&root, [&](std::string_view key, bool, float) { toast = key; });
    // Fills the bag with the same pointer until one place is left. Of the three items drawn next
    // one fits and two are posted, and the single item after them makes the third post. The
    // answers still list all of them.
    Items().resize(EquipmentInventory::Capacity - 1, Player::Weapon1());
    EXPECT_EQ(Grant({Type::RandomEquipmentA, 3}).size(), 3u);
    EXPECT_EQ(Grant({Type::Eq, 1, 4, 2}).size(), 1u);
    EXPECT_EQ(std::ssize(Items()), EquipmentInventory::Capacity);
    EXPECT_EQ(toast, "bag_full_post");

    const auto& posts = Player::GetPlayerData().localPostList;
    EXPECT_EQ(std::ranges::count(posts, "bag_full_post", &ResPacketGetPostData::message), 3);
    EXPECT_EQ(Utils::GetStringToItemType(posts.back()->item_type), Type::Eq);
    // For equipment the count of the post carries the last value of the reward, 2, and not its
    // count of 1.
    EXPECT_EQ(std::pair(posts.back()->item_idx, posts.back()->item_count), std::pair(4, 2));
}
