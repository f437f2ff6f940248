// The queue of steps, the triggers and the typing of a line. The tutorial as a whole: tests/play/TutorialTest.cpp.
#include "StageTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/CardRecords.h"
#include "core/GameEventManager.h"
#include "data/player/GamePlayData.h"
#include "engine/world/Camera.h"
#include "engine/world/Puppet.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "growth/model/Clovers.h"
#include "growth/model/MasteryRecords.h"
#include "growth/model/RelicRecords.h"
#include "growth/model/TitleRecords.h"
#include "pets/model/CageOpening.h"
#include "pets/model/PetRecords.h"
#include "progression/model/LineReveal.h"
#include "progression/model/Rebirth.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/Rewards.h"
#include "skills/model/SkillRecords.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/SafeMode.h"

namespace {

using Event = GameEventManager::TriggerEvent;
using Steps = std::vector<int>;

TEST(LineReveal, ShowsWholeLettersAndClosedTags) {
    std::vector<std::string> shown;
    for (LineReveal line("ü<color=red>불꽃</color>!"); !line.IsDone(); shown.push_back(line.Shown())) line.Step();
    EXPECT_THAT(shown,
                testing::ElementsAre("ü<color=#0000>불꽃!</color>", "ü<color=red>불</color><color=#0000>꽃!</color>",
                                     "ü<color=red>불꽃</color><color=#0000>!</color>", "ü<color=red>불꽃</color>!"));
}

constexpr const char* kLongLine = "a_line_that_takes_a_second_to_be_written";

class Dialogues : public StageTest {
protected:
    // Steps 7, 23, 40 and 41 have one line of the fox, step 30 one of a boss, and step 31 one between the curtains.
    static void Write(std::vector<TriggerSpecData> triggers) {
        TestTables::Change([&](GameSpec& spec) {
            spec.spec_dialogue = {{1, 30, "", kLongLine, "boss_1", 0, 0}, {2, 31, "", "roar", "boss_1", 1, 0}};
            for (const int step : {7, 23, 40, 41})
                spec.spec_dialogue.push_back({step, step, "", kLongLine, "fox", 0, 0});
            spec.spec_trigger = triggers;
        });
    }
    void Begin(std::vector<TriggerSpecData> triggers = {}, uint64_t stage = 1) {
        Write(std::move(triggers));
        Saved().gamePlayData.returningCount = stage > Rebirth::kWall;
        BootAt(stage);
        TutorialSwitch::Set(true);
        TapScreen();
    }

    Entity& AwaitBoss() {
        Entity& boss = AwaitMonster();
        RunUntil([&] { return boss.node->Active(); });  // it waits at its portal
        return boss;
    }

