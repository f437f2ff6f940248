#include <gmock/gmock.h>

#include "BonusTable.h"
#include "StageTest.h"
#include "core/PlayerPrefEx.h"
#include "core/Timer.h"
#include "data/BuildVersion.h"
#include "data/NotificationSystem.h"
#include "data/spec/DataEncryption.h"
#include "data/spec/FixedTables.h"
#include "data/spec/GameSpec.h"
#include "engine/io/Storage.h"
#include "engine/scene/Tween.h"
#include "progression/model/PostHandler.h"
#include "progression/model/QuestSystem.h"
#include "rules/HeroStatSystem.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/stack/PopupManager.h"

using testing::HasSubstr;

namespace {

using Host = ActionArcadeSystem;

constexpr auto kLocalRecord = "kza_player_data_local";
const Paths kSave = {"version", "data/setUserData"};

bool Dot(std::string_view path) { return Host::GetNotification(path)->Value(); }

class Boot : public StageTest {};

TEST_F(Boot, ANewPlayerIsNeitherSavedNorSentBeforeAgreeing) {
    ShowScene();
    Run(10);
    Play("back");
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::PrivacyAgreement));
    EXPECT_FALSE(Host::Initialized);
    EXPECT_FALSE(Player::LocalDataExist());
    EXPECT_EQ(server.TakePaths(), Paths{"auth"});

    Record().profile.SetPrivacyAgreement();
    RunUntil([] { return Game()._isPlaying; });
    EXPECT_EQ(server.TakePaths(), (Paths{"version", "data/setUserData", "data/getUserPostBox", "data/setUserData"}));
    EXPECT_TRUE(Player::LocalDataExist());
    EXPECT_EQ(PlayerPrefEx::getInt("local_uid"), Player::UID);
    EXPECT_EQ(Record().lastVersion, BuildVersion::BUNDLE_VERSION());
    EXPECT_EQ(Record().profile.sessionCount, 1);
}

TEST_F(Boot, AnotherAccountsRecordOnThisDeviceIsNotPlayed) {
    Saved()._stageObscured = 77;
    Saved().gamePlayData.playtime = 9999;
    EncryptedPreferences().Set(kLocalRecord, ToJson(Saved()));
    PlayerPrefEx::setInt("local_uid", Player::UID + 1);
    Saved().gamePlayData.playtime = 0;
    BootAt(3);
    EXPECT_EQ(Player::GetStage(), 3u);
    EXPECT_EQ(PlayerPrefEx::getInt("local_uid"), Player::UID);
}

TEST_F(Boot, AnUnreadableRecordIsKeptAndTheServersCopyIsPlayed) {
    EncryptedPreferences().Set(kLocalRecord, std::string("{\"isValid\":tr"));
    BootAt(7);
    EXPECT_THAT(TakeFault(), HasSubstr("damaged"));
    EXPECT_EQ(Player::GetStage(), 7u);
    EXPECT_EQ(EncryptedPreferences().Text("kza_player_data_damaged1"), "{\"isValid\":tr");
}

TEST_F(Boot, ARecordThatCannotBePreparedStopsTheGameWithAMessage) {
    TestTables::Change([](GameSpec& spec) { spec.spec_equipment.clear(); });
    ShowScene();
    Run(10);
    EXPECT_THAT(TakeFault(), HasSubstr("loading the record"));
    EXPECT_TRUE(Visible("loadFailed"));
    Host::ForceSaveUserData();
    Loop::Quit();
    Run(0.2);
    EXPECT_FALSE(Player::LocalDataExist());
    EXPECT_THAT(server.TakePaths(), testing::Not(testing::Contains("data/setUserData")));
}

TEST_F(Boot, ARecordThatIsOnlyHalfPreparedIsNotSentEither) {
    TestTables::SetOption("SERVER_SAVE_INTERVAL", 2);
    ShowScene();
    Run(1);
    BonusTable bonuses;
    bonuses.broken = true;
    Play("tap agreement\ntap confirm\nrun 10");
    EXPECT_THAT(TakeFault(), HasSubstr("loading the record"));
    EXPECT_FALSE(Player::LocalDataExist());
    EXPECT_THAT(server.TakePaths(), testing::Not(testing::Contains("data/setUserData")));
    Tap("buttonExit");
    EXPECT_TRUE(Loop::Quitting());
}

