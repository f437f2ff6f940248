// Crosses all that appears by itself with all that a player can be busy with. A new speaker and a new state are a row
// each.
#include <algorithm>
#include <set>

#include "StageTest.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "cards/model/MonsterCardSystem.h"
#include "core/GameEventManager.h"
#include "core/PlayerPrefEx.h"
#include "data/GameSession.h"
#include "engine/script/Probe.h"
#include "events/model/SeasonRecords.h"
#include "events/season/PopupSeasonEvent.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/TutorialSwitch.h"
#include "progression/rewards/PopupNoviceGuide.h"
#include "progression/tutorial/TutorialManager.h"
#include "shop/model/OfferSpecs.h"
#include "shop/model/SeasonPass.h"
#include "shop/model/ShopSpecs.h"
#include "shop/model/SpecialPackageSystem.h"
#include "shop/passes/SeasonPassPointUI.h"
#include "stage/hud/BgChangeUiFx.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/WaveDungeon.h"
#include "ui/frame/FreeMoment.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"
#include "ui/windows/PopupReview.h"
#include "ui/windows/SafeMode.h"

namespace {

using enum PopupType;

ZTGame& Stage() { return *ZTGame::ins; }
template <PopupType type>
void Open() {
    PopupManager::Open(type);
}
template <PopupType type>
bool IsOpen() {
    return PopupManager::IsOpened(type);
}
bool Sees(std::string_view node) { return Probe::FindVisible(node) != nullptr; }
template <class T, bool shown>
void Set() {
    Stage().node->Root()->GetBelow<T>().at(0)->node->SetActive(shown);
}

struct Occasion {
    std::string_view name;
    void (*begin)();
    void (*end)();
};

const Occasion kOccasions[] = {
    {"window", Open<Exit>, PopupManager::CloseAll},
    {"menu", [] { LeftSideButtonTabs::ins->OnClickShow(); }, LeftSideButtonTabs::Hide},
    {"reward", Open<OfflineProgress>, PopupManager::CloseAll},
    {"dialogue", [] { TutorialManager::canStartDialogue = false; }, [] { TutorialManager::canStartDialogue = true; }},
    {"toast", GameUIManager::ShowMissionAlert, [] {}},  // it ends by itself
    {"flight", [] { Stage()._isRush = true; }, [] { Stage()._isRush = false; }},
    {"dungeon", [] { Stage()._stageType = eStageType::Gold; }, [] { Stage()._stageType = eStageType::Wave; }},
    {"saver", [] { SafeMode::OnSafeModeTouch(true); }, [] { SafeMode::OnSafeModeTouch(false); }},
    {"boss", [] { WaveDungeon::ins->play = true; }, [] { WaveDungeon::ins->play = false; }},
    {"land", Set<BgChangeUiFx, true>, Set<BgChangeUiFx, false>},
    {"balloon", [] { ZTEntity::GetHeroEntity()->Speech("One shard!", 30); },
     [] { ZTEntity::GetHeroEntity()->StopSpeech(); }},
    {"dark", [] { Stage().InGameFade(0.5, 0); }, [] { Stage().InGameFade(0, 0); }},
    {"pause", [] { Stage()._isPlaying = false; }, [] { Stage()._isPlaying = true; }},  // between two stages
    {"answer", [] { GameUIManager::ShowAlert("Not enough"); }, [] {}},                 // it ends by itself
    {"coins", [] { GameUIManager::SpawnFXGet("gold", 20, GameUIManager::Instance->FXRoot); }, [] {}},
    {"hand", [] { Navigator::ins->StartNavigate({"tab_hero"}); }, [] { Navigator::ins->StopNavigate(); }},
    {"gauge", Set<SeasonPassPointUI, true>, Set<SeasonPassPointUI, false>},
    {"nobody", [] { Clock::real += TutorialManager::kAttentionSeconds; }, [] {}},
};

constexpr int kFarStage = 900;                     // where the hero has something to tell
constexpr auto kOffer = SpecialPackageType::Gem1;  // due from stage 101 to 199

struct Voice {
    const char* name;
    std::string_view speaksIn;  // the occasions that do not matter to it
    void (*due)();
    bool (*speaks)();
};

const Voice kVoices[] = {
    {"Offer", "",
     [] {
         SpecialPackageSystem::Forget(kOffer);
         CvsInGame::CheckPackageShow();
     },
     IsOpen<PopupType::SpecialPackage>},
    {"Review", "",
     [] {
         PlayerPrefEx::remove("POPUP_REVIEW");
         PopupReview::AskWhenCalm();
     },
     IsOpen<PopupType::PopupReview>},
    {"Festival", "",
     [] {
         PlayerDataManager::GetDynamicSeasonEventData().IsShowAlert = false;
         PopupSeasonEvent::Announce();
     },
     IsOpen<PopupType::SeasonEventAlert>},
    {"GuideForNovices", "",
     [] {
         Stage().lostLastFight = true;
         GameSession::StageFailCount = 3;
         PopupNoviceGuide::OfferWhenCalm();
     },
     IsOpen<PopupType::NoviceGuide>},
    {"Reward", "toast boss land balloon dark pause menu hand nobody",
     [] { GameUIManager::ShowWhenFree([] { GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {}); }); },
     IsOpen<PopupType::PopupReward>},
    {"CardSet", "window toast boss land balloon dark pause menu hand nobody",
     [] { MonsterCardSystem::ShowRewardMonsterCard(SpecDataManager::GetMonsterCardSetSpecDataAll().at(0), 1); },
     IsOpen<PopupType::PopupReward>},
    {"RewardForTheTimeAway",
     "window reward dialogue toast answer gauge coins land balloon boss dark pause dungeon saver menu hand nobody",
     [] {}, [] { return OfflineRewardSystem::CanBeTaken(); }},
    {"LevelUp", "answer gauge land balloon dark pause dungeon menu hand nobody",
     [] { GameUIManager::ShowReward(eRewardPopupType::LevelUp, "", "", {}); }, [] { return Sees("levelUpBand"); }},
    {"Keys", "answer gauge balloon dark pause menu hand nobody", [] { GameUIManager::ShowRewardAlert("Keys", {}); },
     [] { return Sees("rewardAlert"); }},
    {"Mission", "window reward dark pause menu hand nobody", GameUIManager::ShowMissionAlert,
     [] { return Sees("missionAlert"); }},
    {"Points", "window toast answer coins balloon boss dark menu hand nobody",
     [] { Utils::AddSeasonPoint(eSeasonQuestType::Rush, 1, int(eStageType::Wave)); },
     [] { return Sees("seasonPassPointUI"); }},
    {"NameOfTheLand", "toast answer coins dark pause flight menu hand nobody", [] { Stage().InGameFade(0, 0, true); },
     [] { return BgChangeUiFx::IsShown(); }},
    {"Hero", "gauge coins boss dark pause menu hand nobody",
     [] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstEnterStage, kFarStage); },
     [] { return ZTEntity::GetHeroEntity()->IsTelling(); }},
    {"Lesson", "coins menu hand", [] { TutorialManager::StartDialogue(40); },
     [] { return !TutorialManager::canStartDialogue; }},
    {"TrainingLesson", "toast answer gauge coins land balloon boss pause menu hand",
     [] { TutorialManager::StartDialogue(Dialogue::kTraining); }, [] { return !TutorialManager::canStartDialogue; }},
    {"DungeonLesson", "toast answer gauge coins land balloon boss pause menu hand",
     [] { TutorialManager::StartDialogue(Dialogue::kDungeons); }, [] { return !TutorialManager::canStartDialogue; }},
    {"RushLesson", "flight pause menu hand", [] { TutorialManager::StartDialogue(Dialogue::kFirstRush); },
     [] { return !TutorialManager::canStartDialogue; }},
    {"UrgentLesson", "window toast answer gauge coins land balloon boss pause menu hand",
     [] { TutorialManager::StartDialogue(Dialogue::kBow); }, [] { return !TutorialManager::canStartDialogue; }},
};

