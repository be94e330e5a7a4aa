// The tweens of scene objects.
#include "engine/Random.h"
#include "engine/runtime/SmoothCurve.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Tween.h"

namespace {

using Points = std::vector<Vec3>;

Vec3 Place(const Ref<SceneObject>& object, bool local) {
    return local ? object->LocalPosition() : object->Position();
}

void SetPlace(const Ref<SceneObject>& object, bool local, const Vec3& place) {
    local ? object->SetLocalPosition(place) : object->SetPosition(place);
}

std::unique_ptr<ValueChange<Vec3>> Move(Ref<SceneObject> object, bool local, const Vec3& point) {
    auto set = [object, local](const Vec3& place) {
        Vec3 full = Place(object, local);
        for (int axis = 0; axis < 3; ++axis) {
            if (!std::isnan(place[axis])) full[axis] = place[axis];
        }
        SetPlace(object, local, full);
    };
    return std::make_unique<ValueChange<Vec3>>([object, local] { return Place(object, local); }, set, point);
}

// Along a line of points; the first one is where the object stands when it begins.
class Travel : public TweenChange {
public:
    Travel(Ref<SceneObject> object, bool local, Points given, bool smooth = false, float hop = 0)
        : object(object), local(local), points(std::move(given)), smooth(smooth), hop(hop) {}

    void Begin() override {
        points.insert(points.begin(), Place(object, local));
        if (smooth) points = Smoothed();
        ways = {0};
        for (size_t i = 1; i < points.size(); ++i) {
            ways.push_back(ways.back() + Distance(points[i - 1], points[i]));
        }
    }
    float Length() const override { return ways.back(); }
    void Apply(float t) override {
        // Beyond either end it goes straight on.
        float way = t * ways.back();
        size_t next = 1;
        while (next + 1 < points.size() && ways[next] < way) ++next;
        float length = ways[next] - ways[next - 1];
        float part = length > 0 ? (way - ways[next - 1]) / length : 1;
        Vec3 place = t == 1 ? points.back() : Between(points[next - 1], points[next], part);
        float step = t - std::floor(t);
        SetPlace(object, local, place + Up * (4 * hop * step * (1 - step)));
    }

private:
    // Ten straight pieces between two points.
    Points Smoothed() const {
        constexpr int pieces = 10;
        Points fine{points.front()};
        for (size_t i = 1; i < points.size(); ++i) {
            const Vec3 &b = points[i - 1], &c = points[i];
            const Vec3 a = i > 1 ? points[i - 2] : b + b - c;
            const Vec3 d = i + 1 < points.size() ? points[i + 1] : c + c - b;
            for (int piece = 1; piece <= pieces; ++piece) {
                fine.push_back(SmoothCurve(a, b, c, d, static_cast<float>(piece) / pieces));
            }
        }
        fine.back() = points.back();
        return fine;
    }

    Ref<SceneObject> object;
    bool local;
    Points points;
    bool smooth;
    float hop;
    std::vector<float> ways;   // from the start to each point
};

// Turns toward a direction that is known when it begins.
class Aim : public ValueChange<Quat> {
public:
    Aim(Ref<SceneObject> object, std::function<Vec3()> direction)
        : ValueChange([object] { return object->Rotation(); },
                      [object](const Quat& rotation) { object->SetRotation(rotation); }, NoRotation),
          direction(std::move(direction)) {}
    void Begin() override {
        ValueChange::Begin();
        Vec3 forward = direction();
        end = forward == Zero ? start : LookRotation(forward);
    }

private:
    std::function<Vec3()> direction;
};

// Adds to whatever else moves the object. What others have done in between shows in the difference to
// what was written last; if there is none, the object comes back to exactly where it was.
class Addition : public TweenChange {
public:
    using Offset = std::function<Vec3(float t)>;
    using Getter = std::function<Vec3()>;
    using Setter = std::function<void(const Vec3&)>;
    Addition(Getter get, Setter set, Offset offset)
        : get(std::move(get)), set(std::move(set)), offset(std::move(offset)) {}

    void Begin() override { base = written = get(); }
    float Length() const override { return Distance(offset(0), offset(1)); }
    void Apply(float t) override {
        Vec3 present = get();
        if (present != written) base = present - last;
        last = offset(t);
        set(base + last);
        written = get();
    }

private:
    Getter get;
    Setter set;
    Offset offset;
    Vec3 base{0}, last{0}, written{0};
};

// The same for turns about the object's own axes.
class AddedTurn : public TweenChange {
public:
    AddedTurn(Ref<SceneObject> object, Addition::Offset degrees)
        : object(object), degrees(std::move(degrees)) {}