    void TapScreen() { Drag({8, 360}, {8, 360}); }
    void Send(GameEventManager::TriggerEvent event, int number) {
        GameEventManager::SendEvent(event, number);
        Frame();
    }
    void ReadAll() {
        for (int taps = 0; taps < 20 && !TutorialManager::canStartDialogue; taps++) TapScreen();
    }
    static Steps History() { return Player::GetGamePlayData().dialogueHistory; }
};

TEST_F(Dialogues, RunOneAtATimeStopTheGameAndGiveItsSpeedBack) {
    Begin();
    for (const int step : {40, 99, 41, 41}) TutorialManager::StartDialogue(step);  // 99 has no rows
    Run(0.1);
    TimeScale::Set(1.5);
    EXPECT_EQ(Clock::scale, 0);
    TapScreen();  // too early to be meant for it
    Run(0.3);
    EXPECT_FALSE(Visible("tapHint")) << "the line is still being written";
    TapScreen();
    EXPECT_EQ(TextOf("dialogueMain"), kLongLine);
    Run(10);
    EXPECT_EQ(History(), Steps()) << "a kill now would lose the rest of it";

    TapScreen();
    EXPECT_EQ(History(), (Steps{40, 99}));
    TutorialManager::StartDialogue(41);
    EXPECT_FALSE(TutorialManager::IsDialogueReserved()) << "it runs already";
    ReadAll();
    EXPECT_EQ(History(), (Steps{40, 99, 41}));
    EXPECT_FALSE(ActionArcadeSystem::IsTutorial());
    EXPECT_GT(Clock::scale, 0);
}

TEST_F(Dialogues, AndTheStoryAreReadWithEnterAndSpaceToo) {
    const auto press = [this](const char* key) {
        Input::Key(key, true);
        Run(0.1);
        Input::Key(key, false);
    };
    Begin();
    TutorialManager::StartDialogue(40);
    Run(0.6);
    press("Space");
    EXPECT_EQ(TextOf("dialogueMain"), kLongLine);
    press("Return");
    EXPECT_TRUE(TutorialManager::canStartDialogue);

    Play("show tutorial/Story");
    press("Space");  // the second tap on what led here
    for (const char* page : {"story_seq_1_1", "story_seq_1_2", "story_seq_2_1"}) {
        EXPECT_EQ(TextOf("storyText"), page);
        Run(0.5);
        press("Space");
    }
}

TEST_F(Dialogues, OfABossGoOnByThemselves) {
    Begin();
    TutorialManager::StartDialogue(30);
    Frame();
    EXPECT_NEAR(RunUntil([] { return TutorialManager::canStartDialogue; }), 6.3, 0.3) << "also in long frames";
}

TEST_F(Dialogues, BetweenCurtainsLeaveOnlyTheBossBarOfTheHud) {
    Begin({}, 50);
    AwaitBoss();
    const auto shown = [this] {
        return std::vector{Visible("bossBar"), Visible("skill1"), Visible("missionUI"), Visible("topBar"),
                           Visible("bottomBar")};
    };
    RunUntil([&] { return shown() == std::vector(5, true); });
    TutorialManager::StartDialogue(31);
    Run(2);
    EXPECT_THAT(shown(), testing::ElementsAre(true, false, false, false, false));
    Screen::SetPixels({2400, 1080});
    Run(0.3);
    const Rect curtain = Find("curtains", 2).Bounds();
    EXPECT_DOUBLE_EQ(curtain.x + curtain.width, Screen::CanvasSize().x) << "the window was resized";
    Screen::SetPixels({1280, 720});
    ReadAll();
    Run(0.5);
    EXPECT_EQ(shown(), std::vector(5, true));
}

TEST_F(Dialogues, ShowTheEndAboveItsLines) {
    Begin();
    TestTables::Change([](GameSpec& spec) {
        spec.spec_dialogue = {{1, Dialogue::kEnding, "", "dialogue_37_1", "sfx", 1, -250},
                              {2, Dialogue::kEnding, "", kLongLine, "fox", 1, -250}};
    });
    TutorialManager::StartDialogue(Dialogue::kEnding);
    Run(4);
    const auto& ending = *Find("ending").Get<Puppet>();
    EXPECT_EQ(ending.Clip(), "dialogue_37_1");
    TapScreen();
    Run(1);
    EXPECT_TRUE(Visible("ending"));
    EXPECT_EQ(ending.Clip(), "dialogue_37_1");
    ReadAll();
    Run(1);
    EXPECT_FALSE(Visible("ending"));
}

TEST_F(Dialogues, AboutANewPieceWaitForItsRewardWindowAndThenComeFirst) {
    Begin({{"show_speech_balloon_hero", kLongLine, "3", "hero_level", "2", ""}});
    Send(Event::HeroLevelUp, 2);
    EXPECT_TRUE(Hero().IsSpeeching());
    PopupManager::Open(PopupType::Exit);
    GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {});
    TutorialManager::StartDialogue(Dialogue::kBow);
    Run(4);  // behind a window nobody hears the hero
    EXPECT_TRUE(TutorialManager::IsDialogueReserved() && History().empty());
    PopupManager::Close(PopupType::PopupReward);
    Run(1);
    EXPECT_FALSE(PopupManager::IsAnyOpened() || Hero().IsSpeeching());
    TapScreen();
    TapScreen();
    EXPECT_TRUE(Visible("dialogueMain")) << "the taps were meant for the window";
    Run(1);
    ReadAll();
    RunUntil([] { return Hero().IsSpeeching(); }, 5);  // he comes back to what he was saying
    TutorialManager::StartDialogue(40);                // this one hears him out
    RunUntil([] { return !TutorialManager::canStartDialogue; }, 5);
    ReadAll();
    Run(2);
    EXPECT_FALSE(Hero().IsSpeeching());
}

