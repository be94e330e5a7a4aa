#include "bosses/UnitPart.h"
#include "bosses/d1/D1BossActionMgrComponent.h"
#include "bosses/d1/D1BossController.h"
#include "bosses/d1/D1BossCore.h"
#include "bosses/guns/GunBase.h"
#include "engine/navigation/Agent.h"
#include "player/PlayerManager.h"
#include "tests/bosses/BossTest.h"
#include "units/hitboxes/AtkHelperObj.h"

#include <set>

namespace {

class D1BossTest : public BossTest {
public:
    static Ref<D1BossController> MakeD1() { return MakeBoss<D1BossController>("D1"); }
};

}   // namespace

TEST_F(D1BossTest, DashesTwentyUnitsOrAsFarAsTheWallLetsIt) {
    struct Case {
        float wall;
        float way;
    };
    for (const Case& one : {Case{0, 20}, Case{15, 10}}) {
        Ref<SceneObject> wall = MakeWall(one.wall);
        wall->SetActive(one.wall > 0);
        Ref<D1BossController> boss = MakeD1();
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
    Ref<UnitBase> core = boss->bossUnit;
    UnitDamageInfo blow;
    blow.Damage = 100;
    int blows = 0;
    for (; boss->IsEnergyGunWork() && blows < 200; ++blows) boss->EnergyGunPart->ReceiveDamage(blow);
    EXPECT_EQ(core->HpCurrent(), static_cast<int>(core->HpMax()) - 100 * blows);
    EXPECT_FALSE(boss->EnergyGunPart->object->IsActive());
    for (; core->IsAlive() && blows < 400; ++blows) core->ReceiveDamage(blow);
    Run(1);
    EXPECT_TRUE(boss->BaseAnimator->Current().Is("Dead"));
}

TEST_F(D1BossTest, EachBlowLeavesTimeToGetOutOfItsWay) {
    Ref<D1BossController> boss = MakeD1();
    ExpectTimeToEvade(boss->object,
                      {[&] { boss->UseComboSlash(); }, [&] { boss->UseBigSlash(); },
                       [&] { boss->UseDashJump(); }, [&] { boss->Roar(); }},
                      {"A1", "A2", "BigSlash", "DashJump", "Roar"});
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
    constexpr float Step = 0.1f;   // soon after the defeat the scene is left
    float seconds = 0;
    for (; player->IsAlive() && seconds < 120; seconds += Step) Run(Step);
    EXPECT_LT(seconds, 120);
    EXPECT_GT(struck.size(), 2u);
    EXPECT_TRUE(boss->IsAlive());
}

TEST_F(D1BossTest, ADashEndsWithTheOneWhoDashes) {
    MakeObject<PlayerManager>();
    Instantiate("Player", Vec3(0, 0, -5));
    Ref<D1BossController> boss = MakeD1();
    Ref<AtkHelperObj> blow = boss->object->FindBelow("DashJump")->Get<AtkHelperObj>();
    boss->UseDashJump();
    for (int i = 0; i < 100 && !blow->IsSelecting(); ++i) Frames(1);
    ASSERT_TRUE(blow->IsSelecting());
    boss->bossUnit->SetDead();
    Run(0.2f);
    EXPECT_FALSE(blow->IsSelecting());
    EXPECT_LT(boss->Position().z, 5);
}

TEST_F(D1BossTest, FallsAwayFromTheWinner) {
    Scenes::Load("BossYard");
    Frames(3);
    Ref<SceneObject> player = PlayerManager::instance->PlayerObject();
    Ref<D1BossCore> boss = Scenes::FindByName("D1")->Get<D1BossCore>();
    player->SetPosition(boss->Position() - boss->object->Forward() * 1.5f);   // right behind it
    boss->SetDead();
    Run(2);   // in slow motion at first
    Vec3 way = Flat(player->Position() - boss->Position());
    EXPECT_GT(Length(way), 3);
    EXPECT_GT(Dot(Normalized(way), boss->object->Forward()), 0.95f) << "it falls on its back";
}
