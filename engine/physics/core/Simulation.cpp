#include "engine/physics/core/Simulation.h"

#include "engine/Log.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/core/BulletShape.h"
#include "engine/physics/core/Feel.h"
#include "engine/physics/core/PairFinder.h"

#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btInternalEdgeUtility.h>
#include <BulletCollision/CollisionShapes/btCompoundShape.h>
#include <BulletCollision/CollisionShapes/btEmptyShape.h>
#include <btBulletDynamicsCommon.h>

#include <algorithm>

namespace Physics {
namespace {

// A kinematic body may go faster than this, but does not throw others faster.
constexpr float FastestPush = 15;

bool MayMeet(const btCollisionShape* a, const btCollisionShape* b) {
    if (a->getUserIndex() < 0 || b->getUserIndex() < 0) return true;
    return space.LayersMeet(space[a->getUserIndex()].layer, space[b->getUserIndex()].layer);
}

// The shape of the collider that a piece belongs to: a triangle to its mesh.
int PlaceOf(const btCollisionObjectWrapper* piece) {
    while (piece && piece->getCollisionShape()->getUserIndex() < 0) piece = piece->m_parent;
    return piece ? piece->getCollisionShape()->getUserIndex() : -1;
}

// Floors and walls are put together from boxes. Where two of them meet, the edge of the next one must not
// trip up what slides along: a contact nearly across a face counts as one with the face.
void StraightenAtEdges(btManifoldPoint& contact, const btCollisionObjectWrapper* box,
                       const btCollisionObjectWrapper* second) {
    if (box->getCollisionShape()->getShapeType() != BOX_SHAPE_PROXYTYPE) return;
    if (!box->getCollisionObject()->isStaticOrKinematicObject()) return;
    btVector3& normal = contact.m_normalWorldOnB;
    for (int i = 0; i < 3; ++i) {
        btVector3 face = box->getWorldTransform().getBasis().getColumn(i);
        btScalar along = face.dot(normal);
        constexpr btScalar NearlyAcross = 0.9f;
        if (btFabs(along) < NearlyAcross) continue;
        normal = along > 0 ? face : -face;
        contact.m_positionWorldOnB = contact.m_positionWorldOnA - normal * contact.m_distance1;
        const btTransform& place = second->getCollisionObject()->getWorldTransform();
        contact.m_localPointB = place.invXform(contact.m_positionWorldOnB);
        return;
    }
}

// Notes in each new contact whose it is and how the surfaces work together.
bool OnContactAdded(btManifoldPoint& contact, const btCollisionObjectWrapper* first, int, int,
                    const btCollisionObjectWrapper* second, int secondPart, int secondIndex) {
    // Bodies must not stumble over the edges between the triangles of a floor.
    btAdjustInternalEdgeContacts(contact, second, first, secondPart, secondIndex);
    StraightenAtEdges(contact, first, second);
    StraightenAtEdges(contact, second, second);
    contact.m_index0 = PlaceOf(first);
    contact.m_index1 = PlaceOf(second);
    if (contact.m_index0 < 0 || contact.m_index1 < 0) return false;
    const PhysicsMaterial& a = space[contact.m_index0].collider->material;
    const PhysicsMaterial& b = space[contact.m_index1].collider->material;
    contact.m_combinedFriction = std::sqrt(std::max(0.0f, a.friction * b.friction));
    contact.m_combinedRestitution = std::max(a.bounciness, b.bounciness);
    return true;
}

}   // namespace

Simulation simulation;

// One of Bullet's bodies: a Body that is pushed around, or a single collider that is not.
struct Simulation::Rigid {
    Body* body = nullptr;
    std::vector<int> places;   // of its colliders
    uint32_t session = 0;      // of a single collider
    uint32_t reshapes = 0;
    uint32_t layers = 0;   // of all its colliders

    std::unique_ptr<btCollisionShape> shape;
    std::vector<std::unique_ptr<btCollisionShape>> parts;
    std::unique_ptr<btRigidBody> bullet;

    // Of a body: what was last written to or read from it.
    Mat4 matrix{0};
    Quat turn = NoRotation;   // of the shape in the object
    Vec3 velocity{0}, angularVelocity{0};
    Vec3 way{0};   // in the last step
    float mass = 0;
    bool useGravity = true;
    bool wasPushed = false;
};

struct Simulation::Bullet {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    PairFinder pairs;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &pairs, &solver, &configuration};