    void Begin() override { base = written = object->LocalRotation(); }
    float Length() const override { return Distance(degrees(0), degrees(1)); }
    void Apply(float t) override {
        Quat present = object->LocalRotation();
        if (present != written) base = present * glm::conjugate(FromEuler(last));
        last = degrees(t);
        object->SetLocalRotation(last == Zero ? base : base * FromEuler(last));
        written = object->LocalRotation();
    }

private:
    Ref<SceneObject> object;
    Addition::Offset degrees;
    Vec3 last{0};
    Quat base = NoRotation, written = NoRotation;
};

std::unique_ptr<Addition> AddToPlace(Ref<SceneObject> object, bool local, Addition::Offset offset) {
    return std::make_unique<Addition>([object, local] { return Place(object, local); },
                                      [object, local](const Vec3& place) { SetPlace(object, local, place); },
                                      std::move(offset));
}

// From one kick to the next; the last one leads back to nothing.
Addition::Offset Swing(Points kicks, bool snapping = false) {
    kicks.insert(kicks.begin(), Zero);
    kicks.back() = Zero;
    return [kicks, snapping](float t) {
        float position = Clamp01(t) * static_cast<float>(kicks.size() - 1);
        size_t leg = std::min(static_cast<size_t>(position), kicks.size() - 2);
        float part = Eased(Ease::Smooth, position - static_cast<float>(leg));
        Vec3 offset = Between(kicks[leg], kicks[leg + 1], part);
        return snapping ? glm::round(offset) : offset;
    };
}

size_t CountKicks(float vibrato, float seconds) {
    return std::max<size_t>(2, static_cast<size_t>(vibrato * seconds));
}

Addition::Offset Shaking(float seconds, const Shake& shake) {
    Points kicks(CountKicks(shake.vibrato, seconds));
    Vec3 direction = Random::OnSphere();
    for (size_t i = 0; i < kicks.size(); ++i) {
        float left = 1 - static_cast<float>(i) / static_cast<float>(kicks.size());
        kicks[i] = direction * (shake.strength * (shake.fadeOut ? left : 1));
        Vec3 axis = Cross(direction, Random::OnSphere());
        direction = AngleAxis(Random::Range(-shake.randomness, shake.randomness), axis) * -direction;
    }
    return Swing(std::move(kicks), shake.snapping);
}

}   // namespace

TweenOf<Vec3> Tween::MoveTo(Ref<SceneObject> object, const Vec3& point, TweenTime time) {
    return {object, Move(object, false, point), time};
}

TweenOf<Vec3> Tween::MoveLocalTo(Ref<SceneObject> object, const Vec3& point, TweenTime time) {
    return {object, Move(object, true, point), time};
}

Tween Tween::MoveBy(Ref<SceneObject> object, const Vec3& way, TweenTime time) {
    return {object, AddToPlace(object, false, [way](float t) { return way * t; }), time};
}

Tween Tween::MoveLocalBy(Ref<SceneObject> object, const Vec3& way, TweenTime time) {
    return {object, AddToPlace(object, true, [way](float t) { return way * t; }), time};
}

Tween Tween::JumpTo(Ref<SceneObject> object, const Vec3& point, float height, TweenTime time) {
    return {object, std::make_unique<Travel>(object, false, Points{point}, false, height), time};
}

Tween Tween::JumpLocalTo(Ref<SceneObject> object, const Vec3& point, float height, TweenTime time) {
    return {object, std::make_unique<Travel>(object, true, Points{point}, false, height), time};
}

Tween Tween::PathTo(Ref<SceneObject> object, std::vector<Vec3> points, TweenTime time, bool smooth) {
    return {object, std::make_unique<Travel>(object, false, std::move(points), smooth), time};
}

TweenOf<Quat> Tween::RotateTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time) {
    return To(object, &SceneObject::Rotation, &SceneObject::SetRotation, FromEuler(degrees), time);
}

TweenOf<Quat> Tween::RotateLocalTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time) {
    return To(object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation, FromEuler(degrees), time);
}

TweenOf<Vec3> Tween::SpinTo(Ref<SceneObject> object, const Vec3& degrees, TweenTime time) {
    return To(object, &SceneObject::LocalEuler, &SceneObject::SetLocalEuler, degrees, time);
}

Tween Tween::RotateBy(Ref<SceneObject> object, const Vec3& degrees, TweenTime time) {
    return {object, std::make_unique<AddedTurn>(object, [degrees](float t) { return degrees * t; }), time};
}

Tween Tween::LookAt(Ref<SceneObject> object, const Vec3& point, TweenTime time) {
    auto direction = [object, point] { return point - object->Position(); };
    return {object, std::make_unique<Aim>(object, direction), time};
}

Tween Tween::LookAlong(Ref<SceneObject> object, const Vec3& direction, TweenTime time) {
    return {object, std::make_unique<Aim>(object, [direction] { return direction; }), time};
}

Tween Tween::FaceTo(Ref<SceneObject> object, const Vec3& point, TweenTime time) {
    auto direction = [object, point] { return Flat(point - object->Position()); };
    return {object, std::make_unique<Aim>(object, direction), time};
}

TweenOf<Vec3> Tween::ScaleTo(Ref<SceneObject> object, const Vec3& scale, TweenTime time) {
    auto set = [](SceneObject& scaled, const Vec3& now) { scaled.SetLocalScale(now); };
    return To(object, &SceneObject::LocalScale, set, scale, time);
}

TweenOf<Vec3> Tween::ScaleTo(Ref<SceneObject> object, float scale, TweenTime time) {
    return ScaleTo(object, Vec3(scale), time);
}

Tween Tween::PunchScale(Ref<SceneObject> object, const Vec3& punch, float seconds, float vibrato,
                        float elasticity) {
    Points kicks(CountKicks(vibrato, seconds));
    for (size_t i = 0; i < kicks.size(); ++i) {
        float left = 1 - static_cast<float>(i) / static_cast<float>(kicks.size());
        kicks[i] = punch * (i % 2 == 0 ? left : -left * elasticity);
    }
    auto change = std::make_unique<Addition>([object] { return object->LocalScale(); },
                                             [object](const Vec3& scale) { object->SetLocalScale(scale); },
                                             Swing(std::move(kicks)));
    return {object, std::move(change), seconds};
}

Tween Tween::ShakePosition(Ref<SceneObject> object, float seconds, Shake shake) {
    Tween tween(object, AddToPlace(object, true, Shaking(seconds, shake)), seconds);
    return tween.Ease(Ease::Linear);
}

Tween Tween::ShakeRotation(Ref<SceneObject> object, float seconds, Shake shake) {
    Tween tween(object, std::make_unique<AddedTurn>(object, Shaking(seconds, shake)), seconds);
    return tween.Ease(Ease::Linear);
}
