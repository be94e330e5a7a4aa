// Work that goes on over several frames, written as a coroutine:
//
//     Routine DoorControl::OpenSlowly(float seconds) {
//         co_await Seconds(seconds);
//         door->Open();
//         co_await NextFrame();
//         ...
//     }
//
//     StartRoutine(OpenSlowly(2));
//
// Take parameters by value and hold handles: the caller's temporaries are gone after the first wait.
//
// g++ 12 frees twice what a lambda inside a co_await expression has captured by value. Handles, numbers and
// references don't mind; give a lambda that holds a text, a list or a shared_ptr a name on the line before.
// The same goes for lists in braces.
// A Task<T> also gives a result to the routine that awaits it.
#pragma once

#include "engine/Ref.h"

#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>

class Component;
class RunningRoutine;
using RoutineHandle = Ref<RunningRoutine>;   // absent once the routine has ended

class TaskPromise {
public:
    std::suspend_always initial_suspend() noexcept { return {}; }
    void unhandled_exception() { error = std::current_exception(); }

    struct Finish {
        bool await_ready() noexcept { return false; }
        template <class Promise>
        std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> done) noexcept {
            return done.promise().caller;
        }
        void await_resume() noexcept {}
    };
    Finish final_suspend() noexcept { return {}; }

    RunningRoutine* run = nullptr;   // the run that this coroutine is a part of
    std::coroutine_handle<> caller = std::noop_coroutine();
    std::exception_ptr error;
};

// What a finished task leaves for whoever awaits it.
template <class T>
struct TaskResult : TaskPromise {
    std::optional<T> result;
    void return_value(T value) { result = std::move(value); }
    T Take() { return std::move(*result); }
};
template <>
struct TaskResult<void> : TaskPromise {
    void return_void() {}
    void Take() {}
};

// Does nothing until it is started or awaited.
template <class T>
class [[nodiscard]] Task {
public:
    struct promise_type : TaskResult<T> {
        Task get_return_object() { return Task(Handle::from_promise(*this)); }
    };
    using Handle = std::coroutine_handle<promise_type>;

    Task(Task&& other) noexcept : handle(std::exchange(other.handle, nullptr)) {}
    Task& operator=(Task&& other) noexcept {
        std::swap(handle, other.handle);
        return *this;
    }
    ~Task() {
        if (handle) handle.destroy();
    }

    bool await_ready() const { return false; }
    template <class Promise>
    std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> caller) {
        handle.promise().run = caller.promise().run;
        handle.promise().caller = caller;
        return handle;
    }
    T await_resume() {
        if (handle.promise().error) std::rethrow_exception(handle.promise().error);
        return handle.promise().Take();
    }

private:
    friend class RunningRoutine;
    explicit Task(Handle handle) : handle(handle) {}
    Handle handle;
};

using Routine = Task<void>;

// What a routine can wait for. Each kind also resumes no earlier than the next frame, except
// EndOfFrame and PhysicsStep, which come when they come.
class Wait {
public:
    enum class For { NextFrame, EndOfFrame, PhysicsStep, Scaled, Real, Condition, Routine };

    bool await_ready() const { return false; }
    template <class Promise>
    void await_suspend(std::coroutine_handle<Promise> handle) {
        Suspend(handle.promise().run, handle);
    }
    void await_resume() {}

protected:
    explicit Wait(For kind, double seconds = 0) : kind(kind), seconds(seconds) {}
    void Suspend(RunningRoutine* run, std::coroutine_handle<> handle);

    For kind;
    double seconds;   // how long, or the limit of a condition (0: none)
    std::function<bool()> condition;
    bool held = false;          // whether the condition came true
    std::exception_ptr error;   // that it has thrown
    RoutineHandle other;

private:
    friend class RunningRoutine;
};

struct NextFrame : Wait {
    NextFrame() : Wait(For::NextFrame) {}
};
struct EndOfFrame : Wait {
    EndOfFrame() : Wait(For::EndOfFrame) {}
};
struct PhysicsStep : Wait {
    PhysicsStep() : Wait(For::PhysicsStep) {}
};
struct Seconds : Wait {
    explicit Seconds(double seconds) : Wait(For::Scaled, seconds) {}
};
struct RealSeconds : Wait {
    explicit RealSeconds(double seconds) : Wait(For::Real, seconds) {}
};
// Until the condition, tested once a frame, holds; at most for `limit` real seconds if one is given.
// Gives false when the time ran out. What the condition throws comes out here.
struct Until : Wait {
    explicit Until(std::function<bool()> test, double limit = 0) : Wait(For::Condition, limit) {
        condition = std::move(test);
    }
    bool await_resume() const {
        if (error) std::rethrow_exception(error);
        return held;
    }
};
struct Finished : Wait {
    explicit Finished(RoutineHandle routine) : Wait(For::Routine) { other = routine; }
};

// Runs `work` on another thread and goes on at the start of a later frame with its result. Off-screen
// that is always the next frame: the main thread waits for the work.
Task<void> RunInBackground(std::function<void()> work);
template <class Work>
auto InBackground(Work work) -> Task<std::invoke_result_t<Work>> {
    using Result = std::invoke_result_t<Work>;
    if constexpr (std::is_void_v<Result>) {
        co_await RunInBackground(std::move(work));
    } else {
        // Shared, because the work goes on when the routine is stopped meanwhile.
        auto result = std::make_shared<std::optional<Result>>();
        std::function<void()> job = [result, work = std::move(work)]() mutable { *result = work(); };
        co_await RunInBackground(std::move(job));
        co_return std::move(**result);
    }
}

namespace Routines {

// A routine that belongs to no scene: it outlives scene changes and holds only weak handles.
RoutineHandle Start(Routine routine, std::string name = {});
RoutineHandle Start(Component* owner, Routine routine, std::string name = {});
// Ends it at its present wait; from inside itself it runs on to its next wait and never again.
void Stop(RoutineHandle routine);
// Without an owner: of those that belong to nobody.
void Stop(Component* owner, std::string_view name);
void StopAll(Component* owner);

// The latest run of that name which goes on; absent when there is none.
RoutineHandle Find(Component* owner, std::string_view name);
// The run whose code is being executed now, to be compared with a kept handle.
RoutineHandle Current();

// For the frame loop.
void AfterPhysicsStep();
void Update();

}   // namespace Routines
