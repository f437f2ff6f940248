// Timed steps of a component, written as one function:
//
//     Routine Door::Open() {
//         co_await Seconds(0.5);
//         co_await Until([this] { return unlocked; });
//     }
//
// The call runs it up to its first wait. It ends with its component's node being hidden or destroyed.
#pragma once

#include <concepts>
#include <coroutine>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/scene/Node.h"

// A handle on a routine; empty once the routine has ended, even in its first step.
class Routine {
public:
    Routine() = default;
    explicit Routine(RoutineFrame* frame);

    explicit operator bool() const { return bool(frame); }
    void Stop();  // its own routine too: it then ends at its next wait

    auto operator co_await() const;  // until it has ended or was stopped

private:
    Ref<RoutineFrame> frame;
};

namespace Routines {
void RunFrame();        // step 4 of the frame
void RunPhysicsStep();  // step 2, once for each step
}  // namespace Routines

// What a routine waits for. It lives in the routine's frame while the routine waits.
class Wait {
public:
    virtual bool Over() = 0;  // asked in each step 4 after the one in which the wait began
    virtual void Begin(RoutineFrame&) {}

    bool await_ready() const { return false; }
    void await_suspend(std::coroutine_handle<RoutineFrame> routine);
    void await_resume() const {}

protected:
    ~Wait() = default;
};

// The promise of every routine.
class RoutineFrame : public Mortal {
public:
    template <class... Args>
    explicit RoutineFrame(Component& owner, const Args&...) : RoutineFrame(&owner) {}
    template <class... Args>
        requires(sizeof...(Args) > 0)
    explicit RoutineFrame(Component* owner, const Args&...) : RoutineFrame(owner) {}
    explicit RoutineFrame(Component* owner);
    ~RoutineFrame();

    void Stop();

    Routine get_return_object() { return Routine(this); }
    auto initial_suspend() {
        struct Start {
            bool runs;
            bool await_ready() const noexcept { return runs; }
            void await_suspend(std::coroutine_handle<>) const noexcept {}
            void await_resume() const noexcept {}
        };
        return Start{MayStart()};
    }
    std::suspend_always final_suspend() noexcept {
        Leave();
        return {};
    }
    void return_void() {}
    void unhandled_exception();

private:
    friend class Wait;
    friend struct NextStepWait;
    friend struct RoutineWait;
    friend void Routines::RunFrame();
    friend void Routines::RunPhysicsStep();

    bool MayStart();
    void Leave() noexcept;  // ended or stopped: handles are empty from here on
    void Step();
    bool Due();
    void Free();

    Component* const owner;
    Wait* wait = nullptr;
    int64_t since = 0;     // the step 4 in or after which the wait began
    size_t place;          // in the list of all
    bool stepping = true;  // its code is on the stack: it must not be freed now
    std::vector<Ref<RoutineFrame>> waiters;
};

template <class Owner, class... Args>
struct std::coroutine_traits<Routine, Owner, Args...> {
    static_assert(
        std::derived_from<std::remove_pointer_t<std::remove_reference_t<Owner>>, Component>,
        "a routine is a member of a component or takes one as its first parameter; a lambda is never a routine");
    static_assert(((!std::is_reference_v<Args> && !std::is_same_v<std::remove_cv_t<Args>, std::string_view>)&&...),
                  "a routine outlives its call: it takes its parameters by value");
    using promise_type = RoutineFrame;
};

// ---- The waits

struct Seconds final : Wait {
    explicit Seconds(double seconds) : end(Clock::game + seconds - 1e-6) {}  // sums of frame times are never exact
    bool Over() override { return Clock::game >= end; }
    const double end;
};

struct RealSeconds final : Wait {
    explicit RealSeconds(double seconds) : end(Clock::real + seconds - 1e-6) {}
    bool Over() override { return Clock::real >= end; }
    const double end;
};

template <class F>
struct Until final : Wait {
    explicit Until(F test) : test(std::move(test)) {}
    bool Over() override { return test(); }
    F test;
};

struct NextFrameWait final : Wait {
    bool Over() override { return Clock::frame > frame; }
    const int64_t frame = Clock::frame;
};
inline constexpr struct {
    auto operator co_await() const { return NextFrameWait(); }
} NextFrame;

struct NextStepWait final : Wait {
    void Begin(RoutineFrame& routine) override;
    bool Over() override { return false; }
};
inline constexpr struct {  // the next physics step (`PhysicsStep` is the component's hook)
    auto operator co_await() const { return NextStepWait(); }
} NextStep;

struct RoutineWait final : Wait {
    explicit RoutineWait(Ref<RoutineFrame> other) : other(std::move(other)) {}
    bool await_ready() const { return !other; }
    void Begin(RoutineFrame& routine) override;
    bool Over() override { return !other; }
    const Ref<RoutineFrame> other;
};
inline auto Routine::operator co_await() const { return RoutineWait(frame); }

// An answer that comes later: `if (co_await Ask("Sell it?")) Sell();`
template <class T>
class Reply {
public:
    void Give(T value) const { *answer = std::move(value); }
    auto operator co_await() const {
        struct Answer final : Wait {
            explicit Answer(std::shared_ptr<std::optional<T>> answer) : answer(std::move(answer)) {}
            bool Over() override { return answer->has_value(); }
            T await_resume() const { return **answer; }
            const std::shared_ptr<std::optional<T>> answer;
        };
        return Answer(answer);
    }

private:
    std::shared_ptr<std::optional<T>> answer = std::make_shared<std::optional<T>>();
};
