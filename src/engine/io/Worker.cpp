#include "engine/io/Worker.h"

#include <memory>
#include <mutex>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Faults.h"
#include "engine/io/JobThread.h"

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
using Jobs = std::vector<std::shared_ptr<Job>>;

Jobs inlineJobs;  // under a driven clock
Jobs finished;
std::mutex finishedLock;

Jobs TakeFinished() {
    const std::lock_guard lock(finishedLock);
    return std::exchange(finished, {});
}

// Hands the job over whole: what it holds belongs to the main thread.
void WorkOn(std::shared_ptr<Job> job) {
    job->Work();
    const std::lock_guard lock(finishedLock);
    finished.push_back(std::move(job));
}

}  // namespace

void Worker::Run(Component* owner, std::function<void()> work, std::function<void()> done) {
    static JobThread thread;
    auto job = std::make_shared<Job>(Job{owner, owner != nullptr, std::move(work), std::move(done), nullptr});
    if (Clock::Driven()) inlineJobs.push_back(std::move(job));
    else thread.Add([job = std::move(job)]() mutable { WorkOn(std::move(job)); });
}

void Worker::RunFrame() {
    for (const auto& job : std::exchange(inlineJobs, {})) {
        job->Work();
        job->Finish();
    }
    if (Clock::Driven()) return;
    for (const auto& job : TakeFinished()) job->Finish();
}
