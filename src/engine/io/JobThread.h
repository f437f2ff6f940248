// A thread that does one job after another, in the order of the calls. It begins with the first job, and those that
// still wait at the end of the program are done before it ends.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

class JobThread {
public:
    void Add(std::function<void()> job);  // which must not throw

private:
    void Run(const std::stop_token& stop);

    std::mutex guard;
    std::condition_variable_any wake;
    std::deque<std::function<void()>> waiting;
    std::jthread thread;  // last: it ends before what it uses
};
