#include "engine/Timers.h"

#include "engine/Component.h"
#include "engine/Standstill.h"
#include "engine/UnpausedTime.h"
#include "engine/runtime/EndOfFrame.h"
#include "engine/runtime/Guard.h"

#include <algorithm>
#include <vector>

enum class Clock { Scaled, Real, Unpaused };

class RunningTimer : public Referable {
public:
    std::function<void()> action;
    Ref<Referable> target;
    bool hasTarget = false;
    Clock clock = Clock::Scaled;
    bool restsWhileInactive = false;
    double due = 0;
    double interval = 0;   // 0: once
    std::string operation;

    double Now() const {
        switch (clock) {
            case Clock::Real: return Time::Real();
            case Clock::Unpaused: return Time::Unpaused();
            default: return Time::Now();
        }
    }
    float Delta() const {
        switch (clock) {
            case Clock::Real: return Time::UnscaledDelta();
            case Clock::Unpaused: return Time::UnpausedDelta();
            default: return Time::Delta();
        }
    }
    // Real time is for what is only seen, such as a flash.
    bool IsResting() const {
        bool mayStandStill = Standstill::isAnywhere && clock != Clock::Real;
        if (!restsWhileInactive && !mayStandStill) return false;
        auto* component = dynamic_cast<Component*>(target.Get());
        auto* object = component ? component->object : dynamic_cast<SceneObject*>(target.Get());
        return (restsWhileInactive && object && !object->IsActiveInHierarchy()) ||
               (mayStandStill && Standstill::Holds(object));
    }
    void Cancel() { SetDestroyed(); }
};

namespace {

std::vector<std::unique_ptr<RunningTimer>> timers;

RunningTimer* Add(double first, double interval, std::function<void()> action, Ref<Referable> target,
                  Clock clock) {
    auto timer = std::make_unique<RunningTimer>();
    timer->action = std::move(action);
    timer->hasTarget = bool(target);
    timer->target = target;
    timer->clock = clock;
    timer->due = timer->Now() + first;
    timer->interval = interval;
    timers.push_back(std::move(timer));
    return timers.back().get();
}

Timer Repeat(double interval, std::function<void()> action, double first, Ref<Referable> target,
             Clock clock) {
    // An interval of nothing would never let the frame end.
    Timer timer = Add(first, std::max(interval, 0.001), std::move(action), target, clock);
    if (first <= 0) {
        timer->due += timer->interval;
        auto call = timer->action;
        Guard::Run(target.Get(), "a repeating call", call);
    }
    return timer;
}

void Fire(RunningTimer& timer) {
    while (!timer.IsDestroyed() && Time::HasCome(timer.Now(), timer.due)) {
        if (timer.interval > 0) {
            timer.due += timer.interval;
        } else {
            timer.Cancel();
        }
        Guard::Run(timer.target.Get(), "a timer", timer.action);
        if (timer.hasTarget && !timer.target) timer.Cancel();
    }
}

}   // namespace

namespace Timers {

Timer After(double seconds, std::function<void()> action, Ref<Referable> target) {
    return Add(seconds, 0, std::move(action), target, Clock::Scaled);
}

Timer AfterReal(double seconds, std::function<void()> action, Ref<Referable> target) {
    return Add(seconds, 0, std::move(action), target, Clock::Real);
}

Timer AfterUnpaused(double seconds, std::function<void()> action, Ref<Referable> target) {
    return Add(seconds, 0, std::move(action), target, Clock::Unpaused);
}

Timer AfterFrames(int frames, std::function<void()> action) {
    auto timer = std::make_shared<RunningTimer>();
    timer->action = std::move(action);
    // The queue's entry keeps the timer until it has come.
    auto fire = [timer] {
        if (!timer->IsDestroyed()) timer->action();
    };
    EndOfFrameQueue::Add(fire, frames);
    return timer.get();
}

Timer Every(double interval, std::function<void()> action, double first, Ref<Referable> target) {
    return Repeat(interval, std::move(action), first, target, Clock::Scaled);
}

Timer EveryReal(double interval, std::function<void()> action, double first, Ref<Referable> target) {
    return Repeat(interval, std::move(action), first, target, Clock::Real);
}

void Cancel(Timer timer) {
    if (timer) timer->Cancel();
}

void Update() {
    size_t count = timers.size();   // new ones have to wait a frame
    for (size_t i = 0; i < count; ++i) {
        RunningTimer& timer = *timers[i];
        if (timer.IsDestroyed()) continue;
        if (timer.hasTarget && !timer.target) {
            timer.Cancel();
        } else if (timer.IsResting()) {
            timer.due += timer.Delta();
        } else {
            Fire(timer);
        }
    }
    std::erase_if(timers, [](auto& timer) { return timer->IsDestroyed(); });
}

void CancelAll() { timers.clear(); }

}   // namespace Timers

void Component::CallLater(std::string operation, float seconds, float interval) {
    auto action = [this, operation] { Call(operation); };
    RunningTimer* timer = Add(seconds, interval, action, Ref<Referable>(this), Clock::Scaled);
    timer->operation = std::move(operation);
    timer->restsWhileInactive = interval > 0;
}

void Component::CancelCalls(std::string_view operation) {
    for (auto& timer : timers) {
        if (timer->operation == operation && timer->target == Ref<Component>(this)) timer->Cancel();
    }
}
