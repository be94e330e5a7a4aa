#pragma once

#include "engine/Color.h"
#include "engine/SceneObject.h"
#include "engine/tween/TweenChange.h"

#include <functional>
#include <limits>
#include <memory>
#include <string>
#include <utility>
#include <vector>

class Curve;
class RunningTween;
enum class Ease;

// How long a tween takes: seconds, or the time that its way takes at a speed.
struct TweenTime {
    TweenTime(float seconds) : seconds(seconds) {}
    float seconds;
    float speed = 0;
    bool isSpeed = false;
};
// Units or degrees a second: Tween::MoveTo(robot, goal, PerSecond(20)).
inline TweenTime PerSecond(float speed) {
    TweenTime time(0);
    time.speed = speed;
    time.isSpeed = true;
    return time;
}

// What tweens are found by: any object, or a name.
struct TweenId {
    TweenId(const char* name) : name(name) {}
    TweenId(std::string name) : name(std::move(name)) {}
    template <class T>
    TweenId(const Ref<T>& object) : object(object) {}
    template <class T>
    TweenId(T* object) : object(object) {}

    std::string name;
    Ref<Referable> object;
};

enum class Loop {
    Restart,    // again from the start
    ToAndFro,   // every second leg runs backward
    GoOn,       // each leg sets out from the last end
};
constexpr int Endless = -1;

// Of a point to move to: leaves this axis to others.
constexpr float Unmoved = std::numeric_limits<float>::quiet_NaN();

// How a shaken thing moves.
struct Shake {
    float strength = 1;      // units or degrees
    float vibrato = 10;      // kicks a second
    float randomness = 90;   // degrees by which a kick may miss the way straight back
    bool snapping = false;   // to whole numbers
    bool fadeOut = true;
};

template <class T>
class TweenOf;
class TweenSequence;

// A change over time, and the handle to it:
//
//     Tween::MoveTo(lid, {0, 2, 0}, 0.5f).Ease(Ease::OutBack).Delay(0.2f).OnComplete([=] { ... });
//     Tween::To(lamp, &Light::intensity, 10, 0.25f).Loops(Endless, Loop::ToAndFro);
//
// It starts by itself, on scaled time and eased out unless told otherwise. The handle reads as absent
// once the tween has ended; whatever is asked of it then does nothing. A tween whose target is destroyed
// ends without a word; deactivating the target stops nothing. Of two tweens that move one thing to a
// place the later one wins; those with "By" in their name add to whatever else moves it.
class Tween {
public:
    Tween() = default;
    explicit operator bool() const;

    // --- Objects, in world space unless the name says "Local"
    // {Unmoved, 5, Unmoved} changes the height alone.
    static TweenOf<Vec3> MoveTo(Ref<SceneObject> object, const Vec3& point, TweenTime time);
    static TweenOf<Vec3> MoveLocalTo(Ref<SceneObject> object, const Vec3& point, TweenTime time);
    static Tween MoveBy(Ref<SceneObject> object, const Vec3& way, TweenTime time);
    static Tween MoveLocalBy(Ref<SceneObject> object, const Vec3& way, TweenTime time);
    // One leap over the straight line, `height` above it in the middle.
    static Tween JumpTo(Ref<SceneObject> object, const Vec3& point, float height, TweenTime time);
    static Tween JumpLocalTo(Ref<SceneObject> object, const Vec3& point, float height, TweenTime time);
    // From where it is through all the points, at an even pace; smoothly, or straight from one to the next.
    static Tween PathTo(Ref<SceneObject> object, std::vector<Vec3> points, TweenTime time,
                        bool smooth = true);

