/*
 * Follows the player's progress: stages that raise records and open features, quests that are
 * renewed, leftovers that are posted and proficiency that is gained. Tests move the stage with
 * AddStage or SetStage, while SetStageCheat places the best stage without the usual climb. The
 * effects are seen through listeners that write into local variables, through TakeReports and
 * through the record.
 */
#include "PlayerTest.h"
#include "core/GameEventManager.h"
#include "shop/model/VipStatSystem.h"

using PlayerProgress = PlayerTest;
using Reports = std::vector<std::string>;

TEST_F(PlayerProgress, ClearedStagesRaiseTheRunsBestAndTheBestOfAll) {
    int bestNotices = 0;
    Player::OnUpdateBestStage.Add(Player::Instance.Get(), [&] { bestNotices++; });
    Player::SetStageCheat(12);
    Record()._nowBestStageObscured = 0;
    // A stage below 1 is raised to 1, and such a start must not trigger a save.
    Player::SetStage(0);
    EXPECT_EQ(Player::GetStage(), 1u);
    EXPECT_FALSE(Player::saveCalled);

    // From 1 to 10 raises the best of this run but not the overall 12, so there is no notice yet.
    Player::AddStage(9);
    EXPECT_EQ(Player::GetNowBestStage(), 10u);
    EXPECT_EQ(Player::GetBestStage(), 12u);
    EXPECT_EQ(bestNotices, 0);
    EXPECT_TRUE(Player::saveCalled);

    Player::AddStage(5);
    Player::SetStage(17);
    Player::SetStage(3);
    EXPECT_EQ(Player::GetNowBestStage(), 17u);
    // Each stage beyond the old best is reported singly, also when several are passed at once: 13
    // to 15 by the first call, 16 and 17 by the second. Both raises together give a single notice,
    // and going back to 3 lowers nothing.
    EXPECT_EQ(TakeReports("BEST_STAGE_UPDATED"), (Reports{"13", "14", "15", "16", "17"}));
    EXPECT_EQ(bestNotices, 1);
}

TEST_F(PlayerProgress, AJumpOverTwoMilestonesReportsTheLowerOne) {
    Player::SetStageCheat(150);
    // The jump from 150 to 450 passes 200 and 400, yet only 200 is reported. The next call stops
    // at 599, so the last single step is what reaches 600.
    Player::AddStage(300);
    Player::AddStage(149);
    EXPECT_EQ(TakeReports("Stage_Clear_200").size(), 1u);
    EXPECT_EQ(TakeReports("Stage_Clear_400").size() + TakeReports("Stage_Clear_600").size(), 0u);
    Player::AddStage(1);
    EXPECT_EQ(TakeReports("Stage_Clear_600").size(), 1u);
}

TEST_F(PlayerProgress, VipStatsBeginWithTheirStageEvenWhenItIsJumpedOver) {
    std::vector<uint64_t> bestAtNotice;
    VipStatSystem::OnUpdateVipStats.Add(Player::Instance.Get(),
                                        [&] { bestAtNotice.push_back(Player::GetBestStage()); });
    Player::SetStageCheat(48);
    Player::AddStage(5);
    Player::AddStage(5);
    // Sets the best stage back below the start, so that it can be passed a second time.
    Player::SetStageCheat(48);
    Player::SetStage(70);
    // The notice must come after the best stage is stored, since the listener reads 53 and not 48.
    // The step from 53 to 58 gives none.
    EXPECT_EQ(bestAtNotice, (std::vector<uint64_t>{53, 70}));
}

TEST_F(PlayerProgress, ShopPetsAndCardsOpenOnceAtTheirStages) {
    Reports opened;
    for (const char* event : {"UnlockShop", "UnlockPet", "UnlockMonsterCard"})
        GameEventManager::RegisterEventHandler(event, Player::Instance.Get(), [&](const GameEvent& sent) {
            opened.push_back(sent.id + std::to_string(Player::GetStage()));
        });
    const auto purifying = Player::AddPetBox(1, "");
    purifying->slotIndex = 1;
    while (Player::GetStage() < 60) {
        // All three checks run after every stage, so an event that was not remembered as sent
        // would appear again.
        Player::AddStage(1);
        Player::ShopOpenCheck();
        Player::PetOpenCheck();
        Player::MonsterCardOpenCheck();
    }
    EXPECT_EQ(opened, (Reports{"UnlockShop21", "UnlockPet40", "UnlockMonsterCard50"}));
    // One box was added above, the other came with the opening of the pets.
    EXPECT_EQ(Player::GetAllPetBoxes().size(), 2u);
    EXPECT_EQ(Player::GetAvailablePurificationSlotIndex(), 1);
}

TEST_F(PlayerProgress, RenewedQuestsStartAnewAndTheOldOnesFallSilent) {
    Player::SetNewWeeklyQuest(1);
    const auto old = Player::GetWeeklyQuestAll().at(0);
    old->currentValue = 5;
    old->OnUpdateValue.Add(Player::Instance.Get(), [] { ADD_FAILURE(); });
    Player::SetNewWeeklyQuest(2);
    Player::SetNewDailyQuest(9);
    // Fires the replaced quest by hand. The test still owns it, so the renewal itself must have
    // removed the listener, or the failure is recorded.
    old->OnUpdateValue();
    EXPECT_EQ(Player::GetDailyQuestAll().size(), 4u);
    ASSERT_EQ(Player::GetWeeklyQuestAll().size(), 3u);
    // Equal to a new quest, so the value 5 was not carried over.
    EXPECT_EQ(*Player::GetWeeklyQuestAll()[0], Quest(5));
}

TEST_F(PlayerProgress, LeftoversOfPassesBecomeOnePostOfGems) {
    auto& posts = Record().localPostList;
    posts.clear();
    for (const int event : {6, 7}) {
        Player::GetBiweeklyEventDataSet()._obscuredCurrency = 100;
        // The same 100 currency is worth 1000 gems in event 6 and 500 in event 7. Claiming empties
        // it, so the second call posts nothing.
        Player::ClaimBiweeklyEndPost(event);
        Player::ClaimBiweeklyEndPost(event);
    }
    Player::GetSeasonPassInfo()._jewelChest = 30;
    Player::ClaimJewelChest();
    Player::ClaimJewelChest();
    std::vector<int64_t> gems;
    for (const auto& post : posts) gems.push_back(post->item_count);
    EXPECT_EQ(gems, (std::vector<int64_t>{1000, 500, 30}));
}

TEST_F(PlayerProgress, SkillsBelongToTheirWeaponClass) {
    EXPECT_EQ(Player::GetSkill(21)->id, 5);
    Player::AddWeaponProficiency(8);
    Player::AddWeaponProficiency(9);
    std::vector<bool> gained;
    for (const auto& proficiency : Player::GetSkillDataSet().weaponProficiencies) gained.push_back(proficiency.exp > 0);
    // 8 and 9 lie on either side of a class boundary and must reach the second and third class.
    EXPECT_EQ(gained, (std::vector{false, true, true, false}));
    EXPECT_THROW(Player::AddWeaponProficiency(0), std::out_of_range);
}
