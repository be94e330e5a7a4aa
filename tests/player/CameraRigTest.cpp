#include "player/camera/CameraController.h"

#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/Log.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/CameraNoise.h"
#include "engine/cameras/TargetGroup.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/input/Feed.h"
#include "engine/input/Input.h"
#include "engine/navigation/Agent.h"
#include "player/PlayerManager.h"
#include "player/camera/Normal3DCamera.h"
#include "player/camera/TargetGroupSet.h"
#include "player/camera/TpsCamera.h"
#include "player/camera/TransparentController.h"
#include "player/input/InputConsts.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "tests/support/ArenaTest.h"

namespace {

// The game's own rig with a player.
class CameraRigTest : public PhysicsTest {
public:
    CameraRigTest() {
        MakeObject<TimeManager>();
        MakeObject<PlayerManager>();
        player = SceneObject::New("Player");
        player->SetTag("Player");
        player->Add<UnitBase>();
    }
    void Build() {
        Instantiate("CameraRig");
        rig = CameraController::instance;
        Frames(2);
    }
    float Amplitude() const { return rig->NormalCamera->ControlCm->Get<CameraNoise>()->amplitude; }
    static Ref<UnitBase> MakeBoss(const Vec3& position) {
        Ref<UnitBase> boss = MakeObject<UnitBase>("Boss");
        boss->object->SetPosition(position);
        BattleManager::instance->BossUnitList.push_back(boss);
        return boss;
    }

    Ref<SceneObject> player;
    Ref<CameraController> rig;
};

}   // namespace

TEST_F(CameraRigTest, AWeakerShakeWaitsForTheStrongerOne) {
    Build();
    rig->DoShake(0.5f, 0.2f);
    Frames(2);
    EXPECT_FLOAT_EQ(Amplitude(), 1.5f);
    rig->DoShake(0.3f, 0.2f);
    Frames(2);
    EXPECT_FLOAT_EQ(Amplitude(), 1.5f);
    rig->DoShake(0.3f, 0.2f, 5, true);
    Frames(2);
    EXPECT_FLOAT_EQ(Amplitude(), 0.9f);
    Run(0.5f);
    EXPECT_EQ(Amplitude(), 0);
    rig->DoShake(0.01f);
    Frames(2);
    EXPECT_FLOAT_EQ(Amplitude(), 0.03f);
}

TEST_F(CameraRigTest, OneCameraTakesOverFromTheOther) {
    Build();
    Ref<VirtualCamera> normal = rig->NormalCamera->ControlCm, aiming = rig->TpsCamera->ControlCm;
    EXPECT_EQ(rig->CurrentVirtualCam(), normal);
    rig->ChangeCameraType();
    Frames(1);
    EXPECT_EQ(rig->CurrentVirtualCam(), aiming);
    EXPECT_FALSE(normal->IsEnabled());
    rig->ResetToNormal();
    rig->ZoomInCameraShortTime(0, player, 0.5f);
    Frames(2);
    EXPECT_EQ(rig->CurrentVirtualCam(), rig->CloseUpCameras[0]);
    Run(0.6f);
    EXPECT_EQ(rig->CurrentVirtualCam(), normal);
}

TEST_F(CameraRigTest, AStillShotForgetsWhomTheCameraFollowedBefore) {
    Build();
    rig->ZoomInCameraShortTime(1, player);
    Frames(3);
    player->SetPosition({10, 0, 0});
    rig->ZoomInCameraStillTargetShortTime(1, player, Up, {0, 0, 4});
    Run(1);
    EXPECT_LT(Distance(rig->Position(), {10, 1, 4}), 1e-3f);
    EXPECT_NEAR(rig->object->Forward().z, -1, 1e-3f);
}

TEST_F(CameraRigTest, BlendTimesComeBackAfterOverridesInARow) {
    Build();
    Ref<CameraBrain> brain = rig->Get<CameraBrain>();
    float usual = brain->defaultBlend, closeUp = brain->FindBlend("CM Normal", "CM Closeup1")->seconds;
    rig->TempSetBlendWhenSwitchCamera(1, [this] { rig->TempSetBlendWhenSwitchCamera(2); });
    Run(1.5f);
    EXPECT_EQ(brain->defaultBlend, 2);
    Run(2);
    EXPECT_EQ(brain->defaultBlend, usual);
    EXPECT_EQ(brain->FindBlend("CM Normal", "CM Closeup1")->seconds, closeUp);
}

