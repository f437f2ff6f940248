/*
 * Holds the touches that the crossing interrupts, as plain data: nothing is played here. Each
 * action is a piece of script that leads from the stage to a window, the one touch that counts,
 * and what may have to follow it. The helper at the top writes the usual lead, so that a row names
 * only the window and the touches in it. Rows that need something to spend or to merge put debug
 * commands in front of that.
 */
#include <algorithm>

#include "Crossing.h"

namespace {

// Opens a window and makes some touches in it.
std::string In(const std::string& window, const std::string& touches) {
    // Turns a list of touches into script lines with a second's pause after each. In("Shop",
    // "tabSummon") gives "open Shop", "run 1", "tap tabSummon", "run 1". With empty touches the
    // window is only opened.
    std::string script = "open " + window + "\nrun 1\n";
    for (size_t at = 0; at < touches.size();) {
        // The last touch has no separator behind it; the search then gives the largest number, and
        // the minimum makes that the end of the text. Only a comma with a space divides, so "piece
        // 16" stays one touch with its argument.
        const size_t end = std::min(touches.find(", ", at), touches.size());
        script += "tap " + touches.substr(at, end - at) + "\nrun 1\n";
        // Steps over the comma and the space. After the last touch this lies beyond the end, which
        // stops the loop.
        at = end + 2;
    }
    return script;
}

// Goes into `then`, because the reward is not due before the advertisement has been closed.
const std::string kWatchAd = "run 6\ntap closeAd";
const std::string kCalm = "run 5\nleave\n";  // offers that have waited for a free moment come and go
// Ends with a line break, so that it can be repeated and followed by further lines; merging all
// cards uses it three times.
const std::string kSomeCards = "debug GetSomeSsOneStarCards\n";

}  // namespace