    static void Meet(btBroadphasePair& pair, btCollisionDispatcher& dispatcher,
                     const btDispatcherInfo& info) {
        auto layersOf = [](btBroadphaseProxy* proxy) {
            auto* object = static_cast<btCollisionObject*>(proxy->m_clientObject);
            return static_cast<Rigid*>(object->getUserPointer())->layers;
        };
        uint32_t first = layersOf(pair.m_pProxy0), second = layersOf(pair.m_pProxy1);
        bool meet = false;
        for (int layer = 0; layer < 32; ++layer) {
            if (first >> layer & 1u) meet |= space.MeetingLayers(layer) & second;
        }
        if (meet) {
            btCollisionDispatcher::defaultNearCallback(pair, dispatcher, info);
        } else if (pair.m_algorithm) {   // they met until now
            simulation.bullet->pairs.getOverlappingPairCache()->cleanOverlappingPair(pair, &dispatcher);
        }
    }
};

Simulation::Simulation() = default;
Simulation::~Simulation() = default;

void Simulation::Start() {
    bullet = std::make_unique<Bullet>();
    bullet->dispatcher.setNearCallback(Bullet::Meet);
    // The same for small and large things, so that FreeShare knows from where on Bullet takes care.
    bullet->dispatcher.setDispatcherFlags(0);
    bullet->world.setGravity(ToBullet(Gravity));
    bullet->world.setForceUpdateAllAabbs(false);
    gContactAddedCallback = OnContactAdded;
    gCompoundChildShapePairCallback = MayMeet;
    gCompoundCompoundChildShapePairCallback = MayMeet;
}

void Simulation::Stop() {
    for (auto& rigid : bodies) Leave(*rigid);
    for (auto& rigid : fixed) {
        if (rigid) Leave(*rigid);
    }
    bodies.clear();
    fixed.clear();
    bullet.reset();
}

void Simulation::Add(Body& body) {
    bodies.push_back(std::make_unique<Rigid>());
    bodies.back()->body = &body;
    bodies.back()->wasPushed = body.IsPushed();
}

void Simulation::Remove(Body& body) {
    auto found =
        std::find_if(bodies.begin(), bodies.end(), [&](auto& rigid) { return rigid->body == &body; });
    if (found == bodies.end()) return;
    Leave(**found);
    bodies.erase(found);
}

btVector3 Simulation::InertiaOf(const Rigid& rigid, float mass) {
    btVector3 inertia(mass, mass, mass);   // without colliders: any
    if (!rigid.places.empty()) rigid.shape->calculateLocalInertia(mass, inertia);
    return inertia;
}

void Simulation::Enter(Rigid& rigid, float mass) {
    btVector3 inertia = mass > 0 ? InertiaOf(rigid, mass) : btVector3(0, 0, 0);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, rigid.shape.get(), inertia);
    rigid.bullet = std::make_unique<btRigidBody>(info);
    btRigidBody& made = *rigid.bullet;
    made.setUserPointer(&rigid);
    made.setCollisionFlags(made.getCollisionFlags() | btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK);
    made.setFlags(BT_DISABLE_WORLD_GRAVITY);
    made.setSleepingThresholds(0.05f, 0.1f);
}

void Simulation::Leave(Rigid& rigid) {
    if (!rigid.bullet) return;
    if (rigid.bullet->isInWorld()) {
        WakeNeighbours(rigid);
        bullet->world.removeRigidBody(rigid.bullet.get());
    }
    rigid.bullet.reset();
}

// What rests on something that goes away must begin to fall.
void Simulation::WakeNeighbours(const Rigid& rigid) {
    for (int i = 0; i < bullet->dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold* contact = bullet->dispatcher.getManifoldByIndexInternal(i);
        if (contact->getBody0() == rigid.bullet.get()) contact->getBody1()->activate();
        if (contact->getBody1() == rigid.bullet.get()) contact->getBody0()->activate();
    }
}

void Simulation::Step() {
    space.Update();
    SwitchBodies();
    FollowLayers();
    UpdateFixed();
    for (auto& rigid : bodies) {
        if (!rigid->body->IsPushed()) continue;
        Body& body = *rigid->body;
        if (body.partsAreOld || (body.partsHaveMoved && rigid->parts.empty())) Rebuild(*rigid);
        if (body.partsHaveMoved) MoveParts(*rigid);
        Push(*rigid);
    }
    bullet->world.stepSimulation(Time::StepLength, 0);
    for (auto& rigid : bodies) {
        rigid->way = Zero;
        if (rigid->body->IsPushed()) Pull(*rigid);
    }
    space.Update();
    UpdateFixed();   // for the next step: what hangs on bodies has moved with them
}

