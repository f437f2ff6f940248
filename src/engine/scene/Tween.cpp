/*
 * Moves values along curves and fires delayed calls. Makers such as MoveTo and After build a Data
 * through Add and append it to one shared list; the setup calls then change that Data, and a
 * sequence takes its steps out of the list to drive them itself. RunFrame hands each listed tween
 * the time since its start; Advance takes off the delay, splits the rest into passes, and applies
 * a curved share or advances the steps. Ending only sets a flag: the tween leaves the list at the
 * end of RunFrame, and references to it are dead from then on.
 */
#include "engine/scene/Tween.h"

#include <algorithm>
#include <cmath>
#include <optional>
#include <stdexcept>

#include "engine/base/Clock.h"
#include "engine/base/Faults.h"

static constexpr double kSame = 1e-6;  // sums of frame times are never exact

// Held by pointer, so the references that the makers return stay valid while the list grows.
static std::vector<std::unique_ptr<Tween>> all;  // in the order of their making; null: became a step of a sequence

// Whose life a tween shares.
template <class T>
struct Bond {
    Ref<T> who;
    int life = 0;  // 0: made by Created, for all lives
    bool tied = false;

    static const Node& NodeOf(const Node& node) { return node; }
    static const Node& NodeOf(const Component& component) { return *component.node; }
    void Tie(T* to) {
        who = to;
        tied = to != nullptr;
        life = to ? NodeOf(*to).life : 0;
    }
    // A bond tied to null is never over. If it was tied in life 3 and the node is now in life 4,
    // it is over although the node still exists.
    bool Over() const { return tied && (!who || (life != 0 && NodeOf(*who).life != life)); }
};

struct Tween::Data {
    struct Step {
        double at;
        std::unique_ptr<Tween> tween;
        bool over = false;
    };

    std::string id;
    Bond<Node> target;
    Bond<Component> owner;
    std::function<void(double share)> apply;
    std::vector<Step> steps;  // of a sequence, by time
    std::function<void()> onEnd, onUpdate;
    double delay = 0, seconds = 0;                  // the length of one pass
    // Both clocks are noted at the making, because Real() may choose between them later.
    double game = Clock::game, real = Clock::real;  // since when
    Ease ease = Ease::OutQuad;
    int passes = 1, pass = 0;
    bool onRealTime = false, backAndForth = false, moves = false, over = false;

    // A tween without an id matches no search, not even one for an empty id.
    bool HasId(std::string_view wanted) const { return !id.empty() && id == wanted; }
    double Passed() const { return onRealTime ? Clock::real - real : Clock::game - game; }
    // An endless tween counts as one pass here. A delay of 0.2 and three passes of 0.5 give 1.7.
    double Length() const { return delay + seconds * std::max(passes, 1); }

    void End() {
        over = true;
        for (const Step& step : steps) step.tween->data->End();
    }

    void Begin() {
        game = Clock::game;
        real = Clock::real;
        Rewind();
    }
    // Steps get their time from the sequence, so they need no new clock times. The starting values
    // that the apply functions have captured are kept, so a repeated pass sets out from the same
    // place.
    void Rewind() {
        pass = 0;
        for (Step& step : steps) {
            step.over = false;
            step.tween->data->Rewind();
        }
    }

    // Puts what it changes where it is at that time of a pass, without calls.
    void Show(double time) {
        if (target.Over()) return;
        // A length of 0 goes straight to the end instead of dividing by zero. The clamp keeps the
        // circular curves from taking the root of a negative number.
        if (apply) apply(Curved(ease, seconds > 0 ? std::clamp(time / seconds, 0.0, 1.0) : 1));
        // Backwards, so that the earliest step writes last and wins. With a scale of 1 to 1.25 and
        // then back to 1, Show(0) first writes 1.25 from the second step, then 1 from the first.
        for (size_t i = steps.size(); i-- > 0;) {
            Data& step = *steps[i].tween->data;
            if (time < steps[i].at + step.Length()) step.Show(std::max(time - steps[i].at - step.delay, 0.0));
        }
    }