struct MailAddress : Boot, testing::WithParamInterface<std::pair<std::string, std::string>> {};
INSTANTIATE_TEST_SUITE_P(SignInAndRecord, MailAddress,
                         testing::Values(std::pair("", "old@example.org"),
                                         std::pair("new@example.org", "new@example.org")));

TEST_P(MailAddress, ComesFromAFreshSignInAndOutlivesARememberedOne) {
    Saved().mail = "old@example.org";
    KZ::PlayerData::tempMail = GetParam().first;
    BootAt(5);
    EXPECT_EQ(Record().mail, GetParam().second);
}

struct SkillReset : Boot, testing::WithParamInterface<std::pair<int, int>> {};
INSTANTIATE_TEST_SUITE_P(VersionAndLevel, SkillReset, testing::Values(std::pair(234, 100), std::pair(235, 105)));

TEST_P(SkillReset, ConcernsOnlyRecordsFromBeforeIt) {
    Saved().lastVersion = GetParam().first;
    Saved().skillDataSet.isSkillResetForVersion235 = 0;
    Saved().skillDataSet.GetSkill(1).level = 105;
    StageTest::Boot();
    EXPECT_EQ(Player::GetSkill(1)->level, GetParam().second);
}

struct Sync {
    const char* note;
    bool pays;
    std::function<void()> arrange = [] {};
    int32_t account = 0;  // 1: not this one

    friend void PrintTo(const Sync& sync, std::ostream* out) { *out << sync.note; }
};
struct DataSync : Boot, testing::WithParamInterface<Sync> {
    static void KeepNewerLocalRecord() {
        KZ::PlayerData local = *Player::serverPlayerData;
        local.gamePlayData.playtime = 9999;
        EncryptedPreferences().Set(kLocalRecord, ToJson(local));
        PlayerPrefEx::setInt("local_uid", Player::UID);
    }
};
INSTANTIATE_TEST_SUITE_P(
    , DataSync,
    testing::Values(Sync{"sync_completed", true}, Sync{.note = "sync_completed", .pays = false, .account = 1},
                    Sync{"sync_completed", false, [] { PlayerDataManager::serverPlayerData->syncRewarded = true; }},
                    Sync{"sync_requested", true},  // its answer was lost
                    Sync{"sync_requested", false, DataSync::KeepNewerLocalRecord}));

TEST_P(DataSync, PaysOnceForTheAccountWhoseRecordWasReplaced) {
    const uint64_t gems = Saved().currency._gemObscuredULong;
    PlayerPrefEx::setString(GetParam().note,
                            DataEncryption::EncryptString("uid_" + std::to_string(Player::UID + GetParam().account)));
    GetParam().arrange();
    StageTest::Boot();
    EXPECT_EQ(Player::GetCurrency(CurrencyType::GEM) - gems, GetParam().pays ? 3000u : 0u);
    EXPECT_EQ(PopupManager::IsOpened(PopupType::PopupReward), GetParam().pays);
}

struct PassedBosses : Boot, testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(WerePaidEarlier, PassedBosses, testing::Bool());

TEST_P(PassedBosses, AreMarkedOrLeadToTheWorldMap) {
    PlayerPrefEx::setInt("CHECK_REWARDED_WAVE", GetParam());
    Saved().gamePlayData.waveRewardedCheckFinished = !GetParam();
    BootAt(100);
    EXPECT_EQ(Player::IsRewardedWave(1), GetParam());
    EXPECT_FALSE(Player::IsRewardedWave(2)) << "that one waits on the best stage";
    EXPECT_EQ(Dot("main/world_map"), !GetParam());
    Run(1);
    EXPECT_EQ(root.Find("worldMapDot")->Find("notiImage")->Active(), !GetParam());
}

