/*
 * Tests when the player's record is written to disk and which record a start of the game takes up
 * again. The tests change Player or the live Record(), let time pass with Frame and Run, and then
 * look at the store through StoredGold, or call Restart and look at what was loaded. StoreText and
 * DeliverServerCopy prepare the two sources a load can choose from, the local text and the
 * server's copy.
 */
#include <gmock/gmock.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "PlayerTest.h"
#include "core/PlayerPrefEx.h"
#include "core/UserConfiguration.h"
#include "data/Announce.h"
#include "data/player/LocalRecord.h"
#include "engine/io/Storage.h"
#include "net/protocol/NetworkManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/windows/SafeMode.h"

using enum CurrencyType;
using testing::HasSubstr;

class Saving : public PlayerTest {
protected:
    static constexpr const char* kRecordKey = "kza_player_data_local";

    static uint64_t Gold() { return Player::GetCurrency(GOLD); }
    static std::string File() { return Files::DataFolder() + "/records"; }

    // What a kill at this moment would leave; 0: no record.
    static uint64_t StoredGold() {
        // Opens the store anew instead of asking Player, so a change that is still waiting for its
        // save does not show.
        KZ::PlayerData stored;
        FromJson(KeyStore("records", true).Text(kRecordKey, "{}"), stored);
        return stored.currency._goldObscuredULong;
    }

    static void StoreText(const std::string& text) {
        EncryptedPreferences().Set(kRecordKey, text);
        EncryptedPreferences().Flush();
    }

    // The copy is made by way of JSON, so changing its gold leaves the local record alone. Callers
    // may go on changing the returned record, as TheNewerCopyWins does, because Player holds this
    // very object.
    static KZ::PlayerData& DeliverServerCopy(uint64_t gold, double savedAt) {
        const auto copy = std::make_shared<KZ::PlayerData>();
        FromJson(ToJson(Record()), *copy);
        copy->currency._goldObscuredULong = gold;
        Player::SetServerPlayerData(copy);
        Player::SetServerSaveTimestamp(savedAt);
        return *copy;
    }
};

TEST_F(Saving, ANewPlayerStartsArmedAndSkilled) {
    ASSERT_TRUE(Player::Weapon1());
    EXPECT_EQ(Player::GetCurrentPreset()->equippedItemUIDs[0], Player::Weapon1()->uid);
    EXPECT_EQ(Player::GetSkill(1)->level, 1);
    EXPECT_EQ(Player::GetSkill(2)->level, 0);
    EXPECT_EQ(Record().presets.size(), 7u);
    EXPECT_EQ(Player::GetDungeonToken("SCROLL_DUNGEON")->Count(), 3);
    EXPECT_EQ(PlayerPrefEx::getInt("AUTO_SKILL_TOGGLE16"), 1);
    EXPECT_TRUE(Player::GetGamePlayData().CheckLog("FIRST_LAUNCH"));
}

TEST_F(Saving, TheWholeRecordComesBackAfterARestartWithTheLargestNumbers) {
    // Numbers above 2^53 can lose their last digits when they pass through a double. UINT64_MAX
    // and UINT64_MAX - 1 would then come back alike, so the two together ask for exact integers in
    // the JSON.
    Player::SetGold(UINT64_MAX);
    Player::SetCurrency(GEM, UINT64_MAX - 1);
    Player::SetStageCheat(100'000'000);
    Record().exp = INT64_MAX;
    Record().profile.nickname = "fakeValue \"불\"";
    Player::AddPet(std::make_shared<Pet>(3, 6, 0), "", "");
    Player::Save();
    const std::string before = ToJson(Record());
    const int weapon = Player::Weapon1()->uid;

    Restart();
    EXPECT_EQ(ToJson(Record()), before);
    EXPECT_EQ(Gold(), UINT64_MAX);
    EXPECT_EQ(Player::Weapon1()->uid, weapon);
}

