#include "core/scene/FollowToTarget.h"
#include "core/util/CommonUtil.h"
#include "core/util/CoroutineHelper.h"
#include "core/util/EngineExtendAPI.h"
#include "core/util/EngineExtensions.h"
#include "core/util/Singletons.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/ui/text/Label.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "units/damage/UnitExtraHitCollider.h"

namespace {

class UtilTest : public EngineTest {};
class ArenaUtilTest : public PhysicsTest {};

class Registry : public Common::MonoSingleton<Registry> {
public:
    static inline int inits = 0;
    void Init() override { ++inits; }
};
REGISTER_COMPONENT(Registry) {}

}   // namespace

TEST_F(UtilTest, TextsBecomeValues) {
    EXPECT_EQ(EngineExtendAPI::Format<std::vector<int>>("3;4;5"), (std::vector<int>{3, 4, 5}));
    EXPECT_EQ(EngineExtendAPI::Format<std::vector<int>>(""), std::vector<int>{});
    EXPECT_EQ(EngineExtendAPI::Format<int>(""), 0);
    EXPECT_EQ(EngineExtendAPI::Format<int>(" -12 "), -12);
    EXPECT_TRUE(EngineExtendAPI::Format<bool>("TRUE"));
    EXPECT_FLOAT_EQ(EngineExtendAPI::Format<float>("1.5"), 1.5f);
    try {
        EngineExtendAPI::Format<int>("1.5");
        ADD_FAILURE() << "1.5 is no whole number";
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "类型转换出错：1.5==>int");
    }
}

TEST_F(UtilTest, BattleTimesAreWrittenWithSmallHundredths) {
    const std::pair<int, const char*> cases[] = {
        {0, "--:--.<size=20>--</size>"},         {-5, "--:--.<size=20>--</size>"},
        {83456, "01:23<size=20>.45</size>"},     {9, "00:00<size=20>.00</size>"},
        {3'600'000, "00:00<size=20>.00</size>"},
    };
    for (auto& [milliseconds, text] : cases) {
        EXPECT_EQ(CommonUtil::GetMsTimeFormatString(milliseconds, 20), text);
    }
}

TEST_F(UtilTest, OnlyWholeJsonCounts) {
    EXPECT_TRUE(CommonUtil::ValidJson("  {\"a\": [1, 2]} "));
    EXPECT_TRUE(CommonUtil::ValidJson("[]"));
    for (const char* text : {"", "  ", "abc", "12", "{\"a\": 1"}) {
        EXPECT_FALSE(CommonUtil::ValidJson(text)) << text;
    }
    ExpectError("a text to be checked");
    EXPECT_FALSE(CommonUtil::ValidJson("{a}"));
}

TEST_F(UtilTest, DirectionsHoldAtTheirLimits) {
    const std::pair<Vec3, Vec3> cases[] = {
        {{1, 0, 0}, {0, 0, -1}},
        {{0, 0, 2}, {-1, 0, 0}},
        {{0, 0, -2}, {1, 0, 0}},
        {{1, 0, 1}, {-0.7071068f, 0, 0.7071068f}},
    };
    for (auto& [direction, right] : cases) {
        EXPECT_NEAR(Distance(CommonUtil::GetVerticalVector(direction), right), 0, 1e-5f);
    }
    EXPECT_FLOAT_EQ(CommonUtil::DistanceToLine({3, 4, 0}, {0, 0, 0}, {10, 0, 0}), 4);
    // Points on a line, where rounding may go either way.
    Vec3 from{0.1f, 0.7f, 0.3f}, way{0.3f, 0.77f, 1.9f};
    for (int i = 1; i < 50; ++i) {
        Vec3 point = from + way * (0.37f * static_cast<float>(i));
        float distance = CommonUtil::DistanceToLine(point, from, from + way);
        EXPECT_TRUE(distance < 0.05f) << distance;
    }
}

