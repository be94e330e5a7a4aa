#include "engine/physics/Physics.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/SphereCollider.h"
#include "tests/engine/physics/PhysicsTest.h"

#include <numeric>

namespace {

class QueryTest : public PhysicsTest {};

// A box of two triangles a side, as a mesh.
std::vector<Vec3> BoxTriangles(const Vec3& size) {
    Ref<BoxCollider> box = MakeObject<BoxCollider>();
    box->SetSize(size);
    std::vector<Vec3> corners;
    box->AppendTriangles(corners);
    box->object->Destroy();
    return corners;
}

// One of each kind, reaching from -1 to 1 along x.
std::vector<Ref<Collider>> OneOfEachKind() {
    Ref<BoxCollider> box = MakeObject<BoxCollider>("box");
    box->SetSize(Vec3(2));
    Ref<SphereCollider> sphere = MakeObject<SphereCollider>("sphere");
    sphere->object->SetLocalScale({2, 1, 1});   // the greatest scale counts
    Ref<CapsuleCollider> capsule = MakeObject<CapsuleCollider>("capsule");
    capsule->SetAxis(Right);
    Ref<MeshCollider> mesh = MakeObject<MeshCollider>("mesh");
    mesh->SetTriangles(BoxTriangles({1, 1, 1}));
    mesh->object->SetLocalScale(2);
    Ref<MeshCollider> hull = MakeObject<MeshCollider>("hull");
    hull->SetTriangles(BoxTriangles({2, 2, 2}));
    hull->SetTrigger(true);
    Ref<MeshCollider> convex = MakeObject<MeshCollider>("convex");
    convex->SetTriangles(BoxTriangles({2, 2, 2}));
    convex->SetConvex(true);
    return {box, sphere, capsule, mesh, hull, convex};
}

}   // namespace

TEST_F(QueryTest, RaysMeetSurfacesFromOutsideOnly) {
    struct Case {
        const char* what;
        float x, direction, distance;   // -1: nothing
    };
    const Case cases[] = {
        {"from outside", -3, 1, 2},
        {"away", -3, -1, -1},
        {"from the surface inward", -1, 1, 0},
        {"from the surface away", -1, -1, -1},
        {"from inside", 0.5f, 1, -1},
        {"too far", -14, 1, -1},
    };
    for (const Ref<Collider>& collider : OneOfEachKind()) {
        collider->object->SetPosition({20, 5, 0});
        for (const Case& one : cases) {
            SCOPED_TRACE(collider->object->Name() + " " + one.what);
            RayHit hit = Physics::Raycast({20 + one.x, 5.1f, 0.1f}, {one.direction * 3, 0, 0}, 10,
                                          Layers::All, Triggers::Include);
            ASSERT_EQ(bool(hit), one.distance >= 0);
            if (!hit) continue;
            EXPECT_EQ(hit.collider, collider);
            EXPECT_NEAR(hit.distance, one.distance, 0.03f);   // off the middle round ones begin later
            EXPECT_LT(Distance(hit.normal, {-1, 0, 0}), 0.3f);
        }
        collider->object->Destroy();
    }
}

TEST_F(QueryTest, ManyHitsComeInOrderAndLayersAndTriggersFilterThem) {
    Ref<BoxCollider> trigger = MakeBox("trigger", {6, 0, 0});
    trigger->SetTrigger(true);
    MakeBox("unit", {9, 0, 0})->object->SetLayer(Layers::Number("Unit"));
    MakeBox("hidden", {12, 0, 0})->object->SetLayer(Layers::Number("Ignore Raycast"));
    MakeBox("near", {3, 0, 0});
    auto names = [](const std::vector<RayHit>& hits) {
        std::string names;
        for (const RayHit& hit : hits) names += hit.collider->object->Name() + " ";
        return names;
    };
    EXPECT_EQ(names(Physics::RaycastAll(Zero, Right)), "near unit ");
    EXPECT_EQ(names(Physics::RaycastAll(Zero, Right, Physics::Endless, Layers::All, Triggers::Include)),
              "near trigger unit ");
    EXPECT_EQ(names(Physics::RaycastAll(Zero, Right, 100, Layers::Mask({"Ignore Raycast", "Unit"}))),
              "unit hidden ");
    EXPECT_EQ(names(Physics::SweepBox(Zero, Vec3(0.2f), NoRotation, Right, 100)), "near trigger unit ");
}

TEST_F(QueryTest, PlacesWrittenInTheSameFrameCount) {
    Ref<BoxCollider> box = MakeBox("box", {0, 0, 5});
    Ref<SceneObject> carrier = SceneObject::New("carrier");
    EXPECT_NEAR(Physics::Raycast(Zero, Forward).distance, 4.5f, 1e-4f);
    box->object->SetParent(carrier);
    carrier->SetPosition({0, 0, 2});
    EXPECT_NEAR(Physics::Raycast(Zero, Forward).distance, 6.5f, 1e-4f);
    box->SetSize({1, 1, 3});
    EXPECT_NEAR(Physics::Raycast(Zero, Forward).distance, 5.5f, 1e-4f);
    carrier->SetActive(false);
    EXPECT_FALSE(Physics::Raycast(Zero, Forward));
    carrier->SetActive(true);
    EXPECT_TRUE(Physics::Raycast(Zero, Forward));
    box->Destroy();
    EXPECT_FALSE(Physics::Raycast(Zero, Forward));
}

