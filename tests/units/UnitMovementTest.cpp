#include "tests/units/UnitTest.h"

#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "player/PlayerManager.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/StateBuffs.h"
#include "units/damage/CombatFeelingConfig.h"
#include "units/movement/ExtraMovementMgrComponent.h"

namespace {

class UnitMovementTest : public UnitTest {
public:
    UnitMovementTest() {
        Ref<SceneObject> floor = SceneObject::New("Floor");
        floor->SetPosition({0, -0.5f, 0});
        floor->SetLocalScale({100, 1, 100});
        floor->Add<BoxCollider>();
        body = unit->object->Add<Body>();
        body->freezeRotation = AllAxes;
        SceneObject::New("Shape", unit->object)->Add<CapsuleCollider>();
        unit->object->Child(0)->SetLocalPosition({0, 1, 0});
    }

    // How far a push carries the unit until it is over.
    float Push(const ExtraMovementData& data) {
        Vec3 start = unit->Position();
        auto push = ExtraMovementHandler::New();
        push->LoadData(data).SetDirection(Right);
        bool isOver = false;
        push->OnRemoveAction = [&] { isOver = body->isKinematic = true; };   // as leaps end
        push->SetMasterAndRun(unit->ExtraMovementMgr());
        for (int i = 0; i < 500 && !isOver; ++i) Frames(1);
        EXPECT_TRUE(isOver);
        Frames(2);
        body->isKinematic = false;
        return unit->Position().x - start.x;
    }

    Ref<UnitBase> unit = MakeUnit("Unit", 100, {0, 0.01f, 0});
    Ref<Body> body;
};

}   // namespace

TEST_F(UnitMovementTest, APushCoversItsWayAtAnyPace) {
    body->useGravity = false;
    unit->object->SetPosition({0, 5, 0});
    ExtraMovementData dash;
    dash.CureveControlType = CureveControlType::ByDistance;
    dash.MovementCureve = Curve::Linear(0, 0, 1, 1);
    dash.LastTime = 0.3f;
    dash.MovementDis = 4;
    TimeGroup& group = TimeManager::instance->GlobalTimeGroup();
    struct {
        float group, engine;
    } paces[] = {{1, 1}, {0.2f, 1}, {0.2f, 0.2f}};
    for (auto& [groupScale, engineScale] : paces) {
        group.TimeGroupAddChangeTimeScale("test", groupScale);
        Time::SetScale(engineScale);
        EXPECT_NEAR(Push(dash), 4, 0.01f) << groupScale << ", " << engineScale;
    }
}

TEST_F(UnitMovementTest, PushesAddUpAndEndlessOnesWaitForTheirOwner) {
    body->useGravity = false;
    unit->object->SetPosition({0, 5, 0});
    Ref<ExtraMovementMgrComponent> pushes = unit->ExtraMovementMgr();
    auto wind = ExtraMovementHandler::New(), stream = ExtraMovementHandler::New();
    wind->SetSpeed(2).SetLastTime(-1).SetDirection(Right).SetMasterAndRun(pushes);
    stream->SetSpeed(1).SetLastTime(-1).SetDelayTime(0.5f).SetMasterAndRun(pushes);   // wherever it faces
    Run(0.4f);
    EXPECT_NEAR(body->velocity.z, 0, 1e-4f);
    Run(0.4f);
    EXPECT_NEAR(body->velocity.x, 2, 1e-4f);
    EXPECT_NEAR(body->velocity.z, 1, 1e-4f);
    pushes->ClearMovementHandlers();
    Run(0.1f);
    EXPECT_EQ(body->velocity, Zero);

    auto none = ExtraMovementHandler::New();
    none->SetSpeed(2).SetMasterAndRun(pushes);
    EXPECT_FALSE(none->IsRunning()) << "without a time";
}