TEST_F(CameraRigTest, AZoomBeginsFromTheUsualViewAndReturnsToIt) {
    Build();
    const float& view = rig->NormalCamera->ControlCm->fieldOfView;
    rig->NormalCamera->ZoomInCameraShortTime(30, 1, 0.2f, 0.5f);
    Run(0.3f);
    EXPECT_EQ(view, 30);
    rig->NormalCamera->ZoomInCameraShortTime(20, 1, 0.2f, 0.5f);
    EXPECT_EQ(view, 40);
    Run(1.1f);
    EXPECT_EQ(view, 20);
    Run(0.7f);
    EXPECT_EQ(view, 40);
}

TEST_F(CameraRigTest, WhoeverAimsAtTheFenceLooksFromWithinTheArena) {
    MakeObject<BattleManager>();
    player->SetPosition({0, 0, -20.5f});
    Build();
    rig->SetTpsCamera();
    Run(0.5f);
    EXPECT_LT(Length(Flat(rig->Position())), 21.1f);
    EXPECT_GT(rig->Position().y, 3) << "over his head";
}

TEST_F(CameraRigTest, APictureIsTakenFromWithinTheArena) {
    using enum CameraController::CameraAimingType;
    ArenaTest::SetSceneType(SceneType::BattleScene);
    MakeBox("Fence", {0, 5, -21.5f}, {50, 10, 1})->object->SetLayer(Layers::Number("AirWall"));
    Build();
    rig->SetScreenCaptureCameraPositionAndRotation(Boss, Zero, {0, 5, 3});
    EXPECT_GT(rig->screenCaptureCamera->object->Position().y, 0) << "of who hovers over him";
    // The boss is filmed over his shoulder, five steps behind him.
    for (float back : {0.0f, 20.0f}) {
        player->SetPosition({0, 0, -back});
        Frames(1);
        rig->SetScreenCaptureCameraPositionAndRotation(Boss, Zero, {0, 2, 10});
        const Vec3 place = rig->screenCaptureCamera->object->Position();
        EXPECT_GT(place.z, -21);
        EXPECT_EQ(place.y > 3, back > 0) << "over him only where there is no room";
    }
    rig->SetScreenCaptureCameraPositionAndRotation(Boss, Zero, {20, 2, -20});
    EXPECT_GT(rig->screenCaptureCamera->object->Position().z, -21) << "with the fence at his right, too";
    rig->SetScreenCaptureCameraPositionAndRotation(Boss, Zero, {0, 7, -14});
    const Vec3 place = rig->screenCaptureCamera->object->Position();
    EXPECT_TRUE(place.y > 0 && place.z > -21) << "of who hovers over him at the fence";

    ArenaTest::SetSceneType(SceneType::RestScene);
    rig->SetScreenCaptureCameraPositionAndRotation(Boss, Zero, {0, 2, 10});
    EXPECT_LT(rig->screenCaptureCamera->object->Position().y, 3) << "through the walls of the locker room";
    player->SetPosition(Zero);
    Ref<SceneObject> machine = MakeBox("Machine", {0, 1.5f, 1.5f}, {2, 3, 1})->object;
    for (const char* layer : {"Default", "Unit"}) {
        machine->SetLayer(Layers::Number(layer));
        rig->SetScreenCaptureCameraPositionAndRotation(Player, Zero, Zero);
        EXPECT_LT(rig->screenCaptureCamera->object->Position().z, 2) << "from behind what he uses or strikes";
    }
}

