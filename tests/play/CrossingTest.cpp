// Compares the record after each interruption with that of the same action left alone.
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <iostream>
#include <set>

#include "Crossing.h"
#include "core/NumberText.h"
#include "engine/base/Json.h"
#include "engine/io/Storage.h"

namespace {

using std::filesystem::path;

// What may have become of the action, always as a whole. The last: as if it had begun after the interruption.
enum Outcome { kUndone = 1, kDone = 2, kTwice = 4, kDoneLate = 8 };
constexpr std::pair<Outcome, const char*> kOutcomes[] = {
    {kUndone, "undone"}, {kDone, "done"}, {kTwice, "done twice"}, {kDoneLate, "done late"}};

struct Interruption {
    std::string name;
    std::string script;
    std::vector<double> moments;  // seconds after the touch; none: it is so from before the touch on
    int allowed = kDone;
    bool leavesTrace = false;                   // in the record
    std::vector<std::string_view> renews = {};  // places in the record: what was done right before may count or not
};

const Interruption kInterruptions[] = {
    {"killed", kKill, {0, 0.3, 1, 3}, kUndone | kDone},
    {"killed later", kKill, {16}, kDone},  // than the autosave
    {"killed in the background", "background\n" + kKill, {0.2, 1, 3}, kUndone | kDone},
    {"away for 5 s", "away 5", {0.2, 1, 3}},
    {"away for 200 s", "away 200", {0.2, 1, 3}, kDone, true},
    {"away for 10 h", "away 36000", {0.2, 3}, kDone | kDoneLate, true, {"/rushCnt"}},
    {"the lid closed for 10 h", "asleep 36000", {0.2, 3}, kDone | kDoneLate, true, {"/rushCnt"}},
    {"the back key", "back", {0.2, 1, 3}, kUndone | kDone},
    {"another window", "open Settings", {0.2, 1, 3}},
    {"a second press", kAgain, {0, 0.2, 1}, kDone | kTwice},
    {"a guardian", "nextstage", {0.2, 1}, kDone | kDoneLate, true},  // new stages make offers that follow purchases
    {"a level-up", "debug EXP10000", {0.2, 1}, kDone, true},
    {"another reward", "debug itemName gem\ndebug itemCount 5\ndebug BuyShopCheck", {0.2, 1}, kDone, true},
    {"midnight", "midnight", {0, 0.5}, kDone | kDoneLate, true, {"/rushCnt"}},
    {"a new month",
     "newmonth",
     {0, 0.5},
     kDone | kDoneLate,
     true,
     {"/seasonPass", "/biweeklyEvent", "/seasonEventsAside", "/dailyQuests", "/weeklyQuests", "/periodicItems",
      "/rushCnt", "/shopProduct/_randPack", "/stagePassDataSet/_timeString"}},
    {"late answers", "network 20", {}, kUndone | kDone},
    {"lost answers", "network lossy", {}, kUndone | kDone},
    {"no network", "network off", {}, kUndone | kDone},
    {"a dead server", "network dead", {}, kUndone | kDone},
    {"a full bag", "fullbag", {}, kUndone | kDone},
};

// ---- What a record holds

// The numbers of a record and the lengths of its texts, by their places. Those of a list's entries are added up.
using Sums = std::map<std::string, double>;

void AddUp(const JsonValue& value, const std::string& place, Sums& sums) {
    if (value.IsObject()) {
        for (size_t i = 0; i < value.Size(); i++)
            AddUp(value.MemberAt(i), place + "/" + std::string(value.KeyAt(i)), sums);
        return;
    }
    const std::string text = value.Json();
    if (text.starts_with('[')) {
        sums[place + " count"] += double(value.Size());
        for (size_t i = 0; i < value.Size(); i++) AddUp(value.At(i), place, sums);
    } else if (value.IsText() || value.IsNull()) {
        sums[place] += double(text.size());
    } else {
        sums[place] += text == "true" ? 1 : text == "false" ? 0 : std::stod(text);
    }
}

// Counted at each launch, or when the game next looks at them.
// The day's earnings are noted for a report only, which begins anew with the first of a day.
constexpr const char* kLeftOut[] = {
    "/profile/sessionCount",
    "/gamePlayData/_dailyCurrencyAppevent",
    "/gamePlayData/equippedHistory",  // when the hero's window closes
    "/gamePlayData/maxReachedStage",
    "/gamePlayData/middleBossKillCount",
    "/gamePlayData/wavefailCount",  // of a hero who stands before a guardian
    "/petQuestDataSet/petQuests count",
    "/petQuestDataSet/petQuests/questId",
    "/petQuestDataSet/petQuests/lastAccleratedTimeString",
    "/petQuestDataSet/petQuests/startTimeString",
    "/clover/cloverEndTimeSecondsList",
};

Sums Gains(const path& course) {
    Sums gains, before;
    AddUp(JsonText(Files::Read(course / "after").value()).Root(), "", gains);
    AddUp(JsonText(Files::Read(course / "before").value()).Root(), "", before);
    for (const auto& [place, sum] : before) gains[place] -= sum;
    std::erase_if(gains, [](const auto& gain) {
        return std::ranges::any_of(kLeftOut, [&](const char* place) { return gain.first.starts_with(place); });
    });
    return gains;
}

// Where the gains are not those of both references.
std::set<std::string> Differences(Sums gains, Sums reference, Sums again) {
    const auto same = [](double a, double b) { return std::abs(a - b) <= 1e-9 * std::max(std::abs(a), std::abs(b)); };
    std::set<std::string> places;
    for (const Sums& sums : {gains, reference})
        for (const auto& [place, gain] : sums)
            if (same(reference[place], again[place]) && !same(gains[place], reference[place])) places.insert(place);
    return places;
}

// ---- Cells

struct Cell {
    const Action* action;
    const Interruption* interruption;
    double moment;
    std::set<std::string> suspicion{};  // places in the record that differed, whatever the dice

