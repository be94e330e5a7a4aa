#include "engine/Scenes.h"
#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/models/Material.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/input/Feed.h"
#include "player/effects/EffectBase.h"
#include "player/effects/GhostEffectGenerator.h"
#include "player/effects/tools/BreakController.h"
#include "player/effects/tools/DebugArcs.h"
#include "player/effects/tools/ParticleHelpers.h"
#include "tests/support/EngineTest.h"

#include <set>

namespace {

using EffectToolTest = EngineTest;

class DrawnEffectTest : public EngineTest {
public:
    DrawnEffectTest() : EngineTest(Drawn()) {}

private:
    static EngineSettings Drawn() {
        EngineSettings settings = TestSettings();
        settings.draw = true;
        settings.width = settings.height = 50;
        return settings;
    }
};

TEST_F(EffectToolTest, PiecesFlyApartSinkAndComeTogetherAgain) {
    Ref<SceneObject> whole = MakeFromData(R"({ "BreakController": { "center": "Center" }, "children": [
        { "name": "Center" }, { "name": "Piece", "position": [0.5, 0, 0], "Body": { "isKinematic": true }, "BoxCollider": {} }] })");
    Ref<SceneObject> piece = whole->FindChild("Piece");
    Input::Feed::Press(Input::Key::A);
    Run(3.5f);
    EXPECT_GT(piece->Position().x, 2);
    EXPECT_NEAR(whole->Position().y, -1, 0.05f);
    Input::Feed::Press(Input::Key::D);
    Run(0.5f);
    EXPECT_LT(Distance(piece->Position(), {0.5f, 0, 0}), 0.01f);
}

TEST_F(EffectToolTest, AParabolaSinksAndEndsAtItsLength) {
    std::vector<Vec3> points = MakeFromData(R"({ "Parabola": { "length": 10 } })")->Get<Parabola>()->Points();
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
    EXPECT_NEAR(length, 10.25f, 0.25f);
    EXPECT_LT(points.back().y, -1);
}

TEST_F(EffectToolTest, TexturesFlowAndStepThroughTheirSheet) {
    auto material = [](const char* data) -> Material& {
        return MakeFromData(data)->Get<MeshRenderer>()->OwnMaterial(0);
    };
    Material& belt =
        material(R"({ "MeshRenderer": { "mesh": "box" }, "SimpleLineUvAnimation": { "speed": [2, 0] } })");
    Material& sheet = material(R"({ "MeshRenderer": { "mesh": "box" },
        "SimpleFrameUvAnimation": { "rows": 3, "columns": 3, "frames": 3, "time": 0.6 } })");
    std::set<std::pair<long, long>> shown;
    for (int frame = 0; frame < 50; ++frame) {
        Frames(1);
        shown.emplace(std::lround(sheet.textureOffset.x * 3), std::lround(sheet.textureOffset.y * 3));
    }
    EXPECT_EQ(shown, (decltype(shown){{0, 0}, {1, 0}, {0, 1}, {1, 1}}));
    EXPECT_NEAR(belt.textureOffset.x, 2, 0.05f);
}

TEST_F(EffectToolTest, ChildrenGoRoundOnTheirCircle) {
    Ref<SceneObject> wheel = MakeFromData(
        R"({ "SimpleRoteAnimation": { "radius": 2 }, "children": [{ "name": "A" }, { "name": "B" }] })");
    Run(1.14f);   // a turn and a quarter: each begins fast
    EXPECT_LT(Distance(wheel->FindChild("A")->Position(), {2, 0, 0}), 0.5f);
    EXPECT_LT(Distance(wheel->FindChild("B")->Position(), {-2, 0, 0}), 0.5f);
}

