/*
 * Measures physics under the load of a fight. PhysicsStep runs a scene through the engine, and
 * PhysicsStepOfBulletAlone builds the same one directly on Bullet, so that the difference shows
 * what the engine's layer costs. Both take their places and velocities from Spread, TriggerPlace
 * and BodyDrive, which depend on nothing but an index and a step number; a change to these changes
 * both alike. The last benchmark is about moving one collider and asking questions among many
 * still ones.
 */
#include "engine/Engine.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/runtime/Systems.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

#include <memory>
#include <vector>

namespace {

// A full arena: 1,000 moving triggers, a fifth of them bullets at 100 units a second, and 200 solid bodies
// that are driven about. Both benchmarks run the same one.
constexpr int TriggerCount = 1000, BodyCount = 200, FastEvery = 5;
constexpr float ArenaSize = 60;

Vec3 Spread(int i) {
    auto fraction = [](double v) { return static_cast<float>(v - std::floor(v)) - 0.5f; };
    // Keeps the part after the point of each product, less a half, so x and z lie within 30 of the
    // middle. Thing 0 is at (-30, 0.6, -30), thing 1 at about (15.3, 0.6, 4.2). Nothing is random,
    // so each run has the same layout.
    return {fraction(i * 0.754877666) * ArenaSize, 0.6f, fraction(i * 0.569840291) * ArenaSize};
}

// Triggers go to and fro.
Vec3 TriggerPlace(int i, int step) {
    float speed = i % FastEvery == 0 ? 100.0f : 4.0f, way = 20;
    // The way there and back is 40 long. A fast trigger covers 2 units a step and is back after 20
    // steps, a slow one covers 0.08 and needs 500. At step 15 a fast one has done 30, which puts
    // it 40 - 30 = 10 from its start.
    float along = std::fmod(speed * 0.02f * static_cast<float>(step), 2 * way);
    float angle = static_cast<float>(i);
    return Spread(i) + Vec3(std::sin(angle), 0, std::cos(angle)) * (along < way ? along : 2 * way - along);
}

Vec3 BodyDrive(int i, int step) {
    // The division drops the rest, so a body keeps its direction for 25 steps, half a second, and
    // then turns by one radian.
    float angle = static_cast<float>(i + step / 25);
    return Vec3(std::sin(angle), 0, std::cos(angle)) * 5.0f;
}

void PhysicsStep(benchmark::State& state) {
    Ref<SceneObject> arena = SceneObject::New("Arena");
    auto make = [&](const Vec3& place) {
        Ref<SceneObject> object = SceneObject::New("Thing", arena);
        object->SetPosition(place);
        return object;
    };
    make({0, -0.5f, 0})->Add<BoxCollider>()->SetSize({200, 1, 200});
    std::vector<Ref<SceneObject>> triggers;
    std::vector<Ref<Body>> bodies;
    for (int i = 0; i < TriggerCount; ++i) {
        triggers.push_back(make(TriggerPlace(i, 0)));
        // Odd ones are boxes and even ones spheres. Both are turned into the same Ref, since the
        // two arms of the condition need one type.
        Ref<Collider> collider = i % 2 ? Ref<Collider>(triggers.back()->Add<BoxCollider>())
                                       : Ref<Collider>(triggers.back()->Add<SphereCollider>());
        collider->SetTrigger(true);
    }
    for (int i = 0; i < BodyCount; ++i) {
        // Goes on counting after the triggers, so the bodies get the places 1000 to 1199 of the
        // sequence and not those where triggers start.
        Ref<SceneObject> object = make(Spread(i + TriggerCount));
        i % 2 ? void(object->Add<BoxCollider>()) : void(object->Add<SphereCollider>());
        bodies.push_back(object->Add<Body>());
    }
    int step = 0;
    for (auto _ : state) {
        ++step;
        for (int i = 0; i < TriggerCount; ++i) triggers[i]->SetPosition(TriggerPlace(i, step));
        for (int i = 0; i < BodyCount; ++i) {
            Vec3 drive = BodyDrive(i, step);
            // Only the level part is driven; the upward part stays as the simulation left it, or
            // the bodies could not fall.
            bodies[i]->velocity = {drive.x, bodies[i]->velocity.y, drive.z};
        }
        Physics::Step();
    }
    arena->Destroy();
    Engine::RunFrame();
}
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond);

btVector3 ToBullet(const Vec3& v) { return {v.x, v.y, v.z}; }

