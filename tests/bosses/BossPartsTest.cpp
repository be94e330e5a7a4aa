#include "bosses/BossControllerBase.h"
#include "bosses/parts/UnitPartLookTarget.h"
#include "player/PlayerUnit.h"
#include "tests/support/ArenaTest.h"
#include "units/enemies/SimpleEnemyAis.h"

class BossPartsTest : public ArenaTest {};

TEST_F(BossPartsTest, RageSwapsWhatIsShownAndDeathHidesAll) {
    Ref<SceneObject> boss =
        MakeFromData(R"({ "Agent": {}, "BossCoreBase": { "status": { "hp": 9 } }, "BossControllerBase": {},
        "ActiveObjSelectorOnBossGetMad": { "normal": ["Smile"], "mad": ["Frown"] },
        "children": [{ "name": "Smile" }, { "name": "Frown" }] })");
    Frames(1);
    auto shown = [&] { return std::pair(boss->Child(0)->IsActive(), boss->Child(1)->IsActive()); };
    EXPECT_EQ(shown(), std::pair(true, false));
    boss->Get<BossControllerBase>()->SetFightState(BossFightState::Mad);
    EXPECT_EQ(shown(), std::pair(false, true));
    boss->Get<UnitBase>()->SetDead();
    EXPECT_EQ(shown(), std::pair(false, false));
}

TEST_F(BossPartsTest, ATurretFollowsThePlayerAsFarAsItsLimitsGo) {
    Ref<PlayerUnit> player = AddPlayer({-10, 0.05f, 0});
    Ref<SceneObject> mech = MakeFromData(R"({ "UnitPartLookTargetController": {},
        "children": [{ "name": "Turret", "UnitPartLookTarget": { "minYaw": -30, "maxYaw": 30, "speed": 1 } }] })");
    auto yaw = [&] { return AngleBetween(0, mech->Child(0)->LocalEuler().y); };
    Run(0.2f);
    EXPECT_NEAR(yaw(), -12, 1.5f);
    Run(1);
    EXPECT_NEAR(yaw(), -30, 0.1f);
    mech->GetBelow<UnitPartLookTarget>()->IsPause = true;
    player->object->SetPosition({10, 0.05f, 0});
    Run(1);
    EXPECT_NEAR(yaw(), -30, 0.1f);
}

TEST_F(BossPartsTest, ACannonTurnsTheShortWayAndWaitsWithoutATarget) {
    Ref<SceneObject> turret =
        MakeFromData(R"({ "rotation": [0, 350, 0], "UnitBase": { "status": { "hp": 9 } },
        "CannonTurretAi": { "turnSpeed": 100 } })");
    Ref<CannonTurretAi> ai = turret->Get<CannonTurretAi>();
    ai->StartAi();
    Run(9);
    ai->Target = MakeUnit("Target", 1, AngleAxis(10, Up) * Forward);
    Run(0.1f);
    EXPECT_NEAR(AngleBetween(0, turret->Euler().y), 0, 0.1f);
}
