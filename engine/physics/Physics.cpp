#include "engine/physics/Physics.h"

#include "engine/physics/core/Contacts.h"
#include "engine/physics/core/Feel.h"
#include "engine/physics/core/Simulation.h"
#include "engine/runtime/Systems.h"

#include <algorithm>

namespace Physics {

namespace {
LayerMask unseen;   // by rays and sweeps, unless they name it
}   // namespace

void Start() {
    unseen.bits = 0;
    for (int layer = 0; layer < Layers::Count(); ++layer) {
        if (Layers::Name(layer) == "Ignore Raycast") unseen.Add(layer);
    }
    space.Start();
    contacts.Start();
    simulation.Start();
}

void Step() {
    simulation.Step();
    contacts.Report();
}

void ShowBetweenSteps(float share) { simulation.ShowBetweenSteps(share); }
void ReturnToStep() { simulation.ReturnToStep(); }
void ReportFreshTriggers() { contacts.ReportFresh(); }

void Stop() { simulation.Stop(); }

namespace {

LayerMask Seen(LayerMask layers) {
    return layers.bits == Layers::All.bits ? LayerMask{layers.bits & ~unseen.bits} : layers;
}

bool IsAsked(const Record& record, LayerMask layers, Triggers triggers) {
    return record.IsOn() && layers.Has(record.layer) && (triggers == Triggers::Include || !record.isTrigger);
}

struct Hit {
    int place;
    Meeting meeting;