TEST_F(Saving, ASaveOfAnEarlierVersionIsCompletedAndPlayable) {
    // The gold stands under an older name, _gold, and the gems in an object of which fakeValue,
    // 45, counts and hiddenValue does not. somethingForgotten is passed over, and what the text
    // leaves out, such as the card preset, must get a usable start value.
    StoreText(R"({"level": 7, "stage": 30, "bestStage": 35, "somethingForgotten": [1],
                  "currency": {"_gold": 123, "_gemObscuredULong": {"hiddenValue": 9, "fakeValue": 45}},
                  "equipmentInventory": {"itemList": [{"id": 4, "uid": 77, "grade": 2, "level": 1, "key": "eq_4",
                                                       "equipType": 1, "weaponClass": 2}]}})");
    Restart();
    EXPECT_EQ(Player::GetLevel(), 7);
    EXPECT_EQ(Player::GetBestStage(), 35u);
    EXPECT_EQ(Gold(), 123u);
    EXPECT_EQ(Player::GetCurrency(GEM), 45u);
    ASSERT_TRUE(Player::Weapon1());
    EXPECT_EQ(Player::Weapon1()->uid, 77);
    EXPECT_EQ(Player::GetSelectedMonsterCardPresetId(), 1);
}

// A second process writes without a rest and is killed at another moment each time.
TEST_F(Saving, AKillDuringAWriteLeavesAWholeRecordOfTheRightAccount) {
    // The account, the gold and the end of the mail carry the same number, so a record mixed from
    // two writes gives itself away. The 200,000 letters make a write long enough to be hit in the
    // middle.
    const auto write = [](uint64_t number) {
        Player::UID = int32_t(number);
        Player::SetGold(number);
        Record().mail = std::string(200'000, 'x') + std::to_string(number);
        Player::Save();
    };
    write(1);
    for (int round = 0; round < 12; round++) {
        const uint64_t before = Gold();
        const pid_t child = fork();
        ASSERT_GE(child, 0);
        if (child == 0) {
            // The child counts on from the parent's number. _exit leaves out the exit handlers and
            // static destructors it inherited from the test program.
            for (uint64_t number = before + 1; number < before + 1000; number++) write(number);
            _exit(0);
        }
        // Half of the rounds end as soon as the new file is begun, the others just after it took the old one's place.
        const auto written = std::filesystem::last_write_time(File());
        while (std::filesystem::last_write_time(File()) == written && (round % 2 || !Files::Exists(File() + ".new"))) {
        }
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);

        // The child's change of account stayed in the child's memory. The parent takes the account
        // from the gold on disk, or Restart would look for a record under the old one.
        Player::UID = int32_t(StoredGold());
        Restart();
        ASSERT_GE(Gold(), before);
        ASSERT_EQ(Record().mail, std::string(200'000, 'x') + std::to_string(Gold()));
        Player::Save();
    }
}

TEST_F(Saving, AnUnreadableTextIsKeptAndTheServerCopyOrANewRecordTakesItsPlace) {
    StoreText(R"({"currency": {"_goldObs)");
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("damaged"));
    EXPECT_EQ(Gold(), 1000u);

    // The stamp 2000 is later than the server copy's 1000, and still the copy wins, because the
    // local text cannot be used. An array is sound JSON but no record.
    Player::SetLastServerTimestamp(2000);
    StoreText("[1, 2]");
    DeliverServerCopy(55, 1000);
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("damaged"));
    EXPECT_EQ(Gold(), 55u);

    Player::Save();
    const KeyStore stored("records", true);
    EXPECT_EQ(stored.Text("kza_player_data_damaged1"), R"({"currency": {"_goldObs)");
    EXPECT_EQ(stored.Text("kza_player_data_damaged2"), "[1, 2]");
}

TEST_F(Saving, OneMemberThatDoesNotFitCostsOnlyThatMember) {
    // The text as a whole is sound; exp holds a string where a number belongs. The fault is
    // logged, yet the kills in the same object are read.
    StoreText(R"({"exp": "much", "monsterKillCnt": 9})");
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("damaged"));
    EXPECT_EQ(Player::GetMonsterKillCnt(), 9u);
}

