// The game with a few more script commands, which let the bot play it: docs/content.md.
#include "Bot.h"
#include "Hands.h"
#include "Recorder.h"
#include "app/Application.h"
#include "engine/base/Text.h"
#include "engine/script/Script.h"

static double Number(std::string_view text) {
    double number = 0;
    Parse(text, number);
    return number;
}

// "no-relics", "hasty", "Staff"
static void TakeUp(Habits& habits, std::string_view word) {
    static const std::map<std::string_view, bool Habits::*> kSwitches = {
        {"training", &Habits::training}, {"relics", &Habits::relics}, {"skills", &Habits::skills},
        {"armour", &Habits::armour},     {"draws", &Habits::draws},   {"hasty", &Habits::hasty},
        {"clovers", &Habits::clovers}};
    constexpr std::string_view kNo = "no-";
    const bool wanted = !word.starts_with(kNo);
    if (const auto found = kSwitches.find(wanted ? word : word.substr(kNo.size())); found != kSwitches.end())
        habits.*found->second = wanted;
    else habits.secondWeapon = ValueNamed<eWeaponClass>(word);
}

int main(int count, char** words) {
    Bot bot;
    Script::Add("habit", [&](std::string_view word) { TakeUp(bot.habits, word); });
    Script::Add("frames", [](std::string_view perSecond) { Hands::frameSeconds = 1 / Number(perSecond); });
    Script::Add("play", [&](std::string_view seconds) { bot.Play(Number(seconds)); });
    Script::Add("pack", [&](std::string_view secondsAway) { bot.PrepareToLeave(Number(secondsAway)); });
    Script::Add("listen", Recorder::Start);
    Script::Add("state", [](std::string_view) { Diary::NoteState(); });
    return Application::Run({words + 1, words + count});
}