TEST_F(UnitMovementTest, ALaunchedUnitLandsOnceAndIsFreeAgain) {
    Ref<Agent> agent = unit->object->Add<Agent>();
    Run(0.1f);
    ASSERT_TRUE(unit->IsOnGround());
    unit->HitFly({2, 1, 0});
    EXPECT_EQ(body->velocity, Vec3(2, 3, 0));
    unit->HitFly({0, 8, 0});
    EXPECT_EQ(body->velocity, Vec3(0, 8, 0));
    EXPECT_EQ(unit->IgnoreExtraRigidbodyMovementState.StateCount(), 1);
    EXPECT_FALSE(agent->IsEnabled());
    Run(0.1f);
    EXPECT_FALSE(unit->IsOnGround());
    // Up with 8 and down again at 4.5 times the usual fall.
    Run(0.1f);
    EXPECT_TRUE(unit->IsHitFlying());
    Run(0.2f);
    EXPECT_FALSE(unit->IsHitFlying());
    EXPECT_TRUE(unit->IsOnGround());
    EXPECT_TRUE(agent->IsEnabled());
    EXPECT_EQ(unit->IgnoreExtraRigidbodyMovementState.StateCount(), 0);
}

TEST_F(UnitMovementTest, HoweverLongTheFramesWhoeverIsLaunchedLands) {
    for (double frames : {50.0, 20.0, 15.0, 8.0}) {
        Engine::SetFixedFrameTime(1 / frames);
        for (float power = 4; power < 16; power += 0.7f) {
            unit->HitFly({0, power, 0});
            EXPECT_TRUE(RunUntil([&] { return !unit->IsHitFlying(); }, 3))
                << power << ", " << frames << " a second";
        }
    }
}

TEST_F(UnitMovementTest, AWallIsNoGround) {
    Ref<SceneObject> wall = SceneObject::New("Wall");
    wall->SetPosition({0.2f, 20, 0});
    wall->SetLocalScale({0.1f, 5, 5});
    wall->Add<BoxCollider>();
    body->isKinematic = true;
    unit->object->SetPosition({0, 19, 0});
    Run(0.1f);
    EXPECT_FALSE(unit->IsOnGround());
}

TEST_F(UnitMovementTest, AWeakHitOnlyJoltsAndAStrongOneStuns) {
    Ref<UnitBase> attacker = MakeUnit("Attacker", 100, {0, 50, 0});
    unit->object->SetTag("Enemy");
    unit->statusBase.HitDefend = 10;
    unit->statusBase.Calculate(true);
    body->isKinematic = true;
    attacker->object->SetEuler({60, 0, 0});   // from above
    const float start = unit->Position().z, height = unit->Position().y;
    UnitDamageInfo info = Blow(unit, 900, attacker);
    info.HitPower = 9;
    unit->StartRoutine(unit->HitMoveAction(info));
    EXPECT_NEAR(unit->Position().z - start, 0.15f, 1e-5f);
    EXPECT_EQ(unit->Position().y, height);
    Frames(1);
    EXPECT_NEAR(unit->Position().z - start, -0.15f, 1e-5f);
    Frames(2);
    EXPECT_NEAR(unit->Position().z, start, 1e-5f);
    EXPECT_FALSE(unit->BuffManager()->ContainsBuff<Buff_Stun>());

    info.HitPower = 10;
    info.DamageSource = nullptr;
    unit->StartRoutine(unit->HitMoveAction(info));
    EXPECT_NEAR(unit->Position().z, start, 1e-5f);
    EXPECT_TRUE(unit->BuffManager()->ContainsBuff<Buff_Stun>());
    Run(1.2f);
    EXPECT_FALSE(unit->BuffManager()->ContainsBuff<Buff_Stun>());
}