TEST_F(Saving, ATornFileIsKeptAsideAndTheServerCopyTakesItsPlace) {
    Player::Save();
    const std::string torn = Files::Read(File())->substr(0, 100);
    // Here the file itself is cut, not a text inside it, so the whole file is set aside under a
    // numbered name.
    Files::Write(File(), torn);
    DeliverServerCopy(55, 1000);
    Restart();
    EXPECT_THAT(TakeFault(), HasSubstr("cannot be read"));
    EXPECT_EQ(Gold(), 55u);
    Player::Save();
    EXPECT_EQ(Files::Read(File() + ".damaged1"), torn);
}

TEST_F(Saving, AWriteThatFailedIsTriedAgainAndAnnouncedAtEachReturnAndEveryTenMinutes) {
    int alerts = 0;
    Announce::OnAlert.Add(Make<Component>(),
                          [&](std::string_view key, bool, float) { alerts += key == "local_save_failed"; });
    // A folder with something in it stands where the new file should go, so opening that name for
    // writing fails until the folder is deleted.
    std::filesystem::create_directories(File() + ".new/in the way");
    Player::AddGold(5);
    // The first failure alerts at once, 590 seconds are still within the ten minutes, and 610 are
    // past them. The return after a pause brings the third alert without that wait.
    Run(590);
    EXPECT_EQ(alerts, 1);
    Run(20);
    EXPECT_EQ(alerts, 2);
    Loop::Pause();
    Loop::Resume();
    Run(9);
    EXPECT_EQ(alerts, 3);
    for (const std::string& fault : std::exchange(Faults::logged, {})) EXPECT_THAT(fault, HasSubstr("cannot write"));
    Files::DeleteFolder(File() + ".new");
    // No new request is made: the change is still owed and goes out with the next try.
    Run(8);
    EXPECT_EQ(StoredGold(), 1005u);
}

TEST_F(Saving, TheNewerCopyWins) {
    // Equal times keep the local record, and an invalid copy loses whatever its numbers. With a
    // stored time of -1, a server time of 5 wins; at 0 the server needs a playtime of at least 10,
    // or more than 10 payments or kills. With an unconfirmed stamp a later time is not enough:
    // equal numbers keep the local record, while playtime 11 or level 11 lets the copy win.
    const struct {
        double stored, server;
        int playtime, payCount, kills;  // of the server's copy; the local one has 10 of each
        bool valid, serverWins;
        bool unconfirmed = false;
        int level = 10;
    } cases[] = {
        {1000, 1000, 99, 99, 99, true, false}, {1000, 1001, 0, 0, 0, true, true},
        {-1, 5, 0, 0, 0, true, true},          {-1, 0, 10, 0, 0, true, true},
        {-1, 0, 9, 11, 0, true, true},         {-1, 0, 9, 0, 11, true, true},
        {-1, 0, 9, 10, 10, true, false},       {1, 2, 99, 99, 99, false, false},
        {1, 2, 9, 10, 10, true, false, true},  {1, 2, 11, 0, 0, true, true, true},
        {1, 2, 10, 10, 10, true, false, true}, {1, 2, 9, 10, 10, true, true, true, 11},
    };
    Record().monsterKillCnt = Record().gamePlayData.playtime = Record().profile.payCount = 10;
    Record().level = 10;
    const auto local = Player::playerData;
    for (const auto& c : cases) {
        // A case that the server won left its copy in Player, so the local record is put back
        // first.
        Player::playerData = local;
        ServerStamp::Begin(c.stored, c.unconfirmed);
        Player::Save();
        KZ::PlayerData& copy = DeliverServerCopy(55, c.server);
        copy.gamePlayData.playtime = c.playtime;
        copy.profile.payCount = c.payCount;
        copy.monsterKillCnt = uint64_t(c.kills);
        copy.level = c.level;
        copy.obscuredlevel = 99;  // does not count
        copy.isValid = c.valid;
        Player::Load(eDataPath::BOTH);
        EXPECT_EQ(Gold(), c.serverWins ? 55u : 1000u) << "case " << &c - cases;
        EXPECT_EQ(Player::GetLastServerTimestamp(), c.serverWins ? c.server : c.stored);
        EXPECT_EQ(ServerStamp::IsSaveOwed(), c.unconfirmed && !c.serverWins);
    }
}