TEST_F(Dialogues, TeachNothingThatThePlayerHasFoundOutByHimself) {
    Begin();
    const std::pair<int, std::function<void()>> deeds[] = {
        {Dialogue::kTraining, [] { Player::GetReinforceDataSet().attack_damage.LevelUp(); }},
        {Dialogue::kSkills, [] { Player::TryLevelupSkill(*Player::GetSkill(1)); }},
        {Dialogue::kForge, [] { Player::Weapon1()->LevelUp(); }},
        {Dialogue::kDungeons, [] { Player::SetClearDiff(int(eStageType::Gold), 1); }},
        {Dialogue::kBow,
         [] {
             Utils::GiveEquipment(4, 1, "test", "");
             const auto bow = Player::GetEquipmentInventory().itemList.back();
             Equipment::Wear(bow, 1);
             EXPECT_TRUE(Dialogue::IsLearned(Dialogue::kBow));
             Equipment::TakeOff(bow);
             Player::GetWeaponProficiency(eWeaponClass::Bow).level = 2;
         }},
        {Dialogue::kRelics, [] { Player::GetRelicsDataSet().CreateRandomRelic()->level = 2; }},
        {Dialogue::kPets, [] { Player::GetOption().petOpened = true; }},
        {TutorialProgress::kShopStep, [] { Player::AddDialogueHistory(TutorialProgress::kShopStep); }},
        {Dialogue::kCards, [] { Player::AddMonsterCard(std::make_shared<MonsterCard>(1, 2, 1), "", ""); }},
        {Dialogue::kTeam,
         [] {
             const auto pet = std::make_shared<Pet>(1, 1, 0);
             Player::AddPet(pet, "", "");
             Player::TryEquipPet(*pet, 1, 1);
         }},
        {Dialogue::kDeck, [] { Player::TryEquipMonsterCard(*Player::GetMonsterCards().front(), 1, 1); }},
        {Dialogue::kFirstTitle,
         [] { Player::GetTitleDataSet().AddTitle(1), Player::GetTitleDataSet()._equippedItemId = 1; }},
        {Dialogue::kMastery, [] { Player::GetMasteryDataSet()._marsteryData.front().lv = 1; }},
        {Dialogue::kAuto, [] { PlayerPrefEx::setInt("AutoButtonClicked", 1); }},
        {Dialogue::kBeaten, [] { Player::AddDialogueHistory(Dialogue::kRebirth); }},
        {Dialogue::kRebirth, [] { Player::GetGamePlayData().returningCount = 1; }}};
    int ended = 0;  // another lesson may follow it
    GameEventManager::RegisterEventHandler(Event::DialogueEnd, &Game(),
                                           [&ended](const GameEvent& event) { ended = event.Get<int>(); });
    for (const auto& [step, deed] : deeds) {
        EXPECT_FALSE(Dialogue::IsLearned(step)) << step;
        deed();
        TestTables::Change([&](GameSpec& spec) {
            spec.spec_dialogue.push_back({0, step, "", "line", "master", 0, 0});
        });
        TutorialManager::StartDialogue(step);
        Run(0.1);
        EXPECT_TRUE(TutorialManager::canStartDialogue && !TutorialManager::IsDialogueReserved()) << step;
        EXPECT_TRUE(Player::CheckDialogueHistory(step)) << step << " would be asked for at every start";
        EXPECT_EQ(ended, step);
    }
}

