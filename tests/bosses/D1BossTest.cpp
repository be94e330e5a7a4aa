#include "bosses/UnitPart.h"
#include "bosses/d1/D1BossActionMgrComponent.h"
#include "bosses/d1/D1BossController.h"
#include "bosses/d1/D1BossCore.h"
#include "bosses/guns/GunBase.h"
#include "core/time/TimeManager.h"
#include "devtools/fighter/DangerSight.h"
#include "engine/Pool.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerManager.h"
#include "tests/support/EngineTest.h"
#include "units/DamageManager.h"
#include "units/bullets/BulletManager.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <map>
#include <set>

namespace {

class D1BossTest : public EngineTest {
public:
    D1BossTest() : EngineTest(GameSettings()) {}

    static void MakeServices() {
        MakeObject<TimeManager>("Time");
        MakeObject<DamageManager>("Damage");
        MakeObject<BulletManager>("Bullets");
        for (const char* name : {"FX", "Bullet"}) {
            Ref<SceneObject> object = SceneObject::New(name);
            object->SetActive(false);
            object->Add<Pool>()->poolName = name;
            object->SetActive(true);
        }
    }
    static Ref<D1BossController> MakeD1() {
        if (!TimeManager::instance) MakeServices();
        return Instantiate<D1BossController>("D1", Zero);
    }
};

}   // namespace

TEST_F(D1BossTest, DashesTwentyUnitsOrAsFarAsTheWallLetsIt) {
    struct Case { float wall; float way; };
    for (const Case& one : {Case{0, 20}, Case{15, 10}}) {
        Ref<SceneObject> wall = SceneObject::New("Wall");
        wall->SetActive(one.wall > 0);
        wall->SetLayer(Layers::Number("AirWall"));
        wall->Add<BoxCollider>()->SetSize({10, 10, 1});
        wall->SetPosition({0, 0, one.wall + 0.5f});
        Ref<D1BossController> boss = MakeD1();
        Frames(2);
        boss->UseDashJump();
        Run(2.5f);
        EXPECT_NEAR(boss->Position().z, one.way, 0.1f);
        EXPECT_TRUE(boss->agent()->IsEnabled());
        boss->object->Destroy();
        wall->Destroy();
        Frames(2);
    }
}

TEST_F(D1BossTest, ANewTurnReplacesTheOldOne) {
    Ref<D1BossController> boss = MakeD1();
    Ref<SceneObject> target = SceneObject::New("Target");
    target->SetPosition({10, 3, 0});
    Frames(2);
    boss->TurnToTargetPosition(target, 1);
    Run(0.1f);
    EXPECT_TRUE(boss->BaseAnimator->Bool("Turnning"));
    boss->TurnToTargetPosition(target, 0.5f);
    EXPECT_FALSE(boss->BaseAnimator->Bool("Turnning"));
    Run(0.1f);
    EXPECT_TRUE(boss->BaseAnimator->Bool("Turnning"));
    Run(0.5f);
    EXPECT_FALSE(boss->BaseAnimator->Bool("Turnning"));
    EXPECT_NEAR(boss->object->Forward().x, 1, 0.01f);
}

TEST_F(D1BossTest, ShootsOnceMoreThanExtraShotsAndNotAtAllWithoutItsGun) {
    Ref<D1BossController> boss = MakeD1();
    Frames(2);
    int bursts = 0;
    Ref<D1BossActionMgrComponent> actions = boss->object->GetBelow<D1BossActionMgrComponent>();
    actions->NormalEnergyShootGun->OnFireStarted.Add(actions, [&] { ++bursts; });
    boss->UseEnergyGunNormalShoot(2);
    Run(4);
    EXPECT_EQ(bursts, 3);
    EXPECT_TRUE(boss->IsEnergyGunWork());
    boss->EnergyGunPart->KillSelf();
    EXPECT_FALSE(boss->IsEnergyGunWork());
    boss->UseEnergyGunNormalShoot(0);
    Run(4);
    EXPECT_EQ(bursts, 3);
}