TEST_F(EffectToolTest, FollowersGetToTheirTargetAndOneGoesWithIt) {
    Ref<SceneObject> all = MakeFromData(R"({ "children": [
        { "name": "Hero", "position": [4, 0, 0] }, { "name": "Foe", "position": [9, 0, 0] },
        { "name": "Glow", "KeepWithTarget": { "target": "Hero" } },
        { "name": "Eye", "position": [0, 1, 5],
          "FollowTarget": { "target": "Hero", "lockTarget": "Foe", "offset": [0, 1, -2], "speed": 5, "turnSpeed": 5 } }] })");
    Run(3);
    Ref<SceneObject> glow = Scenes::FindByName("Glow"), eye = all->FindChild("Eye");
    EXPECT_EQ(glow->Position(), Vec3(4, 0, 0));
    EXPECT_LT(Distance(eye->Position(), {2, 1, 0}), 0.05f);
    EXPECT_LT(Angle(eye->Forward(), Right), 1);
    all->FindChild("Hero")->Destroy();
    Frames(3);
    EXPECT_FALSE(glow);
}

TEST_F(EffectToolTest, AMarkThatStaysOnTheGroundGoesRoundTheMiddle) {
    Ref<SceneObject> all = MakeFromData(R"({ "children": [{ "name": "Hero", "position": [-8, 3, 0] },
        { "name": "Mark", "position": [8, 0, 1], "FollowTarget": { "target": "Hero", "speed": 1, "staysOnGround": true } }] })");
    for (int second = 0; second < 4; ++second, Run(1)) EXPECT_NEAR(all->FindChild("Mark")->Position().y, 0, 0.01f);
    EXPECT_LT(all->FindChild("Mark")->Position().x, 0);
}

TEST_F(EffectToolTest, ParticlesAndTrailsKeepInStep) {
    Ref<SceneObject> effect =
        MakeFromData(R"({ "rotation": [0, 40, 0], "Trail": {}, "RePlayParticlesOnDisable": {},
        "EffectBase": { "LastTime": 0, "DeathAnimationTime": 5 }, "EffectParticleAnimationHelper": {}, "children": [
        { "name": "Smoke", "ParticleSystem": { "loops": true, "duration": 0.2, "rate": 20, "life": 0.1 },
          "KeepParticleRotationWithTransofrm": { "particles": "Smoke", "target": "Smoke" } },
        { "name": "Echo", "Trail": {}, "TrailEmitStateFollower": {} }] })");
    Ref<ParticleSystem> smoke = effect->GetBelow<ParticleSystem>();
    Ref<SceneObject> echo = effect->FindChild("Echo");
    echo->Get<TrailEmitStateFollower>()->parentTrail = effect->Get<Trail>();
    effect->Get<Trail>()->emitting = false;
    effect->Get<EffectBase>()->Birth();
    Run(1);
    EXPECT_TRUE(smoke->IsPlaying());
    EXPECT_FALSE(echo->Get<Trail>()->emitting);

    effect->Get<EffectBase>()->Death();
    Run(1);
    EXPECT_FALSE(smoke->IsAlive());
    effect->Get<RePlayParticlesOnDisable>()->SetEnabled(false);
    EXPECT_TRUE(smoke->IsPlaying());
    EXPECT_TRUE(effect->Get<RePlayParticlesOnDisable>()->IsEnabled());
}

// Nothing else that is transparent covers him.
TEST_F(DrawnEffectTest, WhatRidesAlongShinesOnThePlayer) {
    MakeFromData(R"({ "tag": "MainCamera", "position": [0, 0, -10], "Camera": { "showsSky": false } })");
    Ref<SceneObject> player = MakeFromData(R"({ "name": "Player", "Outline": { "inFront": true },
        "MeshRenderer": { "size": [4, 4, 4], "color": "#000000", "shader": "Unlit" }, "GhostEffectGenerator": { "model": "Player" } })");
    player->Get<GhostEffectGenerator>()->Run(false, true);
    Run(0.4f);
    constexpr size_t Middle = 50 * 25 + 25, Green = 1;
    EXPECT_GT(Graphics::TakePicture().pixels[4 * Middle + Green], 50);
}

}   // namespace
