#include "tests/support/EngineTest.h"

#include "engine/Random.h"
#include "engine/cameras/BlendListCamera.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/TargetGroup.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/DollyBody.h"
#include "engine/cameras/bodies/DollyTrack.h"
#include "engine/cameras/bodies/FollowBody.h"
#include "engine/cameras/bodies/FramingBody.h"
#include "engine/cameras/bodies/OrbitBody.h"
#include "engine/graphics/Camera.h"
#include "engine/physics/Body.h"

namespace {

class CameraTest : public EngineTest {
public:
    CameraTest() {
        main = MakeObject<Camera>("Main Camera");
        main->object->SetTag("MainCamera");
        brain = main->object->Add<CameraBrain>();
        brain->defaultBlend = 0;
    }

    Ref<VirtualCamera> Make(const std::string& name, const Vec3& position, int priority = 10) {
        Ref<VirtualCamera> camera = MakeObject<VirtualCamera>(name);
        camera->object->SetPosition(position);
        camera->priority = priority;
        return camera;
    }

    Ref<Camera> main;
    Ref<CameraBrain> brain;
};

}   // namespace

TEST_F(CameraTest, TheHighestPriorityWinsAndOnATieTheLastSwitchedOn) {
    Ref<VirtualCamera> low = Make("Low", {1, 0, 0}, 5);
    Ref<VirtualCamera> first = Make("First", {2, 0, 0});
    Ref<VirtualCamera> second = Make("Second", {3, 0, 0});
    Frames(1);
    EXPECT_EQ(brain->Active(), second);
    EXPECT_EQ(main->Position(), Vec3(3, 0, 0));
    first->SetEnabled(false);
    first->SetEnabled(true);
    Frames(1);
    EXPECT_EQ(brain->Active(), first);
    first->object->SetActive(false);
    second->object->Destroy();
    Frames(1);
    EXPECT_EQ(brain->Active(), low);
}

TEST_F(CameraTest, BlendsTakeTheTimeOfTheirPairWhichCanBeChangedForAWhile) {
    brain->defaultBlend = 1;
    brain->blends = {{"Normal", "Closeup", 0.5f}, {"Closeup", "", 0}};
    Make("Normal", {0, 0, 0});
    Ref<VirtualCamera> closeup = Make("Closeup", {10, 0, 0}, 20);
    closeup->fieldOfView = 20;
    closeup->SetEnabled(false);
    Frames(1);

    auto secondsToCloseup = [&] {
        closeup->SetEnabled(true);
        int frames = 0;
        do Frames(1);
        while (brain->IsBlending() && ++frames < 200);
        EXPECT_EQ(main->Position(), Vec3(10, 0, 0));
        EXPECT_EQ(main->fieldOfView, 20);
        closeup->SetEnabled(false);
        Frames(1);
        EXPECT_EQ(main->Position(), Vec3(0, 0, 0));   // back with a cut
        return static_cast<float>(frames * FrameTime);
    };
    EXPECT_FLOAT_EQ(secondsToCloseup(), 0.5f);
    brain->FindBlend("Normal", "Closeup")->seconds = 2.5f;
    EXPECT_FLOAT_EQ(secondsToCloseup(), 2.5f);
    brain->blends.clear();
    EXPECT_EQ(brain->FindBlend("Normal", "Closeup"), nullptr);
    brain->defaultBlend = 0;
    EXPECT_FLOAT_EQ(secondsToCloseup(), 0);
}

TEST_F(CameraTest, AChangeInTheMiddleOfABlendNeverJumps) {
    brain->defaultBlend = 0.5f;
    std::vector<Ref<VirtualCamera>> cameras;
    for (int i = 0; i < 4; ++i) cameras.push_back(Make("Camera", {i * 5.0f, i % 2 * 5.0f, 0}));
    Frames(1);
    Vec3 last = main->Position();
    for (int i = 0; i < 40; ++i) {
        Ref<VirtualCamera> next = cameras[static_cast<size_t>(i % 4)];
        next->SetEnabled(false);
        next->SetEnabled(true);
        for (int frame = 0; frame < 3; ++frame) {
            Frames(1);
            EXPECT_LT(Distance(main->Position(), last), 2.5f);
            last = main->Position();
        }
    }
    Run(1);
    EXPECT_EQ(main->Position(), cameras[3]->Position());
}

