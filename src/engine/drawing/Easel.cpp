/*
 * Paints pictures on up to two threads while frames go on. Order queues a task and keeps its
 * future, Run takes the waiting task of the smallest area, and NextFrame hands over what is
 * finished. One lock guards what they share, and is released during painting.
 */
#include "engine/drawing/Easel.h"

#include <algorithm>

static constexpr size_t kThreads = 2;  // a backdrop that takes long holds up no letters

void Easel::Order(PictureName name, double area, std::function<GlyphPicture()> paint) {
    const std::lock_guard lock(guard);
    if (const auto found = waiting.find(name.key); found != waiting.end()) found->second.repeated = true;
    if (ordered.contains(name.key)) return;

    std::packaged_task<Atlas::Pixels()> task([paint = std::move(paint)] { return Atlas::Pixels(paint()); });
    ordered[name.key] = {name, task.get_future()};
    waiting[name.key] = {std::move(task), area};
    if (threads.size() < kThreads) threads.emplace_back([this](const std::stop_token& stop) { Run(stop); });
    wake.notify_one();
}

std::vector<Easel::Work> Easel::NextFrame() {
    const std::lock_guard lock(guard);
    // Drops orders that have not started and were not repeated since the last call. One being
    // painted is no longer in waiting, so it still finishes.
    std::erase_if(waiting, [this](const auto& keyed) { return !keyed.second.repeated && ordered.erase(keyed.first); });
    for (auto& [key, order] : waiting) order.repeated = false;

    std::vector<Work> finished;
    for (auto& [key, work] : ordered)
        if (work.pixels.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
            finished.push_back(std::move(work));
    for (const Work& work : finished) ordered.erase(work.name.key);
    return finished;
}

void Easel::Run(const std::stop_token& stop) {
    std::unique_lock lock(guard);
    while (wake.wait(lock, stop, [this] { return !waiting.empty(); }) && !stop.stop_requested()) {
        const auto smallest =
            std::ranges::min_element(waiting, {}, [](const auto& keyed) { return keyed.second.area; });
        // Removed before the lock opens, so neither the other thread nor NextFrame can take it.
        auto task = std::move(waiting.extract(smallest).mapped().task);
        lock.unlock();
        task();
        lock.lock();
    }
}