    void Play(double time) {
        // Odd passes run in reverse and make no step calls: 0.1 into a pass of 0.4 shows 0.3.
        if (backAndForth && pass % 2 == 1) return Show(seconds - time);
        if (steps.empty()) return Show(time);
        // A long frame may reach several steps. With steps of 0.05 at 0 and 0.05, a time of 0.07
        // first finishes the first, then starts the second 0.02 in, from the value the first has
        // left. A finished step is marked, so its end call is not repeated within the pass.
        for (size_t i = 0; i < steps.size() && !over; i++)
            if (!steps[i].over && time >= steps[i].at - kSame)
                steps[i].over = steps[i].tween->data->Advance(time - steps[i].at);
    }

    // Answers whether it has ended.
    bool Advance(double time) {
        if (target.Over() || owner.Over()) return true;
        const bool ended = Passes(time - delay);
        if (onUpdate && !over) Faults::Guard("a tween's call", onUpdate);
        // The update call just before may have killed the tween, so the flag is read again.
        if (ended && onEnd && !over) Faults::Guard("a tween's call", onEnd);
        return ended || over;
    }

    bool Passes(double time) {
        if (time < -kSame) return false;
        // Catches up on passes that a long frame has skipped: with three passes of 0.4, a time of
        // 1.0 plays two to their ends and the third up to 0.2.
        while (!over) {
            const double inPass = time - pass * seconds;
            const bool passed = inPass >= seconds - kSame;
            Play(passed ? seconds : inPass);
            if (!passed) return false;
            if (passes >= 0 && pass + 1 >= passes) return true;
            // Without length each pass would be over at once, and an endless loop would never
            // leave this frame.
            if (seconds <= 0) throw std::logic_error("a loop without length");
            // Noted before Rewind, which sets the pass back to 0.
            const int done = pass + 1;
            if (!backAndForth) {
                Show(0);
                Rewind();
            }
            pass = done;
        }
        return true;
    }
};

Tween::Tween(std::unique_ptr<Data> data) : data(std::move(data)) {}
Tween::~Tween() = default;

// ---- Setting up

Tween& Tween::Real() {
    data->onRealTime = true;
    return *this;
}
Tween& Tween::Id(std::string id) {
    data->id = std::move(id);
    return *this;
}
Tween& Tween::Curve(Ease ease) {
    data->ease = ease;
    return *this;
}
Tween& Tween::Delay(double seconds) {
    data->delay = seconds;
    return *this;
}
Tween& Tween::Loop(int times, bool backAndForth) {
    data->passes = times;
    data->backAndForth = backAndForth;
    return *this;
}
Tween& Tween::OnEnd(std::function<void()> call) {
    data->onEnd = std::move(call);
    return *this;
}
Tween& Tween::OnUpdate(std::function<void()> call) {
    data->onUpdate = std::move(call);
    return *this;
}
Tween& Tween::For(Component* owner) {
    data->owner.Tie(owner);
    return *this;
}

// The length so far is where the step starts, so waits and longer parallel steps count.
Tween& Tween::Then(Tween& step) { return At(data->seconds, step); }

// Uses the start of the step added last, so a Wait in between does not shift it.
Tween& Tween::With(Tween& step) {
    const auto& steps = data->steps;
    return At(steps.empty() ? 0 : steps.back().at, step);
}

// Moves the step out of the list and leaves a null there, which is why adding it twice throws. The
// search starts at the back, where new tweens are. The step's length is read now, so its Delay and
// Loop must be set before.
Tween& Tween::At(double second, Tween& step) {
    const auto own = std::find_if(all.rbegin(), all.rend(), [&](const auto& other) { return other.get() == &step; });
    if (own == all.rend()) throw std::logic_error("a tween can be a step of one sequence only");
    if (step.data->passes < 0) throw std::logic_error("an endless tween cannot be a step");
    data->seconds = std::max(data->seconds, second + step.data->Length());
    data->steps.push_back({second, std::move(*own)});
    return *this;
}

