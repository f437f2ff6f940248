/*
 * Holds developer helpers that mostly stand alone: coloured log lines, a shell launcher, a curve
 * sampler and a trial of dungeon tokens. In the trial, Sample creates the tokens and hands each to
 * a view, which prints its state at each frame.
 */
#include "debug/SmallTools.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/player/PlayerDataManager.h"
#include "data/time/PeriodicItem.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/TimerController.h"

COMPONENT(TestActive)
COMPONENT(CurveToJson)
COMPONENT(PeriodicItemView)
COMPONENT(Sample)

static void LogIn(const std::string& colour, std::string_view message, const Node* context) {
    Log::Info("<color=" + colour + ">" + std::string(message) + "</color>" + (context ? " " + context->name : ""));
}

void DebugColor::LogGreen(std::string_view message, const Node* context) { LogIn("green", message, context); }
void DebugColor::LogBlue(std::string_view message, const Node* context) { LogIn("blue", message, context); }
void DebugColor::LogPurple(std::string_view message, const Node* context) { LogIn("purple", message, context); }

void CmdExecutor::ExecuteCommand(const std::string& command) {
    // The braces put the whole line in the background, not just its last command, and the line
    // break ends the command before the closing brace. The result tells whether the shell took the
    // line, not whether the command succeeded.
    if (std::system(("{ " + command + "\n} &").c_str()) != 0) Log::Info("not started: " + command);
}

// Needs the keys sorted by time. Outside them the first or last value holds. Between (0, 0) and
// (1, 10), time 0.25 gives 2.5. upper_bound finds a key strictly later than `time`, so the divisor
// is above zero.
double CurveToJson::ValueAt(double time) const {
    if (curve.empty()) return 0;
    const auto after = std::ranges::upper_bound(curve, time, {}, &CurveKey::time);
    if (after == curve.begin()) return after->value;
    const CurveKey& before = after[-1];
    if (after == curve.end()) return before.value;
    return std::lerp(before.value, after->value, (time - before.time) / (after->time - before.time));
}

void CurveToJson::Created() {
    constexpr size_t kSamples = 100;
    for (size_t i = 0; i < kSamples; i++) v.push_back(float(ValueAt(double(i) / kSamples)));
    // Starts at 1, so no key is added at time 0. The place is searched anew in each round because
    // an insertion invalidates iterators, and a key that already stands at that time is kept.
    for (size_t i = 1; i < kSamples; i++) {
        const double time = double(i) / kSamples;
        const auto place = std::ranges::lower_bound(curve, time, {}, &CurveKey::time);
        if (place == curve.end() || place->time != time) curve.insert(place, {time, v[i]});
    }
}

void PeriodicItemView::EveryFrame() {
    const PeriodicItem* item = periodicItem.get();
    // Without a token of its own the view shows the player's, once the player data is there.
    if (!item && PlayerDataManager::playerData) item = PlayerDataManager::GetDungeonToken(key);
    if (!item) return;
    remainedTime->text =
        Format("{0}\n{1}\n{2},", Timer::TimeString(), Timer::GetRemained(item->TargetTime()), item->Count());
}

void Sample::Created() {
    for (size_t i = 0; i < keys.size(); i++) {
        const auto item = items.emplace_back(std::make_shared<PeriodicItem>());
        item->Init(keys[i]);
        // There must be a view for each key, or at() throws. Init comes first, so that the view
        // gets a full counter.
        itemViews.at(i)->periodicItem = item;
        TimerController::AddPeriodicEvents(item);
    }
}

void Sample::Use(size_t index) { items.at(index)->Use(Utils::ConvertFromUnixTimestamp(Clock::Date())); }
