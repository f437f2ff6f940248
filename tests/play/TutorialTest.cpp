// The tutorial in the real game, on the real content. With EMBERWAKE_SHOTS=DIR it leaves a picture of every line.
#include <cstdlib>
#include <set>

#include "FirstLaunch.h"
#include "FollowTutorial.h"
#include "GameTest.h"
#include "Process.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/io/Storage.h"
#include "engine/scene/Resources.h"
#include "equipment/model/Wearing.h"
#include "pets/model/Purification.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/ProgressionRecords.h"
#include "progression/model/ProgressionSpecs.h"
#include "progression/model/TutorialProgress.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/HeroOnField.h"
#include "rules/Rewards.h"
#include "server/LocalServer.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/Navigation.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;
using testing::IsSupersetOf;

constexpr const char *kKilledFolder = "EMBERWAKE_KILLED", *kKilledLesson = "EMBERWAKE_KILLED_LESSON";

class TutorialInPlay : public GameTest {
protected:
    void ShowTitle() {
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
    }

    // In the first stages, with nothing due.
    void StartAfterFirstRun() {
        DebugOptions::Offer();
        ShowTitle();
        Play(kFirstLaunch + "reach 1 10\nrun 4\ntutorial on");
    }

    // Reads each line to its end, touches what is pointed at, and closes the windows that are left open.
    void FollowUntil(const std::function<bool()>& done, double most, const std::function<void()>& meanwhile = {}) {
        for (const double end = Clock::real + most; !done(); Run(0.25)) {
            if (Clock::real > end) {
                Shot("stuck");
                throw std::runtime_error("stuck after step " + std::to_string(TutorialManager::lastStep));
            }
            const bool waits =
                Visible("dialogueRect/tapHint") || Visible("handOnFocus") || Visible("iconHand") || Visible("Story");
            if (Visible("activeOnDialogue") && !waits) continue;
            if (waits) Look();
            if (FollowTutorial()) continue;
            if (PopupManager::IsAnyOpened()) CloseWindow();
            else if (meanwhile) meanwhile();
        }
    }

    void FollowStep(int step, const std::function<void()>& meanwhile = {}) {
        FollowUntil([step] { return Player::CheckDialogueHistory(step) && !ActionArcadeSystem::IsTutorial(); }, 90,
                    meanwhile);
    }

    void CloseWindow() {
        Run(1);
        if (Visible("activeOnDialogue")) return;
        Shot("window");
        PopupManager::TopPopupClose();
    }

    void Look() {
        Run(Visible("Story") ? 4 : 0.5);
        // A step that begins just as the stage ends holds the field at the first frame of its fade.
        if (!TutorialManager::isTutorialMode) EXPECT_LT(ZTGame::ins->Darkness(), 0.1) << TutorialManager::lastStep;
        if (Visible("handOnFocus")) pointedAt.push_back(TutorialManager::LastCurrent);
        Shot(std::to_string(TutorialManager::lastStep));
        if (inspects) EXPECT_NO_THROW(Play("inspect")) << "step " << TutorialManager::lastStep;
        if (shownSteps.insert(TutorialManager::lastStep).second && killsAtEachStep) KillAndLaunchAgain();
    }

    // Another process goes on with what a kill would leave now, had the game just saved. This one plays on.
    void KillAndLaunchAgain() {
        Player::Save();
        const std::string copy = folder + "-killed";
        std::error_code vanished;  // the game writes and renames files in the background
        std::filesystem::copy(folder, copy, std::filesystem::copy_options::recursive, vanished);
        setenv(kKilledFolder, copy.c_str(), true);
        setenv(kKilledLesson, std::to_string(killedLessonsReturn ? TutorialManager::lastStep : 0).c_str(), true);
        Process launch({Process::Built("tests-play"), "--gtest_also_run_disabled_tests",
                        "--gtest_filter=*.DISABLED_LaunchAfterAKill"});
        EXPECT_EQ(launch.Wait(), 0) << "killed in step " << TutorialManager::lastStep;
        Files::DeleteFolder(copy);
    }

    void ExpectLaunchLeadsIntoTheGame(const std::string& dataFolder) {
        Files::SetDataFolder(dataFolder);
        ShowTitle();
        RunUntil([this] {  // a launch that was killed very early has kept nothing
            for (const char* control : {"guestButton", "agreement", "confirm"})
                if (Probe::FindControl(control)) Play(std::string("tap ") + control + "\nrun 1");
            return ActionArcadeSystem::Initialized;
        });
        Run(3);
        FollowUntil([] { return IsPlayingStages() && !PopupManager::IsAnyOpened(); }, 240);
        EXPECT_TRUE(Player::GetGamePlayData().tutorialFinished);
        EXPECT_GT(Player::GetOption().bgm, 0);
        ExpectFreeToPlay();
    }

