#include "engine/physics/Body.h"

#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/SphereCollider.h"
#include "engine/runtime/DataFile.h"
#include "tests/engine/physics/PhysicsTest.h"

namespace {

class BodyTest : public PhysicsTest {
public:
    static Ref<BoxCollider> MakeFloor() { return MakeBox("Floor", {0, -0.5f, 0}, {100, 1, 100}); }
    // As units have it: an upright capsule with the origin at the feet.
    static Ref<Body> MakeUnit(const Vec3& position) {
        Ref<CapsuleCollider> capsule = MakeObject<CapsuleCollider>("Unit");
        capsule->SetRadius(0.4f);
        capsule->SetHeight(1.8f);
        capsule->SetCenter({0, 0.9f, 0});
        capsule->object->SetPosition(position);
        Ref<Body> body = capsule->object->Add<Body>();
        body->freezeRotation = AllAxes;
        return body;
    }
    static Ref<Body> MakeFloating(float mass = 1) {
        Ref<Body> body = MakeBox("Thing", {0, 50, 0})->object->Add<Body>();
        body->useGravity = false;
        body->mass = mass;
        return body;
    }
};

#define EXPECT_NEAR_VEC(a, b, tolerance) \
    EXPECT_LT(Distance(a, b), tolerance) << (a).x << " " << (a).y << " " << (a).z

}   // namespace

TEST_F(BodyTest, FallsAndRestsOnWhateverCarriesIt) {
    MakeFloor();
    Ref<Body> unit = MakeUnit({0, 2, 0});
    Ref<Body> sphere = MakeObject<SphereCollider>("Ball")->object->Add<Body>();
    sphere->object->SetPosition({5, 2, 0});
    // Two colliders below one body, and one that has nothing to carry.
    Ref<Body> table = SceneObject::New("Table")->Add<Body>();
    table->object->SetPosition({10, 2, 0});
    for (float side : {-1.0f, 1.0f}) {
        Ref<BoxCollider> leg = MakeObject<BoxCollider>("Leg");
        leg->object->SetParent(table->object, Keep::Nothing);
        leg->object->SetLocalPosition({side, 0, 0});
    }
    Run(0.2f);
    EXPECT_NEAR(unit->velocity.y, -1.96f, 0.01f);
    EXPECT_NEAR(unit->Position().y, 2 - 0.2f, 0.03f);
    Run(2);
    EXPECT_NEAR_VEC(unit->Position(), Vec3(0, 0, 0), 0.02f);
    EXPECT_NEAR_VEC(sphere->Position(), Vec3(5, 0.5f, 0), 0.02f);
    EXPECT_NEAR_VEC(table->Position(), Vec3(10, 0.5f, 0), 0.02f);
    EXPECT_LT(std::abs(AngleBetween(0, table->object->Euler().z)), 1);
}

TEST_F(BodyTest, PushesOfEachKindDoWhatTheirNamesSay) {
    struct Case {
        Push kind;
        float velocity;   // after a push of 10 on a mass of 2
    };
    for (const Case& one : {Case{Push::Force, 0.1f},
                            {Push::Acceleration, 0.2f},
                            {Push::Impulse, 5},
                            {Push::VelocityChange, 10}}) {
        Ref<Body> body = MakeFloating(2);
        body->AddForce({10, 0, 0}, one.kind);
        Frames(3);
        EXPECT_NEAR_VEC(body->velocity, Vec3(one.velocity, 0, 0), 1e-3f);
        EXPECT_EQ(body->angularVelocity, Zero);
        body->AddForceAt({0, 0, -10}, body->Position() + Right, one.kind);   // pushes the right side back
        Frames(1);
        EXPECT_GT(body->angularVelocity.y, 1);
        body->object->Destroy();
        Frames(1);
    }
}

TEST_F(BodyTest, AForceWorksOnABodyWhoseVelocityIsRewritten) {
    Ref<Body> body = MakeFloating(3);
    for (int i = 0; i < 50; ++i) {
        body->AddForce({600, 0, 0});
        body->velocity = Zero;
        Frames(1);
    }
    EXPECT_NEAR(body->Position().x, 12.0f / 3, 0.01f);
}