// A body that is not pushed any more leaves its colliders to themselves, and the other way round.
void Simulation::SwitchBodies() {
    for (auto& rigid : bodies) {
        Body& body = *rigid->body;
        if (!body.IsPushed() && !Standstill::Holds(body.object)) {
            body.velocity = body.angularVelocity = body.force = body.torque = body.turnAcceleration = Zero;
        }
        if (body.IsPushed() == rigid->wasPushed) continue;
        rigid->wasPushed = body.IsPushed();
        Leave(*rigid);
        body.partsAreOld = true;
        space.UpdateBelow(*body.object);
    }
}

void Simulation::FollowLayers() {
    int changes = space.FollowLayers();
    if (changes == layerChanges) return;
    layerChanges = changes;
    for (auto& rigid : bodies) {
        if (rigid->bullet) rigid->bullet->activate(true);
        if (rigid->places.size() > 1) rigid->body->partsAreOld = true;
    }
}

void Simulation::UpdateFixed() {
    fixed.resize(space.Size());
    for (int place : space.Changed()) {
        const Record& record = space[place];
        std::unique_ptr<Rigid>& rigid = fixed[static_cast<size_t>(place)];
        bool isWanted = record.IsOn() && !record.isTrigger && !record.IsPushed();
        if (rigid && (!isWanted || rigid->session != record.session || rigid->reshapes != record.reshapes)) {
            Leave(*rigid);
            rigid.reset();
        }
        if (!isWanted) continue;
        if (rigid) {
            MoveFixed(*rigid, record);
        } else {
            rigid = MakeFixed(place);
        }
    }
}

std::unique_ptr<Simulation::Rigid> Simulation::MakeFixed(int place) {
    const Record& record = space[place];
    auto rigid = std::make_unique<Rigid>();
    rigid->places = {place};
    rigid->session = record.session;
    rigid->reshapes = record.reshapes;
    rigid->layers = 1u << record.layer;
    rigid->shape = MakeBulletShape(record, place);
    Enter(*rigid, 0);
    rigid->bullet->setWorldTransform(PoseOf(record));
    rigid->bullet->setInterpolationWorldTransform(PoseOf(record));
    bullet->world.addRigidBody(rigid->bullet.get(), 1, -1);
    return rigid;
}

void Simulation::MoveFixed(Rigid& rigid, const Record& record) {
    btRigidBody& moved = *rigid.bullet;
    if (rigid.layers != 1u << record.layer) {
        rigid.layers = 1u << record.layer;
        WakeNeighbours(rigid);
    }
    btTransform pose = PoseOf(record), before = moved.getWorldTransform();
    if (pose == before) return;
    if (!moved.isActive()) WakeNeighbours(rigid);
    if (!moved.isKinematicObject()) {
        bullet->world.removeRigidBody(&moved);
        moved.setCollisionFlags((moved.getCollisionFlags() & ~btCollisionObject::CF_STATIC_OBJECT) |
                                btCollisionObject::CF_KINEMATIC_OBJECT);
        bullet->world.addRigidBody(&moved, 1, -1);
    }
    // Bullet takes the velocity from the way since the pose of before.
    btVector3 way = pose.getOrigin() - before.getOrigin();
    btScalar longest = FastestPush * Time::StepLength;
    if (way.length2() > longest * longest) before.setOrigin(pose.getOrigin() - way.normalized() * longest);
    moved.setInterpolationWorldTransform(before);
    moved.setWorldTransform(pose);
    moved.activate(true);
    bullet->world.updateSingleAabb(&moved);
}

// Makes one shape of all solid colliders of a body.
void Simulation::Rebuild(Rigid& rigid) {
    Body& body = *rigid.body;
    body.partsAreOld = body.partsHaveMoved = false;
    Leave(rigid);
    rigid.parts.clear();
    rigid.places = space.PartsOf(body);
    const SceneObject& object = *body.object;
    Quat toObject = glm::conjugate(object.Rotation());

    Vec3 center(0);
    float volumes = 0;
    for (int place : rigid.places) {
        const Bounds& bounds = space[place].bounds;
        float volume = std::max(bounds.extent.x * bounds.extent.y * bounds.extent.z, 1e-6f);
        center += bounds.center * volume;
        volumes += volume;
    }
    center = volumes > 0 ? center / volumes : object.Position();
    body.centerInObject = toObject * (center - object.Position());

    rigid.turn = NoRotation;
    if (rigid.places.empty()) {
        rigid.shape = std::make_unique<btEmptyShape>();
    } else if (rigid.places.size() == 1) {
        const Record& record = space[rigid.places[0]];
        rigid.shape = MakeBulletShape(record, rigid.places[0]);
        rigid.turn = toObject * FromBullet(PoseOf(record).getRotation());
    } else {
        auto whole = std::make_unique<btCompoundShape>(true, static_cast<int>(rigid.places.size()));
        btTransform place(ToBullet(object.Rotation()), ToBullet(center));
        for (int part : rigid.places) {
            rigid.parts.push_back(MakeBulletShape(space[part], part));
            whole->addChildShape(place.inverse() * PoseOf(space[part]), rigid.parts.back().get());
        }
        rigid.shape = std::move(whole);
    }
    rigid.mass = body.mass;
    Enter(rigid, std::max(body.mass, 1e-4f));
    rigid.matrix = Mat4(0);   // the pose is still to be written
}

