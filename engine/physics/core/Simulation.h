#pragma once

#include "engine/physics/core/Contacts.h"
#include "engine/physics/core/Space.h"

#include <memory>
#include <vector>

class Body;
class btVector3;

namespace Physics {

// Lets Bullet move the bodies. All colliders of a body that is pushed around are one thing for it; every
// other solid collider stands for itself.
class Simulation {
public:
    Simulation();
    ~Simulation();
    void Start();
    void Stop();

    void Add(Body& body);
    void Remove(Body& body);
    void Step();
    void ShowBetweenSteps(float share);
    void ReturnToStep();
    // Every pair of solid colliders that Bullet lets touch.
    void CollectTouches(std::vector<Touch>& touches) const;

private:
    struct Rigid;
    struct Bullet;

    void SwitchBodies();
    // Whatever is not pushed around: makes, moves and removes it for Bullet.
    void UpdateFixed();
    std::unique_ptr<Rigid> MakeFixed(int place);
    void MoveFixed(Rigid& rigid, const Record& record);
    void Rebuild(Rigid& rigid);
    void MoveParts(Rigid& rigid);
    void Push(Rigid& rigid);
    void Pull(Rigid& rigid);
    // How far the body gets on its way before something stops it that it would otherwise jump over.
    float FreeShare(const Rigid& rigid, const Vec3& path) const;
    static btVector3 InertiaOf(const Rigid& rigid, float mass);
    void Enter(Rigid& rigid, float mass);
    void Leave(Rigid& rigid);
    void WakeNeighbours(const Rigid& rigid);
    void FollowLayers();

    std::unique_ptr<Bullet> bullet;
    std::vector<std::unique_ptr<Rigid>> bodies;             // in the order in which they were switched on
    std::vector<std::unique_ptr<Rigid>> fixed;              // by their collider's place in the Space
    int layerChanges = 0;                                   // of the table that the bodies know
    std::vector<std::pair<Ref<SceneObject>, Vec3>> shown;   // and where they lie in their parents at the step
};

extern Simulation simulation;

}   // namespace Physics
