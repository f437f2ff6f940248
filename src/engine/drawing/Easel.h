// Paints pictures on threads of its own, the smallest first, while the frames go on. All calls come from the main
// thread.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <functional>
#include <future>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <vector>

#include "engine/drawing/Atlas.h"

class Easel {
public:
    struct Work {
        PictureName name;
        std::future<Atlas::Pixels> pixels;  // throws what the painting threw
    };

    // An order that no frame repeats is dropped, unless it has been begun.
    void Order(PictureName name, double area, std::function<GlyphPicture()> paint);
    std::vector<Work> NextFrame();  // hands over what is finished

private:
    struct Waiting {
        std::packaged_task<Atlas::Pixels()> task;
        double area;
        bool repeated = true;
    };
    void Run(const std::stop_token& stop);

    std::unordered_map<uint64_t, Work> ordered;  // until it is handed over
    std::mutex guard;                            // of `waiting`
    std::condition_variable_any wake;
    std::unordered_map<uint64_t, Waiting> waiting;
    std::vector<std::jthread> threads;  // last: they end before what they use
};
