// The panels of the dungeon window.
#include "Windows.h"
#include "dungeons/screens/CellDungeonMaster.h"
#include "dungeons/screens/PopupDungeon.h"
#include "ui/stack/PopupManager.h"

namespace {

// Leads to the panels of the dungeon window by tapping the card with the given number.
void OpenCard(const std::string& number) { Script::Run("open Dungeon\nrun 1\ntap cells " + number); }

const Views views{
    {"Dungeon_Gold", [] { OpenCard("1"); }, View::kAdvancedRecord},
    {"Dungeon_Stone", [] { OpenCard("2"); }, View::kAdvancedRecord},
    {"Dungeon_Scroll", [] { OpenCard("3"); }, View::kAdvancedRecord},
    {"Dungeon_Equipment", [] { OpenCard("4"); }, View::kAdvancedRecord},
    {"Dungeon_Master",
     [] {
         Script::Run("open Dungeon\nrun 1");
         // This panel is filled directly instead of by a tap, so the window has to be open first:
         // the popup is dereferenced without a check.
         PopupManager::GetPopup<PopupDungeon>(PopupType::Dungeon)->MasterPanel().Initialize(eWeaponClass::Bow);
     },
     View::kAdvancedRecord},
};

}  // namespace