TEST_F(CameraTest, AFramedGroupStaysInThePictureWhileItSpreadsAndTheGameTurnsTheCamera) {
    Ref<TargetGroup> group = MakeObject<TargetGroup>("Group");
    Ref<VirtualCamera> camera = Make("Normal", {0, 0, 0});
    camera->follow = group->object;
    Ref<FramingBody> body = camera->object->Add<FramingBody>();
    body->minDistance = 1;
    body->maxDistance = 200;
    body->fill = Vec2(0.8f);
    body->screen = {0.5f, 0.45f};

    std::vector<Ref<SceneObject>> fighters;
    for (int i = 0; i < 4; ++i) {
        fighters.push_back(SceneObject::New("Fighter"));
        group->Add(fighters.back(), i == 0 ? 2 : 1, 1 + i * 0.5f);
    }
    RandomStream chance(7);
    for (int round = 0; round < 30; ++round) {
        for (auto& fighter : fighters) fighter->SetPosition(chance.InSphere() * chance.Range(0.0f, 25.0f));
        camera->object->SetEuler({chance.Range(10.0f, 80.0f), chance.Range(0.0f, 360.0f), 0});
        Run(2);
        Vec2 low{1}, high{0};   // what they take up of the picture
        for (const GroupMember& member : group->members) {
            for (const Vec3& side : {main->object->Right(), main->object->Up()}) {
                for (float end : {-member.radius, member.radius}) {
                    Vec3 place = main->ToViewport(member.target->Position() + side * end);
                    EXPECT_GT(place.z, 0);
                    low = glm::min(low, Vec2(place));
                    high = glm::max(high, Vec2(place));
                }
            }
        }
        EXPECT_GT(low.x, 0.09f);
        EXPECT_LT(high.x, 0.91f);
        EXPECT_GT(low.y, 0.04f);
        EXPECT_LT(high.y, 0.86f);
        // No farther away than that takes.
        EXPECT_GT(std::max(high.x - low.x, high.y - low.y), 0.65f);
    }
    // The heavier first one draws the centre.
    for (auto& fighter : fighters) fighter->SetPosition({5, 0, 0});
    fighters[0]->SetPosition({0, 0, 0});
    Frames(1);
    EXPECT_LT(Distance(group->Position(), {3, 0, 0}), 1e-4f);
    group->Remove(main->object);   // a stranger
    group->Remove(fighters[1]);
    fighters[2]->Destroy();
    Frames(1);
    EXPECT_LT(Distance(group->Position(), {5.0f / 3, 0, 0}), 1e-4f);
}

TEST_F(CameraTest, AFollowerIsDampedOnEachAxis) {
    Ref<SceneObject> target = SceneObject::New("Player");
    Ref<VirtualCamera> camera = Make("Over the shoulder", {0, 0, 0});
    camera->follow = target;
    Ref<FollowBody> body = camera->object->Add<FollowBody>();
    body->offset = {1, 2, -5};
    body->damping = {0, 1, 2};
    Frames(1);
    EXPECT_LT(Distance(main->Position(), {1, 2, -5}), 1e-4f);   // no sweep into the scene
    target->SetPosition({10, 10, 10});
    Run(1);
    EXPECT_NEAR(main->Position().x, 11, 1e-4f);
    EXPECT_NEAR(main->Position().y, 12 - 0.1f, 1e-3f);
    EXPECT_NEAR(main->Position().z, 5 - 1, 1e-3f);
    target->SetEuler({0, 90, 0});
    Run(5);
    EXPECT_LT(Distance(main->Position(), {5, 12, 9}), 1e-2f);   // still behind its right shoulder
}

TEST_F(CameraTest, ARunnerIsSeenWithoutJerksAtAnyFrameRate) {
    Ref<Body> runner = MakeObject<Body>("Runner");
    runner->useGravity = false;
    runner->velocity = {6, 0, 0};
    Ref<VirtualCamera> camera = Make("Beside", {0, 0, 0});
    camera->follow = runner->object;
    camera->object->Add<FollowBody>()->damping = Zero;
    for (double frame : {1.0 / 60, 1.0 / 30, 1.0 / 144}) {
        Engine::SetFixedFrameTime(frame);
        Frames(3);
        for (int i = 0; i < 12; ++i) {
            const float last = main->Position().x;
            Frames(1);
            EXPECT_NEAR(main->Position().x - last, 6 * frame, 1e-3f) << 1 / frame << " frames a second";
        }
    }
}