TEST_F(ArenaUtilTest, RaysFindTheGroundAndWalls) {
    MakeBox("Floor", {0, -0.5f, 0}, {50, 1, 50})->object->SetLayer(Layers::Number("Ground"));
    // Begins at z = 0.5.
    MakeBox("Fence", {0, 1, 1}, {10, 2, 1})->object->SetLayer(Layers::Number("AirWall"));
    EXPECT_NEAR(Distance(CommonUtil::GetOnGroundPosition({3, 2, -4}, 1), {3, 0, -4}), 0, 1e-3f);
    EXPECT_EQ(CommonUtil::GetOnGroundPosition({300, 2, 0}, 1), Zero);
    EXPECT_NEAR(CommonUtil::CheckIfMovementHitWall({0, 1, 0}, Forward, 5, 1), -0.5f, 1e-3f);
    EXPECT_NEAR(CommonUtil::CheckIfMovementHitWall({0, 1, -3}, Forward, 5, 1), 2.5f, 1e-3f);
    EXPECT_EQ(CommonUtil::CheckIfMovementHitWall({0, 1, 0}, -Forward, 5, 1), 5);
}

TEST_F(UtilTest, ThrowsLandWhereTheyAreMeantTo) {
    Ref<SceneObject> start = SceneObject::New("Start");
    start->SetPosition({0, 2, 0});
    for (float pitch : {0.0f, 30.0f, 60.0f}) {
        start->SetEuler({360 - pitch, 90, 0});
        float speed = CommonUtil::GetParabolaStartSpdByDistance(12, 1.5f, start);
        EXPECT_NEAR(CommonUtil::GetParabolaOnGroundDistance(start, speed, 1.5f), 12, 0.01f) << pitch;
    }
}

TEST_F(UtilTest, ActionsComeLaterUnlessCalledOff) {
    std::string calls;
    auto note = [&](char sign) { return [&calls, sign] { calls += sign; }; };
    CommonUtil::DelayFrameDoAction(1, note('0'));   // a test stands at the end of the last frame
    CommonUtil::DelayFrameDoAction(2, note('1'));
    Timers::Cancel(CommonUtil::DelayFrameDoAction(0, note('x')));
    CommonUtil::DelayFrameDoAction(0, {});
    Frames(1);
    EXPECT_EQ(calls, "0");
    Frames(1);
    EXPECT_EQ(calls, "01");

    Time::SetScale(0);
    CommonUtil::DelaySecondDoAction(0.1f, note('r'));
    CommonUtil::DelaySecondDoAction(0.1f, note('s'), false);
    Run(0.5f);
    EXPECT_EQ(calls, "01r");
    Time::SetScale(1);
    Run(0.5f);
    EXPECT_EQ(calls, "01rs");
}

TEST_F(UtilTest, TheRoutineHostOutlivesScenes) {
    int rounds = 0;
    auto count = [](int& rounds) -> Routine {
        for (;; ++rounds) co_await NextFrame();
    };
    RoutineHandle counting = CoroutineHelper::FastStartCoroutine(count(rounds));
    Scenes::Load("Pond");
    Frames(5);
    EXPECT_EQ(rounds, 5);
    CoroutineHelper::FastStopCoroutine(counting);
    CoroutineHelper::FastStartCoroutine(count(rounds));
    EXPECT_EQ(Scenes::FindAll<CoroutineHelper>().size(), 1u);
    CoroutineHelper::FastStopAllCoroutines();
    Frames(5);
    EXPECT_EQ(rounds, 5);
}

TEST_F(UtilTest, ASceneSingletonIsFoundOrMadeOnce) {
    Ref<Registry> first = MakeObject<Registry>("Mine");
    EXPECT_EQ(Registry::Instance(), first);
    Ref<SceneObject> second = SceneObject::New("Second");
    second->Add<Registry>();
    EXPECT_FALSE(second);
    EXPECT_EQ(Registry::inits, 1);

    first->DestroySelf();
    Ref<Registry> made = Registry::Instance();
    EXPECT_EQ(made->object->Name(), "Registry");
    EXPECT_EQ(Registry::inits, 2);
    Registry::DestroyInstance();
    EXPECT_FALSE(Registry::Instance());
}

