#include "engine/io/Worker.h"

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Faults.h"

namespace {

struct Job {
    Ref<Component> owner;
    bool owned;
    std::function<void()> work, done;
    std::exception_ptr error;

    void Work() {
        try {
            work();
        } catch (...) {
            error = std::current_exception();
        }
    }
    void Finish() const {  // on the main thread
        if (owned && !owner) return;
        Faults::Guard("a job in the background", [this] {
            if (error) std::rethrow_exception(error);
            done();
        });
    }
};

class Background {
public:
    void Add(std::unique_ptr<Job> job) {
        const std::lock_guard lock(guard);
        waiting.push_back(std::move(job));
        if (!thread.joinable()) thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
        wake.notify_one();
    }
    std::vector<std::unique_ptr<Job>> TakeFinished() {
        const std::lock_guard lock(guard);
        return std::exchange(finished, {});
    }

private:
    void Run(const std::stop_token& stop) {
        std::unique_lock lock(guard);
        while (wake.wait(lock, stop, [this] { return !waiting.empty(); })) {
            std::unique_ptr<Job> job = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            job->Work();
            lock.lock();
            finished.push_back(std::move(job));
        }
    }

    std::mutex guard;
    std::condition_variable_any wake;
    std::deque<std::unique_ptr<Job>> waiting;
    std::vector<std::unique_ptr<Job>> finished;
    std::jthread thread;  // last: it ends before what it uses
};

}  // namespace

static std::vector<std::unique_ptr<Job>> inlineJobs;  // under a driven clock

static Background& Thread() {
    static Background background;
    return background;
}

void Worker::Run(Component* owner, std::function<void()> work, std::function<void()> done) {
    auto job = std::make_unique<Job>(Job{owner, owner != nullptr, std::move(work), std::move(done), nullptr});
    if (Clock::Driven()) inlineJobs.push_back(std::move(job));
    else Thread().Add(std::move(job));
}

void Worker::RunFrame() {
    for (const auto& job : std::exchange(inlineJobs, {})) {
        job->Work();
        job->Finish();
    }
    if (Clock::Driven()) return;
    for (const auto& job : Thread().TakeFinished()) job->Finish();
}