Tween& Tween::Wait(double seconds) {
    data->seconds += seconds;
    return *this;
}

Tween& Tween::Call(std::function<void()> call) { return Then(After(0, std::move(call))); }

// ---- The kinds

static Tween& Add(Node* target, double seconds, std::function<void(double)> apply) {
    auto data = std::make_unique<Tween::Data>();
    data->target.Tie(target);
    data->seconds = std::max(seconds, 0.0);
    data->apply = std::move(apply);
    return *all.emplace_back(std::make_unique<Tween>(std::move(data)));
}

// From the value that there is when it begins.
template <class T, class Get, class Set>
static Tween& Towards(Node* target, T to, double seconds, Get get, Set set) {
    return Add(target, seconds, [=, from = std::optional<T>()](double share) mutable {
        if (!from) from = get();
        set(share == 1 ? to : *from + (to - *from) * share);
    });
}

// One number of the node.
static Tween& NumberTo(Node* node, double& number, double to, double seconds) {
    return Towards(
        node, to, seconds, [&number] { return number; }, [&number](double value) { number = value; });
}

static Tween& Moves(Tween& tween) {
    tween.data->moves = true;
    return tween;
}

Tween& After(double seconds, std::function<void()> call) {
    return Add(nullptr, seconds, nullptr).OnEnd(std::move(call));
}

Tween& Sequence(Node* target) { return Add(target, 0, nullptr); }

Tween& MoveTo(Node* node, Vec2 position, double seconds) {
    return Moves(Towards(
        node, position, seconds, [node] { return Vec2(node->position); },
        [node](Vec2 at) {
            node->position = {at, node->position.z};
        }));
}

Tween& MoveXTo(Node* node, double x, double seconds) { return Moves(NumberTo(node, node->position.x, x, seconds)); }
Tween& MoveYTo(Node* node, double y, double seconds) { return Moves(NumberTo(node, node->position.y, y, seconds)); }

Tween& MoveWorldTo(Node* node, Vec3 place, double seconds) {
    return Moves(Towards(
        node, place, seconds, [node] { return node->WorldPosition(); },
        [node](Vec3 at) { node->SetWorldPosition(at); }));
}

Tween& JumpTo(Node* node, Vec3 position, double height, double seconds) {
    return Moves(Add(node, seconds, [=, from = std::optional<Vec3>()](double share) mutable {
        if (!from) from = node->position;
        // The arc adds nothing at shares 0 and 1 and the full height at 0.5, as 4 * 0.5 * 0.5 is
        // 1.
        node->position = *from + (position - *from) * share + Vec3(0, 4 * height * share * (1 - share));
    }));
}

Tween& ScaleTo(Node* node, double scale, double seconds) {
    return Towards(
        node, Vec3(scale, scale, scale), seconds, [node] { return node->scale; },
        [node](Vec3 value) { node->scale = value; });
}

Tween& ScaleXTo(Node* node, double scale, double seconds) { return NumberTo(node, node->scale.x, scale, seconds); }
Tween& ScaleYTo(Node* node, double scale, double seconds) { return NumberTo(node, node->scale.y, scale, seconds); }
Tween& TurnTo(Node* node, double degrees, double seconds) { return NumberTo(node, node->turn, degrees, seconds); }

// Adds only the difference to the last offset, so other moves of the node can run alongside. The
// strength fades to 0 at share 1, which takes the last offset back. The curve is linear because
// the share serves as a clock: half of 0.5 seconds at 10 per second is jolt 2.
Tween& Shake(Node* node, Vec2 strength, double seconds, int perSecond) {
    const auto jolt = [=, last = Vec2()](double share) mutable {
        const double angle = std::floor(share * seconds * perSecond) * 2.4;  // no two jolts in the same direction
        const Vec2 now = Vec2(std::cos(angle) * strength.x, std::sin(angle) * strength.y) * (1 - share);
        node->position += Vec3(now - last);
        last = now;
    };
    return Moves(Add(node, seconds, jolt).Curve(Ease::Linear));
}

