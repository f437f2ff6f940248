#include "ui/frame/FreeMoment.h"

#include <algorithm>
#include <map>

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "data/BatterySaver.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/canvas/Input.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/BgChangeUiFx.h"
#include "stage/loop/WaveDungeon.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/LeftSideButtonTabs.h"
#include "ui/frame/Navigator.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"

// ---- Who waits (x) for what

static constexpr bool x = true, _ = false;

// clang-format off
constexpr Speaker
//                         window    dialogue  band      gauge     land      boss      noFight   dungeon   away
//                              reward    lesson    answer    pickups   balloon   dark      flight    saver     touch
    Speaker::Offer        {x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x},
    Speaker::Advice       {x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   x,   _},
    Speaker::Reward       {x,   x,   x,   _,   _,   x,   x,   x,   _,   _,   _,   _,   _,   x,   x,   x,   _,   _},
    Speaker::CardSet      {_,   x,   x,   x,   _,   x,   x,   x,   _,   _,   _,   _,   _,   x,   x,   x,   _,   _},
    Speaker::LevelUp      {x,   x,   x,   x,   x,   _,   _,   x,   _,   _,   x,   _,   _,   x,   _,   x,   _,   _},
    Speaker::Keys         {x,   x,   x,   x,   x,   _,   _,   x,   x,   _,   x,   _,   _,   x,   x,   x,   _,   _},
    Speaker::Mission      {_,   _,   x,   x,   x,   x,   x,   x,   x,   x,   x,   _,   _,   x,   x,   x,   _,   _},
    Speaker::Points       {_,   x,   x,   x,   _,   _,   _,   _,   x,   _,   _,   _,   x,   x,   x,   x,   _,   _},
    Speaker::Land         {x,   x,   x,   x,   _,   _,   x,   _,   _,   x,   x,   _,   _,   _,   x,   x,   _,   _},
    Speaker::Hero         {x,   x,   x,   x,   x,   x,   _,   _,   x,   x,   _,   _,   _,   x,   x,   x,   _,   _},
    Speaker::Lesson       {x,   x,   _,   _,   x,   x,   x,   _,   x,   x,   x,   x,   x,   x,   x,   x,   _,   _},
    Speaker::RushLesson   {x,   x,   _,   _,   x,   x,   x,   x,   x,   x,   x,   x,   _,   _,   x,   x,   _,   _},
    Speaker::GuidedLesson {x,   x,   _,   _,   _,   _,   _,   _,   _,   _,   _,   x,   _,   x,   x,   x,   _,   _},
    Speaker::UrgentLesson {_,   x,   _,   _,   _,   _,   _,   _,   _,   _,   _,   x,   _,   x,   x,   x,   _,   _};
// clang-format on

// ---- What a player can be busy with

static const ZTGame* Stage() { return ZTGame::ins.Get(); }  // null: none runs

// Who leaps from boss to boss has no free moment but the one in which he has walked in.
static bool HasWalkedIn() { return Stage() && Stage()->HasWalkedIn(); }

static bool IsBetweenStages() {
    return Stage() && !Stage()->_isPlaying && !HasWalkedIn() && !PopupManager::IsAnyOpened();
}

static bool HearsHero() {
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return hero && hero->IsTelling() && !PopupManager::IsAnyOpened();
}

static bool IsAway() {
    return Navigator::IsPointing() || LeftSideButtonTabs::IsShown() ||
           Input::IdleSeconds() >= TutorialManager::kAttentionSeconds;
}

bool Busy::AtWindow() { return PopupManager::IsAnyOpened() || OutsideScreen::IsAnyShown(); }

bool Busy::GetsReward() {
    const bool anyWindow = PopupManager::IsAnyOpened();  // the band of a level-up is none
    return anyWindow &&
           (PopupManager::IsOpened(PopupType::PopupReward) || PopupManager::IsOpened(PopupType::OfflineProgress));
}

// Behind a window nobody watches the field.
bool Busy::FightsBoss() { return WaveDungeon::ins && WaveDungeon::ins->FightsBoss() && !PopupManager::IsAnyOpened(); }

bool Busy::IsFlying() { return (Stage() && Stage()->IsFlying()) || ActionArcadeSystem::IsInputLocked(); }

bool Busy::IsOffTheLadder() { return Stage() && (Stage()->_stageType != eStageType::Wave || Stage()->_isCoroutine); }

static constexpr struct {
    bool Speaker::*matters;
    bool (*holds)();
} kStates[] = {
    {&Speaker::window, Busy::AtWindow},
    {&Speaker::reward, Busy::GetsReward},
    {&Speaker::dialogue, TutorialManager::IsSpeaking},
    {&Speaker::lesson, TutorialManager::IsWaiting},
    {&Speaker::band, GameUIManager::IsTellingAboveTheTabs},
    {&Speaker::answer, GameUIManager::IsAnswering},
    {&Speaker::gauge, [] { return GameUIManager::IsCountingPoints(); }},
    {&Speaker::pickups, GameUIManager::ArePickupsFlying},
    {&Speaker::land, BgChangeUiFx::IsShown},
    {&Speaker::balloon, HearsHero},
    {&Speaker::boss, Busy::FightsBoss},
    {&Speaker::dark, [] { return Stage() && Stage()->IsFaded(); }},
    {&Speaker::noFight, IsBetweenStages},
    {&Speaker::flight, Busy::IsFlying},
    {&Speaker::dungeon, Busy::IsOffTheLadder},
    {&Speaker::saver, [] { return BatterySaver::safeMode; }},
    {&Speaker::away, IsAway},
    {&Speaker::touch, [] { return Input::IdleSeconds() < 2; }},
};
static_assert(std::size(kStates) == sizeof(Speaker));

bool Speaker::MaySpeak() const {
    return std::ranges::none_of(kStates, [this](const auto& state) { return this->*state.matters && state.holds(); });
}

// ---- Waiting

// The dark between two stages counts as calm, and so does a touch of the field. The lessons and rewards of a new stage
// have come first by then.
bool FreeMoment::Over() {
    constexpr double kBetweenStages = 0.3;
    Speaker evenInTheDark = speaker;
    evenInTheDark.dark = evenInTheDark.noFight = evenInTheDark.touch = false;
    calm = evenInTheDark.MaySpeak() ? calm + Clock::realFrame : 0;
    return calm >= (HasWalkedIn() ? std::min(seconds, kBetweenStages) : seconds) && speaker.MaySpeak();
}

// Free for a second, or just before a fight: what belongs to the moment, as a reward, a lesson or the name of a land,
// has come by then.
static Routine SpeakWhenCalm(PopupManager*, void (*speak)(), Speaker speaker) {
    co_await FreeMoment(speaker, 1);
    speak();
    if (!PopupManager::IsAnyOpened()) co_return;
    Input::IgnorePresses();
    PopupManager::SparePresses(1.5);  // the player was about to touch something else
}

void WhenCalm(void (*speak)(), const Speaker& speaker) {
    static std::map<void (*)(), Routine> waiting;
    if (!PopupManager::Instance || waiting[speak]) return;
    waiting[speak] = SpeakWhenCalm(PopupManager::Instance.Get(), speak, speaker);
}