TEST_F(CameraTest, TheStrongestNoiseShakesThePictureAndLeavesNoTrace) {
    Ref<VirtualCamera> camera = Make("Normal", {0, 5, 0});
    Ref<CameraNoise> noise = camera->object->Add<CameraNoise>();
    auto widestTurn = [&] {
        float widest = 0;
        for (int i = 0; i < 50; ++i) {
            Frames(1);
            widest = std::max(widest, Angle(main->object->Forward(), Forward));
        }
        return widest;
    };
    EXPECT_EQ(widestTurn(), 0);
    noise->amplitude = 0.3f;
    float small = widestTurn();
    EXPECT_GT(small, 0.1f);
    Ref<CameraNoise> stronger = camera->object->Add<CameraNoise>();
    stronger->amplitude = 1.5f;
    EXPECT_GT(widestTurn(), small * 3);
    noise->amplitude = stronger->amplitude = 0;
    Frames(1);
    EXPECT_EQ(main->Position(), Vec3(0, 5, 0));
    EXPECT_EQ(main->object->Rotation(), NoRotation);
}

TEST_F(CameraTest, ABlendListShowsItsCamerasInTurnAndIsNoPlainCamera) {
    Ref<BlendListCamera> list = MakeObject<BlendListCamera>("Seat");
    list->priority = 20;
    for (float x : {1.0f, 2.0f}) {
        Ref<VirtualCamera> step = SceneObject::New("Step", list->object)->Add<VirtualCamera>();
        step->object->SetPosition({x, 0, 0});
        step->priority = 100;   // alone it would win
        list->steps.push_back({step, 0.2f, 0.2f});
    }
    Ref<VirtualCamera> normal = Make("Normal", {0, 0, 0});
    list->SetEnabled(false);
    Frames(1);
    EXPECT_EQ(brain->Active(), normal);
    for (int round = 0; round < 2; ++round) {
        list->SetEnabled(true);
        Frames(1);
        EXPECT_FALSE(brain->Active());
        EXPECT_EQ(main->Position().x, 1);
        Run(1);
        EXPECT_EQ(main->Position().x, 2);
        list->SetEnabled(false);
        Frames(1);
    }
}

TEST_F(CameraTest, ADollyCoversEqualWaysInEqualSteps) {
    Ref<DollyTrack> track = MakeObject<DollyTrack>("Track");
    track->object->SetPosition({0, 1, 0});
    track->points = {{0, 0, 0}, {1, 0, 0}, {10, 0, 0}};
    Ref<VirtualCamera> camera = Make("Duel", {0, 0, 0});
    Ref<DollyBody> dolly = camera->object->Add<DollyBody>();
    dolly->track = track;
    for (float position : {0.0f, 0.25f, 0.5f, 1.0f}) {
        dolly->position = position;
        Frames(1);
        EXPECT_LT(Distance(main->Position(), {position * 10, 1, 0}), 0.15f);
    }
}

TEST_F(CameraTest, AnOrbitTurnsByInputOnTheBrainsClock) {
    Ref<SceneObject> target = SceneObject::New("Player");
    Ref<VirtualCamera> camera = Make("Rest room", {0, 0, 0});
    camera->follow = target;
    Ref<OrbitBody> orbit = camera->object->Add<OrbitBody>();
    orbit->speed = 90;
    orbit->input = 1;
    Run(1);
    EXPECT_NEAR(orbit->heading, 90, 0.01f);
    EXPECT_LT(Distance(main->Position(), {-6, 2, 0}), 0.01f);
    EXPECT_NEAR(Angle(main->object->Forward(), -main->Position()), 0, 0.1f);

    Time::SetScale(0);
    Run(1);
    EXPECT_NEAR(orbit->heading, 90, 0.01f);
    brain->unscaled = true;
    orbit->inverted = true;
    Run(1);
    EXPECT_NEAR(AngleBetween(orbit->heading, 0), 0, 0.01f);
}
