/*
 * Moves the player through stages, dungeons, missions, quests and tutorials from the debug
 * console. The functions mostly follow one pattern: write the player's record first, then call the
 * system or screen that works from it, so swapping those steps would leave the latter with old
 * data. One function serves several rows by having its amount bound with With, and Starts does the
 * same for tutorial dialogues. SkipTutorial combines a configuration cheat, an item row and
 * repeated stage jumps.
 */
#include "core/Timer.h"
#include "debug/entries/Entries.h"
#include "progression/missions/MissionUI.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/QuestSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/RushFormulas.h"
#include "stage/hud/WaveProgressRoot.h"
#include "ui/frame/GameUIManager.h"

namespace Debug {
namespace {

// The two clearing functions count the dungeons from 0, so this covers 0, 1 and 2. The scroll
// dungeon is moved on its own by MoveScrollDungeon.
constexpr int32_t kResourceDungeons = 3;

// The best stage moves along, and nothing that a new best stage brings is given.
void StageUp(uint64_t by) {
    PlayerDataManager::SetStageCheat(PlayerDataManager::GetStage() + by);
    WaveProgressRoot::RefreshUI();
}

void StageDown(uint64_t by, uint64_t onlyAbove) {
    // Stages are unsigned, so taking away too much would wrap to a huge number. With 100 and 101,
    // stage 102 goes to 2 while stage 101 stays where it is.
    if (PlayerDataManager::GetStage() <= onlyAbove) return;
    PlayerDataManager::SetStage(PlayerDataManager::GetStage() - by);
    WaveProgressRoot::RefreshUI();
}

// Both times get the same text, two days back, so a shorter wait counted from either one is over.
void ResetRushAd() { Player().rushAdTime = Player().rushCoolStartTime = Timer::Time().AddDays(-2).Text(); }

void SetDungeonsCleared(int32_t difficulty) {
    for (int32_t dungeon = 0; dungeon < kResourceDungeons; dungeon++)
        PlayerDataManager::SetClearDiff(dungeon, difficulty);
}

void ClearOneDifficulty() {
    // Works from each dungeon's own difficulty, so uneven ones stay uneven: 2, 5 and 0 become 3, 6
    // and 1.
    for (int32_t dungeon = 0; dungeon < kResourceDungeons; dungeon++)
        PlayerDataManager::SetClearDiff(dungeon, PlayerDataManager::GetClearDiff(dungeon) + 1);
}

void MoveScrollDungeon(int64_t direction) {
    Player().enhanceDungeonDataSet.ResetData();
    // The direction is +1 or -1 and makes the product 64 bits wide before Moved limits it. From
    // floor 3, a step of 10 down ends at 0, not at -7.
    PlayerDataManager::SetEnhanceStage(Moved(PlayerDataManager::GetEnhanceStage(), direction * values.DungeonValue, 0,
                                             EnhanceDungeonDataSet::kHighestFloor));
}

void CountForQuests(int32_t count) {
    using Q = QuestSystem;
    // Each counter is told the whole count in a single call, so Quest100C sends one call of 100
    // and not a hundred calls. A counter added here needs the same signature as the others.
    for (auto* counter : {&Q::OnReinforceValueAdded, &Q::OnNormalMonsterKillCountAdded, &Q::OnBossMonsterKillCountAdded,
                          &Q::OnReturnCountAdded, &Q::OnDungeonEnterCountAdded, &Q::OnRushCountAdded,
                          &Q::OnEquipmentAcquisitionCountAdded, &Q::OnPurificationCountAdded})
        (*counter)(count);
}

void BeAway(int hours) {
    // Eight hours move the last login back by 28,800 seconds. This must come first, as
    // ProcessReward is given no span of its own.
    Player().lastLoginTimeStr = Timer::TextAfter(-3600.0 * hours);
    OfflineRewardSystem::ProcessReward();
}

void ClaimMission() {
    // Held by reference, so the flags are set on the current mission itself before its reward is
    // processed.
    Mission& mission = PlayerDataManager::GetCurrentMission();
    mission.isValid = mission.IsCompleted = true;
    GameUIManager::GetMissionUI()->ProcessReward();
}

void ClaimFirstMissionAgain() {
    // The first mission must be the current one before the last step, because ClaimMission
    // completes whichever is current.
    PlayerDataManager::SetCurrentMission(Mission(1));
    MissionSystem::InitializeSystem();
    GameUIManager::GetMissionUI()->Show();
    ClaimMission();
}

// To the end of the chain, where the quests open. Nothing is given.
void SkipMissions() {
    Player().option.reinforceOpened = true;
    MissionSystem::OnTrainingOpened();
    // One past the last step: if that were 200, the mission would become 201.
    PlayerDataManager::SetCurrentMission(Mission(SpecDataManager::LastMissionStep() + 1));
    MissionSystem::InitializeSystem();
}

void MakeDailyRewardDue() {
    DailyReward& reward = Player().dailyReward;
    // The end is written a day earlier before the check runs, so that the check meets the earlier
    // date.
    reward._rewardEndTime = reward._rewardEndDateTime.AddDays(-1).Text();
    reward.IsHaveDateTimeCheck(true);
}

Action Starts(int step) {
    // Keeps its own copy of the step, so the loop variable in ProgressEntries may change or go
    // away afterwards.
    return [step] { TutorialManager::StartDialogue(step); };
}

// On the newest piece, alike or not.
void StartGradeTutorial() {
    // The lesson is prepared on the piece before its dialogue starts.
    TutorialManager::PrepareGradeUpLesson(*PlayerDataManager::GetEquipmentInventory().itemList.back());
    TutorialManager::StartDialogue(Dialogue::kGradeUp);
}

void StartCageTutorial() {
    // The cage is handed over first, so that the pet lesson has one to work with.
    PlayerDataManager::AddPetBox(kStarterCage, "");
    TutorialManager::StartDialogue(Dialogue::kPets);
}

void SkipTutorial() {
    Config().SkipCheat();
    // Pressed by name, as the row belongs to the item entries.
    DebugOptions::Press("EXP10000");
    // Six jumps of 100 make 600 stages, with the wave display refreshed after each.
    for (int jump = 0; jump < 6; jump++) StageUp(100);
}

}  // namespace

Entries ProgressEntries() {
    Entries entries = {
        {"StageUp1", "StageUp", With(StageUp, 1u)},
        {"StageUp10", "StageUp", With(StageUp, 10u)},
        {"StageUp100", "StageUp", With(StageUp, 100u)},
        {"StageUp1000", "StageUp", With(StageUp, 1000u)},
        {"StageDown1", "StageDown", With(StageDown, 1u, 1u)},
        {"StageDown100", "StageDown", With(StageDown, 100u, 101u)},
        {"StageDown1000", "StageDown", With(StageDown, 1000u, 1001u)},
        {"ResetRushAd", "RushAd", ResetRushAd},
        {"RushCntReset", "RushCntReset", [] { Player().rushCnt = Utils::GetRushMaxCnt(); }},
        {"Dungeon_Clear_All_Lock", "Dungeon_Cheat", With(SetDungeonsCleared, 0)},
        {"Dungeon_Clear_All", "Dungeon_Cheat", With(SetDungeonsCleared, 15)},
        {"Dungeon_Clear_ONE", "Dungeon_Cheat", ClearOneDifficulty},
        {"ScrollDungeonUp", "Dungeon_Cheat", With(MoveScrollDungeon, +1)},
        {"ScrollDungeonDown", "Dungeon_Cheat", With(MoveScrollDungeon, -1)},
        {"OpenDungeonPreset", "temp", Opens(PopupType::DungeonPreset)},
        {"MissionCheat", "MISSION", ClaimMission},
        {"MissionStepDown", "MISSION", ClaimFirstMissionAgain},
        {"SkipMissions", "MISSION", SkipMissions},
        {"AddRebirths10", "MISSION", [] { Player().gamePlayData.returningCount += 10; }},
        {"Quest1C", "Quest", With(CountForQuests, 1)},
        {"Quest10C", "Quest", With(CountForQuests, 10)},
        {"Quest100C", "Quest", With(CountForQuests, 100)},
        {"OpenQuestPopup", "Quest", Opens(PopupType::Quest)},
        {"Offline1Hour", "Offline", With(BeAway, 1)},
        {"Offline8Hour", "Offline", With(BeAway, 8)},
        {"DailyReward", "DailyReward", MakeDailyRewardDue},
        {"OpenNoviceGuidePopup", "NOVICE GUIDE POPUP", Opens(PopupType::NoviceGuide)},
        {"BOW_EQ_TUTORIAL_23", "TUTORIAL", Starts(23)},
        {"EQ_GRADE_TUTORIAL_14", "TUTORIAL", StartGradeTutorial},
        {"RESET_14", "TUTORIAL", With(PlayerDataManager::RemoveDialogueHistory, Dialogue::kGradeUp)},
        {"Tutorial29", "TutorialNew", Starts(29)},
        {"Tutorial28", "TutorialNew", StartCageTutorial},
        {"Tutorial20", "TutorialNew", Starts(20)},
        {"Tutorial999", "", Starts(27)},
        {"TutorialClover54", "Temp", Starts(54)},
        {"Tutorial53", "Temp", Starts(53)},
        {"skipTutorial", "skipTutorial", SkipTutorial},
        {"skipTutorialReset", "skipTutorial", [] { Config().SkipCheatResetValue(); }},
    };
    // Steps that need nothing but their dialogue. Step 28 is not among them because its row gives
    // a cage first, and 20, 29, 53 and 54 already have rows above.
    for (const int step : {21, 22, 23, 24, 25, 26, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 56})
        entries.push_back({"Tutorial" + std::to_string(step), "", Starts(step)});
    return entries;
}

}  // namespace Debug
