#include "bosses/UnitPart.h"
#include "bosses/guns/GunBase.h"
#include "bosses/skybastion/I1BossController.h"
#include "bosses/skybastion/I1BossCore.h"
#include "bosses/skybastion/I1BossLaserEmitterController.h"
#include "bosses/skybastion/I1BossPlasmaGun.h"
#include "bosses/skybastion/TimedMark.h"
#include "engine/Scenes.h"
#include "engine/animation/Animator.h"
#include "player/PlayerUnit.h"
#include "tests/bosses/BossTest.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

class SkybastionTest : public BossTest {
public:
    static Ref<I1BossController> MakeFortress() { return MakeBoss<I1BossController>("Skybastion"); }
    // In the arena, but without a will of its own.
    Ref<I1BossController> MeetFortress() {
        LoadBattle(7)->InvincibleState.SetState(true);
        Ref<I1BossController> boss = Scenes::Find<I1BossController>();
        boss->StopAI();
        Run(10);
        return boss;
    }
    static bool Strikes(Ref<I1BossController> boss, const std::string& blow) {
        return boss->attacks->FindAtkObjWithName(blow)->IsSelecting();
    }
};

TEST_F(SkybastionTest, ItsVentsLeaveTimeToEvadeAndABrokenOneStaysCold) {
    Ref<I1BossController> boss = MakeFortress();
    Ref<I1BossCore> core = boss->Get<I1BossCore>();
    core->thermalHoles[1]->KillSelf();
    EXPECT_FALSE(core->anyThermalHoleAlive());
    ExpectTimeToEvade(boss->object, {[&] { boss->UseThermalRadiationHole(); }},
                      {"Thermal1", "Thermal3", "Thermal4"});
}

TEST_F(SkybastionTest, TheEmittersThatAreLeftShareABarrage) {
    Ref<I1BossController> boss = MeetFortress();
    int shots = 0;
    for (int index = 0; Ref<GunBase> emitter : boss->laserEmitterController->emitters) {
        if (index++ % 2 == 0) emitter->Get<UnitPart>()->KillSelf();
        emitter->ShootNumPerWave = 1;
        emitter->OnBeforeBulletFire.Add(emitter, [&] { ++shots; });
    }
    for (auto [asked, fired] : {std::pair{10, 8}, {3, 4}}) {
        shots = 0;
        boss->StartLaserRotateFire(asked, 90, 0);
        Run(9);
        EXPECT_EQ(shots, fired);
    }
}

TEST_F(SkybastionTest, APlasmaAttackRefusesASecondAndSwitchesItselfOff) {
    Ref<I1BossController> boss = MakeFortress();
    boss->UsePlasmaGunFireCircle(8);
    boss->UsePlasmaGunFireVertical();
    Run(3);
    EXPECT_TRUE(Strikes(boss, "PlasmaCircleAttack"));
    EXPECT_FALSE(Strikes(boss, "PlasmaVerticalAttack"));
    Run(2.3f);
    EXPECT_FALSE(Strikes(boss, "PlasmaCircleAttack") || Strikes(boss, "PlasmaHitFlyAttack"));
}

TEST_F(SkybastionTest, ItsWhirlingBeamStaysWithinItsMark) {
    Ref<I1BossController> boss = MeetFortress();
    Ref<I1BossPlasmaGun> gun = boss->plasmaGun;
    boss->UsePlasmaGunRampageAttack(1.8f);
    Run(I1BossPlasmaGun::CHARGE_TIME + 4.5f);
    float marked = gun->circleMark->object->Child(0)->Scale().x / 2;
    EXPECT_NEAR(Length(Flat(gun->groundFX->Position() - boss->Position())), marked, 0.5f);
}

TEST_F(SkybastionTest, ShotDownDuringItsGreatLaserItComesToTheGround) {
    Ref<I1BossController> boss = MeetFortress();
    boss->UseDestroyLaser(5);
    Run(4);
    EXPECT_NEAR(boss->Position().y, 8, 0.2f);
    EXPECT_TRUE(Strikes(boss, "DestroyLaserAttack"));
    boss->Get<I1BossCore>()->SetDead();
    Run(4);
    EXPECT_NEAR(boss->Position().y, 0, 0.2f);
    EXPECT_FALSE(Strikes(boss, "DestroyLaserAttack"));
}

TEST_F(SkybastionTest, AWeaponThatIsStruckOffStopsInTheMiddleOfItsAttack) {
    Ref<I1BossController> boss = MakeFortress();
    Ref<I1BossCore> core = boss->Get<I1BossCore>();
    boss->UseThermalRadiationHole();
    ASSERT_TRUE(RunUntil([&] { return Strikes(boss, "Thermal1"); }, 4));
    core->thermalHoles[0]->KillSelf();
    Frames(1);
    EXPECT_FALSE(Strikes(boss, "Thermal1"));
    EXPECT_TRUE(Strikes(boss, "Thermal2"));

    boss->UsePlasmaGunFireCircle(8);
    Run(1);
    core->plasmaGun->KillSelf();
    for (float time = 0; time < 4; time += 0.2f) {
        Run(0.2f);
        EXPECT_FALSE(Strikes(boss, "PlasmaHitFlyAttack") || Strikes(boss, "PlasmaCircleAttack") ||
                     boss->plasmaGun->lastFX->IsActive());
    }
    EXPECT_FALSE(boss->BaseAnimator->Bool("IsPlasmaAttack"));
}