TEST_F(BodyTest, AnExplosionThrowsByDistanceForOneStep) {
    struct Case {
        Vec3 center;
        float upward;
        Vec3 velocity;
    };
    for (const Case& one : {Case{{-2, 50, 0}, 0, {4, 0, 0}},
                            {{0, 49, 0}, 0, {0, 6, 0}},
                            {{-9, 50, 0}, 0, Zero},
                            {{-2, 50, 0}, 2, {2.828f, 2.828f, 0}}}) {
        Ref<Body> body = MakeFloating();
        body->AddExplosion(400, one.center, 4, one.upward);
        Frames(3);
        EXPECT_NEAR_VEC(body->velocity, one.velocity, 1e-3f);
        body->object->Destroy();
        Frames(1);
    }
}

TEST_F(BodyTest, ADashNeverPassesAWall) {
    MakeFloor();
    struct Case {
        const char* what;
        float thickness, speed;
    };
    for (const Case& one : {Case{"thick", 1, 67}, {"thin", 0.05f, 67}, {"very fast", 0.05f, 300}}) {
        SCOPED_TRACE(one.what);
        Ref<BoxCollider> wall = MakeBox("Wall", {7 + one.thickness / 2, 1, 0}, {one.thickness, 2, 10});
        Ref<Body> unit = MakeUnit(Zero);
        for (int i = 0; i < 25; ++i) {
            unit->velocity = {one.speed, unit->velocity.y, 0};
            Frames(1);
            ASSERT_LT(unit->Position().x, 6.7f);
        }
        EXPECT_GT(unit->Position().x, 6.5f);
        EXPECT_LT(unit->Position().y, 0.1f);
        unit->object->Destroy();
        wall->object->Destroy();
        Frames(1);
    }
}

TEST_F(BodyTest, ARisingGroundCarriesWhatStandsOnIt) {
    MakeFloor();
    std::vector<Vec3> corners;
    MakeBox("Model", Zero, {4, 0.5f, 4})->AppendTriangles(corners);
    Scenes::FindByName("Model")->Destroy();
    Ref<MeshCollider> piece = MakeObject<MeshCollider>("Piece");
    piece->SetTriangles(corners);
    piece->object->Add<Body>()->isKinematic = true;
    piece->object->SetPosition({0, -0.25f, 0});   // flush with the floor
    Ref<Body> unit = MakeUnit({0.3f, 0, 0.2f});
    Run(3);   // long enough to fall asleep
    for (int i = 1; i <= 25; ++i) {
        piece->object->SetPosition({0, -0.25f + 3 * static_cast<float>(i) / 25, 0});
        Frames(1);
        ASSERT_GT(unit->Position().y, 3 * static_cast<float>(i) / 25 - 0.2f);
    }
    Run(2);
    EXPECT_NEAR_VEC(unit->Position(), Vec3(0.3f, 3, 0.2f), 0.05f);
    piece->object->Destroy();
    Run(2);
    EXPECT_NEAR(unit->Position().y, 0, 0.05f);   // wakes and falls
}

TEST_F(BodyTest, FrozenAxesStandStillAndComeBack) {
    Ref<Body> body = MakeFloating();
    body->freezeRotation = {true, false, true};
    body->velocity = {1, 2, 3};
    body->angularVelocity = {90, 90, 90};
    body->freezePosition = {false, true, false};
    Run(0.5f);
    EXPECT_NEAR_VEC(body->Position(), Vec3(0.5f, 50, 1.5f), 0.01f);
    EXPECT_NEAR(body->object->Euler().y, 45, 1);
    EXPECT_NEAR(std::abs(AngleBetween(0, body->object->Euler().x)), 0, 0.1f);
    Axes kept = body->freezePosition;
    body->freezePosition = AllAxes;
    Run(0.1f);
    EXPECT_NEAR_VEC(body->Position(), Vec3(0.5f, 50, 1.5f), 0.01f);
    body->freezePosition = kept;
    body->velocity = {1, 1, 1};
    Run(0.1f);
    EXPECT_NEAR_VEC(body->Position(), Vec3(0.6f, 50, 1.6f), 0.01f);
}

TEST_F(BodyTest, KinematicGravityAndCollidersSwitchWhileItRuns) {
    MakeFloor();
    Ref<BoxCollider> item = MakeBox("Item", {0, 3, 0});
    Ref<Body> body = item->object->Add<Body>();
    body->isKinematic = true;
    Run(0.5f);
    EXPECT_EQ(body->Position(), Vec3(0, 3, 0));
    body->isKinematic = false;
    body->velocity = {0, 4, 0};
    Run(0.2f);
    EXPECT_GT(body->Position().y, 3.5f);
    body->useGravity = false;
    body->velocity = Zero;
    Run(0.2f);
    float height = body->Position().y;
    Run(0.2f);
    EXPECT_EQ(body->Position().y, height);
    // As a trigger it falls through the floor, made solid in time it lands.
    item->SetTrigger(true);
    body->useGravity = true;
    Run(0.3f);
    item->SetTrigger(false);
    Run(2);
    EXPECT_NEAR(body->Position().y, 0.5f, 0.02f);
    body->Destroy();
    item->object->SetPosition({0, 5, 0});
    Run(0.5f);
    EXPECT_EQ(item->Position().y, 5);   // scenery again
    item->object->GetOrAdd<Body>();
    Run(2);
    EXPECT_NEAR(item->Position().y, 0.5f, 0.02f);
}