// On a boss's stage that stands still, so that nothing else happens.
class FreeMoments : public StageTest {
protected:
    FreeMoments() {
        TestTables::SetOption("NOVICE_STAGE_FAIL_COUNT_THRESHOLD", 3);
        TestTables::Change([](GameSpec& spec) {
            const ShopSpecData first = *std::ranges::find(spec.spec_shop, "special_pack_gem_1", &ShopSpecData::pid);
            ShopSpecData& later = spec.spec_shop.emplace_back(first);
            later.pid = "special_pack_gem_2";
            later.item_cnt_1 = later.item_cnt_2 = 0;  // due at no stage
            spec.spec_dialogue = {{1, 40, "", "a_line", "fox", 0, 0},
                                  {2, Dialogue::kTraining, "", "a_line", "fox", 0, 0},
                                  {3, Dialogue::kDungeons, "", "a_line", "fox", 0, 0},
                                  {4, Dialogue::kFirstRush, "", "a_line", "fox", 0, 0},
                                  {5, Dialogue::kBow, "", "a_line", "fox", 0, 0}};
            spec.spec_trigger = {
                {"show_speech_balloon_hero", "a_line", "0.5", "first_enter_stage", std::to_string(kFarStage), ""}};
        });
        BootAt(15, 150);
        AwaitMonster();
        Game().StopDungeon();
        ZTEntity::ins->EnemyAllKill();
        TutorialSwitch::Set(true);
        Silence();
    }

