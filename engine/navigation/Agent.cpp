#include "engine/navigation/Agent.h"

#include "engine/Scenes.h"
#include "engine/Standstill.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/runtime/Systems.h"

#include <DetourPathCorridor.h>
#include <glm/gtc/type_ptr.hpp>

#include <algorithm>

REGISTER_COMPONENT(Agent) {
    Field("speed", &Agent::speed);
    Field("angularSpeed", &Agent::angularSpeed);
    Field("radius", &Agent::radius);
    Field("stoppingDistance", &Agent::stoppingDistance);
    Field("turns", &Agent::turns);
    Field("staysUpright", &Agent::staysUpright);
    Field("avoidsOthers", &Agent::avoidsOthers);
    Property("baseOffset", &Agent::BaseOffset, &Agent::SetBaseOffset);
    Operation("SetDestination", &Agent::SetDestination);
    Operation("ClearPath", &Agent::ClearPath);
    Operation("SetStopped", &Agent::SetStopped);
}

static std::vector<Agent*> walkers;   // those that are on

// The way that an agent is on. Places are those on the surface, below the hovering object.
struct Agent::Way {
    std::shared_ptr<NavigationMesh> mesh;
    dtPathCorridor corridor;
    std::vector<Vec3> corners;   // still ahead, the end last
    Vec3 foot{0};                // where the agent is, as far as it knows
    bool isBeside = false;       // still has to reach the surface
    long frame = 0;              // in which the way was found

    Way() { corridor.init(256); }

    void Look() {
        constexpr int Most = 32;
        unsigned char flags[Most];
        dtPolyRef polygons[Most];
        corners.resize(Most);
        int count =
            corridor.findCorners(&corners[0].x, flags, polygons, Most, &mesh->Query(), &mesh->Filter());
        corners.resize(static_cast<size_t>(count));
        if (isBeside) corners.insert(corners.begin(), glm::make_vec3(corridor.getPos()));
    }

    float Length() const {
        float length = 0;
        const Vec3* from = &foot;
        for (const Vec3& corner : corners) {
            length += Distance(*from, corner);
            from = &corner;
        }
        return length;
    }

    // The place that lies so far along the way.
    Vec3 Along(float distance) const {
        Vec3 at = foot;
        for (const Vec3& corner : corners) {
            float part = Distance(at, corner);
            if (part > distance) return at + (corner - at) * (distance / part);
            distance -= part;
            at = corner;
        }
        return at;
    }

    void GoTo(const Vec3& place) {
        if (isBeside) {
            foot = place;
            isBeside = Distance(foot, corners[0]) > 0.01f;
            return;
        }
        corridor.movePosition(&place.x, &mesh->Query(), &mesh->Filter());
        foot = glm::make_vec3(corridor.getPos());
        mesh->Query().getPolyHeight(corridor.getFirstPoly(), &foot.x, &foot.y);
    }
};

Agent::Agent() = default;
Agent::~Agent() = default;

void Agent::OnEnable() {
    walkers.push_back(this);
    std::shared_ptr<NavigationMesh> mesh = WalkableSurface::MeshAt(Foot());
    if (mesh) object->SetPosition(mesh->FindNearest(Foot()).point + Up * baseOffset);
}

void Agent::OnDisable() {
    std::erase(walkers, this);
    hasPath = false;
    velocity = wantedVelocity = Zero;
}

bool Agent::IsOnSurface() const { return IsRunning() && WalkableSurface::MeshAt(Foot()); }

void Agent::SetDestination(const Vec3& point) {
    if (!IsOnSurface()) return;
    destination = point;
    FindWay();
    // Who is there already still has a path until the next frame.
    if (hasPath) way->frame = Time::Frame();
}

void Agent::FindWay() {
    hasPath = hasArrived = false;
    std::shared_ptr<NavigationMesh> mesh = WalkableSurface::MeshAt(Foot());
    if (!mesh) return;
    constexpr float Anywhere = 1000;
    NavigationMesh::Place from = mesh->FindNearest(Foot());
    NavigationMesh::Place to = mesh->FindNearest(destination, Anywhere);
    dtPolyRef wanted = to.polygon;
    std::vector<dtPolyRef> polygons = mesh->FindWay(from, to);
    if (polygons.empty()) return;

    if (!way) way = std::make_unique<Way>();
    way->mesh = mesh;
    way->foot = Foot();
    way->isBeside = Distance(way->foot, from.point) > 0.1f;
    way->corridor.reset(from.polygon, &from.point.x);
    way->corridor.setCorridor(&to.point.x, polygons.data(), static_cast<int>(polygons.size()));
    way->Look();
    hasPath = true;
    isPathComplete = to.polygon == wanted;
}