TEST_F(CameraRigTest, WhoeverAimsTurnsByTheMoveStickFirst) {
    Build();
    rig->SetTpsCamera();
    rig->TpsCamera->canControl = true;
    const SceneObject& aim = *rig->TpsCamera->aimHelper;
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 0.1f);
    Input::SetVirtualAxis(InputConsts::Look_Horizontal, -1);
    Run(0.2f);
    EXPECT_GT(aim.Position().x, 1);
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 0);
    Input::SetVirtualAxis(InputConsts::Look_Horizontal, 0);
    // A finger beside the controls.
    Frames(1);
    float before = aim.Position().x;
    for (float x = 600; x >= 500; x -= 20) {
        Input::Feed::Touch(1, {x, 400});
        Frames(1);
    }
    Input::Feed::LiftFinger(1);
    Frames(2);
    EXPECT_LT(aim.Position().x, before - 1);
    // Down to the limit and on; the way back begins at once.
    Input::SetVirtualAxis(InputConsts::Look_Vertical, -1);
    Run(1);
    float lowest = aim.Position().y;
    Input::SetVirtualAxis(InputConsts::Look_Vertical, 1);
    Run(0.1f);
    EXPECT_LT(lowest, 0);
    EXPECT_GT(aim.Position().y, lowest + 1);
}

TEST_F(CameraRigTest, WhatHidesThePlayerFadesAndComesBack) {
    Ref<TransparentController> sight = MakeObject<TransparentController>("Eye");
    sight->object->SetPosition({0, 3, -10});
    sight->targetObject = player;
    sight->transparentLayer = Layers::All;
    Ref<MeshRenderer> pillar = MakeBox("Pillar", {0, 3, -5})->object->Add<MeshRenderer>();
    MaterialPointer own = pillar->Materials()[0];
    Run(1.2f);
    EXPECT_FLOAT_EQ(pillar->Alpha(), 0.2f);
    EXPECT_NE(pillar->Materials()[0], own);
    pillar->object->SetPosition({5, 3, -5});
    Run(0.1f);
    EXPECT_EQ(pillar->Materials()[0], own);
    EXPECT_EQ(pillar->Alpha(), 1);
}

TEST_F(CameraRigTest, OfSeveralBossesTheDeadLeaveThePicture) {
    BattleManager::instance = MakeObject<BattleManager>();
    Ref<UnitBase> first = MakeBoss({0, 0, 4}), second = MakeBoss({5, 0, 4});
    Build();
    const auto& shown = Scenes::FindAll<TargetGroupSet>().at(0)->Get<TargetGroup>()->members;
    ASSERT_EQ(shown.size(), 3u);
    first->SetDead();
    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[1].target->Position(), second->Position());
}

TEST_F(CameraRigTest, TheFartherTheNearestBossTheFlatterTheView) {
    BattleManager::instance = MakeObject<BattleManager>();
    Ref<UnitBase> boss = MakeBoss({0, 0, 4});
    MakeBoss({0, 0, 60});
    Build();
    rig->NormalCamera->m_MaxRotation = 60;
    rig->NormalCamera->m_Rate = 0.9f;
    for (auto [distance, pitch] : {std::pair(4.0f, 60.0f), {10.0f, 55.5f}, {50.0f, 32.0f}}) {
        boss->object->SetPosition({0, 0, distance});
        Frames(500);
        EXPECT_NEAR(rig->NormalCamera->object->Euler().x, pitch, 0.1f) << distance;
        EXPECT_NEAR(rig->NormalCamera->object->Euler().y, 45, 0.1f);
    }
}