// The declaration in the header gives this constant its external linkage, so that include has to
// stay. The strings above must be defined first, as they are built in the order of the file. After
// the touch, a row may give what follows, the seconds, whether it leaves a trace, and whether it
// may break off, in that order; a row that sets a later one has to write out those before it. So a
// dungeon has "", 60, true, true: no further touch, a minute until all is over, a trace in the
// record, and perhaps a spent entry after a kill.
const std::map<std::string, std::vector<Action>> kActions = {
    {"Gear",
     {
         {"draw for gems", In("Shop", "tabSummon"), "tap eqDraw1/btnBuy", "", 8},
         {"draw for an advertisement", In("Shop", "tabSummon"), "tap eqDrawAd/btnBuy", kWatchAd, 8},
         {"merging all", "debug AllItem\ndebug AllItem\n" + In("Hero", "tabEquipment, helmet"),
          "tap autoUpgradeButton"},
         {"gear level", In("Hero", "tabEquipment, helmet, piece 16, levelupButton"), "tap buttonLevelUp"},
         {"Fate Dice", In("Hero", "tabEquipment, helmet, piece, transcendenceStatButton"), "tap rollButton"},
     }},
    {"Growth",
     {
         {"relic draw", "debug AllRemoveRelics\n" + In("Hero", "tabRelic"), "tap buttonDraw"},
         {"relic level", "debug AllRemoveRelics\ndebug AllRelics\n" + In("Hero", "tabRelic"), "tap levelUpButton"},
         {"training", In("Reinforce", ""), "tap goldButton"},
         {"skill level", In("Hero", "tabSkill, buttonReset, buttonPositive, skillSlots"), "tap buttonLevelUp"},
         {"skill reset", In("Hero", "tabSkill"), "tap buttonReset", "run 0.5\ntap buttonPositive"},
         {"mastery reset", In("Hero", "tabMastery, _goLevelUpBtn"), "tap buttonReset", "run 0.5\ntap buttonPositive"},
         {"costume", In("Hero", "tabSkin"), "tap btnEq"},
         {"clover", "debug CloverDataReset\n" + In("PopupClover", ""), "tap cells/button", kWatchAd, 8, false},
     }},
    {"Companions",
     {
         {"pet for gems", In("Shop", "tabSummon, pagePets, cage3"), "tap buyCage", "", 8},
         {"opening a cage", In("Pet", "cage, buttonStartPurify"), "tap skipButton", "", 8},
         {"expedition", In("Pet", "tabExpeditions, buttonStart, autoSelectButton"), "tap startQuestButton"},
         {"all expeditions", In("Pet", "tabExpeditions"), "tap buttonAllStart"},
         {"Finish now", In("Pet", "tabExpeditions, buttonAllStart, buttonAccelerate"), "tap buttonJewelReward", "", 8},
         {"card summon", In("MonsterCard", "tabSummon"), "tap summon", "", 10},
         {"merging all cards", kSomeCards + kSomeCards + kSomeCards + "leave\n" + In("MonsterCard", "tabInventory"),
          "tap autoUpgradeButton", "", 8},
     }},
    {"Shop",
     {
         {"gold for gems", In("Shop", "tabSupplies"), "tap goldPack/btnBuy", "run 0.5\ntap confirm"},
         {"keys for gems", In("Shop", "tabSupplies"), "tap goKeyCells/btnBuy", "run 0.5\ntap confirm"},
         {"relic stones for gems", In("Shop", "tabSupplies"), "tap relicStonePack/btnBuy", "run 0.5\ntap confirm"},
         {"gems for an advertisement", In("Shop", "tabGems"), "tap gemAd/btnBuy", kWatchAd, 8},
         {"gems for money", In("Shop", "tabGems"), "tap gem1/btnBuy", "run 0.5\ntap storeBuy"},
         {"step-up pack", In("Shop", "tabPacks"), "tap stepUp/btnBuy", "run 0.5\ntap storeBuy"},
         {"stage pass", In("StagePass", "buttonBuy"), "tap buttonBuy", "run 0.5\ntap storeBuy"},
     }},
    {"Fights",
     {
         {"gold dungeon", In("Dungeon", "cells 1"), "tap buttonStart", "", 60, true, true},
         {"gem dungeon", In("Dungeon", "cells 2"), "tap buttonStart", "", 60, true, true},
         {"scroll dungeon", In("Dungeon", "cells 3"), "tap buttonStart", "", 60, true, true},
         {"gear dungeon", In("Dungeon", "cells 4"), "tap buttonStart", "", 60, true, true},
         {"master dungeon", In("Dungeon", "classButtons, readyButton, piece, equipButton, close"), "tap enterButton",
          "", 60, true, true},
         {"rebirth", In("Rebirth", "buttonOk"), "tap buttonRebirth", "", 15},
         {"rush", "debug RushCntReset\ndebug StageDown1\n" + kCalm, "tap rushButton", "run 3.5\ntap goBtn", 15},
         {"guardian's reward", "nextstage\nrun 8", "nextstage", "", 8},
     }},
    {"Rewards",
     {
         {"idle reward", "away 36000\nrun 2", "tap normalRewardButton"},
         {"doubled idle reward", "away 36000\nrun 5", "tap adRewardButton", kWatchAd, 8},
         {"daily ladder", In("PopupDailyReward", ""), "tap _btnCollect"},
         {"mail", In("PopupInbox", ""), "tap buttonClaim"},
         {"coupon", In("PopupInbox", ""), "type codeInputField WELCOME\ntap buttonConsumeCoupon", "", 4, false},
         {"quest", "debug Quest100C\n" + In("Quest", ""), "tap buttonClaim"},
         {"all quests", "debug Quest100C\n" + In("Quest", ""), "tap _buttonAllClaim", "", 4, true, true},
         {"season pass", In("PopupSeasonPass", ""), "tap buttonAllClaim"},
         {"stage pass rewards", In("StagePass", ""), "tap buttonAllClaim"},
     }},
    {"Events",
     {
         {"board spin", "debug AddBiweeklyCurrency100\n" + In("BiweeklyEvent", ""), "tap buttonPick", "", 8},
         {"new board", In("BiweeklyEvent", "buttonReset"), "tap buttonResetAd", kWatchAd, 8},
         {"dice", "debug AddSeasonEventDice10\n" + In("SeasonEvent", ""), "tap buttonThrow", "", 12},
     }},
    {"Other",
     {
         {"nickname", In("Nickname", ""), "type inputField Ember\ntap buttonSetName", "", 4, false},
         {"weapon swap", "", "tap swapButton"},
         {"battery saver", In("Settings", ""), "tap buttonSafeMode", "", 4, false},
         {"shop lesson", "tutorial on", "debug Tutorial26", "", 4, true, true},
         {"clover lesson", "tutorial on", "debug TutorialClover54", "", 4, true, true},
     }},
};