TEST_F(D1BossTest, LosesItsGunAndThenItsLife) {
    Ref<D1BossController> boss = MakeD1();
    Frames(2);
    Ref<UnitBase> core = boss->bossUnit;
    UnitDamageInfo blow;
    blow.Damage = 100;
    int blows = 0;
    for (; boss->IsEnergyGunWork() && blows < 50; ++blows) boss->EnergyGunPart->ReceiveDamage(blow);
    EXPECT_EQ(core->HpCurrent(), static_cast<int>(core->HpMax()) - 80 * blows);
    EXPECT_FALSE(boss->EnergyGunPart->object->IsActive());
    for (; core->IsAlive() && blows < 100; ++blows) core->ReceiveDamage(blow);
    Run(1);
    EXPECT_TRUE(boss->BaseAnimator->Current().Is("Dead"));
}

// Whoever sees a mark, takes a quarter of a second to notice it and then runs gets away from any place in it.
TEST_F(D1BossTest, EachBlowLeavesTimeToGetOutOfItsWay) {
    constexpr float Reaction = 0.25f, RunSpeed = 8, OwnRadius = 0.35f, BodyRadius = 1.7f;
    Ref<D1BossController> boss = MakeD1();
    MakeObject<PlayerManager>();
    Instantiate("Player", Vec3(0, 0, -40));
    Frames(2);
    std::map<std::string, float> needed, seen;   // seconds, by the hit box
    std::set<std::string> struck;
    for (const Ref<AtkHelperObj>& blow : boss->object->GetAllBelow<AtkHelperObj>(Which::All)) {
        std::string name = blow->object->Name();
        blow->OnAtkHelperObjSelectedStartEvent.Add(blow, [&, name] {
            struck.insert(name);
            EXPECT_GE(seen[name], needed[name]) << name;
        });
    }
    for (auto move : {&D1BossController::UseComboSlash, &D1BossController::UseBigSlash,
                      &D1BossController::UseDashJump, &D1BossController::Roar}) {
        (boss.Get()->*move)();
        for (float time = 0; time < 3.5f; time += FrameTime) {
            Frames(1);
            for (const Danger& danger : SeeDangers()) {
                auto* mark = dynamic_cast<Component*>(danger.source.Get());
                Ref<AtkHelperObj> blow = mark->object->GetAbove<AtkHelperObj>();
                if (blow->IsSelecting()) continue;
                std::string name = blow->object->Name();
                seen[name] += FrameTime;
                for (float angle = 0; angle < 360; angle += 15) {
                    Vec3 out = AngleAxis(angle, Up) * Forward;
                    for (float away = BodyRadius + OwnRadius; away < 8; away += 0.5f) {
                        float way = danger.place.Depth(boss->Position() + out * away) + OwnRadius;
                        needed[name] = std::max(needed[name], Reaction + way / RunSpeed);
                    }
                }
            }
        }
    }
    EXPECT_EQ(struck, (std::set<std::string>{"A1", "A2", "BigSlash", "DashJump", "Roar"}));
}

// The whole of it: nobody defends himself, and the boss strikes in all its ways until he falls.
TEST_F(D1BossTest, BringsDownWhoeverStandsStill) {
    Scenes::Load("BossYard");
    Frames(3);
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    Ref<D1BossCore> boss = Scenes::FindByName("D1")->Get<D1BossCore>();
    std::set<std::string> struck;
    for (const Ref<AtkHelperObj>& blow : boss->object->GetAllBelow<AtkHelperObj>(Which::All)) {
        blow->OnAtkHelperObjSelectedStartEvent.Add(blow, [&, blow] { struck.insert(blow->object->Name()); });
    }
    float seconds = 0;
    for (; player->IsAlive() && seconds < 120; ++seconds) Run(1);
    EXPECT_LT(seconds, 120);
    EXPECT_GT(struck.size(), 2u);
    EXPECT_TRUE(boss->IsAlive());
}