    // Claims the mission, or asks the bar for the way and touches what its hand shows; and fights.
    void FollowGuide() {
        const auto touch = [this](const Node& node) {
            const Vec2 at = Screen::FromCanvas(node.Bounds().Center());
            Drag(at, at);
            Run(0.7);
        };
        if (Probe::FindControl("buttonReward")) return Tap("buttonReward");
        if (Probe::FindControl("navigateButton") && Clock::real > nextAsking) {
            nextAsking = Clock::real + 8;
            Tap("navigateButton");
            Run(0.5);
            for (Ref<Node> last; const auto& target = Navigator::ins->Current;) {
                if (target->node == last.Get() || ActionArcadeSystem::IsTutorial()) break;
                last = target->node;
                Shot("guide" + std::to_string(Player::GetCurrentMission().step));
                touch(*last);
                for (int more = 0; more < 20 && last && !target && IsRepeatable(Player::GetCurrentMission()); more++)
                    touch(*last);
            }
            if (Probe::FindControl("buttonStart")) Play("tap buttonStart\nrun 3");  // of a dungeon
            return;
        }
        for (const char* skill : {"skill1", "skill2", "skill3"})
            if (Probe::FindControl(skill)) Tap(skill);
    }

    static bool IsRepeatable(const Mission& mission) {
        const std::string& kind = MissionSystem::CurrentRow()->object_key;
        return !mission.IsCompleted && (kind == "mission_reinforce" || kind == "mission_skill_level");
    }

    void Shot(const std::string& name) {
        if (const char* shots = std::getenv("EMBERWAKE_SHOTS"))
            Play(std::string("shot ") + shots + "/" + std::to_string(100 + shotCount++) + "-" + name + ".png");
    }

    static bool IsPlayingStages() {
        return ActionArcadeSystem::Initialized && ZTGame::ins->_isPlaying && !ActionArcadeSystem::IsTutorial();
    }

    void ExpectFreeToPlay() {
        EXPECT_GT(Clock::scale, 0);
        EXPECT_FALSE(ZTEntity::LockEntities());
        for (const char* control : {"menuButton", "moveJoystick", "skill1", "skill2", "autoButton", "canvasGroupList"})
            EXPECT_TRUE(Probe::FindControl(control)) << control;
    }

    std::vector<std::string> pointedAt;
    int shotCount = 0;
    bool inspects = false, killsAtEachStep = false, killedLessonsReturn = false;
    std::set<int> shownSteps;
    double nextAsking = 0;
};

// Every line is inspected in the language. In English the game is also killed in every step.
class TutorialInLanguage : public TutorialInPlay, public testing::WithParamInterface<std::string> {
protected:
    void Examine() {
        Play("language " + GetParam());
        inspects = true;
        killsAtEachStep = GetParam() == "en";
    }
};

INSTANTIATE_TEST_SUITE_P(In, TutorialInLanguage, testing::Values("en", "de", "ru"),
                         [](auto& row) { return row.param; });

// Run by KillAndLaunchAgain.
TEST_F(TutorialInPlay, DISABLED_LaunchAfterAKill) {
    ASSERT_TRUE(std::getenv(kKilledFolder));
    unsetenv("EMBERWAKE_SHOTS");
    Clock::Drive(kStartDate + 3600);
    ExpectLaunchLeadsIntoTheGame(std::getenv(kKilledFolder));
    const int lesson = std::atoi(std::getenv(kKilledLesson));
    FollowUntil([&] { return lesson == 0 || shownSteps.contains(lesson); }, 60);
}

TEST_F(TutorialInPlay, TheGuideLeadsThroughTheFirstTenMinutesAndEachLessonThatAKillCutsShortReturns) {
    killsAtEachStep = killedLessonsReturn = true;
    ShowTitle();
    Play(kFirstSignIn + "until Story 10\nrun 1\ntap buttonSkipStory");
    FollowUntil(IsPlayingStages, 240);
    double nextShot = 0;
    const auto play = [&] {
        if (Clock::real > nextShot) {
            nextShot = Clock::real + 15;
            Shot("at" + std::to_string(int(Clock::real)));
        }
        FollowGuide();
    };
    FollowUntil([] { return Clock::real > 660; }, 700, play);
    EXPECT_GE(Player::GetCurrentMission().step, 15);
    EXPECT_THAT(Player::GetGamePlayData().dialogueHistory, IsSupersetOf({6, 9, 23, 26}));
}

