/*
 * Works off the guide missions by tapping where the navigator points. Follow claims a finished
 * mission or passes on to TryTheRoute, which starts the route, lets FollowHand walk it and then
 * taps its last control for as long as that counts. The AsksFor questions read the same running
 * mission, and the other chores use them to keep off what the guide wants done by touch.
 */
#include "Guide.h"

#include "Hands.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/base/Clock.h"
#include "progression/model/MissionSystem.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/Navigation.h"

namespace {

constexpr double kBetweenTries = 10;

const Mission& Current() { return PlayerDataManager::GetCurrentMission(); }

void RepeatWhileItCounts(const Ref<Node>& control) {
    // Starting at -1 lets the first tap through at a value of 0. If the value then goes 0, 1, 1,
    // the second tap brought nothing and the loop ends. The control is tested on each turn, as a
    // tap may remove it.
    for (int32_t before = -1; control && !Current().IsCompleted && Current().GetCurrentValue() > before;) {
        before = Current().GetCurrentValue();
        Hands::Tap(*control.Get());
    }
}

}  // namespace

Ref<Node> Guide::FollowHand() {
    Ref<Node> last;
    // The pointer gets 0.3 seconds to appear at the next control; if it does not, the route is
    // over.
    while (Hands::WaitUntil([] { return bool(Navigator::ins->Current); }, 0.3)) {
        last = Navigator::ins->Current->node;
        if (!Hands::WaitUntil([&] { return Hands::Tap(*last.Get()); }, 1)) break;
        // A hand that still points at the control just tapped has no further step, and following
        // it would never end.
        if (Navigator::ins->Current && Navigator::ins->Current->node == last.Get()) break;
    }
    Navigator::ins->StopNavigate();
    return last;
}

bool Guide::IsRunning() { return MissionSystem::CurrentRow() != nullptr; }

bool Guide::AsksFor(Objective objective) {
    return IsRunning() && ObjectiveOf(*MissionSystem::CurrentRow()) == objective && !Current().IsCompleted;
}

bool Guide::AsksFor(eDungeon dungeon) {
    // Indexed by the dungeon's own value, so value 2 is "6" in the missions. A value above 3 makes
    // at() throw, though it is reached only while a dungeon mission runs.
    constexpr std::array kNumbersInMissions{"1", "2", "6", "4"};
    return AsksFor(Objective::complete_dungeon) &&
           MissionSystem::CurrentRow()->object_param_1 == kNumbersInMissions.at(size_t(dungeon));
}

void Guide::SwitchOnAutoPlay() {
    if (CvsInGame::_auto) return;
    if (PlayerDataManager::GetBestStage() >= SpecDataManager::GetStageOption("AUTO_SKILL_UNLOCK_STAGE"))
        Hands::Tap(*NavigationHelper::Find("main_auto_play")->node);
}

void Guide::Follow() {
    if (!IsRunning()) return;
    if (Current().IsCompleted) {
        Hands::Tap("missionUI/buttonReward");
        // The next mission need not sit out the pause that the last route left behind.
        nextTry = 0;
        return;
    }
    // The route to a dungeon ends before its door. Whether to go in is decided with the other runs.
    if (!AsksFor(Objective::complete_dungeon)) TryTheRoute();
}

void Guide::TryTheRoute() {
    if (Clock::real < nextTry) return;
    // Set before the walk, so a route that leads nowhere is also held back, for ten seconds from
    // its start.
    nextTry = Clock::real + kBetweenTries;
    if (!GetNavigateionKeyList(*MissionSystem::CurrentRow()).empty() && Hands::Tap("missionUI/navigateButton"))
        RepeatWhileItCounts(FollowHand());
}
