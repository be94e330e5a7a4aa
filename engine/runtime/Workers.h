#pragma once

#include <exception>
#include <functional>
#include <memory>

// Work on other threads. Nothing of the game may be touched there.
namespace Workers {

class Job {
public:
    bool IsDone() const;
    void RethrowError() const;

    struct State;
    explicit Job(std::shared_ptr<State> state) : state(std::move(state)) {}

private:
    std::shared_ptr<State> state;
};

std::shared_ptr<Job> Start(std::function<void()> work);
// Off-screen every job ends at a fixed frame: the main thread calls this at the frame's start.
void WaitForAll();
void Stop();

}   // namespace Workers
