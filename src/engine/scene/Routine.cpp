#include "engine/scene/Routine.h"

#include "engine/base/Faults.h"
#include "engine/script/Census.h"

static std::vector<RoutineFrame*> all;  // in the order of their start; null: freed
static std::vector<Ref<RoutineFrame>> waitingForStep;
static int64_t pass = 0;  // the current or last step 4

size_t Census::OfRoutines() { return all.size(); }

Routine::Routine(RoutineFrame* frame) : frame(frame) {}

void Routine::Stop() {
    if (frame) frame->Stop();
}

void Wait::await_suspend(std::coroutine_handle<RoutineFrame> handle) {
    RoutineFrame& routine = handle.promise();
    routine.stepping = false;
    routine.wait = this;
    routine.since = pass;
    if (routine.Alive()) Begin(routine);  // it may have stopped itself in this step
}

void NextStepWait::Begin(RoutineFrame& routine) { waitingForStep.push_back(&routine); }

void RoutineWait::Begin(RoutineFrame& routine) { other->waiters.push_back(&routine); }

RoutineFrame::RoutineFrame(Component* owner) : owner(owner), place(all.size()) {
    all.push_back(this);
    owner->routines.push_back(this);
}

RoutineFrame::~RoutineFrame() = default;

bool RoutineFrame::MayStart() {
    if (owner->Alive() && owner->node->Active()) return true;
    Faults::Log(owner->node->name + ": a routine was started on a hidden node");
    Leave();
    return false;
}

void RoutineFrame::unhandled_exception() { Faults::LogCurrent(owner->node->name + ": a routine ended"); }

void RoutineFrame::Leave() noexcept {
    if (!Alive()) return;
    EndLife();
    std::erase(owner->routines, this);
}

void RoutineFrame::Stop() {
    Leave();
    if (!stepping) Free();
}

void RoutineFrame::Free() {
    all[place] = nullptr;
    std::coroutine_handle<RoutineFrame>::from_promise(*this).destroy();
}

void RoutineFrame::Step() {
    const auto handle = std::coroutine_handle<RoutineFrame>::from_promise(*this);
    stepping = true;
    handle.resume();
    if (Alive()) return;
    const auto next = handle.done() ? std::move(waiters) : std::vector<Ref<RoutineFrame>>();
    Free();
    for (const auto& waiter : next)  // whoever waited for its end goes on at once
        if (waiter) waiter->Step();
}

bool RoutineFrame::Due() {
    if (since == pass) return false;
    bool over = false;
    stepping = true;  // the condition may stop this very routine
    try {
        over = wait->Over();
    } catch (...) {
        unhandled_exception();
        Leave();
    }
    stepping = false;
    return over && Alive();
}

void Routines::RunFrame() {
    pass++;
    for (size_t i = 0; i < all.size(); i++) {  // grows while it runs
        RoutineFrame* routine = all[i];
        if (!routine) continue;
        if (routine->Alive() && routine->Due()) routine->Step();
        else if (!routine->Alive()) routine->Free();  // it ended in its first step, or its condition stopped it
    }
    std::erase(all, nullptr);
    for (size_t i = 0; i < all.size(); i++) all[i]->place = i;
}

void Routines::RunPhysicsStep() {
    for (const auto& routine : std::exchange(waitingForStep, {}))
        if (routine) routine->Step();
}