TEST_F(UnitMovementTest, ALaunchTakesThePlayerOffWithoutAJolt) {
    Ref<PlayerManager> player = MakeObject<PlayerManager>();
    int launches = 0;
    player->PlayerEvent.Add([&](PlayerEventType event, const std::any&, const std::any&) {
        launches += event == PlayerEventType::HitFly;
    });
    unit->object->SetTag("Player");
    unit->object->Add<Animator>()->SetController("Fighter");
    Frames(2);
    UnitDamageInfo info = Blow(unit, 900, MakeUnit("Attacker", 100, {0, 0, -5}));
    info.HitFlyData = std::make_shared<HitFlyData>();
    info.HitFlyData->UseIt = true;
    float start = unit->Position().z;
    unit->Hit(info);
    EXPECT_EQ(unit->Position().z, start);
    EXPECT_LT(Distance(body->velocity, Vec3(0, 10, 17.3205f)), 1e-3f);
    EXPECT_EQ(launches, 1);
    EXPECT_FALSE(unit->Animator()->Bool("Hit"));
}

TEST_F(UnitMovementTest, ASlowedGroupHoldsBackItsOwnUnitsOnly) {
    auto makeFalling = [](const char* name, float x) {
        Ref<UnitBase> falling = MakeUnit(name, 100, {x, 50, 0});
        falling->object->Add<Body>();
        falling->object->Add<Animator>();
        return falling;
    };
    Ref<UnitBase> boss = makeFalling("Boss", 5), player = makeFalling("Player", -5);
    boss->IsBossUnit = true;
    player->object->SetTag("Player");
    Frames(2);
    TimeManager::instance->GetTimeGroupByName("Boss").TimeGroupAddChangeTimeScale("test", 0.2f);
    EXPECT_FLOAT_EQ(boss->Animator()->speed, 0.2f);
    EXPECT_EQ(player->Animator()->speed, 1);
    // What it falls by on its own account is slower; the world's gravity pulls all alike.
    Vec3 before = boss->Rigidbody()->velocity, playerBefore = player->Rigidbody()->velocity;
    Frames(10);
    EXPECT_NEAR(boss->Rigidbody()->velocity.y - before.y, -9.81f * (1 + 3.5f * 0.2f) * 0.2f, 0.01f);
    EXPECT_NEAR(player->Rigidbody()->velocity.y - playerBefore.y, -9.81f * 4.5f * 0.2f, 0.01f);
}

TEST_F(UnitMovementTest, AHitDrivesItsTargetAwayFromItsSource) {
    Ref<UnitBase> attacker = MakeUnit("Attacker", 100, {-3, 4, 0});
    unit->object->SetPosition({0, 0, 0});
    struct {
        PushDirectionType type;
        Vec3 expected;
    } cases[] = {
        {PushDirectionType::OtherSet, {0, 1, 0}},
        {PushDirectionType::FromDamageSourceToTarget, {0.6f, -0.8f, 0}},
        {PushDirectionType::FromDamageSourceToTargetWithZeroY, {1, 0, 0}},
        {PushDirectionType::DamageSourceForward, {0, 0, 1}},
    };
    for (auto& [type, expected] : cases) {
        DamageHitExtraMovementData push;
        push.PushDirection = Up;
        push.PushDirectionType = type;
        push.CalculateDirection(Blow(unit, 1, attacker));
        EXPECT_LT(Distance(push.PushDirection, expected), 1e-5f) << static_cast<int>(type);
    }
    HitFlyData fly;
    fly.UseIt = true;
    fly.CalculateHitFlyVector(Blow(unit, 1, attacker));
    EXPECT_LT(Distance(fly.HitFlyVector, Vec3(17.3205f, 10, 0)), 1e-3f);
    attacker->object->SetPosition({0, 9, 0});
    fly.CalculateHitFlyVector(Blow(unit, 1, attacker));
    EXPECT_FALSE(fly.IsValid()) << "from straight above";
}

TEST(CombatFeelingConfigTest, LimitsBelongToTheWeakerStep) {
    EXPECT_EQ(CombatFeelingConfig::GetHitSlowTime(100), 0.07f);
    EXPECT_EQ(CombatFeelingConfig::GetHitSlowTime(100.5f), 0.08f);
    EXPECT_EQ(CombatFeelingConfig::GetExtraShakeSizeFactor(200), 1.0f);
    EXPECT_EQ(CombatFeelingConfig::GetHitMoveDis(5000), 0.2f);
}
