#pragma once

#include "engine/Time.h"

#include <atomic>
#include <exception>
#include <functional>
#include <memory>

// Work on other threads. Nothing of the game may be touched there.
namespace Workers {

class Job {
public:
    explicit Job(std::function<void()> work) : work(std::move(work)) {}
    void Run();
    // Off-screen never in the frame that started it, however fast it was.
    bool IsDone() const;
    void RethrowError() const;

private:
    std::function<void()> work;
    std::exception_ptr error;
    std::atomic<bool> done = false;
    long startFrame = Time::Frame();
};

std::shared_ptr<Job> Start(std::function<void()> work);
// Off-screen every job ends at a fixed frame: the main thread calls this at the frame's start.
void WaitForAll();
void Stop();

}   // namespace Workers