    // The short way round.
    static TweenOf<Quat> RotateTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time);
    static TweenOf<Quat> RotateLocalTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time);
    // To local angles, turning as far as they say: 1800 is five times round.
    static TweenOf<Vec3> SpinTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time);
    // About its own axes.
    static Tween RotateBy(Ref<SceneObject> object, const Vec3& degrees, TweenTime time);
    static Tween LookAt(Ref<SceneObject> object, const Vec3& point, TweenTime time);
    static Tween LookAlong(Ref<SceneObject> object, const Vec3& direction, TweenTime time);
    // Turning about the vertical only.
    static Tween FaceTo(Ref<SceneObject> object, const Vec3& point, TweenTime time);

    static TweenOf<Vec3> ScaleTo(Ref<SceneObject> object, const Vec3& scale, TweenTime time);
    static TweenOf<Vec3> ScaleTo(Ref<SceneObject> object, float scale, TweenTime time);
    // Grows by `punch` and swings back. Elasticity says how far it swings to the other side, 0 to 1.
    static Tween PunchScale(Ref<SceneObject> object, const Vec3& punch, float seconds, float vibrato = 10,
                            float elasticity = 1);
    // Afterwards the object is exactly where it was.
    static Tween ShakePosition(Ref<SceneObject> object, float seconds, Shake shake = {});
    static Tween ShakeRotation(Ref<SceneObject> object, float seconds, Shake shake = {});

    // --- Anything else: numbers, vectors, colours
    // A member of an object: To(lamp, &Light::intensity, 10, 0.25f).
    template <class Object, class Member, class Owner>
    static TweenOf<Member> To(const Object& target, Member Owner::*member,
                              const std::type_identity_t<Member>& end, TweenTime time);
    // The same through functions: To(image, &Image::Fill, &Image::SetFill, 1, 0.5f).
    template <class Object, class Getter, class Setter>
    static auto To(const Object& target, Getter getter, Setter setter,
                   const std::decay_t<std::invoke_result_t<Getter, decltype(*Ref(target))>>& end,
                   TweenTime time);
    // A number on its way, to do with as one likes.
    template <class T>
    static TweenOf<T> Value(const T& start, const std::type_identity_t<T>& end, TweenTime time,
                            std::type_identity_t<std::function<void(const T&)>> setter);
    // One after another; see TweenSequence.
    static TweenSequence Sequence();

    // --- Options
    Tween& Ease(::Ease ease);
    Tween& Ease(const Curve& curve);
    Tween& Delay(float seconds);
    Tween& Loops(int legs, Loop loop = Loop::Restart);   // 2 ToAndFro: there and back
    Tween& RealTime();                                   // also while the game is paused
    Tween& Target(Ref<Referable> target);                // ends with it
    Tween& Id(const TweenId& id);                        // the target unless set
    Tween& OnStart(std::function<void()> callback);      // after the delay
    Tween& OnStep(std::function<void()> callback);       // after each change
    Tween& OnComplete(std::function<void()> callback);
    Tween& OnKill(std::function<void()> callback);   // ended before its time

    // --- Control
    void Pause();
    void Play();
    void Restart();   // with its delay
    bool IsPlaying() const;
    // Jumps to the end and runs the completion callback. An endless one just stops.
    void Complete();
    // Stops where it is, without the completion callback.
    void Kill();

    // The same for all tweens with this target or id, or for `All`.
    static const TweenId All;
    static void Pause(const TweenId& id);
    static void Play(const TweenId& id);
    static void Restart(const TweenId& id);
    static bool IsPlaying(const TweenId& id);
    static void Complete(const TweenId& id);
    static void Kill(const TweenId& id);

protected:
    Tween(Ref<Referable> target, std::unique_ptr<TweenChange> change, TweenTime time);
    explicit Tween(Ref<RunningTween> run) : run(run) {}
    TweenChange* Change() const;

    Ref<RunningTween> run;
    friend class TweenSequence;
};

// A tween between two values of one kind. From() comes before the other options.
template <class T>
class TweenOf : public Tween {
public:
    // Sets the value at once, also when there is a delay, and begins there.
    TweenOf& From(const T& start) {
        if (TweenChange* change = Change()) static_cast<ValueChange<T>*>(change)->SetOutFrom(start);
        return *this;
    }

private:
    friend class Tween;
    TweenOf(Ref<Referable> target, std::unique_ptr<ValueChange<T>> change, TweenTime time)
        : Tween(target, std::move(change), time) {}
};

// Runs its steps one after another. More can be added while it runs:
//
//     Tween::Sequence().Then(Tween::JumpTo(frog, leaf, 1, 0.4f)).Wait(0.6f).Then([=] { Croak(); });
//
// Ends after its last step. Its target is that of its first tween unless set.
class TweenSequence : public Tween {
public:
    TweenSequence& Then(const Tween& tween);
    TweenSequence& Then(std::function<void()> callback);
    TweenSequence& Wait(float seconds);

private:
    friend class Tween;
    using Tween::Tween;
};

template <class Object, class Member, class Owner>
TweenOf<Member> Tween::To(const Object& target, Member Owner::*member,
                          const std::type_identity_t<Member>& end, TweenTime time) {
    Ref object(target);
    auto get = [object, member] { return (*object).*member; };
    auto set = [object, member](const Member& value) { (*object).*member = value; };
    return {object, std::make_unique<ValueChange<Member>>(get, set, end), time};
}

template <class Object, class Getter, class Setter>
auto Tween::To(const Object& target, Getter getter, Setter setter,
               const std::decay_t<std::invoke_result_t<Getter, decltype(*Ref(target))>>& end,
               TweenTime time) {
    using T = std::decay_t<decltype(end)>;
    Ref object(target);
    auto get = [object, getter] { return std::invoke(getter, *object); };
    auto set = [object, setter](const T& value) { std::invoke(setter, *object, value); };
    return TweenOf<T>(object, std::make_unique<ValueChange<T>>(get, set, end), time);
}

template <class T>
TweenOf<T> Tween::Value(const T& start, const std::type_identity_t<T>& end, TweenTime time,
                        std::type_identity_t<std::function<void(const T&)>> setter) {
    auto get = [start] { return start; };
    return {nullptr, std::make_unique<ValueChange<T>>(get, std::move(setter), end), time};
}