void PhysicsStepOfBulletAlone(benchmark::State& state) {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher(&configuration);
    btDbvtBroadphase pairs;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world(&dispatcher, &pairs, &solver, &configuration);
    // Bullet then renews the bounds of active objects only and passes over the ground, which never
    // moves.
    world.setForceUpdateAllAabbs(false);

    // Bullet takes half sizes: this is the same ground of 200 x 1 x 200 as above, and a box with
    // edges of 1.
    btBoxShape ground({100, 0.5f, 100}), box({0.5f, 0.5f, 0.5f});
    btSphereShape sphere(0.5f);
    std::vector<std::unique_ptr<btCollisionObject>> triggers;
    std::vector<std::unique_ptr<btRigidBody>> bodies;
    auto makeBody = [&](float mass, btCollisionShape& shape, const Vec3& place) {
        btVector3 inertia(0, 0, 0);
        // To Bullet a mass of 0 means a body that never moves, as the ground is; its inertia stays
        // zero.
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(mass, nullptr, &shape, inertia));
        // The place has to be set before the body is added, since the world takes the first bounds
        // from it.
        bodies.back()->setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(place)));
        world.addRigidBody(bodies.back().get());
    };
    for (int i = 0; i < BodyCount; ++i) {
        makeBody(1, i % 2 ? static_cast<btCollisionShape&>(box) : sphere, Spread(i + TriggerCount));
    }
    makeBody(0, ground, {0, -0.5f, 0});
    for (int i = 0; i < TriggerCount; ++i) {
        triggers.push_back(std::make_unique<btCollisionObject>());
        btCollisionObject& trigger = *triggers.back();
        trigger.setCollisionShape(i % 2 ? static_cast<btCollisionShape*>(&box) : &sphere);
        // Moved by hand and not by the solver, and noticed by others without pushing them, which
        // makes it a trigger.
        trigger.setCollisionFlags(btCollisionObject::CF_KINEMATIC_OBJECT |
                                  btCollisionObject::CF_NO_CONTACT_RESPONSE);
        trigger.setWorldTransform(btTransform(btQuaternion::getIdentity(), ToBullet(TriggerPlace(i, 0))));
        world.addCollisionObject(&trigger, btBroadphaseProxy::DefaultFilter, btBroadphaseProxy::AllFilter);
    }

    int step = 0;
    for (auto _ : state) {
        ++step;
        for (int i = 0; i < TriggerCount; ++i) {
            btCollisionObject& trigger = *triggers[i];
            btTransform from = trigger.getWorldTransform(), to = from;
            to.setOrigin(ToBullet(TriggerPlace(i, step)));
            trigger.setWorldTransform(to);
            // A fast trigger moves 2 units a step, twice its own width, and could jump over
            // something between two places. So its way is swept as well; the slow ones do without.
            if (i % FastEvery != 0) continue;
            btCollisionWorld::ClosestConvexResultCallback hit(from.getOrigin(), to.getOrigin());
            world.convexSweepTest(static_cast<btConvexShape*>(trigger.getCollisionShape()), from, to, hit);
            benchmark::DoNotOptimize(hit.m_closestHitFraction);
        }
        for (int i = 0; i < BodyCount; ++i) {
            Vec3 drive = BodyDrive(i, step);
            // Bullet puts resting bodies to sleep, and setting a velocity does not wake them.
            bodies[i]->activate();
            bodies[i]->setLinearVelocity({drive.x, bodies[i]->getLinearVelocity().y(), drive.z});
        }
        // With 0 substeps Bullet takes the given time as one single step. Otherwise it would
        // divide it into its own fixed steps, and some calls might do no step at all.
        world.stepSimulation(0.02f, 0);
    }
    // The triggers, bodies and shapes were declared after the world and are gone before it, so it
    // must not hold pointers to them when its own destructor runs.
    for (auto& trigger : triggers) world.removeCollisionObject(trigger.get());
    for (auto& body : bodies) world.removeRigidBody(body.get());
}
BENCHMARK(PhysicsStepOfBulletAlone)->Unit(benchmark::kMicrosecond);

// What a unit does in its turn, among 5,000 still colliders: it moves, then looks for the ground and for
// others.
void MoveAndAskAmongStillColliders(benchmark::State& state) {
    Ref<SceneObject> arena = SceneObject::New("Arena");
    for (int i = 0; i < 5000; ++i) {
        Ref<SceneObject> object = SceneObject::New("Thing", arena);
        object->Add<BoxCollider>();
        // Twice the spread puts the still ones within 60 of the middle, while the unit moves
        // within 30 and so has neighbours on all sides.
        object->SetPosition(Spread(i) * 2.0f);
    }
    Ref<SceneObject> unit = SceneObject::New("Unit", arena);
    unit->Add<BoxCollider>();
    for (int i = 0; i < 30; ++i) Engine::RunFrame();
    int turn = 0;
    for (auto _ : state) {
        Vec3 place = Spread(++turn);
        // No step or frame runs in this loop, so the cost of taking in the new place falls on the
        // move and the three questions after it.
        unit->SetPosition(place);
        benchmark::DoNotOptimize(Physics::Raycast(place + Up * 3.0f, -Up));
        benchmark::DoNotOptimize(Physics::SweepBox(place, Vec3(0.25f), NoRotation, -Up, 0.2f));
        benchmark::DoNotOptimize(Physics::OverlapSphere(place, 3));
    }
    arena->Destroy();
    Engine::RunFrame();
}
BENCHMARK(MoveAndAskAmongStillColliders)->Unit(benchmark::kMicrosecond);

}   // namespace