TEST_F(Dialogues, OnDefeatsKeepSilentWhenTheyWouldNotHelp) {
    Begin({}, Rebirth::kWall);
    const auto isSilent = [] { return Dialogue::IsLearned(Dialogue::kBeaten); };
    Player::GetReinforceDataSet().attack_damage.obscuredLevel = 200;  // and nothing else
    Player::SetGold(5'000);
    EXPECT_TRUE(isSilent()) << "he has trained";
    Utils::GiveEquipment(1, 3, "test", "");
    EXPECT_FALSE(isSilent()) << "a better weapon lies in his bag";
    Player::SetGold(10'000'000);
    Player::GetGamePlayData().wavefailCount = 3;
    EXPECT_TRUE(isSilent()) << "the lesson on the rebirth is due";
    Player::GetGamePlayData().returningCount = 1;
    EXPECT_FALSE(isSilent());
    Player::SetGold(0);
    EXPECT_TRUE(isSilent()) << "the rebirth has just burned it";
}

TEST_F(Dialogues, AboutAFriendACardAndAutoComeOnceTheyAreThere) {
    Begin();
    const Steps asked{Dialogue::kTeam, Dialogue::kDeck, Dialogue::kAuto};
    const auto lessons = [&] {
        for (const int step : asked) TutorialManager::StartDialogue(step);
        Run(0.1);
        return std::exchange(Player::GetGamePlayData().dialogueHistory, {});
    };
    EXPECT_EQ(lessons(), Steps());
    Player::AddPet(std::make_shared<Pet>(1, 1, 0), "", "");
    Player::AddMonsterCard(std::make_shared<MonsterCard>(1, 2, 1), "", "");
    Player::SetStageCheat(3);
    EXPECT_EQ(lessons(), asked);
}

TEST_F(Dialogues, AfterTheRebirthOnlyGreetWhoHasFoundARelic) {
    Begin();
    TestTables::Change([](GameSpec& spec) {
        for (const char* line : {"greeting", "find one"})
            spec.spec_dialogue.push_back({0, Dialogue::kAfterRebirth, "", line, "master", 0, 0});
    });
    Player::GetRelicsDataSet().CreateRandomRelic();
    TutorialManager::StartDialogue(Dialogue::kAfterRebirth);
    Run(1);
    EXPECT_EQ(TextOf("dialogueMain"), "greeting");
    TapScreen();
    Run(0.1);
    EXPECT_TRUE(TutorialManager::canStartDialogue);
    EXPECT_EQ(History(), Steps{Dialogue::kAfterRebirth}) << "the first rush waits for it";
}

// The second weapon's page would refuse a second piece of the first one's kind.
TEST_F(Dialogues, AboutAWeaponToUpgradeOpenThePageOfTheWeaponThatItReplaces) {
    constexpr int kGreatsword = 1, kBow = 4;
    Begin();
    TestTables::Change([](GameSpec& spec) {
        for (int row = 1; row <= 4; row++)
            spec.spec_dialogue.push_back({row, Dialogue::kGradeUp, "", "a_long_line", "fox", 0, 0});
    });
    for (const int series : {kGreatsword, kBow}) {
        Utils::GiveEquipment(series, 1, "test", "");
        Equipment::Wear(Player::GetEquipmentInventory().itemList.back(), series == kBow ? 1 : 0);
    }
    for (const auto& [series, page] : {std::pair(kGreatsword, "eq_type_1"), {kBow, "eq_type_2"}}) {
        Utils::GiveEquipment(series, 1, "test", "");
        TutorialManager::PrepareGradeUpLesson(*Player::GetEquipmentInventory().itemList.back());
        TutorialManager::StartDialogue(Dialogue::kGradeUp);
        Run(0.1);
        ReadAll();
        PopupManager::Open(PopupType::EquipmentDetail);
        EXPECT_EQ(TextOf("EquipmentDetail/title"), page);
    }
}

// It waited for a free moment while another lesson in the same windows came and went.
TEST_F(Dialogues, AboutAPieceToUpgradeThatIsForgottenAreLeftForTheNextPiece) {
    Begin();
    TutorialManager::PrepareGradeUpLesson(*Player::Weapon1());
    for (const int step : {40, Dialogue::kGradeUp}) TutorialManager::StartDialogue(step);
    TutorialManager::StartDialogue(Dialogue::kBow);
    Run(0.1);
    ReadAll();
    Run(0.1);
    EXPECT_FALSE(TutorialManager::IsDialogueReserved());
    EXPECT_EQ(History(), (Steps{Dialogue::kBow, 40}));
}

TEST_F(Dialogues, AboutPetsComeWhenTheStarterCageCanBeCleansed) {
    Begin();
    const auto lesson = [this] {
        TutorialManager::StartDialogue(Dialogue::kPets);
        Frame();
        return History();
    };
    EXPECT_EQ(lesson(), Steps()) << "there is no cage";
    const auto starter = Player::AddPetBox(kStarterCageId, "");
    const auto other = Player::AddPetBox(1, "");
    for (const auto& [cage, why] : {std::pair(other, "the slot is taken"), {starter, "it is being cleansed"}}) {
        cage->slotIndex = 1;
        EXPECT_EQ(lesson(), Steps()) << why;
        cage->slotIndex = 0;
    }
    EXPECT_EQ(lesson(), Steps{Dialogue::kPets});
}

TEST_F(Dialogues, AboutTheBowAskForNoSwapThatAutomaticPlayHasMade) {
    constexpr int kBow = 4;
    Begin();
    TestTables::Change([](GameSpec& spec) {
        for (const char* line : {"1", "2", "3", "4", "equip", "swap"})
            spec.spec_dialogue.push_back({0, Dialogue::kBow, "", line, "fox", 0, 0});
        std::erase_if(spec.spec_dialogue, [](const auto& row) { return row.content_key == kLongLine; });
    });
    Utils::GiveEquipment(kBow, 1, "test", "");
    CvsInGame::_auto = true;
    TutorialManager::StartDialogue(Dialogue::kBow);
    for (Run(0.5); TextOf("dialogueMain") != "equip"; Run(0.5)) TapScreen();
    Equipment::Wear(Player::GetEquipmentInventory().itemList.back(), 1);
    TapScreen();
    EXPECT_EQ(Hero()._weaponType, eWeaponClass::Bow);
    EXPECT_TRUE(TutorialManager::canStartDialogue);
}

TEST_F(Dialogues, AboutTheCloversMakeTheFirstOneFree) {
    Begin();
    TutorialManager::StartDialogue(Dialogue::kClover);
    Run(0.1);
    EXPECT_TRUE(Clovers::free);
}

TEST_F(Dialogues, AreStartedOnceByTheTriggersThatMatch) {
    Begin({{"start_dialogue", "x", "", "hero_level", "5", ""},
           {"start_dialogue", "7", "", "no_such_condition", "", ""},
           {"start_dialogue", "40", "update_lock", "hero_level", "6", ""},
           {"start_dialogue", "41", "", "dialogue_end", "40", ""}});
    for (const int level : {5, 7}) Send(Event::HeroLevelUp, level);
    EXPECT_EQ(History(), Steps());

    for (const bool first : {true, false}) {
        Send(Event::HeroLevelUp, 6);
        EXPECT_EQ(ZTEntity::LockEntities(), first);
        EXPECT_EQ(ActionArcadeSystem::IsTutorial(), first);
        while (ActionArcadeSystem::IsTutorial()) TapScreen();
        EXPECT_EQ(History(), (Steps{40, 41}));
        EXPECT_FALSE(ZTEntity::LockEntities());
    }
}

TEST_F(Dialogues, OnDefeatsComeAgainToWhoIsBeatenOn) {
    Begin({{"start_dialogue", "61", "", "wave_fail_count", "3", ""},
           {"start_dialogue", "61", "", "wave_fail_count", "10", ""},
           {"start_dialogue", "61", "", "wave_fail_count", "20", ""}});
    TestTables::Change([](GameSpec& spec) {
        spec.spec_dialogue.push_back({0, Dialogue::kBeaten, "", "line", "master", 0, 0});
    });
    Player::GetGamePlayData().tutorialFinished = true;
    Player::SetGold(100'000);
    for (const int defeats : {3, 10}) {
        Player::GetGamePlayData().wavefailCount = defeats;
        Send(Event::DungeonFail, defeats);
        RunUntil([] { return !TutorialManager::canStartDialogue; }, 5);
        EXPECT_EQ(History(), Steps()) << "a kill now would lose it";
        ReadAll();
        TutorialManager::Initialize();
        EXPECT_FALSE(TutorialManager::IsDialogueReserved()) << "the next start says it once more";
    }
    Player::SetGold(0);  // so it would not help
    for (const Steps& seen : {Steps{Dialogue::kBeaten}, Steps()}) {
        Player::GetGamePlayData().dialogueHistory = seen;
        GameEventManager::SendEvent(Event::DungeonFail, 20);
        EXPECT_FALSE(TutorialManager::IsDialogueReserved()) << "nobody may rush while it waits to be passed over";
        EXPECT_EQ(History(), Steps{Dialogue::kBeaten}) << "the next start would ask for it";
    }
}

TEST_F(Dialogues, WaitForTheEndOfADungeonInWhichTheyBecameDue) {
    Begin({{"start_dialogue", "7", "update_lock", "hero_level", "5", ""}});
    Game()._stageType = eStageType::Gold;
    Send(Event::HeroLevelUp, 5);
    EXPECT_FALSE(ZTEntity::LockEntities());
    Game()._stageType = eStageType::Wave;
    Frame();
    EXPECT_EQ(TutorialManager::lastStep, 7);
}

TEST_F(Dialogues, WaitForSomebodyToBeThere) {
    Begin();
    SafeMode::OnSafeModeTouch(true);
    TutorialManager::StartDialogue(40);
    Run(5);
    EXPECT_GT(Clock::scale, 0) << "the fight goes on under the battery saver";
    EXPECT_EQ(History(), Steps());
    SafeMode::OnSafeModeTouch(false);
    Frame();
    EXPECT_EQ(TutorialManager::lastStep, 40);
    ReadAll();

    Run(31);
    TutorialManager::StartDialogue(41);
    Run(5);
    EXPECT_GT(Clock::scale, 0) << "and long after the last touch";
    TapScreen();
    EXPECT_EQ(TutorialManager::lastStep, 41);
}

TEST_F(Dialogues, ThatNobodyReadsOnLetTheFightGoOnAndBeginAnew) {
    Begin({{"start_dialogue", "40", "update_lock", "hero_level", "5", ""}});
    Send(Event::HeroLevelUp, 5);
    Run(25);
    EXPECT_TRUE(Clock::scale == 0 && ZTEntity::LockEntities());
    Run(6);
    EXPECT_TRUE(Clock::scale > 0 && !ZTEntity::LockEntities() && !Visible("dialogueMain"));
    EXPECT_EQ(History(), Steps());
    TapScreen();
    EXPECT_TRUE(Visible("dialogueMain"));
    ReadAll();
    EXPECT_EQ(History(), Steps{40});
}

TEST_F(Dialogues, ThatBeginLongAfterATouchCanBeReadAsLongAsOthers) {
    Begin();
    Run(25);
    TutorialManager::StartDialogue(40);
    Run(25);
    EXPECT_TRUE(Visible("dialogueMain"));
    Run(6);
    EXPECT_FALSE(Visible("dialogueMain"));
}

// He may have opened, or paid, something in the half second that the boss takes to be seen.
TEST_F(Dialogues, OfABossCloseAnyWindowButARewardWhichLeavesBothToTheirFight) {
    Begin({{"start_dialogue", "30", "update_lock", "first_encounter_boss", "BossEq1", ""}}, 50);
    AwaitBoss();
    GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {});
    Run(5);
    EXPECT_FALSE(ZTEntity::LockEntities() || Hero()._updateLock);
    EXPECT_GT(Clock::scale, 0);
    PopupManager::Close(PopupType::PopupReward);
    PopupManager::Open(PopupType::Exit);
    Frame();
    EXPECT_TRUE(Visible("dialogueMain") && ZTEntity::LockEntities() && !PopupManager::IsAnyOpened());
}

TEST_F(Dialogues, OnTheFirstBossAndOnTheCharmsComeWithOneBossEach) {
    Begin({}, 50);
    TestTables::Change([](GameSpec& spec) {
        for (const int step : {29, 52}) spec.spec_dialogue.push_back({step, step, "", "look", "master", 0, 0});
    });
    Entity& boss = AwaitBoss();
    Run(10);
    EXPECT_TRUE(Visible("dialogueMain")) << "only a boss's lines go on by themselves";
    ReadAll();
    Run(1);
    EXPECT_EQ(History(), Steps{29});
    Player::SetStage(49);
    Kill(boss);
    AwaitNextStage();
    PopupManager::CloseAll();  // what the boss left

    Player::SetStage(51);
    Game().EnterStage(eStageType::Wave, false);  // before the next boss has come
    TapScreen();
    Run(5);
    EXPECT_EQ(History(), Steps{29});

    Player::SetStage(50);
    Game().EnterStage(eStageType::Wave, false);
    AwaitNextStage();
    TapScreen();
    AwaitBoss();
    Run(1);
    EXPECT_EQ(TutorialManager::lastStep, 52);
}

TEST_F(Dialogues, OfABossAreLetGoWithHim) {
    Begin({}, 50);
    Entity& boss = AwaitBoss();
    TutorialManager::StartDialogue(30);
    Run(0.2);
    Kill(boss);
    AwaitNextStage();
    EXPECT_FALSE(TutorialManager::IsDialogueReserved());
    EXPECT_THAT(History(), testing::Not(testing::Contains(30)));
}

TEST_F(Dialogues, OfABossComeUntilTheyWereHeardButNotOnceTheStoryHasEnded) {
    Begin({{"start_dialogue", "30", "", "first_encounter_boss", "BossEq1", ""}}, 50);
    Player::AddEncounterHistory("BossEq1");
    Player::AddDialogueHistory(Dialogue::kEnding);
    AwaitBoss();
    Run(1);
    EXPECT_TRUE(TutorialManager::canStartDialogue);

    Player::RemoveDialogueHistory(Dialogue::kEnding);
    Game().EnterStage(eStageType::Wave, false);
    AwaitNextStage();
    TapScreen();
    AwaitBoss();
    Run(1);
    EXPECT_EQ(TutorialManager::lastStep, 30);
}

TEST_F(Dialogues, AboutAnOpenedFeatureAreAskedForAgainWhenAKillHasLostThem) {
    Write({{"start_dialogue", "40", "", "unlock_shop", "", ""},
           {"start_dialogue", "41", "", "unlock_pet", "", ""},
           {"start_dialogue", "42", "", "first_enter_stage", "30", ""},
           {"start_dialogue", "43", "", "first_enter_stage", "32", ""},
           {"start_dialogue", "44", "", "hero_level", "1", ""},
           {"start_dialogue", "45", "", "wave_fail_count", "3", ""},
           {"start_dialogue", "46", "", "wave_fail_count", "5", ""},
           {"start_dialogue", "47", "", "mission_complete", "2", ""},
           {"start_dialogue", "48", "", "mission_complete", "4", ""},
           {"start_dialogue", "49", "", "dialogue_end", "24", ""},
           {"start_dialogue", "50", "", "dialogue_end", "47", ""},
           {"start_dialogue", "51", "", "returning_count", "1", ""},
           {"start_dialogue", "58", "", "rush_count", "1", ""},
           {"start_dialogue", "69", "", "weapon_proficiency_level", "Bow", "3"},
           {"start_dialogue", "65", "", "weapon_proficiency_level", "Staff", "3"},
           {"start_dialogue", "66", "", "middle_boss_kill_count", "2", ""},
           {"start_dialogue", "67", "", "first_equipment_acquisition", "7", ""},
           {"start_dialogue", "68", "", "first_equip_item", "7", ""},
           {"show_speech_balloon_hero", kLongLine, "3", "hero_level", "1", ""}});
    Saved().option.shopOpened = Saved().gamePlayData.tutorialFinished = true;
    Saved().gamePlayData.maxReachedStage = 31;
    Saved().gamePlayData.dialogueHistory = {Dialogue::kRebirth, Dialogue::kClover};
    Saved().gamePlayData.wavefailCount = 4;
    Saved().gamePlayData.currentMission.step = 4;
    Saved().returnCnt = Saved().gamePlayData.returningCount = 1;
    Saved().gamePlayData.middleBossKillCount = 3;
    Saved().gamePlayData.acquisitionHistory = {7};
    Saved().skillDataSet.weaponProficiencies[1].level = 4;
    TutorialSwitch::Set(true);
    Boot();
    EXPECT_TRUE(TutorialManager::IsDialogueReserved());
    TapScreen();
    RunUntil([] { return !TutorialManager::canStartDialogue; });
    ReadAll();
    RunUntil([] { return !ActionArcadeSystem::IsTutorial(); });
    EXPECT_EQ(History(), (Steps{Dialogue::kRebirth, Dialogue::kClover, Dialogue::kAfterRebirth, 40, 42, 44, 45, 47, 49,
                                51, 69, 66, 67, 50}));
    EXPECT_TRUE(Clovers::free) << "until the first one was lit";
}

}  // namespace
