/*
 * Runs callbacks at an interval through a Ticker component on the node itself, which
 * TickWhileShown adds once and then reuses. The countdown is one such callback, and StopTicking
 * replaces the callback with an empty one. OncePerFrame uses a named tween instead.
 */
#include "ui/widgets/Ticker.h"

#include <algorithm>
#include <optional>

#include "core/Timer.h"
#include "engine/base/Clock.h"
#include "engine/base/Faults.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Tween.h"

namespace {

class Ticker : public Component {
public:
    void Start(std::function<void()> call, double seconds) {
        tick = std::move(call);
        interval = seconds;
        // On a node that is not active the first tick waits for Shown.
        if (Active()) Tick();
    }
    void Shown() override { Tick(); }
    void EveryFrame() override {
        if (Clock::real >= due) Tick();
    }

private:
    void Tick() {
        // A tick may start its own ticker again, so it runs as a copy, and not inside itself.
        if (!tick || std::exchange(ticking, true)) return;
        due = Clock::real + interval - 1e-6;  // sums of frame times are never exact
        const auto call = tick;
        Faults::Guard("tick", call);
        ticking = false;
    }

    std::function<void()> tick;
    double interval = 1, due = 0;
    bool ticking = false;
};

}  // namespace

void TickWhileShown(Node* node, std::function<void()> tick, double seconds) {
    Ticker* ticker = node->Get<Ticker>();
    (ticker ? ticker : node->Add<Ticker>())->Start(std::move(tick), seconds);
}

void StopTicking(Node* node) { TickWhileShown(node, {}); }

void ShowCountdown(Text* label, std::function<DateTime()> end, TimeForm form, std::function<void()> onEnd) {
    // The memory of the announced end is shared because Tick runs a copy of this function each
    // time; a value held in the copy would be lost with it.
    TickWhileShown(label->node, [=, announced = std::make_shared<std::optional<DateTime>>()] {
        const DateTime until = end();
        // A time that has passed counts as zero, which the test for the end below relies on.
        const TimeSpan left = std::max(Timer::GetRemainedSpan(until), TimeSpan());
        label->text = form(left);
        // The exchange runs only at zero. It lets onEnd through once for an end, and again when
        // end() answers a different time.
        if (left == TimeSpan() && std::exchange(*announced, until) != until && onEnd) onEnd();
    });
}

void OncePerFrame(Component* owner, std::string_view name, std::function<void()> call) {
    const std::string id = std::string(name) + std::to_string(owner->node->id);
    // A later request replaces the waiting one, so the last call given is the one that runs. The
    // node's id keeps owners with the same name apart.
    Tweens::Kill(id);
    After(0, std::move(call)).Id(id).For(owner).Real();
}
