/*
 * Steps the tweens of a common list, which owns them, and drops those marked as destroyed at the
 * end of each update. A tween derives its leg and its place in it from its clock, its start moment
 * and its delay, so pauses and standstills work by moving the start moment. A sequence owns its
 * parts and steps them itself, one at a time, passing on the moment at which one ended as the
 * start of the next. Callbacks may end the tween that runs them, so destruction is checked again
 * between steps.
 */
#include "engine/tween/RunningTween.h"

#include "engine/Component.h"
#include "engine/Standstill.h"
#include "engine/Time.h"
#include "engine/runtime/Guard.h"
#include "engine/runtime/Systems.h"

void RunningTween::SetTarget(const Ref<Referable>& object) {
    target = object;
    // Remembered apart, because a target that is gone reads like one never set, and only the
    // former ends the tween.
    hasTarget = bool(object);
}

bool RunningTween::Carries(const TweenId& wanted) const {
    // Recognised by its address, so a copy of `All` doesn't count as `All`.
    if (&wanted == &Tween::All) return true;
    if (wanted.object) return wanted.object == target || wanted.object == id.object;
    return !wanted.name.empty() && wanted.name == id.name;
}

double RunningTween::Clock() const { return realTime ? Time::Real() : Time::Now(); }

bool RunningTween::Runs() {
    if (hasTarget && !target) SetDestroyed();
    return !IsDestroyed() && !paused && Time::HasCome(Clock(), started + delay);
}

void RunningTween::BeginEarly() {
    // A sequence has no change and begins in its own Step. One that is due exactly now also waits
    // for Step.
    if (change && !begun && Clock() > started + delay && Runs()) Begin();
}

void RunningTween::Step() {
    if (!Runs()) return;
    if (!begun) Begin();
    if (IsDestroyed()) return;
    // A duration of 0 ends even an endless tween, and keeps the division below from dividing by
    // zero.
    bool isOver = duration <= 0 || (legs != Endless && Time::HasCome(Clock(), End()));
    if (isOver) {
        Apply(std::max(legs, 1) - 1, 1);
    } else {
        // With a duration of 2 and 5 seconds gone since the delay, the position is 2.5: leg 2,
        // halfway through.
        double position = std::max(0.0, (Clock() - started - delay) / duration);
        double leg = std::floor(position);
        Apply(static_cast<int>(leg), static_cast<float>(position - leg));
    }
    if (isOver && !IsDestroyed()) Finish();
}

void RunningTween::Begin() {
    begun = true;
    try {
        change->Begin();
        duration = time.seconds;
        if (time.isSpeed) {
            constexpr double never = std::numeric_limits<double>::infinity();
            double way = change->Length();
            // A way of 10 at speed 20 takes 0.5 seconds. No way at all ends at once, whatever the
            // speed; otherwise a speed of 0 or less never arrives.
            duration = way == 0 ? 0 : time.speed > 0 ? way / time.speed : never;
        }
    } catch (...) {
        Report();
        SetDestroyed();
        return;
    }
    Call(onStart);
}

void RunningTween::Apply(int leg, float t) {
    // Leg 1 at 0.25 becomes 0.75, so two legs end at 0, where they began. With GoOn, leg 2 at an
    // eased 0.5 gives 2.5 ways.
    if (loop == Loop::ToAndFro && leg % 2 == 1) t = 1 - t;
    float eased = ease.At(t) + static_cast<float>(loop == Loop::GoOn ? leg : 0);
    try {
        change->Apply(eased);
    } catch (...) {   // it would fail in every frame
        Report();
        SetDestroyed();
        return;
    }
    Call(onStep);
}

void RunningTween::Finish() {
    // Marked first, so that the handle already reads as absent in the callback. A target destroyed
    // by the last step gets no completion.
    SetDestroyed();
    if (!hasTarget || target) Call(onComplete);
}

void RunningTween::Call(const std::function<void()>& callback) const {
    if (!callback) return;
    try {
        // A failing callback is only reported and the tween goes on, unlike a failing change,
        // which ends it.
        callback();
    } catch (...) {
        Report();
    }
}

void RunningTween::Report() const {
    Guard::Report(target.GetUntilFreed(), id.name.empty() ? "a tween" : "the tween '" + id.name + "'");
}

bool RunningTween::StandsStill() const {
    if (!Standstill::isAnywhere) return false;
    Referable* found = target.Get();
    auto* component = dynamic_cast<Component*>(found);
    return Standstill::Holds(component ? component->object : dynamic_cast<SceneObject*>(found));
}

void RunningTween::PassFrame() {
    // Moving the start along keeps the elapsed time as it was. Paused tweens are left out because
    // Play makes up for the whole pause.
    if (!paused) Postpone(realTime ? Time::UnscaledDelta() : Time::Delta());
}

void RunningTween::Pause() {
    if (paused) return;
    paused = true;
    pausedAt = Clock();
}

void RunningTween::Play() {
    if (!paused) return;
    paused = false;
    // Started at 1, paused at 3, resumed at 8: the start moves by 5 to 6, and 2 seconds stay
    // elapsed. If a sequence set the start to 5 during the pause, only the time since then counts.
    Postpone(Clock() - std::max(pausedAt, started));
}