TEST_P(TutorialInLanguage, LeadsFromTheTitleToTheFirstBossAndTheTraining) {
    ShowTitle();
    Play(kFirstSignIn + "until Story 10");
    Examine();
    Player::GetOption().bgm = 0.25;
    FollowUntil(IsPlayingStages, 240);
    EXPECT_EQ(Player::GetGamePlayData().dialogueHistory, (std::vector{1, 2, 3, 4, 5}));
    EXPECT_TRUE(Player::GetGamePlayData().tutorialFinished);
    EXPECT_EQ(Player::GetOption().bgm, 0.25);
    Run(3);
    Shot("free");
    ExpectFreeToPlay();

    const auto doMissions = [this] {
        if (Player::GetCurrentMission().IsCompleted && Probe::FindControl("buttonReward")) Tap("buttonReward");
        else if (Probe::FindControl("skill1")) Tap("skill1");
    };
    FollowUntil([] { return Player::GetBestStage() > 6 && IsPlayingStages(); }, 600, doMissions);
    EXPECT_THAT(Player::GetGamePlayData().dialogueHistory, IsSupersetOf({6, 29}));
    EXPECT_THAT(pointedAt, IsSupersetOf({"tab_reinforce", "reinforce_attack_damage"}));
}

TEST_F(TutorialInPlay, BothSkipButtonsLeadToTheLessonWhichAMissedAimDoesNotEnd) {
    ShowTitle();
    Play(kFirstSignIn + "until Story 10\nrun 1\ntap buttonSkipStory\nuntil buttonSkipFirstTutorial 12\nrun 1");
    Tap("buttonSkipFirstTutorial");
    FollowUntil([this] { return Visible("iconHand"); }, 20);
    Tap("skill1");
    Run(0.5);
    Shot("missed");
    EXPECT_TRUE(Visible("alert")) << "a toast says how";
    Run(20);
    EXPECT_EQ(ZTEntity::ins->_enemyTeamList.size(), 6u);

    const Vec2 skill = Screen::FromCanvas(Find("skill1").WorldPosition());
    Drag(skill, skill + Vec2(60, 16));  // as far from the monsters as the lesson allows
    RunUntil([this] { return !Visible("iconHand"); });
    Tap("skill1");
    Run(0.5);
    Shot("done");
    EXPECT_FALSE(Visible("alert")) << "nobody is left to aim at";
    RunUntil([] { return TutorialManager::lastStep == Dialogue::kFarewell; });
    FollowUntil(IsPlayingStages, 90);
    EXPECT_EQ(Player::GetGamePlayData().dialogueHistory, (std::vector{1, 4, 5}));
}

// The idle reward opens by itself when the player returns, also in the middle of a lesson.
TEST_F(TutorialInPlay, ALessonWaitsForTheIdleRewardAndGoesOn) {
    StartAfterFirstRun();
    Player::GetCurrentMission().step = SpecDataManager::GetOptionValue("MIN_MISSION_STEP_FOR_OFFLINE_PROGRESS");
    for (const std::string answer : {"run 55\ntap normalRewardButton", "back"}) {
        TutorialManager::StartDialogue(Dialogue::kSkills);
        RunUntil([this] { return Visible("tapHint"); });
        Play("debug EXP10000\nrun 0.2\naway 7200\nrun 5");  // the band of the level-up leaves for the window
        ASSERT_TRUE(PopupManager::IsOpened(PopupType::OfflineProgress));
        Shot("idle");
        Play(answer + "\nrun 3");
        EXPECT_FALSE(PopupManager::IsOpened(PopupType::OfflineProgress)) << answer;
        FollowUntil([] { return !PopupManager::IsAnyOpened() && IsPlayingStages(); }, 120);
    }
    EXPECT_THAT(pointedAt, testing::Contains("tab_hero"));
    ExpectFreeToPlay();
}