TEST_F(BodyTest, AThrowReachesItsTarget) {
    EXPECT_NEAR_VEC(Physics::ThrowVelocity(Zero, {10, 0, 0}, 1), Vec3(10, 4.905f, 0), 1e-4f);
    EXPECT_NEAR_VEC(Physics::ThrowVelocityAtSpeed(Zero, {10, 3, 0}, 10), Vec3(10, 7.905f, 0), 1e-4f);
    EXPECT_NEAR_VEC(Physics::ThrowVelocityAtSpeed(Zero, {1, 0, 0}, 10, 0.5f), Vec3(2, 2.4525f, 0), 1e-4f);
    Ref<Body> body = MakeUnit({0, 10, 0});
    body->velocity = Physics::ThrowVelocity({0, 10, 0}, {5, 12, -5}, 0.8f);
    Run(0.8f);
    EXPECT_NEAR_VEC(body->Position(), Vec3(5, 12, -5), 0.1f);
}

TEST_F(BodyTest, GhostsPassUnitsButNotWalls) {
    MakeFloor();
    MakeBox("Wall", {6, 1, 0}, {1, 2, 10});
    Ref<Body> other = MakeUnit({3, 0, 0}), ghost = MakeUnit(Zero);
    other->object->SetLayer(Layers::Number("Unit"));
    other->mass = 1000;
    ghost->object->SetLayer(Layers::Number("Unit"));
    auto walk = [&] {
        for (int i = 0; i < 50; ++i) {
            ghost->velocity = {8, ghost->velocity.y, 0};
            Frames(1);
        }
    };
    walk();
    EXPECT_LT(ghost->Position().x, 3);
    ghost->object->SetLayer(Layers::Number("GhostUnit"));   // while they touch
    walk();
    EXPECT_NEAR(ghost->Position().x, 5.1f, 0.05f);
}

TEST_F(BodyTest, BouncyThingsBounceAndSmoothOnesSlide) {
    MakeFloor();
    Ref<SphereCollider> marble = MakeObject<SphereCollider>("Marble");
    marble->material.bounciness = 1;
    marble->object->SetPosition({0, 3, 0});
    marble->object->Add<Body>();
    Run(1.4f);
    EXPECT_GT(marble->Position().y, 2.5f);   // near the height from which it fell

    Ref<BoxCollider> ice = MakeBox("Ice", {0, 0.5f, 20}), stone = MakeBox("Stone", {0, 0.5f, 30});
    ice->material.friction = 0;
    for (const Ref<BoxCollider>& box : {ice, stone}) box->object->Add<Body>()->velocity = {5, 0, 0};
    Run(2);
    EXPECT_NEAR(ice->Position().x, 10, 0.5f);
    EXPECT_LT(stone->Position().x, 4);
}

TEST_F(BodyTest, WhoRunsAgainstAWallInTheAirFalls) {
    MakeFloor();
    MakeBox("Wall", {2, 5, 0}, {1, 10, 10});
    Ref<Body> unit = MakeUnit({1, 6, 0});
    unit->Get<Collider>()->material.friction = 0;
    for (int i = 0; i < 60; ++i) {
        unit->velocity = {6, unit->velocity.y, 0};
        Frames(1);
    }
    EXPECT_LT(unit->Position().y, 0.1f);
}

TEST_F(BodyTest, NothingStumblesOverTheSeamsOfAFloor) {
    std::vector<Vec3> corners;
    for (int x = 0; x < 20; ++x) {
        for (int z = -2; z < 2; ++z) {
            Vec3 a(x, 0, z), b = a + Right, c = b + Forward, d = a + Forward;
            corners.insert(corners.end(), {a, b, c, a, c, d});
            MakeBox("Plate", (a + c) * 0.5f + Vec3(0, -0.5f, 10));
        }
    }
    MakeObject<MeshCollider>("Floor")->SetTriangles(corners);
    for (float z : {0.3f, 10.3f}) {
        Ref<Body> unit = MakeUnit({1, 0.05f, z});
        Run(0.5f);
        for (int i = 0; i < 100; ++i) {
            unit->velocity = {8, unit->velocity.y, 0};
            Frames(1);
            ASSERT_NEAR(unit->Position().y, 0, 0.02f) << unit->Position().x << " " << z;
        }
    }
}