// Animated parts; the body keeps what it turns about.
void Simulation::MoveParts(Rigid& rigid) {
    rigid.body->partsHaveMoved = false;
    const SceneObject& object = *rigid.body->object;
    btTransform place(ToBullet(object.Rotation()), ToBullet(rigid.body->CenterOfMass()));
    auto& whole = static_cast<btCompoundShape&>(*rigid.shape);
    for (size_t i = 0; i < rigid.places.size(); ++i) {
        btTransform part = place.inverse() * PoseOf(space[rigid.places[i]]);
        whole.updateChildTransform(static_cast<int>(i), part, false);
    }
    whole.recalculateLocalAabb();
    if (rigid.bullet) rigid.bullet->activate(true);
}

void Simulation::Push(Rigid& rigid) {
    Body& body = *rigid.body;
    btRigidBody& pushed = *rigid.bullet;
    const SceneObject& object = *body.object;

    // A mistake in one place must not spread through all that touch.
    if (!IsFinite(body.velocity + body.angularVelocity + body.force + body.torque + body.turnAcceleration)) {
        Log::ErrorOnce(body.Describe() + " is pushed by what is not a number");
        body.velocity = body.angularVelocity = body.force = body.torque = body.turnAcceleration = Zero;
    }
    if (!IsFinite(body.CenterOfMass())) return;

    uint32_t layers = 0;
    for (int place : rigid.places) layers |= 1u << space[place].layer;
    auto isFrozen = [](const Axes& axes) { return Vec3(axes.x, axes.y, axes.z); };
    Vec3 free = One - isFrozen(body.freezePosition), freeTurn = One - isFrozen(body.freezeRotation);
    body.velocity *= free;
    body.angularVelocity *= freeTurn;

    bool isPushed = body.force != Zero || body.torque != Zero || body.turnAcceleration != Zero;
    bool isNew = object.Matrix() != rigid.matrix || layers != rigid.layers || body.mass != rigid.mass ||
                 body.useGravity != rigid.useGravity || body.velocity != rigid.velocity ||
                 body.angularVelocity != rigid.angularVelocity;
    if (!pushed.isActive() && !isPushed && !isNew) return;

    if (object.Matrix() != rigid.matrix) {
        btTransform pose(ToBullet(glm::normalize(object.Rotation() * rigid.turn)),
                         ToBullet(body.CenterOfMass()));
        pushed.setWorldTransform(pose);
        pushed.setInterpolationWorldTransform(pose);
        rigid.matrix = object.Matrix();
        if (!pushed.isInWorld()) bullet->world.addRigidBody(&pushed, 1, -1);
    }
    if (rigid.layers && layers != rigid.layers && rigid.places.size() > 1) body.partsAreOld = true;
    rigid.layers = layers;
    if (body.mass != rigid.mass) {
        rigid.mass = body.mass;
        float mass = std::max(body.mass, 1e-4f);
        pushed.setMassProps(mass, InertiaOf(rigid, mass));
    }
    rigid.useGravity = body.useGravity;
    pushed.setGravity(body.useGravity ? ToBullet(Gravity) : btVector3(0, 0, 0));
    pushed.updateInertiaTensor();

    constexpr float step = Time::StepLength;
    float turning = Length(body.angularVelocity);
    if (turning > Body::FastestTurn) body.angularVelocity *= Body::FastestTurn / turning;
    pushed.setLinearFactor(ToBullet(free));
    pushed.setAngularFactor(ToBullet(freeTurn));
    pushed.setLinearVelocity(ToBullet(body.velocity * std::max(0.0f, 1 - body.drag * step)));
    float kept = std::max(0.0f, 1 - body.angularDrag * step);
    pushed.setAngularVelocity(ToBullet(body.angularVelocity * DegToRad * kept));
    pushed.applyCentralForce(ToBullet(body.force));
    pushed.applyTorque(ToBullet(body.torque));
    if (body.turnAcceleration != Zero) {
        pushed.applyTorque(pushed.getInvInertiaTensorWorld().inverse() * ToBullet(body.turnAcceleration));
    }
    // Nor does a push turn it faster: the floor would make a throw of it.
    constexpr btScalar fastest = Body::FastestTurn * DegToRad;
    btVector3 turn =
        pushed.getAngularVelocity() + pushed.getInvInertiaTensorWorld() * pushed.getTotalTorque() * step;
    if (turn.length() > fastest) {
        pushed.applyTorque(-pushed.getTotalTorque());
        pushed.setAngularVelocity(turn.normalized() * fastest);
    }
    body.force = body.torque = body.turnAcceleration = Zero;
    if (isPushed || isNew) pushed.activate(true);
}