    bool operator<(const Hit& other) const {
        if (meeting.distance != other.meeting.distance) return meeting.distance < other.meeting.distance;
        return space[place].session < space[other.place].session;
    }
    operator RayHit() const {
        return {space[place].collider, meeting.point, meeting.normal, meeting.distance};
    }
};

std::vector<int> near;
std::vector<Hit> hits;

std::vector<RayHit> SortedHits() {
    std::sort(hits.begin(), hits.end());
    return {hits.begin(), hits.end()};
}

// No way needs to lead beyond everything. Short ones, by far the most, need not know how far that is.
float UsefulLength(const Vec3& from, float length, float size = 0) {
    constexpr float Short = 200;
    if (length < Short) return length;
    Bounds all = space.WholeBounds();
    return std::min(Distance(from, all.center) + Length(all.extent) + size + 1, length);
}

void CollectRayHits(const Vec3& origin, Vec3 direction, float length, LayerMask layers, Triggers triggers) {
    hits.clear();
    near.clear();
    space.Update();
    direction = Normalized(direction);
    length = UsefulLength(origin, length);
    if (!(Length(direction) > 0.5f && length >= 0)) return;   // no direction, or not a number
    layers = Seen(layers);
    // From a hair before, for what the origin lies on.
    space.SearchPath(origin - direction * SurfaceDepth, direction * (length + SurfaceDepth), near);
    for (int place : near) {
        Hit hit{place, {}};
        if (!IsAsked(space[place], layers, triggers)) continue;
        if (CastRay(origin, direction, length, space[place], hit.meeting)) hits.push_back(hit);
    }
}

std::vector<RayHit> SweepShape(const Convex& shape, const Vec3& direction, float length, LayerMask layers,
                               Triggers triggers) {
    hits.clear();
    near.clear();
    space.Update();
    Bounds way = shape.WorldBounds(), end = way;
    Vec3 path = Normalized(direction) * UsefulLength(shape.center, length, Length(way.extent));
    if (!IsFinite(shape.center + path)) return {};
    end.center += path;
    way.Include(end);
    space.Search(way, near, triggers == Triggers::Ignore);
    layers = Seen(layers);
    for (int place : near) {
        Hit hit{place, {}};
        if (!IsAsked(space[place], layers, triggers)) continue;
        if (Sweep(shape, path, space[place], hit.meeting)) hits.push_back(hit);
    }
    return SortedHits();
}

}   // namespace

RayHit Raycast(const Vec3& origin, const Vec3& direction, float length, LayerMask layers, Triggers triggers) {
    CollectRayHits(origin, direction, length, layers, triggers);
    if (hits.empty()) return {};
    return *std::min_element(hits.begin(), hits.end());
}

std::vector<RayHit> RaycastAll(const Vec3& origin, const Vec3& direction, float length, LayerMask layers,
                               Triggers triggers) {
    CollectRayHits(origin, direction, length, layers, triggers);
    return SortedHits();
}

std::vector<RayHit> SweepBox(const Vec3& center, const Vec3& halfSize, const Quat& rotation,
                             const Vec3& direction, float length, LayerMask layers, Triggers triggers) {
    Convex box;
    box.center = center;
    box.axes = glm::mat3_cast(rotation);
    box.half = halfSize;
    return SweepShape(box, direction, length, layers, triggers);
}

std::vector<RayHit> SweepCapsule(const Vec3& end, const Vec3& otherEnd, float radius, const Vec3& direction,
                                 float length, LayerMask layers, Triggers triggers) {
    Convex capsule;
    capsule.center = (end + otherEnd) * 0.5f;
    capsule.half.y = Distance(end, otherEnd) * 0.5f;
    Vec3 along = Normalized(otherEnd - end);
    Vec3 side = Normalized(Cross(along, std::abs(along.y) > 0.9f ? Right : Up));
    if (along != Zero) capsule.axes = glm::mat3(side, along, Cross(side, along));
    capsule.radius = radius;
    return SweepShape(capsule, direction, length, layers, triggers);
}

std::vector<Ref<Collider>> OverlapSphere(const Vec3& center, float radius, LayerMask layers,
                                         Triggers triggers) {
    Convex ball;
    ball.center = center;
    ball.radius = radius;
    space.Update();
    near.clear();
    space.Search(ball.WorldBounds(), near, triggers == Triggers::Ignore);
    std::erase_if(near, [&](int place) {
        return !IsAsked(space[place], layers, triggers) || !Touches(ball, space[place]);
    });
    std::sort(near.begin(), near.end(), [](int a, int b) { return space[a].session < space[b].session; });
    std::vector<Ref<Collider>> found;
    for (int place : near) found.push_back(space[place].collider);
    return found;
}

Vec3 ClosestPoint(const Ref<Collider>& a, const Ref<Collider>& b) {
    if (!a || !b) return Zero;
    return Between(Space::RecordOf(*b), Space::RecordOf(*a)).point;
}

Crossing CrossBox(const Vec3& origin, const Vec3& direction, const Bounds& box) {
    Crossing crossing;
    Vec3 along = Normalized(direction);
    crossing.enter = -INFINITY;
    crossing.exit = INFINITY;
    for (int i = 0; i < 3; ++i) {
        float low = box.Min()[i] - origin[i], high = box.Max()[i] - origin[i];
        if (along[i] == 0) {
            if (low > 0 || high < 0) return {};
            continue;
        }
        crossing.enter = std::max(crossing.enter, std::min(low / along[i], high / along[i]));
        crossing.exit = std::min(crossing.exit, std::max(low / along[i], high / along[i]));
    }
    if (along == Zero || crossing.enter > crossing.exit) return {};
    crossing.isHit = crossing.exit >= 0;
    crossing.entry = origin + along * crossing.enter;
    crossing.exitPoint = origin + along * crossing.exit;
    return crossing;
}

Vec3 ThrowVelocity(const Vec3& from, const Vec3& to, float seconds) {
    seconds = std::max(seconds, Time::StepLength);
    return (to - from) / seconds - Gravity * (seconds * 0.5f);
}

Vec3 ThrowVelocityAtSpeed(const Vec3& from, const Vec3& to, float speed, float shortest) {
    return ThrowVelocity(from, to, std::max(Length(Flat(to - from)) / std::max(speed, 1e-6f), shortest));
}

}   // namespace Physics
