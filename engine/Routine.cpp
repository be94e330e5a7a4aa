/*
 * Runs coroutines a stretch at a time and keeps each started one in a heap object that deletes
 * itself at the end. Start runs the code at once up to its first wait; the wait calls SuspendAt,
 * which files the run in a list or the end-of-frame queue, and Update, AfterPhysicsStep or that
 * queue later calls Resume. A Stop may come in between, even from the routine's own code, so
 * places in the waiting lists are blanked rather than removed, and outsiders hold weak handles.
 */
#include "engine/Routine.h"

#include "engine/Component.h"
#include "engine/Log.h"
#include "engine/Standstill.h"
#include "engine/Time.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Workers.h"

#include <algorithm>
#include <vector>

// One started routine with all the tasks it awaits.
class RunningRoutine : public Referable {
public:
    RunningRoutine(Component* owner, Routine routine, std::string name);

    // Those of a component, or all that have no owner. Ending one may end or start others.
    static std::vector<RoutineHandle> AllOf(const Component* owner);

    void Resume();
    void SuspendAt(Wait* newWait, std::coroutine_handle<> handle);
    bool IsDue();
    bool StandsStill() const { return owner && Standstill::Holds(owner->object); }
    void Stop();

    const std::string name;

private:
    static inline std::vector<RunningRoutine*> free;

    std::vector<RunningRoutine*>& Siblings() { return owner ? *owner->routines : free; }
    void ResumeAtFrameEnd();
    void Postpone();
    bool IsConditionOver();
    void End();

    Component* const owner;   // none for free routines; it ends its routines before it goes
    Routine routine;
    // The innermost suspended coroutine, which may be a Task that `routine` awaits; `routine`
    // stays the outermost one.
    std::coroutine_handle<> next;
    Wait* wait = nullptr;   // lives in the suspended coroutine
    long waitFrame = 0;
    double waitUntil = 0;
    bool running = false;   // its code, or the condition that it waits for
    bool stopped = false;
};

namespace {

std::vector<RunningRoutine*> waiting;   // for anything but steps and the frame's end, in order
std::vector<RunningRoutine*> waitingForStep;
RunningRoutine* current = nullptr;

void Forget(std::vector<RunningRoutine*>& list, RunningRoutine* routine) {
    // The place stays, so that a pass over the list may go on.
    std::replace(list.begin(), list.end(), routine, static_cast<RunningRoutine*>(nullptr));
}

}   // namespace

RunningRoutine::RunningRoutine(Component* owner, Routine given, std::string name)
    : name(std::move(name)), owner(owner), routine(std::move(given)) {
    // Each awaited Task copies this pointer from its caller, so a Wait at any depth finds the run
    // it belongs to.
    routine.handle.promise().run = this;
    next = routine.handle;
    if (owner && !owner->routines) owner->routines = std::make_unique<std::vector<RunningRoutine*>>();
    Siblings().push_back(this);
}

std::vector<RoutineHandle> RunningRoutine::AllOf(const Component* owner) {
    if (!owner) return {free.begin(), free.end()};
    if (!owner->routines) return {};
    return {owner->routines->begin(), owner->routines->end()};
}

// A null `wait` after the resumption means that the code ran to its end without reaching another
// wait. End deletes this object, so nothing may follow it.
void RunningRoutine::Resume() {
    if (stopped) return End();
    wait = nullptr;
    running = true;
    // A routine started by this one runs inside this call, so the outer one is put back
    // afterwards.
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
    // IsDue refuses this same frame, so even Seconds(0) waits for the next one.
    waitFrame = Time::Frame();
    switch (wait->kind) {
        case Wait::For::PhysicsStep: waitingForStep.push_back(this); return;
        case Wait::For::EndOfFrame: ResumeAtFrameEnd(); return;
        case Wait::For::Scaled: waitUntil = Time::Now() + wait->seconds; break;
        case Wait::For::Real: waitUntil = Time::Real() + wait->seconds; break;
        case Wait::For::Condition: waitUntil = wait->seconds > 0 ? Time::Real() + wait->seconds : 0; break;
        default: break;
    }
    waiting.push_back(this);
}

void RunningRoutine::ResumeAtFrameEnd() {
    // The queue gets a weak handle, since a Stop before the frame's end deletes the run and End
    // doesn't reach into that queue.
    EndOfFrameQueue::Add([self = RoutineHandle(this)] {
        if (self) self->StandsStill() ? self->ResumeAtFrameEnd() : self->Resume();
    });
}

