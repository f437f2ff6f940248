/*
 * Builds the debug menu's stat commands, which write to a separate `DebugStat` layer on the hero.
 * The commands that alter it go through `ChangeStats`, which then renews the cached total and the
 * panel.
 */
#include "debug/DebugStatUI.h"
#include "debug/entries/Entries.h"
#include "rules/HeroStatSystem.h"

namespace Debug {
namespace {

void ShowOverlay(bool on) {
    if (DebugStatUI::Instance) DebugStatUI::Instance->SetActive(on);
}

void AddStat(HeroStatSystem& hero) {
    ShowOverlay(true);
    hero.DebugStat.AddValueByKey(values.CurStat, values.CurChangeValue);
}

// Adds what the game's own sources lack to the wanted value.
void SetStat(HeroStatSystem& hero) {
    ShowOverlay(true);
    // Cleared first, because the next line adds to what is there. With 100 wanted and 70 from
    // `Value()`, it adds 30.
    hero.DebugStat.SetValueByKey(values.CurStat, 0);
    hero.DebugStat.AddValueByKey(values.CurStat, values.CurChangeValue - hero.Value().GetValueByKey(values.CurStat));
}

void ResetStatChange(HeroStatSystem& hero) { hero.DebugStat = Stat::zero; }

void ChangeStats(void (*change)(HeroStatSystem&)) {
    // Without the panel no stat is touched.
    if (!DebugStatUI::Instance) return;
    change(*HeroStatSystem::Instance);
    HeroStatSystem::Instance->UpdateCachedValue(true);
    DebugStatUI::Instance->SettingAll();
}

}  // namespace

Entries StatEntries() {
    return {
        {"StatCheatOn", "StatCheat", With(ShowOverlay, true)},
        {"StatCheatOff", "StatCheat", With(ShowOverlay, false)},
        {"AddStat", "StatCheat", With(ChangeStats, AddStat)},
        {"SetStat", "StatCheat", With(ChangeStats, SetStat)},
        {"ResetStatChange", "StatCheat", With(ChangeStats, ResetStatChange)},
    };
}

}  // namespace Debug
