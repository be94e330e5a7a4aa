#pragma once

#include "engine/Component.h"

#include <memory>

// Walks its object over the WalkableSurfaces.
//
// Without a path it writes nothing: the object may stand, fly or be moved by anybody, height included, and
// the agent goes on from wherever it is. Only when it is switched on does it put the object onto the
// surface. What is asked of it while it is off or beside every surface has no effect.
class Agent : public Component {
public:
    float speed = 3.5f;         // units a second
    float angularSpeed = 360;   // degrees a second
    float radius = 0.5f;
    float stoppingDistance = 0;   // ends its way so far before the destination
    bool turns = true;            // faces the way it goes
    bool staysUpright = true;     // while it turns
    bool avoidsOthers = true;     // keeps out of the radius of other agents
    float pace = 1;               // of its own time to real time; the engine's scale may slow it down more

    Agent();
    ~Agent() override;

    // To the nearest place that can be reached.
    void SetDestination(const Vec3& point);
    void ClearPath();
    // A stopped agent keeps its path.
    void SetStopped(bool value);
    bool IsStopped() const { return isStopped; }

    // How high the object hovers above the surface.
    float BaseOffset() const { return baseOffset; }
    void SetBaseOffset(float height);

    bool IsOnSurface() const;
    const Vec3& Destination() const { return destination; }   // as it was asked for
    bool HasPath() const { return hasPath; }                  // until it stands exactly at the end
    bool IsPathComplete() const { return isPathComplete; }    // the last path led all the way
    bool HasArrived() const;           // at the end of the last path, or within the stopping distance
    float RemainingDistance() const;   // along the path; 0 without one
    const Vec3& Velocity() const { return velocity; }
    const Vec3& WantedVelocity() const { return wantedVelocity; }   // before it gives way to others

    void OnEnable() override;
    void OnDisable() override;

    // Over all loaded scenes, also those that are off.
    static std::vector<Ref<Agent>> All();
    static void StopAll();
    static void StartAll();
    static void WalkAll();   // for the frame loop

private:
    struct Way;

    Vec3 Foot() const { return Position() - Up * baseOffset; }
    void FindWay();
    float Delta() const;   // seconds of this frame
    void Walk();
    void FollowObject();
    bool HasToWaitFor(const Agent& other) const;
    Vec3 GiveWay(const Vec3& step) const;
    void TurnTo(const Vec3& direction);

    float baseOffset = 0;
    Vec3 destination{0};
    Vec3 velocity{0};
    Vec3 wantedVelocity{0};
    bool isStopped = false;
    bool hasPath = false;
    bool isPathComplete = true;
    bool hasArrived = false;
    std::unique_ptr<Way> way;
};
