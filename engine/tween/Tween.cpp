/*
 * Implements the handle through which tweens are made, set up and controlled. Making one puts a
 * running tween into the common list at once, and the options then write straight into it. The
 * handle only refers to that tween, so calls check the reference first and do nothing once it is
 * gone. The static forms apply the same operations to whatever carries an id.
 */
#include "engine/tween/Tween.h"

#include "engine/tween/RunningTween.h"

const TweenId Tween::All("");

Tween::Tween(Ref<Referable> target, std::unique_ptr<TweenChange> change, TweenTime time) {
    auto made = std::make_unique<RunningTween>();
    made->change = std::move(change);
    made->time = time;
    made->SetTarget(target);
    run = Tweens::Add(std::move(made));
}

Tween::operator bool() const { return bool(run); }
TweenChange* Tween::Change() const { return run ? run->change.get() : nullptr; }

// The leading colons reach the enum, which the member function of the same name hides here.
Tween& Tween::Ease(::Ease ease) { return Ease(Curve(ease)); }

Tween& Tween::Ease(const Curve& curve) {
    if (run) run->ease = curve;
    return *this;
}

Tween& Tween::Delay(float seconds) {
    if (run) run->delay = seconds;
    return *this;
}

Tween& Tween::Loops(int legs, Loop loop) {
    if (!run) return *this;
    run->legs = legs;
    run->loop = loop;
    return *this;
}

Tween& Tween::RealTime() {
    if (!run) return *this;
    run->realTime = true;
    // The start was taken from the scaled clock, whose moments mean nothing on the real one, so
    // counting begins anew here.
    run->StartAt(run->Clock());
    return *this;
}

Tween& Tween::Target(Ref<Referable> target) {
    if (run) run->SetTarget(target);
    return *this;
}

Tween& Tween::Id(const TweenId& id) {
    if (run) run->id = id;
    return *this;
}

Tween& Tween::OnStart(std::function<void()> callback) {
    if (run) run->onStart = std::move(callback);
    return *this;
}

Tween& Tween::OnStep(std::function<void()> callback) {
    if (run) run->onStep = std::move(callback);
    return *this;
}

Tween& Tween::OnComplete(std::function<void()> callback) {
    if (run) run->onComplete = std::move(callback);
    return *this;
}

Tween& Tween::OnKill(std::function<void()> callback) {
    if (run) run->onKill = std::move(callback);
    return *this;
}

void Tween::Pause() {
    if (run) run->Pause();
}

void Tween::Play() {
    if (run) run->Play();
}

void Tween::Restart() {
    if (run) run->Restart();
}

bool Tween::IsPlaying() const { return run && !run->IsPaused(); }

void Tween::Complete() {
    if (run) run->Complete();
}

void Tween::Kill() {
    if (run) run->Kill();
}

void Tween::Pause(const TweenId& id) { Tweens::ForEach(id, &RunningTween::Pause); }
void Tween::Play(const TweenId& id) { Tweens::ForEach(id, &RunningTween::Play); }
// Restart, Complete and Kill are virtual, so a sequence found here uses its own form; its Restart
// does nothing.
void Tween::Restart(const TweenId& id) { Tweens::ForEach(id, &RunningTween::Restart); }
void Tween::Complete(const TweenId& id) { Tweens::ForEach(id, &RunningTween::Complete); }
void Tween::Kill(const TweenId& id) { Tweens::ForEach(id, &RunningTween::Kill); }

bool Tween::IsPlaying(const TweenId& id) {
    bool any = false;
    // ForEach leaves out ended tweens, so one that isn't paused counts, even during its delay.
    Tweens::ForEach(id, [&](RunningTween& tween) { any |= !tween.IsPaused(); });
    return any;
}

// --- Sequences

TweenSequence Tween::Sequence() {
    return TweenSequence(Ref<RunningTween>(Tweens::Add(std::make_unique<RunningSequence>())));
}

TweenSequence& TweenSequence::Then(const Tween& tween) {
    if (!run || !tween.run) return *this;
    if (!run->Target()) run->SetTarget(tween.run->Target());
    // Take moves the ownership, so the list no longer steps the tween beside the sequence. The
    // cast holds because Sequence() is what gives these handles their tween.
    static_cast<RunningSequence&>(*run).Add({Tweens::Take(tween.run.Get()), nullptr});
    return *this;
}

TweenSequence& TweenSequence::Then(std::function<void()> callback) {
    // An empty callback makes a part without tween or callback, which runs as a wait of 0 seconds.
    if (run) static_cast<RunningSequence&>(*run).Add({nullptr, std::move(callback)});
    return *this;
}

TweenSequence& TweenSequence::Wait(float seconds) {
    if (run) static_cast<RunningSequence&>(*run).Add({nullptr, nullptr, seconds});
    return *this;
}