    // Until what came by itself has been seen, and is gone.
    void Silence() {
        for (double calm = 0; calm < 1.5; calm = Speaker::Offer.MaySpeak() ? calm + 0.1 : 0) {
            PopupManager::CloseAll();
            if (Input::IdleSeconds() > 4) Touch();
            Game().lostLastFight = false;
            Wait(0.1);
        }
    }
};

struct Unasked : FreeMoments, testing::WithParamInterface<Voice> {
    // Within the time that the shortest occasion lasts.
    bool SpeaksSoon() {
        for (int tenths = 0; tenths < 17; tenths++) {
            if (GetParam().speaks()) return true;
            Wait(0.1);
        }
        return false;
    }
};
INSTANTIATE_TEST_SUITE_P(All, Unasked, testing::ValuesIn(kVoices),
                         [](const auto& voice) { return std::string(voice.param.name); });

TEST_P(Unasked, WaitsForAFreeMomentAndIsNotForgotten) {
    for (const Occasion& occasion : kOccasions) {
        SCOPED_TRACE(occasion.name);
        Touch();
        Wait(2);  // nobody is about to touch again
        occasion.begin();
        Frame();
        const bool isTheOccasion = GetParam().speaks();
        if (!isTheOccasion) GetParam().due();
        const bool spoke = SpeaksSoon();
        EXPECT_EQ(spoke, isTheOccasion || GetParam().speaksIn.find(occasion.name) != std::string::npos);
        occasion.end();
        Touch();
        if (!spoke) RunUntil(GetParam().speaks, 8);
        Silence();
    }
}

TEST_P(Unasked, FindsAMomentBetweenTwoBosses) {
    Touch();
    WaveDungeon::ins->play = true;
    GetParam().due();
    Wait(0.1);
    Game().EnterStage(eStageType::Wave, false);
    RunUntil(GetParam().speaks, 5);
    EXPECT_FALSE(WaveDungeon::ins->play);
}

TEST_F(FreeMoments, ALessonThatWaitsForThePlayerToComeBackSilencesNobody) {
    Wait(TutorialManager::kAttentionSeconds);
    TutorialManager::StartDialogue(40);
    GameUIManager::ShowRewardAlert("Keys", {});
    Wait(0.5);
    EXPECT_TRUE(Sees("rewardAlert"));
    RunUntil([] { return !Sees("rewardAlert"); });
    Touch();
    Wait(0.1);
    EXPECT_FALSE(TutorialManager::canStartDialogue);
}

TEST_F(FreeMoments, AGuardiansRewardComesBeforeALessonThatWasDueInHisFight) {
    WaveDungeon::ins->play = true;
    Touch();
    TutorialManager::StartDialogue(40);
    GameUIManager::ShowWhenFree([] { GameUIManager::ShowReward(eRewardPopupType::Quest, "", "", {}); });
    Wait(0.1);
    EXPECT_TRUE(IsOpen<PopupType::PopupReward>());
    EXPECT_TRUE(TutorialManager::canStartDialogue);
}

TEST_F(FreeMoments, WhoSteersWithoutAPauseIsAdvisedAfterHisDefeats) {
    const Vec2 stick = Find("moveJoystick").Bounds().Center();
    Drag(stick, stick + Vec2{40, 0}, false);
    const Voice& guide = *std::ranges::find(kVoices, std::string_view("GuideForNovices"), &Voice::name);
    guide.due();
    RunUntil(guide.speaks, 3);
    EXPECT_TRUE(HeroEntity::IsJoystickMove()) << "the hand that is on the stick keeps it";
}

TEST_F(FreeMoments, AllWhoAreDueTogetherTakeTurns) {
    constexpr bool (*kWindows[])() = {IsOpen<SpecialPackage>, IsOpen<PopupType::PopupReview>, IsOpen<SeasonEventAlert>,
                                      IsOpen<NoviceGuide>,
                                      [] { return IsOpen<PopupReward>() && !Sees("levelUpBand"); }};
    Touch();
    for (const Voice& voice : kVoices) voice.due();
    std::set<std::string> silent;
    for (const Voice& voice : kVoices) silent.insert(voice.name);
    for (int tenths = 0; tenths < 600 && !silent.empty(); tenths++) {
        Wait(0.1);
        for (const Voice& voice : kVoices)
            if (voice.speaks()) silent.erase(voice.name);
        const auto open = std::ranges::count_if(kWindows, [](auto isOpen) { return isOpen(); });
        EXPECT_LE(open + !TutorialManager::canStartDialogue, 1);
        if (tenths % 25 > 0) continue;  // each is read for a while
        if (IsOpen<NoviceGuide>()) Game().lostLastFight = false;
        PopupManager::CloseAll();
        Touch();
    }
    EXPECT_THAT(silent, testing::IsEmpty());
}