TEST_F(BodyTest, AnimatedPartsCarryTheirBody) {
    MakeFloor();
    Ref<Body> body = MakeBox("Chest", {0, 3, 0})->object->Add<Body>();
    body->freezeRotation = AllAxes;
    Ref<BoxCollider> leg = MakeObject<BoxCollider>("Leg");
    leg->object->SetParent(body->object, Keep::Nothing);
    for (int i = 0; i <= 100; ++i) {   // the leg grows out of the chest
        leg->object->SetLocalPosition({0, -0.01f * static_cast<float>(i), 0});
        Frames(1);
    }
    Run(0.5f);
    EXPECT_NEAR(body->Position().y, 1.5f, 0.03f);
}

TEST_F(BodyTest, WhatIsNotANumberStaysWithItsBody) {
    MakeFloor();
    Ref<Body> bad = MakeUnit(Zero), good = MakeUnit({0.5f, 0, 0});
    ExpectError("Unit: Body is pushed by what is not a number");
    ExpectError("Lost is nowhere");
    bad->velocity = {NAN, 0, 0};
    MakeBox("Lost", {0, INFINITY, 0});
    Run(0.5f);
    EXPECT_LT(Length(good->Position()), 2);
    EXPECT_LT(Length(bad->Position()), 2);
    EXPECT_TRUE(Physics::Raycast({0, 5, 0}, -Up));
}

TEST_F(BodyTest, DataFilesSayItShort) {
    Ref<SceneObject> object = SceneObject::New("Thing");
    auto add = [&](const std::string& name, const std::string& fields) {
        Ref<Component> component = object->Add(*Type::Find(name));
        Reader reader;
        EXPECT_TRUE(ReadRecord(ParseData(fields, "test"), static_cast<Referable*>(component.Get()),
                               component->GetType(), reader));
    };
    add("BoxCollider", R"({ "size": [2, 1, 2], "center": [0, 0.5, 0], "isTrigger": true })");
    add("CapsuleCollider", R"({ "height": 3, "axis": [0, 0, 1], "material": { "bounciness": 0.5 } })");
    add("MeshCollider", R"({ "mesh": "wedge" })");
    add("Body", R"({ "mass": 3, "freezeRotation": true, "freezePosition": "xz" })");
    Ref<SceneObject> copy = Instantiate(object, Vec3(0, 10, 0));
    EXPECT_TRUE(copy->Get<BoxCollider>()->IsTrigger());
    EXPECT_EQ(copy->Get<BoxCollider>()->WorldBounds().extent, Vec3(1, 0.5f, 1));
    EXPECT_EQ(copy->Get<CapsuleCollider>()->WorldBounds().extent, Vec3(0.5f, 0.5f, 1.5f));
    EXPECT_EQ(copy->Get<CapsuleCollider>()->material.bounciness, 0.5f);
    EXPECT_NEAR(copy->Get<MeshCollider>()->WorldBounds().extent.y, 0.5f, 1e-4f);
    EXPECT_EQ(copy->Get<Body>()->freezeRotation, AllAxes);
    EXPECT_EQ(copy->Get<Body>()->freezePosition, (Axes{true, false, true}));
}

// Which way things tumble must depend on nothing but what has happened.
TEST_F(BodyTest, TheSameRunEndsTheSame) {
    auto tumble = [] {
        Ref<SceneObject> all = SceneObject::New("All");
        MakeFloor()->object->SetParent(all);
        Vec3 sum(0);
        std::vector<Ref<SceneObject>> boxes;
        for (int i = 0; i < 60; ++i) {
            // Memory of changing sizes in between: addresses differ from run to run.
            std::vector<char> gap(static_cast<size_t>(std::rand() % 5000 + 1));
            Ref<BoxCollider> box =
                MakeBox("Box", {static_cast<float>(i % 4) * 0.7f, 1 + static_cast<float>(i), 0});
            box->object->SetParent(all);
            box->object->Add<Body>();
            boxes.push_back(box->object);
        }
        Run(4);
        for (const Ref<SceneObject>& box : boxes) sum += box->Position() * (1 + box->Rotation().x);
        all->Destroy();
        Frames(2);
        return sum;
    };
    Vec3 first = tumble();
    EXPECT_EQ(first, tumble());
}