void Agent::ClearPath() {
    if (!IsOnSurface()) return;
    hasArrived = HasArrived();   // who walks by a tree is told after others have cleared the path
    hasPath = false;
}

void Agent::SetStopped(bool value) {
    if (IsOnSurface()) isStopped = value;
}

void Agent::SetBaseOffset(float height) {
    float rise = height - baseOffset;
    bool moves = IsOnSurface();
    baseOffset = height;
    if (!moves) return;
    object->SetPosition(Position() + Up * rise);
}

bool Agent::HasArrived() const { return hasArrived || (hasPath && RemainingDistance() <= stoppingDistance); }

float Agent::RemainingDistance() const { return hasPath ? way->Length() : 0; }

// --- Walking

// Somebody else may have moved the object, if only a body that rests on the ground; the agent goes on from
// there.
void Agent::FollowObject() {
    constexpr float Push = 0.5f;   // a longer way is a new beginning
    Vec3 foot = Foot();
    if (way->mesh->isOutdated || Distance(foot, way->foot) > Push) {
        FindWay();
    } else if (foot != way->foot) {
        way->GoTo(foot);
        way->Look();
    }
}

float Agent::Delta() const { return std::min(Time::Delta(), Time::UnscaledDelta() * pace); }

void Agent::Walk() {
    velocity = wantedVelocity = Zero;
    if (!hasPath) return;
    FollowObject();
    if (!hasPath || isStopped) return;

    const float seconds = Delta();
    float remaining = way->Length();
    float length = std::min(speed * seconds, remaining - stoppingDistance);
    if (way->isBeside) length = std::min(length, Distance(way->foot, way->corners[0]));
    if (length > 0) {
        Vec3 step = way->Along(length) - way->foot;
        wantedVelocity = step / seconds;
        if (avoidsOthers) step = GiveWay(step);
        Vec3 before = way->foot;
        way->GoTo(way->foot + step);
        velocity = (way->foot - before) / seconds;
        object->SetPosition(way->foot + Up * baseOffset);
        way->foot = Foot();   // with the same rounding as the next time
        if (turns) TurnTo(Flat(velocity));
        way->Look();
    }
    if (way->Length() < 0.001f && way->frame != Time::Frame()) {
        hasPath = false;
        hasArrived = true;
    }
}

// Whether the other one stands where this one wants to be, or waits for the same place before it.
bool Agent::HasToWaitFor(const Agent& other) const {
    float reach = radius + other.radius;
    float distance = Length(Flat(destination - other.Foot()));
    if (!other.hasPath) return distance < reach;
    return !other.isStopped && Distance(destination, other.destination) < reach &&
           distance < Length(Flat(destination - way->foot));
}

// Goes round those who are close ahead, on the side that is nearer to the way.
Vec3 Agent::GiveWay(const Vec3& step) const {
    constexpr float Margin = 0.5f;   // begins so far before they would touch
    constexpr float Storey = 2;      // others so far above or below do not matter
    Vec3 result = step;
    for (const Agent* other : walkers) {
        Vec3 toward = other->Foot() - way->foot;
        float gap = Length(Flat(toward)) - radius - other->radius;
        if (other == this || gap > Margin || std::abs(toward.y) > Storey || Dot(Flat(toward), step) <= 0) {
            continue;
        }
        if (HasToWaitFor(*other)) {
            if (gap <= 0) return Zero;
            continue;
        }
        Vec3 aside = Cross(Up, Normalized(Flat(toward)));
        if (Dot(aside, result) < 0) aside = -aside;
        result = Lerp(result, aside * Length(step), 1 - gap / Margin);
    }
    return result;
}

void Agent::TurnTo(const Vec3& direction) {
    if (Length(direction) < 0.01f) return;
    float most = angularSpeed * Delta();
    float turn = Clamp(SignedAngle(Flat(object->Forward()), direction), -most, most);
    Quat rotation = AngleAxis(turn, Up) * object->Rotation();
    object->SetRotation(staysUpright ? LookRotation(Flat(rotation * ::Forward)) : rotation);
}

// --- All agents

std::vector<Ref<Agent>> Agent::All() { return Scenes::FindAll<Agent>(); }

void Agent::StopAll() {
    for (const Ref<Agent>& agent : All()) agent->SetStopped(true);
}

void Agent::StartAll() {
    for (const Ref<Agent>& agent : All()) agent->SetStopped(false);
}

void Agent::WalkAll() {
    for (Agent* agent : walkers) {
        if (!Standstill::Holds(agent->object)) agent->Walk();
    }
}

void Navigation::Update() { Agent::WalkAll(); }