    std::string Name() const { return Format("{0} x {1} after {2} s", action->name, interruption->name, moment); }
    bool Allows(Outcome outcome) const {
        const int beforeTheLastTouch = action->then.empty() ? 0 : kUndone;
        return (interruption->allowed | beforeTheLastTouch) & outcome;
    }
};

std::string Lines(std::initializer_list<std::string> lines) {
    std::string script;
    for (const std::string& line : lines) script += line + "\n";
    return script;
}

std::string Wait(double seconds) { return "run " + std::to_string(seconds); }

Course CourseOf(const Cell& cell) {
    const auto& [action, interruption, moment, suspicion] = cell;
    Course course{.name = cell.Name(), .script = Lines({action->touch, action->then, Wait(action->seconds)})};
    (interruption->moments.empty() ? course.before : course.interruption) = interruption->script;
    course.moment = moment;
    return course;
}

// What the cell is compared with: the action left alone, with the interruption when all is over. Each reference is
// played twice, with other dice and a longer wait, for what differs between the two proves nothing.
Course Reference(const Cell& cell, Outcome outcome, const std::string& name, int turn) {
    const auto& [action, interruption, moment, suspicion] = cell;
    const bool alone = !interruption->leavesTrace;
    Course course{.name = (alone ? "" : interruption->name + ", ") + name + " " + std::to_string(turn),
                  .script = Lines({Wait(2 * turn)}),
                  .fightsOn = false};
    if (outcome == kDoneLate)
        course.script += Lines({interruption->script, Wait(1), kAgain, action->then, Wait(action->seconds)});
    else if (outcome != kUndone) course.script += Lines({action->touch, action->then, Wait(action->seconds)});
    if (outcome == kTwice) course.script += Lines({kAgain, action->then, Wait(action->seconds)});
    if (!alone && outcome != kDoneLate) course.script += Lines({kLeave, interruption->script, Wait(action->seconds)});
    return course;
}

// Without EMBERWAKE_CROSSING each action meets two interruptions, and each interruption every seventh action.
std::vector<Cell> ChosenCells(const Action& action, size_t number) {
    const char* wanted = std::getenv("EMBERWAKE_CROSSING");
    std::vector<Cell> cells;
    for (size_t turn = number; const Interruption& interruption : kInterruptions) {
        std::vector<double> moments = interruption.moments;
        if (moments.empty()) moments = {0};
        if (!wanted) moments = {moments[turn % moments.size()]};
        for (const double moment : moments) {
            const Cell cell{&action, &interruption, moment};
            if (wanted ? wanted == std::string("all") || cell.Name().find(wanted) != std::string::npos
                       : turn % (std::size(kInterruptions) / 2) == 0)
                cells.push_back(cell);
        }
        turn++;
    }
    return cells;
}

class Crossing : public testing::TestWithParam<std::string> {
protected:
    Crossing() { std::filesystem::create_directories(folder); }
    ~Crossing() override {
        if (HasFailure()) std::cout << "see " << folder << std::endl;
        else std::filesystem::remove_all(folder);
    }