void RunningTween::Restart() {
    // `begun` stays true, so the duration is kept and onStart doesn't run again.
    if (begun) Apply(0, 0);
    started = Clock();
    paused = false;
}

void RunningTween::Complete() {
    // Without a last leg there is no end to jump to, so onKill runs instead of onComplete.
    if (legs == Endless) return Kill();
    if (!begun) Begin();
    if (!IsDestroyed()) Apply(legs - 1, 1);
    if (!IsDestroyed()) Finish();
}

void RunningTween::Kill() {
    if (IsDestroyed()) return;
    SetDestroyed();
    Call(onKill);
}

void RunningSequence::Step() {
    if (!Runs()) return;
    // The delay is folded into the start once, since `started` moves on with every finished part.
    started += delay;
    delay = 0;
    Call(std::exchange(onStart, nullptr));
    // What the callbacks add has to wait for the next frame.
    for (size_t left = parts.size(); left > 0 && !IsDestroyed(); --left) {
        if (!FinishPart(parts.front())) break;
        partRuns = false;
        parts.pop_front();
    }
    if (!IsDestroyed()) Call(onStep);
    if (parts.empty() && !IsDestroyed()) Finish();
}

bool RunningSequence::FinishPart(Part& part) {
    double now = Clock();
    if (part.tween) {
        if (part.tween->IsDestroyed()) return true;   // killed before its turn
        if (!std::exchange(partRuns, true)) {
            // The part takes over the sequence's clock and counts from the moment it was due, not
            // from this frame, so no time is lost between parts.
            part.tween->realTime = realTime;
            part.tween->StartAt(started);
        }
        part.tween->Step();
        if (!part.tween->IsDestroyed()) return false;
        // A part due to end at 2.5 passes on 2.5 even if the frame comes at 2.51. One cut short
        // has its end still ahead, so the next counts from now.
        started = std::min(part.tween->End(), now);
    } else if (part.callback) {
        Call(part.callback);
    } else {
        if (!Time::HasCome(now, started + part.wait)) return false;
        started += part.wait;
    }
    return !IsDestroyed();
}

void RunningSequence::Postpone(double seconds) {
    started += seconds;
    // A part that runs has its own start moment; later ones get theirs from `started`. `partRuns`
    // also implies that there is a first part.
    if (partRuns && parts.front().tween) parts.front().tween->Postpone(seconds);
}

bool RunningSequence::StandsStill() const {
    if (!Standstill::isAnywhere) return false;
    return RunningTween::StandsStill() || std::ranges::any_of(parts, [](const Part& part) {
               return part.tween && !part.tween->IsDestroyed() && part.tween->StandsStill();
           });
}

void RunningSequence::Complete() {
    // By index, with the size read anew, because callbacks may add parts; those are completed too.
    for (size_t i = 0; i < parts.size() && !IsDestroyed(); ++i) {
        if (parts[i].tween && !parts[i].tween->IsDestroyed()) parts[i].tween->Complete();
        Call(parts[i].callback);
    }
    if (!IsDestroyed()) Finish();
}

namespace Tweens {
namespace {
std::vector<std::unique_ptr<RunningTween>> tweens;   // in the order in which they were made
}   // namespace

RunningTween* Add(std::unique_ptr<RunningTween> tween) {
    tween->StartAt(tween->Clock());
    tweens.push_back(std::move(tween));
    return tweens.back().get();
}

std::unique_ptr<RunningTween> Take(RunningTween* tween) {
    for (auto& place : tweens) {
        // Erasing here would shift the places that Update is walking through.
        if (place.get() == tween) return std::move(place);   // the empty place goes with the next update
    }
    return nullptr;
}

void ForEach(const TweenId& id, const std::function<void(RunningTween&)>& call) {
    // Collected first, since the calls may run callbacks that add tweens and so move the vector's
    // storage. Parts are searched only if their sequence doesn't match itself.
    std::vector<RunningTween*> found;
    for (auto& tween : tweens) {
        if (!tween || tween->IsDestroyed()) continue;
        if (tween->Carries(id)) {
            found.push_back(tween.get());
        } else if (auto* sequence = dynamic_cast<RunningSequence*>(tween.get())) {
            for (auto& part : sequence->Parts()) {
                if (part.tween && part.tween->Carries(id)) found.push_back(part.tween.get());
            }
        }
    }
    for (RunningTween* tween : found) {
        if (!tween->IsDestroyed()) call(*tween);
    }
}

void Update() {
    size_t count = tweens.size();   // new ones have to wait a frame
    // Those that set out between two frames do so from where things are before the others move on: a turn
    // that is issued anew in every frame would otherwise gain speed.
    for (auto step : {&RunningTween::BeginEarly, &RunningTween::Step}) {
        for (size_t i = 0; i < count; ++i) {
            RunningTween* tween = tweens[i].get();
            if (!tween || tween->IsDestroyed()) continue;
            if (!tween->StandsStill()) {
                (tween->*step)();
            } else if (step == &RunningTween::Step) {
                // Only in the second pass, or the frame would be passed over twice.
                tween->PassFrame();
            }
        }
    }
    std::erase_if(tweens, [](auto& tween) { return !tween || tween->IsDestroyed(); });
}

void Stop() { tweens.clear(); }

}   // namespace Tweens