// As on a phone, wherever the two stand and however high the player jumps.
TEST_F(CameraRigTest, BothFightersAreWholeInThePictureAndNoneIsTiny) {
    BattleManager::instance = MakeObject<BattleManager>();
    Ref<UnitBase> boss = MakeBoss(Zero);
    boss->object->Add<Agent>()->radius = 1.4f;
    boss->Get<Agent>()->SetEnabled(false);
    Build();
    Ref<Camera> camera = rig->Get<Camera>();
    struct {
        Vec3 player, boss;
        float smallest;   // of the picture's height
    } cases[] = {
        {{-5, 0, -5}, {5, 0, 5}, 0.07f},        {{1, 0, 1}, {-2, 0, -2}, 0.1f},
        {{4, 0, -3}, {1, 0, 0}, 0.1f},          {{7, 0, 7}, {-7, 0, -7}, 0.06f},
        {{9, 0, -9}, {-9, 0, 9}, 0.06f},        {{2, 5, 2}, {-3, 0, -3}, 0.09f},
        {{-13, 0, -13}, {-10, 0, -10}, 0.055f},   // over the heads of the front row, and so from above
    };
    for (const auto& [playerPlace, bossPlace, smallest] : cases) {
        player->SetPosition(playerPlace);
        boss->object->SetPosition(bossPlace);
        Run(4);
        std::string who = Log::Join("player ", playerPlace.x, " boss ", bossPlace.x);
        auto see = [&](const Vec3& place) {
            Vec3 seen = camera->ToViewport(place);
            EXPECT_GT(std::min(seen.x, seen.y), 0) << who;
            EXPECT_LT(seen.x, 1) << who;
            EXPECT_LT(seen.y, 0.95f) << who;
            return seen.y;
        };
        EXPECT_GT(see(playerPlace + Up * 2.0f) - see(playerPlace), smallest) << who;
        see(bossPlace);
        see(bossPlace + Up * 6.0f);
        EXPECT_GT(rig->Position().y, 5);
    }
}

TEST_F(CameraRigTest, WhoStandsBeforeTheFrontRowIsSeenOverItsHeads) {
    BattleManager::instance = MakeObject<BattleManager>();
    Ref<UnitBase> boss = MakeBoss(Zero);
    Build();
    for (float place : {13.0f, -13.0f}) {
        player->SetPosition({place, 0, place});
        boss->object->SetPosition(player->Position() * 0.8f);
        Run(4);
        EXPECT_EQ(rig->object->Euler().x > 55, place < 0) << place;
    }
}

TEST_F(CameraRigTest, OfSeveralBossesOneMayLeaveThePictureForThePlayer) {
    BattleManager::instance = MakeObject<BattleManager>();
    Ref<UnitBase> near = MakeBoss(Zero), far = MakeBoss(Zero);
    Build();
    for (float side : {1.0f, -1.0f}) {
        player->SetPosition(Vec3(14, 0, 14) * side);
        near->object->SetPosition(Vec3(12, 0, 12) * side);
        far->object->SetPosition(Vec3(-15, 0, -15) * side);
        Run(4);
        float height = rig->Get<Camera>()->ToViewport(player->Position() + Up).y;
        EXPECT_GT(height, 0.2f);
        EXPECT_LT(height, 0.8f);
    }
}

TEST_F(CameraRigTest, ThePlayerIsKeptInSightWhileTheFightIsShown) {
    Build();
    Run(1);
    Ref<Camera> camera = rig->Get<Camera>();
    EXPECT_EQ(camera->inSight, player);
    EXPECT_GT(camera->sightRadius, 0);
    MakeObject<VirtualCamera>("Movie")->priority = 100;
    Run(1);
    EXPECT_EQ(camera->sightRadius, 0) << "a movie's boss has no holes";
}

TEST_F(CameraRigTest, TheGroupMakesRoomForTheLargestBoss) {
    Ref<TargetGroupSet> set = MakeObject<TargetGroupSet>("Group");
    Ref<TargetGroup> group = set->object->Add<TargetGroup>();
    Frames(2);
    group->members.clear();
    Ref<SceneObject> boss = SceneObject::New("Boss"), part = SceneObject::New("Part");
    Ref<Agent> agent = boss->Add<Agent>();
    agent->SetEnabled(false);
    agent->radius = 4;
    set->AddNewUnit(player);
    set->AddNewUnit(std::vector{boss, part});
    ASSERT_EQ(group->members.size(), 3u);
    EXPECT_FLOAT_EQ(group->members[0].radius, 5.7f);
    EXPECT_EQ(group->members[0].weight, 2);
    EXPECT_FLOAT_EQ(group->members[1].radius, 5.2f);
    EXPECT_EQ(group->members[2].radius, 2);
    for (int i = 0; i < 2; ++i) {   // the second time it is a stranger
        set->RemoveUnit(boss);
        EXPECT_EQ(group->members.size(), 2u);
        EXPECT_EQ(group->members[0].radius, 3);
    }
}