// A row whose control cannot be reached moves on by itself, so only the hand shows that a lesson works.
TEST_P(TutorialInLanguage, EveryLaterLessonPointsAtAllItsControlsAndHasItsEffect) {
    StartAfterFirstRun();
    Examine();
    Play("debug EXP10000\ndebug StageUp100\ndebug StageUp100");
    Player::GetOption().reinforceOpened = true;
    killedLessonsReturn = true;
    Run(1);
    FollowUntil([] { return Player::CheckDialogueHistory(28) && IsPlayingStages(); }, 300);
    killedLessonsReturn = false;  // what comes now is due for this test alone
    ASSERT_TRUE(Player::GetPurifyingSlot(1));
    Run(10);
    EXPECT_TRUE(Purification::Open(Player::GetPurifyingSlot(1)));

    const auto give = [](int id) { Utils::GiveEquipment(id, 1, "test", ""); };
    give(4);
    TutorialManager::StartDialogue(Dialogue::kBow);
    FollowStep(Dialogue::kBow);
    ASSERT_TRUE(Equipment::WornAt(eEquipType::Weapon, 1));
    EXPECT_EQ(Equipment::WornAt(eEquipType::Weapon, 1)->weaponClass, eWeaponClass::Bow);
    EXPECT_EQ(HeroOnField::CurrentWeaponClass(), eWeaponClass::Bow);
    killedLessonsReturn = true;
    for (int piece = 0; piece < 4; piece++) give(13);
    FollowStep(Dialogue::kGradeUp);
    killedLessonsReturn = false;
    Player::SetCurrency(CurrencyType::REINFORCE_STONE, 50);

    for (const DialogueSpecData& row : SpecDataManager::GetDialogueSpecDatas()) {
        if (row.group <= Dialogue::kFarewell) continue;
        if (row.group == Dialogue::kBeaten) Player::RemoveDialogueHistory(Dialogue::kRebirth);   // which comes after it
        if (row.group == Dialogue::kAfterRebirth) Player::GetGamePlayData().returningCount = 1;  // it opens the relics
        if (row.group == Dialogue::kDeck && Player::GetMonsterCards().empty()) Play("debug GetSomeSsOneStarCards");
        const auto ask = [&] {  // again, when a step about a boss was dropped with one; and not while one is on his way
            if (!Player::CheckDialogueHistory(row.group) && !Busy::FightsBoss())
                TutorialManager::StartDialogue(row.group);
        };
        ask();
        FollowStep(row.group, ask);
        if (row.focus_element_id.empty() || row.focus_element_id == "dim") continue;
        EXPECT_THAT(pointedAt, testing::Contains(row.focus_element_id)) << "step " << row.group;
    }
    EXPECT_FALSE(Player::GetCurrentEquippedPetDatas().empty());
    EXPECT_FALSE(Player::GetCurrentEquippedMonsterCardDatas().empty());
    FollowUntil([] { return !PopupManager::IsAnyOpened() && IsPlayingStages(); }, 60);
    ExpectFreeToPlay();
}

TEST_F(TutorialInPlay, WithAFullBagALessonsPiecesGoToTheMailboxAndTheHeroKeepsTheWornOnes) {
    StartAfterFirstRun();
    Play("debug EXP10000\nrun 1");
    Player::AddDialogueHistory(Dialogue::kGradeUp);
    while (Utils::GiveEquipment(13, 1, "test", "")) {
    }
    const auto weapon = Equipment::WornAt(eEquipType::Weapon, 0);

    EXPECT_FALSE(Utils::GiveEquipment(4, 1, "test", ""));
    TutorialManager::StartDialogue(Dialogue::kBow);
    FollowStep(Dialogue::kBow);
    EXPECT_THAT(pointedAt, testing::Contains("eq_slot_weapon_2"));
    EXPECT_EQ(Equipment::WornAt(eEquipType::Weapon, 0), weapon);

    const auto& posts = Player::GetPlayerData().localPostList;
    const size_t before = posts.size();
    Player::GetOption().shopOpened = true;
    Player::OnTabOpened();
    TutorialManager::StartDialogue(TutorialProgress::kShopStep);
    FollowStep(TutorialProgress::kShopStep);
    EXPECT_GT(posts.size(), before);
    FollowUntil([] { return !PopupManager::IsAnyOpened() && IsPlayingStages(); }, 60);
    ExpectFreeToPlay();
}