TEST_F(FreeMoments, TheGaugesTakeTurnsAndLeaveAHighWindowItsTitle) {
    const auto fight = [] { Utils::AddSeasonPoint(eSeasonQuestType::Rush, 1, int(eStageType::Wave)); };
    const auto buy = [] { PlayerDataManager::GetVipInfo().AddPoint(1, "", "", true); };
    const auto countsFight = [] { return Sees("seasonPassPointUI"); };
    const auto countsPurchase = [] { return Sees("vipPointUI"); };
    Open<PopupVip>();
    fight();
    Wait(2);
    EXPECT_FALSE(countsFight());
    buy();
    RunUntil(countsPurchase, 2);
    PopupManager::CloseAll();
    for (int tenths = 0; tenths < 50; tenths++, Wait(0.1)) EXPECT_FALSE(countsFight() && countsPurchase());
    fight();
    RunUntil(countsFight);
    Open<PopupVip>();
    Wait(0.1);
    EXPECT_FALSE(countsFight());
}

TEST_F(FreeMoments, OfOffersThatStartTogetherOneOpensAndNoTouchThatWasMeantForTheFieldClosesIt) {
    Touch();
    for (const auto offer : {kOffer, SpecialPackageType::Gem2}) SpecialPackageSystem::Request(offer);
    CvsInGame::CheckPackageShow();  // as at every stage
    RunUntil(IsOpen<PopupType::SpecialPackage>, 5);
    Play("back\nrun 1");
    Touch();
    EXPECT_TRUE(IsOpen<PopupType::SpecialPackage>());
    PopupManager::CloseAll();
    CvsInGame::CheckPackageShow();
    Run(3);
    EXPECT_FALSE(IsOpen<PopupType::SpecialPackage>());
}

TEST_F(FreeMoments, AnOfferWaitsUntilThePlayerPausesInHisTapping) {
    SpecialPackageSystem::Forget(kOffer);
    CvsInGame::CheckPackageShow();
    for (int taps = 0; taps < 5; taps++) {
        Touch();
        Run(1.5);
        EXPECT_FALSE(IsOpen<PopupType::SpecialPackage>());
    }
    RunUntil(IsOpen<PopupType::SpecialPackage>, 1);
}

TEST_F(FreeMoments, AnOfferThatIsDueWhileTheWindowOfAnotherWaitsOpensItsOwnAfterIt) {
    SpecialPackageSystem::Forget(kOffer);
    SpecialPackageSystem::Request(SpecialPackageType::Gem2);
    for (int windows = 0; windows < 2; windows++) {
        Touch();
        CvsInGame::CheckPackageShow();
        RunUntil(IsOpen<PopupType::SpecialPackage>, 5);
        PopupManager::CloseAll();
    }
}

TEST_F(FreeMoments, AToastOverTheFieldLeavesTheGaugeCounting) {
    Open<Exit>();
    GameUIManager::ShowAlert("Not enough");
    Run(0.5);
    PopupManager::CloseAll();
    Run(3);
    Utils::AddSeasonPoint(eSeasonQuestType::Rush, 1, int(eStageType::Wave));
    RunUntil([] { return Sees("seasonPassPointUI"); }, 3);
    GameUIManager::ShowAlert("Not enough");
    Run(0.5);
    EXPECT_TRUE(Sees("seasonPassPointUI"));
}

TEST_F(FreeMoments, TheHeroSpeaksAfterTheLandsNameThoughBothHaveWaitedForTheSameWindow) {
    const auto tells = [] { return ZTEntity::GetHeroEntity()->IsTelling(); };
    Open<PopupVip>();
    Stage().InGameFade(0, 0, true);
    Wait(1);
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstEnterStage, kFarStage);
    Wait(1);
    PopupManager::CloseAll();
    RunUntil(BgChangeUiFx::IsShown, 3);
    EXPECT_FALSE(tells());
    RunUntil(tells, 10);
    EXPECT_FALSE(BgChangeUiFx::IsShown());
}

TEST_F(FreeMoments, TheHerosSecondLineWaitsForWhatHasBegunBehindTheFirst) {
    const auto tells = [] { return ZTEntity::GetHeroEntity()->IsTelling(); };
    Open<PopupVip>();
    for (int lines = 0; lines < 2; lines++)
        GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstEnterStage, kFarStage);
    PopupManager::CloseAll();
    RunUntil(tells, 3);
    TutorialManager::canStartDialogue = false;  // as in a guardian's greeting
    RunUntil([&] { return !tells(); }, 5);
    Run(1);
    EXPECT_FALSE(tells());
    TutorialManager::canStartDialogue = true;
    RunUntil(tells, 3);
}

}  // namespace