Tween& Change(Node* target, std::function<double()> get, std::function<void(double)> set, double to, double seconds) {
    return Towards(target, to, seconds, std::move(get), std::move(set));
}

// The share arrives curved, by OutQuad unless Curve says otherwise: halfway in time it is 0.75.
Tween& Progress(Node* target, double seconds, std::function<void(double)> show) {
    return Add(target, seconds, std::move(show));
}

// ---- All of them

template <class Wanted>
static void EndAll(Wanted wanted) {
    for (const auto& tween : all)
        if (tween && wanted(*tween->data)) tween->data->End();
}

void Tweens::Kill(std::string_view id) {
    EndAll([id](const Tween::Data& tween) { return tween.HasId(id); });
}

void Tweens::KillAll(const Node* target) {
    // Untied tweens hold no node either; without the first check a null target would end them too.
    EndAll([target](const Tween::Data& tween) { return tween.target.tied && tween.target.who.Get() == target; });
}

void Tweens::KillMoves(const Node* target) {
    EndAll([target](const Tween::Data& tween) { return tween.moves && tween.target.who.Get() == target; });
}

// One living bond, to a node or a component, is enough to keep a tween.
void Tweens::Clear() {
    EndAll([](const Tween::Data& tween) {
        return (!tween.target.tied || tween.target.Over()) && (!tween.owner.tied || tween.owner.Over());
    });
}

bool Tweens::Running(std::string_view id) {
    return std::ranges::any_of(all, [id](const auto& tween) {
        return tween && tween->data->HasId(id) && !tween->data->over && !tween->data->target.Over() &&
               !tween->data->owner.Over();
    });
}

void Tweens::Restart(std::string_view id) {
    for (const auto& tween : all)
        if (tween && tween->data->HasId(id) && !tween->data->over) tween->data->Begin();
}

// A sequence counts as one, since its steps have left the list.
size_t Tweens::Count() {
    return size_t(std::ranges::count_if(all, [](const auto& tween) { return tween && !tween->data->over; }));
}

void Tweens::RunFrame() {
    // By index, as a call that adds a tween may move the list's storage.
    for (size_t i = 0, count = all.size(); i < count; i++) {  // a call may add others: they begin in the next frame
        if (!all[i] || all[i]->data->over) continue;
        Tween::Data& tween = *all[i]->data;
        // Stays true if Advance throws, so a failing tween is dropped instead of failing again in
        // each frame.
        bool ended = true;
        Faults::Guard("a tween", [&] { ended = tween.Advance(tween.Passed()); });
        if (ended) tween.over = true;
    }
    std::erase_if(all, [](const auto& tween) { return !tween || tween->data->over; });
}

// The Back curves leave the range from 0 to 1 on their way: at 0.5 OutBack gives about 1.088 and
// InBack about -0.088.
double Curved(Ease ease, double t) {
    constexpr double kPi = 3.14159265358979323846, kOvershoot = 1.70158;
    switch (ease) {
        case Ease::Linear:
            return t;
        case Ease::OutQuad:
            return t * (2 - t);
        case Ease::InSine:
            return 1 - std::cos(t * kPi / 2);
        case Ease::OutSine:
            return std::sin(t * kPi / 2);
        case Ease::InOutSine:
            return (1 - std::cos(t * kPi)) / 2;
        case Ease::OutCubic:
            return 1 - std::pow(1 - t, 3);
        case Ease::InCirc:
            return 1 - std::sqrt(1 - t * t);
        case Ease::OutCirc:
            return std::sqrt(1 - (t - 1) * (t - 1));
        case Ease::InBack:
            return t * t * ((kOvershoot + 1) * t - kOvershoot);
        case Ease::OutBack:
            return 1 + (t - 1) * (t - 1) * ((kOvershoot + 1) * (t - 1) + kOvershoot);
        case Ease::InExpo:
            // The power alone would give about 0.001 at the start, a small jump.
            return t == 0 ? 0 : std::pow(2, 10 * (t - 1));
    }
    return t;
}
