// What promises to lead somewhere does: the missions' hand, the quests' Go buttons and the novice's shortcuts, in the
// real game on the shipped content.
#include "FirstLaunch.h"
#include "GameTest.h"
#include "battle/field/ZTEntity.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/scene/Resources.h"
#include "engine/script/Probe.h"
#include "events/model/SeasonRecords.h"
#include "progression/model/MissionObjective.h"
#include "progression/model/MissionSystem.h"
#include "progression/model/QuestSystem.h"
#include "rules/Rewards.h"
#include "server/LocalServer.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

// Brings the game from the title scene to a far stage by script, then leaves a screen free of
// windows. The tests start from there and close what they opened, since a window left behind could
// cover the controls of the next step.
class Guides : public GameTest {
protected:
    // With every tab open, and the fight standing still.
    Guides() {
        DebugOptions::Offer();
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
        Play(kFirstLaunch + "reach 1 10\nrun 1");
        Player::GetGamePlayData().returningCount = 1;
        Player::GetOption().reinforceOpened = true;
        Player::GetDynamicSeasonEventData().IsShowAlert = true;  // or the festival's announcement would cover the HUD
        Play(
            "debug CurrencyCheat\ndebug MaxLevelUp\ndebug StageUp1000\ndebug CurChangeValue 1e15\ndebug CurStat hp\n"
            "debug SetStat\ndebug CurStat attack_damage\ndebug SetStat\ndebug Heal\nreach 1002 120\nrun 3");
        ZTEntity::ins->enabled = false;
        CloseWindows();
        Run(10);  // announcements and offers come once the screen is free
        CloseWindows();
    }

    // Waits 2 seconds before the first look, as a window may still be on its way. After each
    // closing it looks again, since closing one can bring up the next.
    void CloseWindows() {
        for (Run(2); PopupManager::IsAnyOpened(); Run(0.5)) PopupManager::CloseAll();
    }
};

TEST_F(Guides, TheHandPointsAtEachStepOfEveryMissionsRoute) {
    for (int32_t step = 1; step <= SpecDataManager::LastMissionStep(); step++) {
        const MissionSpecData& row = *SpecDataManager::GetMissionSpecData(step);
        const std::vector<std::string> keys = GetNavigateionKeyList(row);
        // Comes before the check for an empty route, so that the item is there for later missions
        // even when this one has nothing to point at.
        if (row.reward_key_1 == "equipment") Utils::GiveEquipment(MissionSystem::RewardOf(row)->itemIdx, 1, "", "");
        if (keys.empty()) continue;
        Navigator::ins->StartNavigate(keys);
        for (const std::string& key : keys) {
            SCOPED_TRACE("mission " + std::to_string(step) + ", " + key);
            Run(1);
            const Ref<Navigation> target = Navigator::ins->Current;
            ASSERT_TRUE(target && target->node->Active());
            const auto spots = Probe::Spots();
            const auto spot = std::ranges::find_if(
                spots, [&](const auto& each) { return Probe::Holds(*target->node, each.control); });
            ASSERT_NE(spot, spots.end()) << "no finger reaches it";
            // Compares addresses, not texts, so a key that occurs twice in a route is still
            // pressed the first time. The last step is only pointed at: a route of three keys gets
            // two presses.
            if (&key != &keys.back()) Drag(spot->point, spot->point);  // a finger stays for a moment
        }
        Navigator::ins->StopNavigate();
        CloseWindows();
    }
}

TEST_F(Guides, EveryQuestsGoButtonLeadsOn) {
    Player::GetOption().questOpened = true;
    for (const eQuestGroup group : {eQuestGroup::Daily, eQuestGroup::Weekly})
        for (int nth = 1; const auto& quest : QuestSystem::Regular(group)) {
            SCOPED_TRACE(quest->Spec()->quest_type);
            Play("open Quest\nrun 1");
            if (group == eQuestGroup::Weekly) Play("tap tabWeekly\nrun 1");
            // The nth button belongs to the nth quest, so the window must list the quests in the
            // order of Regular. It is opened anew for each quest because the button closes it, and
            // nth starts at 1 again for the weekly ones.
            Tap("buttonNavigate", nth++);
            Run(0.6);
            EXPECT_FALSE(PopupManager::IsOpened(PopupType::Quest));
            // Something must follow: a window, a pointing hand or, for quests that count kills,
            // just the fight behind the closed window.
            EXPECT_TRUE(PopupManager::IsAnyOpened() || Navigator::ins->Current ||
                        quest->Spec()->quest_type.ends_with("kill_count"));
            Navigator::ins->StopNavigate();
            CloseWindows();
        }
}

TEST_F(Guides, TheNovicesShortcutsOpenTheirWindows) {
    using enum PopupType;
    for (const auto& [button, window] : {std::pair("returnGuideButton", Rebirth),
                                         {"reinforceGuideButton", Reinforce},
                                         {"skillGuideButton", Hero},
                                         {"shopGuideButton", Shop}}) {
        Play(std::string("open NoviceGuide\nrun 1\ntap ") + button + "\nrun 1");
        EXPECT_TRUE(PopupManager::IsOpened(window)) << button;
        CloseWindows();
    }
}

// Lessons wait until the windows are closed.
TEST_F(Guides, ALessonThatWaitsKeepsNoHelpClosed) {
    // A lesson is made due while the card window stays open. The last line waits for the guide, so
    // the test passes only if a tap on the help button still opens it.
    Play(
        "open MonsterCard\nrun 1\ntap tabInventory\nrun 1\ntutorial on\ndebug TutorialClover54\nrun 1\n"
        "tap guideInfoButton\nuntil guides 1");
}

}  // namespace
