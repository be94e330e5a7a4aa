#include "player/PlayerUnit.h"

#include "battle/BattleManager.h"
#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/Camera.h"
#include "engine/input/Input.h"
#include "engine/physics/Body.h"
#include "player/PlayerManager.h"
#include "player/PlayerStartPos.h"
#include "player/input/InputConsts.h"
#include "tests/engine/physics/PhysicsTest.h"
#include "tests/support/ArenaTest.h"
#include "units/damage/DamageManager.h"

#include <any>

namespace {

// The game's own player on a wide floor, seen from behind.
class PlayerUnitTest : public PhysicsTest {
public:
    PlayerUnitTest() {
        MakeObject<TimeManager>();
        MakeObject<PlayerManager>();
        MakeObject<DamageManager>();
        MakeObject<Pool>("Effects")->poolName = "FX";
        MakeObject<Camera>("Camera")->object->SetTag("MainCamera");
        MakeBox("Floor", {0, -0.5f, 0}, {200, 1, 200})->object->SetLayer(Layers::Number("Ground"));
        player = Instantiate<PlayerUnit>("Player", Vec3(0, 0.05f, 0));
        Run(0.3f);
    }

    static Ref<UnitBase> MakeEnemy(const Vec3& position) {
        Ref<BoxCollider> box = MakeBox("Enemy", position, {1, 2, 1});
        box->object->SetLayer(Layers::Number("Unit"));
        Ref<UnitBase> enemy = box->object->Add<UnitBase>();
        enemy->ResetDefaultStatus(1000, 10);
        return enemy;
    }
    static void Press(int action) {
        Input::SetVirtualButton(action, true);
        Frames(2);
        Input::SetVirtualButton(action, false);
    }

    Ref<PlayerUnit> player;
};

}   // namespace

TEST_F(PlayerUnitTest, AnyPullOfTheStickIsFullSpeed) {
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 0.5f);
    Run(1);
    EXPECT_NEAR(player->Position().x, 8, 0.5f);
    EXPECT_NEAR(player->object->Forward().x, 1, 0.01f);
    EXPECT_TRUE(player->Animator()->Current().Is("Run"));
    player->ForbidMoveOrderState.SetState(true);
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, -1);
    Vec3 before = player->Position();
    Run(0.5f);
    EXPECT_NEAR(Distance(player->Position(), before), 0, 0.05f);
    EXPECT_NEAR(player->object->Forward().x, -1, 0.01f);
    player->ForbidTurnOrderState.SetState(true);
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(0.5f);
    EXPECT_NEAR(player->object->Forward().x, -1, 0.01f);
}

TEST_F(PlayerUnitTest, AStandstillOfTimeGathersNoSpeed) {
    Input::SetVirtualAxis(InputConsts::Move_Horizontal, 1);
    Run(0.2f);
    TimeManager::instance->Pause();
    Run(0.5f);
    EXPECT_LT(player->Rigidbody()->velocity.x, 8.1f);
}

TEST_F(PlayerUnitTest, EveryBlowOfTheComboLands) {
    Ref<UnitBase> enemy = MakeEnemy({0, 1, 1.6f});
    enemy->IgnoreHitPush = true;
    std::vector<std::string> states;
    int hits = 0, hp = enemy->HpCurrent();
    for (int i = 0; i < 200; ++i) {
        if (i % 8 == 0) Press(InputConsts::Attack);
        Frames(1);
        std::string state(player->Animator()->Current().Name());
        if (states.empty() || states.back() != state) states.push_back(state);
        if (enemy->HpCurrent() < hp) ++hits;
        hp = enemy->HpCurrent();
    }
    EXPECT_GE(hits, 5);
    for (const char* state : {"A1", "A2", "A3", "A4", "A5"}) {
        EXPECT_NE(std::ranges::find(states, state), states.end()) << state;
    }
}

TEST_F(PlayerUnitTest, WhatIsTakenCountsAfterHatAndMercy) {
    struct {
        bool hat, weaken;
        int damage, taken;
    } cases[] = {{false, false, 10, 10}, {false, true, 10, 7}, {false, true, 1, 0}, {true, false, 50, 0}};
    std::vector<int> told;
    PlayerManager::instance->PlayerEvent.Add(
        [&](PlayerEventType type, const std::any& info, const std::any&) {
            if (type == PlayerEventType::Damaged)
                told.push_back(std::any_cast<const UnitDamageInfo&>(info).Damage);
        });
    for (const auto& [hat, weaken, damage, taken] : cases) {
        player->SetHpPercent(1);
        player->IsPerfectState = true;
        player->LastingTimeWithoutDamage = 39;   // at 40 the desk praises it
        player->billHat->SetActive(hat);
        BattleManager::isWeaken = weaken;
        UnitDamageInfo info;
        info.Damage = damage;
        player->Damaged(info);
        EXPECT_EQ(200 - player->HpCurrent(), taken) << damage;
        EXPECT_EQ(told.back(), taken);
        EXPECT_EQ(player->IsPerfectState, taken == 0);
        EXPECT_EQ(player->LastingTimeWithoutDamage, taken == 0 ? 39 : 0);
        EXPECT_FALSE(player->billHat->IsActive());
    }
    EXPECT_EQ(player->DamageTakenInTotal, 17);
}

TEST_F(PlayerUnitTest, OnlyABlowThatStaggersHimTurnsHimToTheAttacker) {
    Ref<UnitBase> attacker = ArenaTest::MakeUnit("Attacker", 100, player->Position() + Vec3(4, 0, 0));
    player->FaceEulerAngle(Zero);
    for (auto [power, turn] : {std::pair(0, 0.0f), {1000, 1.0f}}) {
        UnitDamageInfo blow = ArenaTest::Blow(player, 1, attacker);
        blow.HitPower = power;
        player->Hit(blow);
        EXPECT_NEAR(player->object->Forward().x, turn, 0.01f) << power;
    }
}

TEST_F(PlayerUnitTest, TheRestRoomRemembersWhereThePlayerStood) {
    for (auto [height, restored] : {std::pair(3.9f, 3.9f), {4.0f, 0.2f}}) {
        player->object->SetPosition({3, height, 2});
        player->FaceEulerAngle({0, 90, 0});
        PlayerStartPos::SetPlayerStartPos();
        player->object->SetPosition(Zero);
        player->FaceEulerAngle(Zero);
        MakeObject<PlayerStartPos>()->OnStart();
        EXPECT_NEAR(player->Position().y, restored, 1e-4f);
        EXPECT_NEAR(player->object->Forward().x, 1, 1e-4f);
        EXPECT_FALSE(PlayerStartPos::needSetPlayerPos);
    }
}

TEST(SpinDetectorTest, OnlyAFullTurnOneWayCounts) {
    SpinDetector spin;
    EXPECT_FALSE(spin.Update(90, false)) << "off";
    spin.Start(350);
    EXPECT_FALSE(spin.Update(10, true));
    EXPECT_FLOAT_EQ(spin.TurnedInAir(), 20);
    auto turn = [&, yaw = 10.0f](float by) mutable {
        std::optional<bool> round;
        for (int i = 0; i < 10 && !round; ++i) round = spin.Update(WrapAngle(yaw += by / 10), false);
        return round;
    };
    EXPECT_FALSE(turn(200));
    EXPECT_FALSE(turn(-200)) << "half a turn back is none";
    EXPECT_EQ(turn(-170), std::optional(false));
    EXPECT_EQ(turn(365), std::optional(true));
}
