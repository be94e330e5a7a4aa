#include "engine/Routine.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Workers.h"

#include <algorithm>
#include <vector>

// One started routine with all the tasks it awaits.
class RunningRoutine : public Referable {
public:
    RunningRoutine(Component* owner, Routine routine, std::string name)
        : owner(owner), name(std::move(name)), routine(std::move(routine)) {
        this->routine.handle.promise().run = this;
        next = this->routine.handle;
    }

    void Resume();
    void SuspendAt(Wait* newWait, std::coroutine_handle<> handle);
    bool IsDue() const;
    void Stop();

    Component* const owner;   // none for free routines; it ends its routines before it goes
    const std::string name;
    Wait* wait = nullptr;   // lives in the suspended coroutine
    long waitFrame = 0;
    double waitUntil = 0;

private:
    void End();

    Routine routine;
    std::coroutine_handle<> next;
    bool running = false;
    bool stopped = false;
};

namespace {

std::vector<RunningRoutine*> waiting;   // for anything but steps and the frame's end, in order
std::vector<RunningRoutine*> waitingForStep;
std::vector<RunningRoutine*> all;   // free routines, to be ended with the engine
RunningRoutine* current = nullptr;

void Forget(std::vector<RunningRoutine*>& list, RunningRoutine* routine) {
    // The place stays, so that a pass over the list may go on.
    std::replace(list.begin(), list.end(), routine, static_cast<RunningRoutine*>(nullptr));
}

}   // namespace

void RunningRoutine::Resume() {
    wait = nullptr;
    running = true;
    RunningRoutine* outer = std::exchange(current, this);
    next.resume();
    current = outer;
    running = false;
    if (stopped || !wait) End();
}

void RunningRoutine::SuspendAt(Wait* newWait, std::coroutine_handle<> handle) {
    wait = newWait;
    next = handle;
    if (stopped) return;   // ends as soon as control is back in Resume
    waitFrame = Time::Frame();
    switch (wait->kind) {
        case Wait::For::PhysicsStep: waitingForStep.push_back(this); return;
        case Wait::For::EndOfFrame:
            EndOfFrameQueue::Add([self = RoutineHandle(this)] {
                if (self) self->Resume();
            });
            return;
        case Wait::For::Scaled: waitUntil = Time::Now() + wait->seconds; break;
        case Wait::For::Real: waitUntil = Time::Real() + wait->seconds; break;
        case Wait::For::Condition: waitUntil = wait->seconds > 0 ? Time::Real() + wait->seconds : 0; break;
        default: break;
    }
    waiting.push_back(this);
}

bool RunningRoutine::IsDue() const {
    if (waitFrame == Time::Frame()) return false;
    switch (wait->kind) {
        case Wait::For::Scaled: return Time::HasCome(Time::Now(), waitUntil);
        case Wait::For::Real: return Time::HasCome(Time::Real(), waitUntil);
        case Wait::For::Condition: try { wait->held = wait->condition();
            } catch (...) {
                Guard::Report(owner, "the condition of a routine");
                return false;
            }
            return wait->held || (waitUntil > 0 && Time::HasCome(Time::Real(), waitUntil));
        case Wait::For::Routine: return !wait->other;
        default: return true;
    }
}

void RunningRoutine::Stop() {
    if (stopped) return;
    stopped = true;
    SetDestroyed();
    if (!running) End();
}

void RunningRoutine::End() {
    if (routine.handle.done() && routine.handle.promise().error) {
        Guard::Run(owner, name.empty() ? "a routine" : name.c_str(),
                   [&] { std::rethrow_exception(routine.handle.promise().error); });
    }
    Forget(waiting, this);
    Forget(waitingForStep, this);
    if (owner) {
        std::erase(*owner->routines, this);
    } else {
        std::erase(all, this);
    }
    delete this;
}

void Wait::Suspend(RunningRoutine* run, std::coroutine_handle<> handle) { run->SuspendAt(this, handle); }

Task<void> RunInBackground(std::function<void()> work) {
    auto job = Workers::Start(std::move(work));
    std::function<bool()> isDone = [job] { return job->IsDone(); };
    co_await Until(isDone);
    job->RethrowError();
}

namespace Routines {

RoutineHandle Start(Routine routine, std::string name) {
    return Start(nullptr, std::move(routine), std::move(name));
}

RoutineHandle Start(Component* owner, Routine routine, std::string name) {
    auto* run = new RunningRoutine(owner, std::move(routine), std::move(name));
    if (owner && !owner->routines) owner->routines = std::make_unique<std::vector<RunningRoutine*>>();
    (owner ? *owner->routines : all).push_back(run);
    RoutineHandle handle = run;
    run->Resume();
    return handle;
}

void Stop(RoutineHandle routine) {
    if (routine) routine->Stop();
}

void Stop(Component* owner, std::string_view name) {
    if (owner && !owner->routines) return;
    auto routines = owner ? *owner->routines : all;
    for (RunningRoutine* routine : routines) {
        if (routine->name == name) routine->Stop();
    }
}

void StopAll(Component* owner) {
    if (!owner->routines) return;
    auto routines = *owner->routines;
    for (RunningRoutine* routine : routines) routine->Stop();
}

RoutineHandle Find(Component* owner, std::string_view name) {
    if (owner && !owner->routines) return nullptr;
    auto& routines = owner ? *owner->routines : all;
    auto found = std::find_if(routines.rbegin(), routines.rend(), [&](RunningRoutine* routine) {
        return routine->name == name && !routine->IsDestroyed();
    });
    return found == routines.rend() ? nullptr : *found;
}

RoutineHandle Current() { return current; }

static void ResumeDue(std::vector<RunningRoutine*>& list, bool (*isDue)(const RunningRoutine*)) {
    // Those that wait again, and those that are not due yet, keep their order. New entries land behind
    // `count` and are left for the next pass.
    size_t count = list.size();
    for (size_t i = 0; i < count; ++i) {
        RunningRoutine* routine = list[i];
        if (!routine) continue;
        if (!isDue(routine)) {
            if (list[i]) {
                list[i] = nullptr;
                list.push_back(routine);
            }
            continue;
        }
        list[i] = nullptr;
        routine->Resume();
    }
    list.erase(list.begin(), list.begin() + static_cast<long>(count));
    std::erase(list, nullptr);
}

void AfterPhysicsStep() {
    ResumeDue(waitingForStep, [](const RunningRoutine*) { return true; });
}

void Update() {
    ResumeDue(waiting, [](const RunningRoutine* routine) { return routine->IsDue(); });
}

void StopEverything() {
    auto routines = all;
    for (RunningRoutine* routine : routines) routine->Stop();
}

}   // namespace Routines