TEST_F(Saving, AnotherAccountsRecordIsNeverTakenWhateverThePlainPreferenceSays) {
    Player::SetUID(1);
    Player::SetGold(111);
    // Names the other account on purpose. The record of account 1 must still be found, so its
    // owner cannot be read from here.
    PlayerPrefEx::setInt("local_uid", 2);
    const auto automaticPlay = [] {  // is on, and was found
        return std::pair(PlayerPrefEx::getInt("AUTO_BUTTON"), PlayerPrefEx::getInt("AutoButtonClicked"));
    };
    PlayerPrefEx::setInt("AUTO_BUTTON", 1);
    PlayerPrefEx::setInt("AutoButtonClicked", 1);
    Player::Save();
    Restart();
    EXPECT_EQ(Gold(), 111u);
    EXPECT_EQ(automaticPlay(), std::pair(1, 1));

    Player::SetUID(2);
    Restart();
    EXPECT_EQ(Gold(), 1000u);
    EXPECT_EQ(automaticPlay(), std::pair(0, 0));
}

TEST_F(Saving, ErasingAnAccountsRecordsSparesTheOthers) {
    for (const int32_t uid : {1, 2}) {
        Player::SetUID(uid);
        Restart();
        Player::SetGold(uint64_t(uid));
        Player::Save();
    }
    // Account 2 is the current one here. It comes back with the 1000 gold of a new record, while
    // account 1 keeps its 1.
    LocalRecord::EraseOwn();
    for (const auto& [uid, gold] : {std::pair(2, 1000u), {1, 1u}}) {
        Player::SetUID(uid);
        Restart();
        EXPECT_EQ(Gold(), gold);
    }
}