void Simulation::Pull(Rigid& rigid) {
    Body& body = *rigid.body;
    btRigidBody& pushed = *rigid.bullet;
    if (!pushed.isInWorld()) return;
    if (!pushed.isActive() && rigid.velocity == Zero && rigid.angularVelocity == Zero) return;
    SceneObject& object = *body.object;
    rigid.velocity = body.velocity = FromBullet(pushed.getLinearVelocity());
    rigid.angularVelocity = body.angularVelocity = FromBullet(pushed.getAngularVelocity()) * RadToDeg;

    btTransform pose = pushed.getWorldTransform();
    Vec3 from = body.CenterOfMass(), path = FromBullet(pose.getOrigin()) - from;
    float free = FreeShare(rigid, path);
    if (free < 1) {
        pose.setOrigin(ToBullet(from + path * free));
        pushed.setWorldTransform(pose);
        pushed.setInterpolationWorldTransform(pose);
    }
    if (body.freezeRotation != AllAxes) {
        object.SetRotation(FromBullet(pose.getRotation()) * glm::conjugate(rigid.turn));
    }
    const Vec3 before = object.Position();
    object.SetPosition(FromBullet(pose.getOrigin()) - object.Rotation() * body.centerInObject);
    rigid.matrix = object.Matrix();
    rigid.way = object.Position() - before;
}

void Simulation::ShowBetweenSteps(float share) {
    for (auto& rigid : bodies) {
        SceneObject& object = *rigid->body->object;
        const Vec3 place = object.Position();
        // Who has been put elsewhere since then is there at once.
        if (rigid->way == Zero || place != Vec3(rigid->matrix[3])) continue;
        shown.emplace_back(&object, object.LocalPosition());
        object.SetPosition(place - rigid->way * (1 - share));
    }
}

void Simulation::ReturnToStep() {
    for (auto& [object, place] : shown) {
        if (object) object->SetLocalPosition(place);
    }
    shown.clear();
}

float Simulation::FreeShare(const Rigid& rigid, const Vec3& path) const {
    static std::vector<int> found;
    float length = Length(path), free = length;
    for (int place : rigid.places) {
        const Record& part = space[place];
        if (length < part.innerRadius * 0.5f) continue;
        Bounds way = part.bounds;
        way.Include(Bounds{part.bounds.center + path, part.bounds.extent});
        found.clear();
        space.Search(way, found);
        for (int obstacle : found) {
            const Record& other = space[obstacle];
            if (!other.IsOn() || other.isTrigger || other.body == part.body) continue;
            if (!space.LayersMeet(part.layer, other.layer)) continue;
            Meeting meeting;
            // Those that touch already are kept apart by Bullet.
            if (Between(part, other, TouchingGap).distance <= TouchingGap) continue;
            if (Sweep(part.shape, path, other, meeting)) free = std::min(free, meeting.distance);
        }
    }
    return length > 0 ? free / length : 1;
}

void Simulation::CollectTouches(std::vector<Touch>& touches) const {
    for (int i = 0; i < bullet->dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold* contact = bullet->dispatcher.getManifoldByIndexInternal(i);
        for (int j = 0; j < contact->getNumContacts(); ++j) {
            const btManifoldPoint& point = contact->getContactPoint(j);
            if (point.m_index0 < 0 || point.m_index1 < 0) continue;
            Touch touch = Touch::Of(point.m_index0, point.m_index1);
            touch.point = FromBullet(point.getPositionWorldOnB());
            touch.normal = FromBullet(point.m_normalWorldOnB);
            if (touch.first != point.m_index0) touch.normal = -touch.normal;
            touches.push_back(touch);
        }
    }
}

}   // namespace Physics
