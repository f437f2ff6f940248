// Crosses whatever takes time with whatever interrupts it: docs/tests.md, "The crossing".
#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

// Something that a player begins with a touch, and that takes time, pays or gives.
struct Action {
    std::string name;
    std::string lead;  // script lines from the stage to the touch
    std::string touch;
    std::string then = "";     // further touches that lead on; until the last of them it need not take place
    double seconds = 4;        // after which all is over
    bool leavesTrace = true;   // in the record
    bool mayBreakOff = false;  // a kill leaves a part: an entry is spent, some quests are claimed, a lesson has begun
};

// By the part of the game that they belong to. Each part is a test of its own.
extern const std::map<std::string, std::vector<Action>> kActions;

// What one phone goes through from the touch on. Beside the script's own commands, and those of AddCommands, its lines
// know these.
inline const std::string kKill = "kill";    // the game; then it is started again
inline const std::string kAgain = "again";  // the action's touch
inline const std::string kLeave = "leave";  // all windows and dungeons, for the stage

struct Course {
    std::string name;
    std::string before = "";  // lines that are played before the touch
    std::string script = "";
    std::string interruption = "";  // lines that break in at this moment after the touch. Then touches may fail
    double moment = 0;
    bool fightsOn = true;  // at the end, under the eyes of the onlooker
};

// In the folder lies `phone`, whose record they all begin with. Each course leaves a folder of its name with the
// records `before` and `after`, or a `failure`; one that meets them all stands beside the phone.
void PlayCourses(const Action& action, const std::vector<Course>& courses, uint64_t dice,
                 const std::filesystem::path& folder);

// Makes that phone.
void MakePhone(const std::filesystem::path& folder);
