#include "engine/io/JobThread.h"

#include <utility>

void JobThread::Add(std::function<void()> job) {
    const std::lock_guard lock(guard);
    if (!thread.joinable()) thread = std::jthread([this](const std::stop_token& stop) { Run(stop); });
    waiting.push_back(std::move(job));
    wake.notify_one();
}

void JobThread::Run(const std::stop_token& stop) {
    std::unique_lock lock(guard);
    while (wake.wait(lock, stop, [this] { return !waiting.empty(); })) {
        {
            const std::function<void()> job = std::move(waiting.front());
            waiting.pop_front();
            lock.unlock();
            job();
        }
        lock.lock();
    }
}
