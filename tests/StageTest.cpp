/*
 * Runs the Game scene against a test server and steers its battles by running frames until a
 * condition holds. A test shapes the record through Saved before it boots, since the game then
 * loads it. BootAt also disarms the hero and gives him enormous health, so that the test decides
 * when a monster falls.
 */
#include "StageTest.h"

#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/Timer.h"
#include "data/BuildVersion.h"
#include "engine/scene/Resources.h"
#include "net/protocol/NetworkManager.h"
#include "progression/model/TutorialSwitch.h"
#include "rules/HeroStatSystem.h"
#include "stage/host/ActionArcadeSystem.h"

StageTest::StageTest() {
    TestTables::Load();
    Timer::Start(Utils::ConvertFromUnixTimestamp(kStartDate));
    TutorialSwitch::Set(false);
    Make<NetworkManager>();
    server.SignIn();
}

KZ::PlayerData& StageTest::Saved() {
    // The record is made once; later calls return the same one, so changes made through them add
    // up.
    if (Player::serverPlayerData) return *Player::serverPlayerData;
    Player::CreateNewPlayerData();
    Record().isValid = true;
    Record().lastVersion = BuildVersion::BUNDLE_VERSION();
    Record().profile.SetPrivacyAgreement();
    Record().DynamicSeasonEvent.UpdateDynamicSpecData();
    Record().DynamicSeasonEvent.IsShowAlert = true;  // or the festival's announcement would cover the HUD
    Record().ConvertObscured();
    // Hands the new record to the server's side and leaves the game without one, so that it has to
    // load it.
    return *(Player::serverPlayerData = std::exchange(Player::playerData, nullptr));
}

void StageTest::ShowScene() { Resources::Build("scenes/Game", root)->SetActive(true); }

void StageTest::Boot() {
    Saved();
    ShowScene();
    RunUntil([] { return ActionArcadeSystem::Initialized; });
    Run(0.25);
    // Discards the paths gathered during the start, so that a test sees those that follow.
    server.TakePaths();
}

void StageTest::BootAt(uint64_t stage, uint64_t best) {
    Saved()._stageObscured = stage;
    // The best stage never lies below the current one: stage 30 with a best of 10 stores 30 for
    // both.
    Saved()._bestStageObscured = Saved()._nowBestStageObscured = std::max(stage, best);
    Boot();
    Disarm();
    RunUntil([] { return Game()._isPlaying; });
}

HeroEntity& StageTest::Hero() { return *ZTEntity::GetHeroEntity(); }

std::vector<Entity*> StageTest::Monsters() { return ZTEntity::ins->GetTargetsInRange({}, 1000); }

void StageTest::AddToHero(const Stat& stat) {
    // Added to what is there, so several calls add up; the update below then renews the cached
    // value.
    HeroStatSystem::Instance->DebugStat += stat;
    HeroStatSystem::Instance->UpdateCachedValue(true);
}

void StageTest::Disarm() {
    const Stat& stat = HeroStatSystem::Instance->CachedValue;
    // Cancels the attack in the cached value: 120 is met with -120.
    AddToHero({.attack_damage = -stat.attack_damage, .hp = 1'000'000'000});
}

void StageTest::Kill(Entity& unit) {
    // The hero needs a monster as the attacker, so frames may pass until one appears. Damage is a
    // hundred times the full health: 50 health takes a hit of 5000.
    HitInfo hit{._entity = unit.IsHero() ? &AwaitMonster() : &Hero(), ._damage = unit.GetMaxHp() * 100};
    unit.BeHit(hit);
    ASSERT_TRUE(unit.IsDeath());
}

void StageTest::AwaitNextStage() {
    // The current stage has to stop first, or the second wait would return at once, still seeing
    // the old one played.
    RunUntil([] { return !Game()._isPlaying; }, 40);
    RunUntil([] { return Game()._isPlaying; });
}

Entity& StageTest::AwaitMonster() {
    RunUntil([] { return !Monsters().empty(); });
    return *Monsters().front();
}

void StageTest::WinStage() {
    while (Game()._isPlaying) {
        RunUntil([] { return !Monsters().empty() || !Game()._isPlaying; });  // a dungeon also ends by its clock
        // Asked again, because the wait may have ended with the stage instead of a monster, and
        // the list may then be empty.
        if (Game()._isPlaying) Kill(*Monsters().front());
    }
}