TEST_F(Boot, OnlyTheFirstPostsLightTheInbox) {
    Saved().option.shopOpened = true;
    Saved().AddLocalPost("gem", 1, "gift");
    StageTest::Boot();
    EXPECT_TRUE(Dot("MainMenu/Posts/inbox"));
    Host::SetNotification("MainMenu/Posts/inbox", false);
    PostHandler::OnUpdatePosts();
    EXPECT_FALSE(Dot("MainMenu/Posts/inbox"));
}

TEST_F(Boot, TheTrainingLosesItsRedDotOnTheWayUp) {
    TestTables::SetOption("TRANINING_NOTI_ENABLED_MAX_STAGE", 4);
    Saved().option.reinforceOpened = true;
    BootAt(2);
    Player::AddStage(1);
    Player::AddGold(1000);
    EXPECT_TRUE(Dot("reinforce"));
    Player::AddStage(1);
    Player::AddGold(1);
    EXPECT_FALSE(Dot("reinforce"));
}

TEST_F(Boot, ADailyPackPaysWhenADayBeginsInPlay) {
    StageTest::Boot();
    Player::GetGamePlayData().SetCardDailyPackStart(0, Timer::Time(), Timer::Time().AddDays(6));
    const size_t posts = Record().localPostList.size();
    Timer::Start(Timer::Time().AddDays(1));
    Run(1.1);
    EXPECT_EQ(Record().localPostList.size(), posts + 1);
    EXPECT_EQ(Player::DayFromBase(), QuestSystem::DayFromBase()) << "the day's quests are there too";
}

TEST_F(Boot, TheHerosStatsFollowTheirSourcesByGameTime) {
    StageTest::Boot();
    HeroStatSystem& stats = *HeroStatSystem::Instance;
    const int64_t before = stats.CachedValue.attack_damage;
    TimeScale::Hold(&Game());
    Player::Weapon1()->LevelUp();
    stats.UpdateEquipmentStatSystem();
    Run(3);
    EXPECT_EQ(stats.CachedValue.attack_damage, before);
    TimeScale::Release(&Game());
    Run(1.1);
    EXPECT_GT(stats.CachedValue.attack_damage, before);
}

// With a hero who earns nothing, so that the game asks for no saves of its own.
class Saves : public StageTest {
protected:
    void SetUp() override {
        TestTables::SetOption("SERVER_SAVE_INTERVAL", 20);
        StageTest::Boot();
        Game().node->SetActive(false);
        Tweens::Kill("ResetStage" + std::to_string(Game().node->id));
    }
    Paths SentWithin(double seconds) {
        Run(seconds);
        return server.TakePaths();
    }
};

TEST_F(Saves, ABurstOfRequestsEndsInOneSaveAfterTheLast) {
    for (int i = 0; i < 3; i++) {
        Run(1);
        Host::TryRequestSetUserData(5, 5);
    }
    EXPECT_EQ(SentWithin(4.9), Paths());
    EXPECT_EQ(SentWithin(0.2), kSave);
    EXPECT_EQ(SentWithin(8), Paths());
}

TEST_F(Saves, ARequestSoonAfterAForcedSaveIsDroppedUnlessAPeriodicOneCameBetween) {
    Run(15);
    Host::ForceSaveUserData();
    Host::TryRequestSetUserData(10, 0);
    EXPECT_EQ(SentWithin(1), kSave);
    EXPECT_EQ(SentWithin(4.5), kSave) << "the periodic one";
    Host::TryRequestSetUserData(10, 0);
    EXPECT_EQ(SentWithin(1), kSave);
}

TEST_F(Saves, APauseHoldsBackRequestsButNotThePeriodicSave) {
    Host::ForceSaveUserData();
    TimeScale::Hold(&Game());
    Host::TryRequestSetUserData(5, 10);
    EXPECT_EQ(SentWithin(15), kSave);
    EXPECT_EQ(SentWithin(6), kSave);
}

