// The panels of the dungeon window.
#include "Windows.h"

namespace {

void OpenCard(const std::string& number) { Script::Run("open Dungeon\nrun 1\ntap cells " + number); }

const Views views{
    {"Dungeon_Gold", [] { OpenCard("1"); }, View::kAdvancedRecord},
    {"Dungeon_Stone", [] { OpenCard("2"); }, View::kAdvancedRecord},
    {"Dungeon_Scroll", [] { OpenCard("3"); }, View::kAdvancedRecord},
    {"Dungeon_Equipment", [] { OpenCard("4"); }, View::kAdvancedRecord},
};

}  // namespace
