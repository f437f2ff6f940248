// The game with a few more script commands, which let the bot play it: docs/content.md.
#include <filesystem>
#include <iostream>

#include "Bot.h"
#include "EvenHands.h"
#include "Hands.h"
#include "Recorder.h"
#include "Trials.h"
#include "app/Application.h"
#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Text.h"
#include "engine/io/Storage.h"
#include "engine/platform/Loop.h"
#include "engine/script/Script.h"

// Starts from 0, which remains if Parse sets nothing.
static double Number(std::string_view text) {
    double number = 0;
    Parse(text, number);
    return number;
}

// "no-relics", "hasty", "Staff"
static void TakeUp(Habits& habits, std::string_view word) {
    static const std::map<std::string_view, bool Habits::*> kSwitches = {
        {"training", &Habits::training}, {"relics", &Habits::relics},    {"skills", &Habits::skills},
        {"armour", &Habits::armour},     {"draws", &Habits::draws},      {"hasty", &Habits::hasty},
        {"clovers", &Habits::clovers},   {"newcomer", &Habits::newcomer}};
    constexpr std::string_view kNo = "no-";
    const bool wanted = !word.starts_with(kNo);
    // The prefix is cut off before the search, so "no-relics" finds "relics" and sets it to false.
    // A word that is no switch is read as the class of the second weapon.
    if (const auto found = kSwitches.find(wanted ? word : word.substr(kNo.size())); found != kSwitches.end())
        habits.*found->second = wanted;
    else habits.secondWeapon = ValueNamed<eWeaponClass>(word);
}

// A copy of the phone as it is now, beside it, for `scripts/balance`.
static void KeepPhone(std::string_view) {
    // Saved first, so that the files copied below hold the present state and not that of the last
    // save.
    PlayerDataManager::Save();
    const std::filesystem::path phone = Files::Root();
    const std::string name = Format("stage-{0}", PlayerDataManager::GetBestStage());
    // The copy goes into a folder beside the original, such as stage-120. A second copy at the
    // same best stage writes over the first one's files.
    std::filesystem::copy(phone, phone.parent_path() / name,
                          std::filesystem::copy_options::recursive | std::filesystem::copy_options::overwrite_existing);
}

// The system ends a game that was left, and tells it nothing.
static void BeKilled(std::string_view) {
    Loop::Pause();
    for (const std::string& fault : Faults::logged) std::cerr << fault << std::endl;
    // _Exit runs no destructors and no exit handlers, so nothing more is saved on the way out. The
    // status is 1 if any fault was logged.
    std::_Exit(Faults::logged.empty() ? 0 : 1);
}

// "Bow+Staff 2"
static void Arm(std::string_view text) {
    // The example gives the two classes and the number 2. Both words are needed, as at() throws
    // without the second.
    const auto words = Split(text, ' ');
    std::vector<eWeaponClass> weapons;
    for (const std::string_view name : Split(words.at(0), '+')) weapons.push_back(ValueNamed<eWeaponClass>(name));
    EvenHands::Arm(weapons, int(Number(words.at(1))));
}

// "100 3600", or "100 3600 unbeaten"
static void ClimbEvenly(std::string_view text) {
    const auto words = Split(text, ' ');
    // A third word counts by being there, whatever it says.
    EvenHands::Climb(uint64_t(Number(words.at(0))), Number(words.at(1)), words.size() > 2);
}

int main(int count, char** words) {
    // The commands below hold references to the bot, so it must live until Application::Run
    // returns.
    Bot bot;
    Script::Add("habit", [&](std::string_view word) { TakeUp(bot.habits, word); });
    // "30" makes each frame a thirtieth of a second long, for every later wait and tap.
    Script::Add("frames", [](std::string_view perSecond) { Hands::frameSeconds = 1 / Number(perSecond); });
    Script::Add("play", [&](std::string_view seconds) { bot.Play(Number(seconds)); });
    Script::Add("pack", [&](std::string_view secondsAway) { bot.PrepareToLeave(Number(secondsAway)); });
    Script::Add("listen", Recorder::Start);
    Script::Add("killed", BeKilled);
    Script::Add("state", [](std::string_view) { Diary::NoteState(); });
    Script::Add("keep", KeepPhone);
    Script::Add("arm", Arm);
    Script::Add("climb", ClimbEvenly);
    Script::Add("trials", [](std::string_view) { Trials::Run(); });
    // The program's own name is left out of the words. The commands have to be added before this
    // call, which runs the game.
    return Application::Run({words + 1, words + count});
}