TEST_F(Saving, ForgedNumbersAreClampedBeforeAnythingIsComputedFromThem) {
    // The record is saved with values at the ends of their types, and the next load must bring
    // them into range: INT32_MIN rises to level 0, INT32_MAX falls to a limit such as 10'000.
    Player::Weapon1()->level = INT32_MIN;
    Player::Weapon1()->star = INT32_MAX;
    // The kind of an item is taken from its spec row, so both fields come back after being
    // emptied.
    Player::Weapon1()->equipType = {};
    const auto weaponClass = std::exchange(Player::Weapon1()->weaponClass, {});
    Player::GetWeaponProficiency(weaponClass).level = INT32_MIN;
    Record().skillDataSet.activeSkillList.push_back(*Player::GetSkill(1));
    Player::GetSkill(2)->id = 99;
    Record().petDataSet.slotCapacity = INT32_MAX;
    Record().seasonPassInfo._obscuredStep = -1;
    Record().seasonPassInfo._jewelStep = -20;
    Record().DynamicSeasonEvent.PassData._step = Record().DynamicSeasonEvent.PassData._obscuredChestPoint = INT32_MAX;
    Player::GetSkill(1)->level = Record().vipInfo._obscuredVip = Record().enhanceStage = INT32_MAX;
    Record().DynamicSeasonEvent.forNextEvent.points = INT32_MAX;
    Player::SetClearDiff(2, -1);
    Record().dailyReward._rewardStep = Record().gamePlayData.stepUpPackageLevel = Record().monsterCardMileageLevel = -1;
    Record().relicsDataSet.relicGrade = 0;
    Record()._stageObscured = Record()._bestStageObscured = Record()._nowBestStageObscured = UINT64_MAX;
    // Species 99, 0 and -1 do not exist and are dropped. Species 1 does, so its pet stays and the
    // grade 7 is cut to the highest.
    for (const auto& [species, grade] : {std::pair(99, 1), {0, 1}, {1, 7}, {-1, 1}})
        Record().petDataSet.TryAddNewPet(std::make_shared<Pet>(species, grade, 0));
    Player::Save();
    Restart();
    ASSERT_TRUE(Player::Weapon1()) << "its row says that it is one";
    EXPECT_EQ(Player::Weapon1()->weaponClass, weaponClass);
    EXPECT_EQ(Player::GetWeaponProficiency(weaponClass).level, 0);
    EXPECT_EQ(Player::Weapon1()->level, 0);
    EXPECT_EQ(Player::Weapon1()->star, EquipmentItem::MAX_TRANSCENDENCE);
    EXPECT_EQ(Player::GetSkill(1)->level, 10'000);
    EXPECT_EQ(Player::GetVipLevel(), 10'000);
    EXPECT_EQ(Player::GetEnhanceStage(), 30'000);
    EXPECT_EQ(Record().skillDataSet.activeSkillList.size(), 16u);
    EXPECT_EQ(Player::GetSkill(2)->id, 2);
    EXPECT_EQ(Player::GetSlotCapacity(), 2);
    EXPECT_EQ(Record().seasonPassInfo.Step(), 0);
    EXPECT_EQ(Record().DynamicSeasonEvent.PassData._step, 10'000);
    EXPECT_EQ(Record().DynamicSeasonEvent.PassData._obscuredChestPoint, 1'000'000);
    EXPECT_EQ(Record().DynamicSeasonEvent.forNextEvent.points, 1'000'000);
    EXPECT_EQ(std::tuple(Player::GetStage(), Player::GetBestStage(), Player::GetNowBestStage()),
              std::tuple(100'000'000, 100'000'000, 100'000'000));
    EXPECT_EQ(Player::GetClearDiff(2), 0);
    EXPECT_EQ(std::tuple(Record().dailyReward._rewardStep, Record().gamePlayData.stepUpPackageLevel,
                         Record().monsterCardMileageLevel, Record().relicsDataSet.relicGrade),
              std::tuple(0, 0, 0, 1));
    ASSERT_EQ(Player::GetAllPets().size(), 1u) << "the others are of no species";
    EXPECT_TRUE(Player::GetAllPets()[0]->IsMaxGrade());
}

// The new file is a pipe that nobody reads: until somebody does, the disk takes nothing.
TEST_F(Saving, NoFrameWaitsForAnAutosaveButAPauseWaitsForAllWrites) {
    Player::Save();
    Clock::Drive(-1);  // the device's own clock, and with it the threads
    const std::string slow = File() + ".new";
    // Opening a pipe for writing blocks until someone opens it for reading. If a frame did the
    // write itself, or waited for it, the Run below would not return.
    ASSERT_EQ(mkfifo(slow.c_str(), 0600), 0);
    Player::AddGold(5);
    Run(20);
    // The reader must be started before Pause, which would wait forever without it.
    const std::jthread disk([slow] { std::ifstream(slow).ignore(INT32_MAX); });
    Loop::Pause();
    EXPECT_EQ(StoredGold(), 1005u);
}

TEST_F(Saving, TheAutosaveRestsEightSecondsAndTwentyInBatterySaverMode) {
    Run(1);
    EXPECT_EQ(StoredGold(), 0u);
    // For a rest of 8: the first coin is written in its own frame, the second is still missing
    // after 7.9 seconds and is there after 8.1. The plain preference must have reached its own
    // store one rest later.
    for (const double rest : {8, 20}) {
        SafeMode::safeMode = rest == 20;
        PlayerPrefEx::setInt("AUTO_BUTTON", int(rest));
        Player::AddGold(1);
        Frame();
        const uint64_t first = Gold();
        Player::AddGold(1);
        Run(rest - 0.1);
        EXPECT_EQ(StoredGold(), first);
        Run(0.2);
        EXPECT_EQ(StoredGold(), first + 1);
        Run(rest);
        EXPECT_EQ(KeyStore("preferences", false).Text("AUTO_BUTTON"), std::to_string(int(rest)));
    }
}

TEST_F(Saving, TheAutosaveFollowsATouchUntilAPauseAfterItAndThenRests) {
    Run(1);
    for (const bool fromTheDark : {false, true}) {
        SafeMode::safeMode = fromTheDark;
        Player::saveCalled = true;
        Frame();
        SafeMode::safeMode = false;
        Run(3);
        Input::Press({});
        Input::Release();
        Run(1);
        // Since nothing asks for this change to be saved, it reaches the disk only if saves follow
        // the touch on their own.
        Record().currency._goldObscuredULong += 5;  // asks for no save
        Run(20);
        EXPECT_EQ(StoredGold(), Gold());
        Files::Delete(File());
        Run(30);
        EXPECT_FALSE(Files::Exists(File()));
    }
}

TEST_F(Saving, AChangeIsWrittenWholeAtTheEndOfItsFrameHoweverOftenItAsks) {
    int writes = 0;
    Player::OnSaved.Add(Make<Component>(), [&] { writes++; });
    for (int step = 1; step <= 99; step++) {
        Player::SetGold(uint64_t(step));
        Player::AppendSave();
    }
    EXPECT_EQ(StoredGold(), 0u);
    Frame();
    EXPECT_EQ(StoredGold(), 99u);
    EXPECT_EQ(writes, 1);
}

TEST_F(Saving, LeavingWritesOnceAndThenNeitherWritesNorCountsPlayTime) {
    Player::AddPlayTimeRoutine();
    Run(2.5);
    Player::SetGold(1);
    Loop::Pause();
    EXPECT_EQ(StoredGold(), 1u);

    Player::AddGold(1);
    // While paused, ten seconds add neither a save, a standing request nor play time; the count
    // stays at 3. The coin added here is written when the game quits.
    Run(10);
    EXPECT_EQ(StoredGold(), 1u);
    EXPECT_FALSE(Player::saveCalled);
    EXPECT_EQ(Player::GetGamePlayData().playtime, 3);

    Loop::Resume();
    Loop::Quit();
    Frame();
    EXPECT_EQ(StoredGold(), 2u);
}

TEST_F(Saving, NothingIsWrittenWhileASwitchForbidsIt) {
    Run(1);
    UserConfiguration::debugMenuOffered = true;
    for (bool* forbidding :
         {&UserConfiguration::Instance()->dontSave, &NetworkManager::IsStopNetwork, &ActionArcadeSystem::stopSave}) {
        *forbidding = true;
        // Nine seconds outlast the autosave's rest of eight, and a pause writes at once when
        // allowed; neither may write now. The request is withdrawn with the switch, or it would
        // still stand in the next round.
        Player::AddGold(1);
        Player::AppendSave();
        Run(9);
        Loop::Pause();
        EXPECT_EQ(StoredGold(), 0u);
        Loop::Resume();
        Run(1);
        *forbidding = Player::saveCalled = false;
    }
}

TEST_F(Saving, ADataSyncIsRewardedOnce) {
    EXPECT_FALSE(Player::ProcessRewardSync());
    Player::SetToSyncCompleted();
    EXPECT_TRUE(Player::ProcessRewardSync());
    EXPECT_FALSE(Player::ProcessRewardSync());
    // The record keeps that the reward was given, so a sync after a restart brings nothing more.
    Player::Save();
    Restart();
    Player::SetToSyncCompleted();  // it was moved to and fro
    EXPECT_FALSE(Player::ProcessRewardSync());
    EXPECT_EQ(Player::GetCurrency(GEM), 3000u);
}