// Whoever has left the window early comes back to it by himself.
TEST_F(TutorialInPlay, TheFriendFromTheFirstCageIsLedIntoTheTeamAndTheFirstCardIntoTheDeck) {
    StartAfterFirstRun();
    Player::GetOption().petOpened = true;
    Player::OnTabOpened();
    Play("debug Tutorial28");
    FollowUntil([] { return Player::GetPurifyingSlot(1) && TutorialManager::canStartDialogue; }, 60);
    // The lesson would come as soon as no window is open. The dungeons' presets have the same list as the team.
    Play("close\nrun 11\nopen Pet\nrun 1\ntap slotButton\nrun 3\nopen DungeonPreset\ntap tabPets\nrun 1\nclose");
    FollowStep(Dialogue::kTeam);
    EXPECT_EQ(Player::GetCurrentEquippedPetDatas().size(), 1u);

    Player::GetOption().monsterCardOpened = true;
    Player::OnTabOpened();
    Player::SetCurrency(CurrencyType::CARD_POINT_1, 1000);
    Play("close\nopen MonsterCard\nrun 1\ntap summon\nrun 12\nclose");
    FollowStep(Dialogue::kDeck);
    EXPECT_EQ(Player::GetCurrentEquippedMonsterCardDatas().size(), 1u);
}

TEST_F(TutorialInPlay, TheSecondDefeatLeadsToAutoAndTheThirdToTheGear) {
    StartAfterFirstRun();
    Play("debug StageUp10\ndebug StageUp10");
    FollowUntil([] { return CvsInGame::_auto; }, 600);
    EXPECT_EQ(Player::GetGamePlayData().wavefailCount, 2);
    FollowUntil([] { return Player::CheckDialogueHistory(Dialogue::kBeaten); }, 600);
    EXPECT_EQ(Player::GetGamePlayData().wavefailCount, 3);
    FollowStep(Dialogue::kBeaten);
    EXPECT_TRUE(PopupManager::IsOpened(PopupType::Hero));
    Shot("gear");
}

TEST_F(TutorialInPlay, DefeatsLeadToTheRebirthAndThatToTheRush) {
    StartAfterFirstRun();
    Player::GetOption().reinforceOpened = true;
    Play("debug StageUp100");
    FollowUntil([this] { return Visible("PopupRebirthTutorial"); }, 600);
    Play("run 1\ntap buttonOk\nrun 1\ntap buttonRebirth");
    FollowStep(Dialogue::kAfterRebirth);

    const auto rush = [this] {
        if (Probe::FindControl("rushButtonRoot")) Tap("rushButtonRoot");
    };
    FollowUntil([] { return Player::CheckDialogueHistory(Dialogue::kFirstRush); }, 60, rush);
    EXPECT_TRUE(ZTGame::ins->_isRush) << "it is told in the air";
    FollowUntil([] { return IsPlayingStages() && !PopupManager::IsAnyOpened(); }, 90);
    ExpectFreeToPlay();
}

TEST_F(TutorialInPlay, ALessonOutlastsStrayTouchesTheBackKeyARewardAndALostControl) {
    StartAfterFirstRun();
    Player::GetOption().reinforceOpened = true;
    MissionSystem::OnTrainingOpened();
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::MissionComplete, 2);
    FollowUntil([this] { return Visible("handOnFocus"); }, 20);
    EXPECT_EQ(Clock::scale, 0);

    const Vec2 menu = Screen::FromCanvas(Find("menuButton").WorldPosition());
    Drag(menu, menu);
    Play("back\nrun 1");
    EXPECT_FALSE(PopupManager::IsAnyOpened() || Visible("buttonSettings"));

    GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {RewardData(eItemType::Jewel, 1)});
    Run(5);
    Drag({640, 30}, {640, 30});
    Run(1);
    ASSERT_TRUE(Visible("handOnFocus"));
    EXPECT_EQ(TutorialManager::LastCurrent, "tab_reinforce");

    Find("reinforceButton").SetActive(false);
    FollowStep(6);
    Run(0.5);
    ExpectFreeToPlay();
}

// Seconds of mindless play before the game is killed.
class TutorialKilled : public TutorialInPlay, public testing::WithParamInterface<int> {};

TEST_P(TutorialKilled, TheNextLaunchLeadsIntoTheGame) {
    const std::string seconds = std::to_string(GetParam());
    Files::Write(folder + "/script", kFirstSignIn + "until Story 10\nmonkey " + seconds + " " + seconds +
                                         " buttonExitGame buttonSettings buttonSafeMode\ncensus\nrun 100000");
    {
        Process game({Process::Built("emberwake"), "--headless", "--data", folder + "/phone", "--seed", "1", "--now",
                      "2026/01/05 11:55:00", "--script", folder + "/script"});
        game.RestOfLineAfter("census");
    }
    ExpectLaunchLeadsIntoTheGame(folder + "/phone");
}

INSTANTIATE_TEST_SUITE_P(After, TutorialKilled, testing::Values(1, 7, 15, 30, 60, 240));

}  // namespace