bool RunningRoutine::IsDue() {
    if (waitFrame == Time::Frame()) return false;
    if (StandsStill()) {
        Postpone();
        return false;
    }
    switch (wait->kind) {
        case Wait::For::Scaled: return Time::HasCome(Time::Now(), waitUntil);
        case Wait::For::Real: return Time::HasCome(Time::Real(), waitUntil);
        case Wait::For::Condition: return IsConditionOver();
        case Wait::For::Routine: return !wait->other;
        default: return true;
    }
}

void RunningRoutine::Postpone() {
    // Moves the deadline along while the owner stands still: 5.0 becomes 5.02 in a frame of 0.02
    // s, so the remaining time is the same afterwards.
    if (waitUntil > 0) waitUntil += wait->kind == Wait::For::Scaled ? Time::Delta() : Time::UnscaledDelta();
}

// A condition may stop its own routine, which then ends when it would go on.
bool RunningRoutine::IsConditionOver() {
    // With `running` set, a Stop from within the condition only marks the run; otherwise End would
    // delete the function while it executes. The result then includes `stopped`, so that Resume is
    // called and ends it.
    running = true;
    try {
        wait->held = wait->condition();
    } catch (...) {
        wait->error = std::current_exception();
    }
    running = false;
    bool isTimeOver = waitUntil > 0 && Time::HasCome(Time::Real(), waitUntil);
    return wait->held || wait->error || isTimeOver || stopped;
}

void RunningRoutine::Stop() {
    if (stopped) return;
    stopped = true;
    SetDestroyed();
    if (!running) End();
}

void RunningRoutine::End() {
    // Only the outermost coroutine's error is left to report; that of an awaited Task was thrown
    // on into its caller.
    if (routine.handle.done() && routine.handle.promise().error) {
        Guard::Run(owner, name.empty() ? "a routine" : name.c_str(),
                   [&] { std::rethrow_exception(routine.handle.promise().error); });
    }
    Forget(waiting, this);
    Forget(waitingForStep, this);
    std::erase(Siblings(), this);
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
    // Taken before Resume, because a routine that never waits is already deleted when Resume
    // returns; the handle is absent then.
    RoutineHandle handle = run;
    run->Resume();
    return handle;
}

void Stop(RoutineHandle routine) {
    if (routine) routine->Stop();
}

void Stop(Component* owner, std::string_view name) {
    for (const RoutineHandle& routine : RunningRoutine::AllOf(owner)) {
        if (routine && routine->name == name) routine->Stop();
    }
}

void StopAll(Component* owner) {
    for (const RoutineHandle& routine : RunningRoutine::AllOf(owner)) Stop(routine);
}

RoutineHandle Find(Component* owner, std::string_view name) {
    RoutineHandle latest;
    for (const RoutineHandle& routine : RunningRoutine::AllOf(owner)) {
        if (routine && routine->name == name) latest = routine;
    }
    return latest;
}

RoutineHandle Current() { return current; }

static void ResumeDue(std::vector<RunningRoutine*>& list, bool (*isDue)(RunningRoutine*)) {
    // Those that wait again, and those that are not due yet, keep their order. New entries land behind
    // `count` and are left for the next pass.
    size_t count = list.size();
    for (size_t i = 0; i < count; ++i) {
        // The place is emptied first, since Resume may file the routine again or delete it. With
        // A, B, C where A waits again, B isn't due and C ends, the list grows to three empty
        // places, A, B; cutting off the first three leaves A, B.
        RunningRoutine* routine = std::exchange(list[i], nullptr);
        if (!routine) continue;
        if (isDue(routine)) {
            routine->Resume();
        } else {
            list.push_back(routine);
        }
    }
    list.erase(list.begin(), list.begin() + static_cast<long>(count));
    std::erase(list, nullptr);
}

// Without IsDue's frame test, a routine that awaits another step goes on at the next call, even in
// the same frame.
void AfterPhysicsStep() {
    ResumeDue(waitingForStep, [](RunningRoutine* routine) { return !routine->StandsStill(); });
}

void Update() {
    ResumeDue(waiting, [](RunningRoutine* routine) { return routine->IsDue(); });
}

}   // namespace Routines