TEST_F(UtilTest, ModelsHaveBoundsAndUnits) {
    Ref<SceneObject> model = SceneObject::New("Model");
    model->SetPosition({5, 0, 0});
    EXPECT_EQ(EngineExtensions::GetBounds(model).extent, Zero);
    EXPECT_EQ(EngineExtensions::GetCenter(model), Vec3(5, 0, 0));
    for (float x : {-1.0f, 1.0f}) {
        Ref<MeshRenderer> part = SceneObject::New("Part", model)->Add<MeshRenderer>();
        part->SetMesh("box");
        part->object->SetLocalPosition({x, 1, 0});
    }
    EXPECT_NEAR(Distance(EngineExtensions::GetBounds(model).extent, {1.5f, 0.5f, 0.5f}), 0, 1e-5f);

    Ref<UnitBase> unit = MakeObject<UnitBase>(), other = MakeObject<UnitBase>();
    Ref<BoxCollider> body = unit->object->Add<BoxCollider>(), loose = MakeObject<BoxCollider>();
    EXPECT_FALSE(EngineExtensions::TryGetUnitFromCollider(loose));
    EngineExtensions::SetAsUnitExtraHitCollider(loose, unit);
    EngineExtensions::SetAsUnitExtraHitCollider(body, other);
    EXPECT_EQ(EngineExtensions::TryGetUnitFromCollider(loose), unit);
    EXPECT_EQ(EngineExtensions::TryGetUnitFromCollider(body), unit);
}

TEST_F(UtilTest, ALabelCountsToTheLatestNumber) {
    Ref<Label> label = MakeObject<Label>();
    EngineExtensions::DONumber(label, 0, 1000, 1);
    Run(0.5f);
    EngineExtensions::DONumber(label, 50, 2500, 0.5f, "{0:N0}$");
    EXPECT_EQ(label->Text(), "50$");
    Run(1);
    EXPECT_EQ(label->Text(), "2,500$");
}

// One picture of a model that is still hidden: taken once it shows, then model and camera are put away.
TEST_F(ArenaUtilTest, AModelIsFilmedForOneFrame) {
    Ref<SceneObject> stage = SceneObject::New("Stage"), model = SceneObject::New("Model");
    SceneObject::New("Part", model)->Add<MeshRenderer>()->SetMesh("box");
    model->SetLayerIncludeChildren(Layers::Number("Prop"));
    model->SetActive(false);
    auto picture = CommonUtil::GenerateRenderTextureByModel(model, stage, 64, 32, false, {}, false);
    EXPECT_EQ(picture->Width(), 64);
    Ref<Camera> camera = stage->GetBelow<Camera>();
    EXPECT_EQ(camera->mask.bits, Layers::Mask({"Prop"}).bits);
    Frames(3);
    EXPECT_TRUE(camera->object->IsActive());

    model->SetActive(true);
    Frames(1);
    EXPECT_FALSE(camera->object->IsActive());
    EXPECT_FALSE(model->IsActive());
}

TEST_F(UtilTest, ARewardFliesToItsTargetAndGoes) {
    int arrived = 0;
    auto fly = [&](const Vec3& target) {
        Ref<FollowToTarget> reward = MakeObject<FollowToTarget>("Reward");
        reward->Target = SceneObject::New("Target");
        reward->Target->SetPosition(target);
        reward->OnFinishedEvent.Add([&](Ref<FollowToTarget>) { ++arrived; });
        reward->StartMove();
        return reward;
    };
    // From rest with 20 units/s² a unit takes about 0.32 s.
    Ref<FollowToTarget> reward = fly(Right);
    Run(0.28f);
    EXPECT_EQ(arrived, 0);
    Run(0.06f);
    EXPECT_EQ(arrived, 1);
    EXPECT_FALSE(reward);

    reward = fly({100, 0, 0});
    Frames(2);
    reward->Target->Destroy();
    Frames(2);
    EXPECT_EQ(arrived, 2);
    EXPECT_FALSE(reward);
}
