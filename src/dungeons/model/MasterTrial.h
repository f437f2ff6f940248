// The master dungeon's rules: a ladder of levels for each weapon class, and the presets that a run is fought in.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "data/spec/WeaponClass.h"

struct TitleSpecData;

namespace MasterTrial {

// ---- A ladder. Its levels count from 1.
int UnlockStage();
bool IsUnlocked();
int NextLevel(eWeaponClass weapon);  // the last one, once all are cleared
bool IsAllclear(eWeaponClass weapon);
bool IsPrsetReady(eWeaponClass weapon);
int GetPlayerMeanSkillLevel(eWeaponClass weapon);

// ---- A run
bool Choose(eWeaponClass weapon);  // its next level, for `GameSession`; alerts when that cannot be entered
eWeaponClass Weapon();
int Phase();                              // 1 to 3, by the level
int OptionOfPhase(std::string_view key);  // `key` is without its ending "_LEVEL_1"
float TimerStart();                       // below 0: a card set gives more time
void ReportClear();
// Pays a clear: with the title, and with the next level of its ladder. Answers what tells the player.
std::function<void()> PayTitle(const TitleSpecData& title);

void PutOnPresets();  // and keeps in mind what the hero wore
void RestorePresets();

}  // namespace MasterTrial
