// The queue of steps, the triggers and the typing of a line. The tutorial as a whole: tests/play/TutorialTest.cpp.
#include "StageTest.h"
#include "battle/field/ZTEntity.h"
#include "core/GameEventManager.h"
#include "data/player/GamePlayData.h"
#include "progression/model/LineReveal.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/PopupManager.h"

namespace {

using Event = GameEventManager::TriggerEvent;
using Steps = std::vector<int>;

TEST(LineReveal, ShowsWholeLettersAndClosedTags) {
    std::vector<std::string> shown;
    for (LineReveal line("ü<color=red>불꽃</color>!"); !line.IsDone(); shown.push_back(line.Shown())) line.Step();
    EXPECT_THAT(shown, testing::ElementsAre("ü", "ü<color=red>불</color>", "ü<color=red>불꽃</color>",
                                            "ü<color=red>불꽃</color>!"));
}

class Dialogues : public StageTest {
protected:
    // Steps 7, 23, 40 and 41 have one line of the fox, step 30 one of a boss.
    void Begin(std::vector<TriggerSpecData> triggers = {}) {
        TestTables::Change([&](GameSpec& spec) {
            spec.spec_dialogue = {{1, 30, "", "roar", "boss_1", 0, 0}};
            for (const int step : {7, 23, 40, 41})
                spec.spec_dialogue.push_back({step, step, "", "a_long_line", "fox", 0, 0});
            spec.spec_trigger = triggers;
        });
        BootAt(1);
        TutorialSwitch::Set(true);
    }

    void TapScreen() { Drag({8, 360}, {8, 360}); }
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
    EXPECT_NE(TextOf("dialogueMain"), "a_long_line");
    TapScreen();
    EXPECT_EQ(TextOf("dialogueMain"), "a_long_line");
    Run(10);
    EXPECT_EQ(History(), Steps{40});

    TapScreen();
    EXPECT_EQ(History(), (Steps{40, 99, 41}));
    EXPECT_FALSE(TutorialManager::IsDialogueReserved());
    ReadAll();
    EXPECT_FALSE(ActionArcadeSystem::IsTutorial());
    EXPECT_GT(Clock::scale, 0);
}

TEST_F(Dialogues, OfABossGoOnByThemselves) {
    Begin();
    TutorialManager::StartDialogue(30);
    EXPECT_NEAR(RunUntil([] { return TutorialManager::canStartDialogue; }), 5.2, 0.2);
}

TEST_F(Dialogues, AboutANewPieceWaitForItsRewardWindowAndThenComeFirst) {
    Begin();
    PopupManager::Open(PopupType::Exit);
    GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {});
    TutorialManager::StartDialogue(Dialogue::kBow);
    Run(1);
    EXPECT_TRUE(TutorialManager::IsDialogueReserved() && History().empty());
    PopupManager::Close(PopupType::PopupReward);
    Run(0.1);
    EXPECT_FALSE(PopupManager::IsAnyOpened());
    EXPECT_TRUE(Visible("dialogueMain"));
}

TEST_F(Dialogues, AreStartedOnceByTheTriggersThatMatch) {
    Begin({{"start_dialogue", "x", "", "hero_level", "5", ""},
           {"start_dialogue", "7", "", "no_such_condition", "", ""},
           {"start_dialogue", "40", "update_lock", "weapon_proficiency_level", "Bow", "3"},
           {"start_dialogue", "41", "", "dialogue_end", "40", ""}});
    GameEventManager::SendEvent(Event::HeroLevelUp, 5);
    GameEventManager::SendEvent(Event::WeaponProficiencyLevelUp, eWeaponClass::Staff, 3);
    GameEventManager::SendEvent(Event::WeaponProficiencyLevelUp, eWeaponClass::Bow, 2);
    EXPECT_EQ(History(), Steps());

    for (const bool first : {true, false}) {
        GameEventManager::SendEvent(Event::WeaponProficiencyLevelUp, eWeaponClass::Bow, 3);
        EXPECT_EQ(ZTEntity::LockEntities(), first);
        EXPECT_EQ(ActionArcadeSystem::IsTutorial(), first);
        ReadAll();
        EXPECT_EQ(History(), (Steps{40, 41}));
        EXPECT_FALSE(ZTEntity::LockEntities());
    }
}

TEST_F(Dialogues, ThatAreDroppedOutsideTheStagesFreeTheUnitsAndStayDue) {
    Begin({{"start_dialogue", "7", "update_lock", "hero_level", "5", ""}});
    Game()._stageType = eStageType::Gold;
    GameEventManager::SendEvent(Event::HeroLevelUp, 5);
    EXPECT_FALSE(ZTEntity::LockEntities() || ActionArcadeSystem::IsTutorial());
    Game()._stageType = eStageType::Wave;
    GameEventManager::SendEvent(Event::HeroLevelUp, 5);
    EXPECT_EQ(History(), Steps{7});
}

}  // namespace