TEST_F(Saves, OnlyAnOpenServerGetsTheRecord) {
    server.switches.options.BEGINNER_RANK_VIEW = "1";
    for (const int status : {1, 5}) {
        server.switches.status = status;
        Host::ForceSaveUserData();
        EXPECT_EQ(SentWithin(0.5), Paths{"version"});
        EXPECT_EQ(Visible("popupServerClosedRoot"), status == 5);
    }
    EXPECT_EQ(Utils::BEGINNER_RANK_VIEW, 1);
}

TEST_F(Saves, OnlyAnAcceptedSaveStoresItsTime) {
    const double first = Player::GetLastServerTimestamp();
    server.Fail("data/setUserData", {.raw = R"({"code":500,"data":{"timeStamp":1e12}})"});
    Host::ForceSaveUserData();
    Run(2);
    EXPECT_EQ(Player::GetLastServerTimestamp(), first);
    server.Mend("data/setUserData");
    Host::ForceSaveUserData();
    Run(1);
    EXPECT_GT(Player::GetLastServerTimestamp(), first);
}

TEST_F(Saves, ASaveWhoseAnswerWasLostIsSentAgain) {
    const double first = Player::GetLastServerTimestamp();
    server.Fail("data/setUserData", {.lose = true});
    Host::ForceSaveUserData();
    EXPECT_EQ(SentWithin(1), kSave);
    EXPECT_EQ(Player::GetLastServerTimestamp(), first);
    server.Mend("data/setUserData");
    EXPECT_EQ(SentWithin(5), kSave);
    EXPECT_GT(Player::GetLastServerTimestamp(), first);
    EXPECT_EQ(SentWithin(8), Paths());
}

TEST_F(Saves, AnOwedSaveOutlastsOtherRequestsAndALostNetwork) {
    server.Fail("data/setUserData", {.lose = true});
    Host::ForceSaveUserData();
    Run(1);
    Host::TryRequestSetUserData(10, 0);
    server.Mend("data/setUserData");
    server.Fail("version", {.drop = true});
    EXPECT_EQ(SentWithin(6), (Paths{"version", "data/setUserData", "version"}));
    server.Mend("version");
    EXPECT_EQ(SentWithin(9), kSave);
}

TEST_F(Saves, AnOwedSaveIsRepeatedAtAGrowingInterval) {
    server.Fail("data/setUserData", {.raw = "<html>Bad Gateway</html>"});
    Host::ForceSaveUserData();
    constexpr int kPeriodic = 4, kRepeated = 4;  // the latter after 5, 15, 35 and 75 s
    Wait(90);
    EXPECT_EQ(std::ranges::count(server.TakePaths(), "data/setUserData"), 1 + kPeriodic + kRepeated);
}

struct Cross : Saves, testing::WithParamInterface<std::pair<int, double>> {};
INSTANTIATE_TEST_SUITE_P(AnswerAfter, Cross, testing::Values(std::pair(1000, 1), std::pair(100'000, 3)));

TEST_P(Cross, SendsTheRecordAndQuitsAtTheAnswerOrSoon) {
    const auto& [answerAfter, quitsAfter] = GetParam();
    server.Fail("data/setUserData", {.delay_ms = answerAfter});
    Loop::Pause();
    Loop::close();
    EXPECT_THAT(SentWithin(quitsAfter - 0.1), testing::Contains("data/setUserData"));
    EXPECT_FALSE(Loop::Quitting());
    Run(0.2);
    EXPECT_TRUE(Loop::Quitting());
}

TEST_F(Saves, ARefusedVersionDoesNotMeanThatTheServerIsOpen) {
    server.Fail("version", {.code = 500});
    Host::ForceSaveUserData();
    EXPECT_EQ(SentWithin(1), Paths{"version"});
}

TEST_F(Saves, ARecordThatWasSyncedOrDeletedDoesNotGoBackToTheServer) {
    Host::stopSave = true;
    EXPECT_EQ(SentWithin(21), Paths{"version"});
}

}  // namespace
