#pragma once

#include "engine/tween/Curve.h"
#include "engine/tween/Tween.h"

#include <deque>

// The working part behind a Tween handle. All its times are moments of its clock, so that a tween and a
// routine's wait of the same length end in the same frame.
class RunningTween : public Referable {
public:
    std::unique_ptr<TweenChange> change;   // none: a sequence
    TweenTime time{0};
    Curve ease{Ease::OutQuad};
    double delay = 0;
    int legs = 1;
    Loop loop = Loop::Restart;
    bool realTime = false;
    TweenId id{""};
    std::function<void()> onStart, onStep, onComplete, onKill;

    void SetTarget(const Ref<Referable>& object);
    const Ref<Referable>& Target() const { return target; }
    bool Carries(const TweenId& wanted) const;

    double Clock() const;
    void StartAt(double moment) { started = moment; }
    // Begins what came due since the last frame.
    void BeginEarly();
    virtual void Step();
    virtual double End() const { return started + delay + duration * legs; }
    virtual void Postpone(double seconds) { started += seconds; }
    void PassFrame();   // without doing anything
    virtual bool StandsStill() const;

    void Pause();
    void Play();
    bool IsPaused() const { return paused; }
    virtual void Restart();
    virtual void Complete();
    virtual void Kill();

protected:
    // True once the delay is over. Ends a tween whose target is gone.
    bool Runs();
    void Call(const std::function<void()>& callback) const;
    void Finish();

    double started = 0;

private:
    void Begin();
    void Apply(int leg, float t);
    void Report() const;

    Ref<Referable> target;
    bool hasTarget = false;
    bool begun = false;
    bool paused = false;
    double pausedAt = 0;
    double duration = 0;   // of one leg, known once it has begun
};

class RunningSequence : public RunningTween {
public:
    struct Part {
        std::unique_ptr<RunningTween> tween;
        std::function<void()> callback;
        double wait = 0;
    };
    void Add(Part part) { parts.push_back(std::move(part)); }
    const std::deque<Part>& Parts() const { return parts; }

    void Step() override;
    double End() const override { return started; }
    void Postpone(double seconds) override;
    bool StandsStill() const override;   // as soon as one of its parts does
    void Restart() override {}           // what has run is gone
    void Complete() override;

private:
    // False while the first part still runs.
    bool FinishPart(Part& part);

    std::deque<Part> parts;   // `started` is the moment from which the first one counts
    bool partRuns = false;
};

namespace Tweens {

RunningTween* Add(std::unique_ptr<RunningTween> tween);
// Out of the common list, into a sequence.
std::unique_ptr<RunningTween> Take(RunningTween* tween);
void ForEach(const TweenId& id, const std::function<void(RunningTween&)>& call);

}   // namespace Tweens
