/*
 * Plays ladders of fights with the real game and prints a line for each. The Try functions set up
 * a level in the player's own records and give Ascent two callbacks, one to enter the fight and
 * one to ask whether it is won. Ascent waits for the fight, times it, prints the result and says
 * whether to go on. The records are overwritten on the way, so the player is not afterwards what
 * he was before.
 */
#include "Trials.h"

#include <cmath>
#include <iostream>

#include "Guide.h"
#include "Hands.h"
#include "battle/field/ZTEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "data/spec/WaveSpecs.h"
#include "dungeons/master/MasterDungeon.h"
#include "dungeons/model/DungeonEntry.h"
#include "dungeons/model/DungeonRecords.h"
#include "dungeons/model/MasterTrial.h"
#include "engine/base/Clock.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/HeroStatSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/Navigation.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

// The fights of one ladder.
class Ascent {
public:
    Ascent(std::string_view ladderName, eStageType stageType) : name(ladderName), type(stageType) {}

    // `enter` leads there, and `hasWon` is asked until the fight is over. False: the ladder is too steep from here on.
    bool Try(int level, uint64_t advised, const std::function<void()>& enter, const std::function<bool()>& hasWon) {
        constexpr double kLongest = 240, kBetweenTaps = 0.1;
        // The hero must be back in the waves before his power is read and the next fight is
        // entered.
        AwaitFight(eStageType::Wave);
        const int64_t power = HeroStatSystem::Instance->GetHeroForce();
        enter();
        Hands::Wait(0.5);
        AwaitFight(type);
        Guide::SwitchOnAutoPlay();
        // The result is measured in game time, but the patience is in real time, so that a fight
        // whose game clock stands still ends too.
        const double begun = Clock::game, latest = Clock::real + kLongest;
        bool won = false;
        // The win is asked first, so that one which also ends the fight is not taken for a loss.
        const auto isOver = [&] { return (won = hasWon()) || !IsFighting(type); };
        // Each turn lasts up to a tenth of a second. Turns 0 to 3 tap skills 1 to 4, and turn 4
        // starts again with 1.
        for (int turn = 0; !Hands::WaitUntil(isOver, kBetweenTaps) && Clock::real < latest; turn++)
            if (type == eStageType::Master) TapSkill(turn % 4 + 1);  // nothing casts by itself there
        const double seconds = Clock::game - begun;
        Hands::Wait(2);
        // Asked again after the pause, since a win may be entered only once the fight has closed.
        won = won || hasWon();
        std::cout << "trial " << name << " level=" << level << " power=" << power << " advised=" << advised
                  << " won=" << won << " tenths=" << std::lround(10 * seconds) << std::endl;
        // Only losses in a row count: lost, won, lost goes on, while lost, lost ends the ladder.
        losses = won ? 0 : losses + 1;
        return losses < 2;
    }

private:
    static void TapSkill(int number) { Hands::Tap(*NavigationHelper::Find(Format("joystick_{0}", number))->node); }

    static bool IsFighting(eStageType type) {
        return ZTGame::ins && ZTGame::ins->_isPlaying && ZTGame::ins->_stageType == type;
    }

    static void AwaitFight(eStageType type) {
        // Up to sixty tries of a second each. A window may be what holds the fight up, so one is
        // dismissed after each try that fails.
        for (int seconds = 0; seconds < 60; seconds++) {
            if (Hands::WaitUntil([=] { return IsFighting(type); }, 1)) return;
            if (PopupManager::IsAnyOpened()) Hands::DismissTopWindow();
        }
        throw std::runtime_error("no fight begins");
    }

    std::string name;
    eStageType type;
    int losses = 0;
};

void TakeInHand(eWeaponClass weaponClass) {
    if (ZTEntity::GetHeroEntity()->_weaponType == weaponClass) return;
    // Cleared first, so that a swap made shortly before does not hold this one up.
    CvsInGame::ins->_swapCoolTime = 0;
    CvsInGame::OnClickChangeWeapon(true);
}