// How units look for the ground: a flat box falls a little from the feet.
TEST_F(QueryTest, ASweepFromTheFeetFindsTheSlopeOfTheGround) {
    struct Ground {
        const char* kind;
        bool isMesh;
        float slope;
    };
    for (const Ground& ground : {Ground{"flat box", false, 0},
                                 {"sloped box", false, 30},
                                 {"flat mesh", true, 0},
                                 {"sloped mesh", true, 30}}) {
        Ref<SceneObject> floor = SceneObject::New("Floor");
        if (ground.isMesh) {
            floor->Add<MeshCollider>()->SetTriangles(BoxTriangles({40, 1, 40}));
        } else {
            floor->Add<BoxCollider>()->SetSize({40, 1, 40});
        }
        floor->SetEuler({0, 0, ground.slope});
        Vec3 up = floor->Up(), feet = up * 0.5f;
        for (float height : {0.0f, 0.35f}) {
            SCOPED_TRACE(std::string(ground.kind) + " from " + std::to_string(height));
            std::vector<RayHit> hits =
                Physics::SweepBox(feet + Vec3(0, height, 0), {0.25f, 0.2f, 0.25f}, NoRotation, -Up, 0.2f);
            ASSERT_EQ(hits.size(), 1u);
            EXPECT_EQ(hits[0].distance == 0, height == 0);
            EXPECT_LT(Distance(hits[0].normal, up), 1e-3f);
        }
        floor->Destroy();
    }
}

TEST_F(QueryTest, AnOverlapFindsAllInTheOrderOfTheirSwitchingOn) {
    std::vector<Ref<Collider>> all = OneOfEachKind();
    for (size_t i = 0; i < all.size(); ++i)
        all[i]->object->SetPosition({3.0f * static_cast<float>(i % 3), 0, 0});
    EXPECT_EQ(Physics::OverlapSphere(Zero, 99999), all);
    EXPECT_EQ(Physics::OverlapSphere({0, 2, 0}, 1.1f), (std::vector<Ref<Collider>>{all[0], all[3]}));
    all[0]->SetEnabled(false);
    all[0]->SetEnabled(true);
    EXPECT_EQ(Physics::OverlapSphere({0, 2, 0}, 1.1f), (std::vector<Ref<Collider>>{all[3], all[0]}));
}

TEST_F(QueryTest, ClosestPointsLieOnTheSurfaces) {
    for (const Ref<Collider>& collider : OneOfEachKind()) {
        SCOPED_TRACE(collider->object->Name());
        EXPECT_LT(Distance(collider->ClosestPoint({4, 0, 0}), {1, 0, 0}), 1e-3f);
        if (collider->object->Name() != "mesh") {
            EXPECT_EQ(collider->ClosestPoint({0.1f, 0.2f, 0}), Vec3(0.1f, 0.2f, 0));
        }
        Ref<BoxCollider> other = MakeBox("other", {0, 4, 0}, {1, 2, 1});
        EXPECT_NEAR(Physics::ClosestPoint(other, collider).y, 3, 1e-3f);
        EXPECT_EQ(Physics::ClosestPoint(other, nullptr), Zero);
        other->object->Destroy();
    }
}

TEST_F(QueryTest, ALineThroughABoxHasTwoEnds) {
    Bounds cube{Zero, Vec3(30)};
    Physics::Crossing through = Physics::CrossBox({0, 5, -40}, Forward * 2.0f, cube);
    EXPECT_TRUE(through.isHit);
    EXPECT_EQ(through.entry, Vec3(0, 5, -30));
    EXPECT_EQ(through.exitPoint, Vec3(0, 5, 30));
    Physics::Crossing inside = Physics::CrossBox({10, 0, 0}, Right, cube);
    EXPECT_TRUE(inside.isHit);
    EXPECT_FLOAT_EQ(inside.enter, -40);
    EXPECT_FLOAT_EQ(inside.exit, 20);
    EXPECT_FALSE(Physics::CrossBox({40, 0, 0}, Right, cube).isHit);
    EXPECT_FALSE(Physics::CrossBox({40, 0, 0}, Up, cube).isHit);
}

// Seen from outside all triangles turn against the clock, so they enclose a volume above zero.
TEST_F(QueryTest, SurfacesFaceOutward) {
    const float volumes[] = {8, 4.19f, 1.31f, 8, 8, 8};
    std::vector<Ref<Collider>> all = OneOfEachKind();
    for (size_t i = 0; i < all.size(); ++i) {
        std::vector<Vec3> corners;
        all[i]->AppendTriangles(corners);
        float volume = 0;
        for (size_t j = 0; j < corners.size(); j += 3) {
            volume += Dot(corners[j], Cross(corners[j + 2], corners[j + 1])) / 6;
        }
        EXPECT_NEAR(volume, volumes[i], volumes[i] * 0.2f) << all[i]->object->Name();
    }
}