    // What differs with one throw of the dice may be luck, so it is tried with others.
    void Cross(const Action& action, std::vector<Cell> cells) {
        constexpr uint64_t kThrows = 6;
        for (uint64_t dice = 1; dice <= kThrows && !cells.empty(); dice++) {
            const path place = folder / action.name / std::to_string(dice);
            std::filesystem::create_directories(place);
            std::filesystem::copy(folder / "phone", place / "phone", std::filesystem::copy_options::recursive);
            PlayCourses(action, CoursesOf(cells), dice, place);
            std::erase_if(cells, [&](Cell& cell) { return IsSettled(cell, place, dice == 1); });
        }
        for (const Cell& cell : cells) {
            std::string places;
            for (const std::string& where : cell.suspicion) places += "\n  " + where;
            Report(cell, "the record differs at" + places);
        }
    }

    const path folder = testing::TempDir() + "emberwake-crossing-" + std::to_string(getpid());

private:
    static std::vector<Course> CoursesOf(const std::vector<Cell>& cells) {
        std::map<std::string, Course> courses;  // many cells share their references
        const auto add = [&](const Course& course) { courses.emplace(course.name, course); };
        for (const Cell& cell : cells) {
            add(CourseOf(cell));
            for (const auto& [outcome, name] : kOutcomes)
                for (const int turn : {0, 1})
                    if (cell.Allows(outcome)) add(Reference(cell, outcome, name, turn));
        }
        std::vector<Course> all;
        for (const auto& [name, course] : courses) all.push_back(course);
        return all;
    }

    // True: it is sound, or its failure is reported.
    bool IsSettled(Cell& cell, const path& place, bool first) {
        std::map<Outcome, std::array<Sums, 2>> references;
        for (const auto& [outcome, name] : kOutcomes)
            for (const int turn : {0, 1}) {
                if (!cell.Allows(outcome)) continue;
                const path course = place / Reference(cell, outcome, name, turn).name;
                if (Failed(cell, place) || Failed(cell, course)) return true;
                references[outcome][size_t(turn)] = Gains(course);
            }
        if (Failed(cell, place / cell.Name())) return true;

        const auto& undone = references[kUndone];
        if (cell.Allows(kUndone) && cell.action->leavesTrace &&
            Differences(references[kDone][0], undone[0], undone[1]).empty())
            return Report(cell, "the action leaves no trace in the record, even alone"), true;

        if (cell.action->mayBreakOff && cell.interruption->script.ends_with(kKill)) return true;
        const Sums gains = Gains(place / cell.Name());
        std::optional<std::set<std::string>> least;
        for (const auto& [outcome, pair] : references) {
            if (!cell.Allows(outcome)) continue;
            std::set<std::string> places = Differences(gains, pair[0], pair[1]);
            std::erase_if(places, [&](const std::string& place) {
                return std::ranges::any_of(cell.interruption->renews,
                                           [&](std::string_view renewed) { return place.starts_with(renewed); });
            });
            if (!least || places.size() <= least->size()) least = places;
        }
        if (!first) std::erase_if(*least, [&](const auto& where) { return !cell.suspicion.contains(where); });
        cell.suspicion = *least;
        return cell.suspicion.empty();
    }

    static bool Failed(const Cell& cell, const path& course) {
        const auto failure = Files::Read(course / "failure");
        if (failure) Report(cell, *failure + ", in " + course.string());
        return failure.has_value();
    }

    static void Report(const Cell& cell, const std::string& failure) {
        const Course course = CourseOf(cell);
        ADD_FAILURE() << cell.Name() << ": " << failure << "\nplayed:\n"
                      << cell.action->lead << "\n"
                      << course.before << "\n"
                      << course.script
                      << (course.interruption.empty() ? ""
                                                      : Format("after {0} s: ", cell.moment) + course.interruption);
    }
};

TEST_P(Crossing, LosesAndDoublesNothingAndTheFightGoesOn) {
    MakePhone(folder);
    for (size_t number = 0; const Action& action : kActions.at(GetParam()))
        Cross(action, ChosenCells(action, number++));
}

std::vector<std::string> Parts() {
    std::vector<std::string> names;
    for (const auto& [name, actions] : kActions) names.push_back(name);
    return names;
}

INSTANTIATE_TEST_SUITE_P(All, Crossing, testing::ValuesIn(Parts()), [](const auto& each) { return each.param; });

}  // namespace