// A dungeon's entry lets automatic play change the weapon at once, so the other one than his `hand` fights first.
void TryDungeon(eDungeon dungeon, std::string_view name, int hand) {
    // An empty hand has no ladder.
    const auto weapon = hand == 1 ? Player::Weapon1() : Player::Weapon2();
    if (!weapon) return;
    const eStageType type = Dungeons::GetStageType(dungeon);
    Ascent ascent(Format("{0}{1}", name, hand), type);
    for (int level = 0; level < Dungeons::GetDungeonMaxLevel(dungeon); level++) {
        const auto enter = [&] {
            // The record is set to just below the level to be fought. For index 2 it becomes 2, a
            // win shows as more than 2, and the line is printed as level 3.
            Player::SetClearDiff(int(dungeon), level);
            ZTGame::ins->_diff = level;
            TakeInHand(weapon->weaponClass);
            ZTGame::ins->EnterStage(type, false);
        };
        const auto hasWon = [&] { return Player::GetClearDiff(int(dungeon)) > level; };
        if (!ascent.Try(level + 1, Dungeons::GetNeededForce(dungeon, level), enter, hasWon)) return;
    }
}

// With the pets and the cards that he has now.
void TryMaster(eWeaponClass weaponClass) {
    const int preset = Equipment::DungeonPresetOf(weaponClass);
    // The master's fight uses the preset of its weapon class, so what the hero now wears and keeps
    // is copied there before the first floor.
    Player::GetPreset(preset)->equippedItemUIDs[0] = Equipment::WornWeapon(weaponClass)->uid;
    Player::GetPetPreset(preset)->equippedPetUIDs = Player::GetCurrentPetPreset()->equippedPetUIDs;
    *Player::GetMonsterCardPreset(preset) = *Player::GetCurrentMonsterCardPreset();
    // A reference into the player's record, not a copy: the fight's own entry of a win shows
    // through it, and hasWon reads just that.
    int32_t& cleared = Player::GetMasterDungeonDataSet().GetDungeonDataByWeaponClass(int(weaponClass)).clearedLevel;
    Ascent ascent(Format("master{0}", int(weaponClass)), eStageType::Master);
    for (cleared = 0; cleared < MasterDungeonData::kLevels;) {
        const int level = cleared + 1;
        const auto* title = SpecDataManager::GetTitleSpecDataByWeaponAndLevel(int(weaponClass), level);
        const auto enter = [&] {
            MasterTrial::Choose(weaponClass);
            MasterDungeon::OnEnterMasterDungeon();
            // Floors count from 1 in the record but from 0 here.
            ZTGame::ins->_diff = level - 1;
            ZTGame::ins->EnterStage(eStageType::Master, false);
        };
        if (!ascent.Try(level, uint64_t(title->recommended_hero_power), enter, [&] { return cleared >= level; }))
            return;
        // A lost floor is marked as cleared too. Otherwise the loop would try the same floor again
        // instead of the next.
        cleared = level;
    }
}

void TryGuardians() {
    Ascent ascent("guardian", eStageType::Wave);
    for (const WaveRewardSpecData& guardian : SpecDataManager::GetWaveRewardSpecDatas()) {
        const auto stage = uint64_t(guardian.wave);
        const auto enter = [&] {
            Player::SetStageCheat(stage);
            ZTGame::ins->RestartStage();
        };
        // A guardian is beaten once the best stage lies beyond his own, so SetStageCheat has to
        // put the hero there before each fight.
        if (!ascent.Try(int(stage), uint64_t(guardian.power), enter, [&] { return Player::GetBestStage() > stage; }))
            return;
    }
}

}  // namespace

void Trials::Run() {
    for (const int hand : {1, 2}) {
        TryDungeon(eDungeon::Stone, "gem", hand);
        TryDungeon(eDungeon::Equipment, "equipment", hand);
    }
    // These are the weapons worn by now, and an empty hand is skipped.
    for (const auto& weapon : {Player::Weapon1(), Player::Weapon2()})
        if (weapon) TryMaster(weapon->weaponClass);
    TryGuardians();
}
