#include "bosses/guns/MissileLauncher.h"
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/MessageBus.h"
#include "engine/Layers.h"
#include "engine/physics/BoxCollider.h"
#include "player/effects/EffectBase.h"
#include "tests/units/combat/CombatTest.h"
#include "units/bullets/Bullet_SingleTarget.h"
#include "units/bullets/SimpleBulletBuff.h"

namespace {

class CombatBulletTest : public CombatTest {
public:
    CombatBulletTest() { shooter->SetUnitForce(UnitForce::Player); }

    Ref<BulletBase> Shoot(const std::string& name = "TestBolt", const Vec3& from = {0, 0, 1}) {
        Ref<BulletBase> bullet = BulletManager::CreateBullet(name, from, NoRotation);
        bullet->SetIn(shooter, Forward);
        return bullet;
    }
    static void MakeWall(float z, const char* layer) {
        Ref<BoxCollider> wall = MakeObject<BoxCollider>("Wall");
        wall->SetSize({10, 10, 1});
        wall->object->SetPosition({0, 0, z});
        wall->object->SetTag("Wall");
        wall->object->SetLayer(Layers::Number(layer));
    }

    Ref<UnitBase> shooter = MakeUnit({0, 0, 0});
};

using State = BulletBase::BulletState;

}   // namespace

TEST_F(CombatBulletTest, StrikesTheFirstEnemyAndReturnsAsNew) {
    Ref<UnitBase> friendly = MakeUnit({0, 0, 3}), enemy = MakeUnit({0, 0, 5}), behind = MakeUnit({0, 0, 7});
    friendly->SetUnitForce(UnitForce::Player);
    Frames(2);
    Ref<BulletBase> bullet = Shoot();
    BulletBase* same = bullet.Get();
    auto stronger = std::make_shared<BulletAttributeNode>();
    stronger->Damage = 5;
    bullet->AddBuffNode(stronger);
    int ended = 0;
    auto buff = std::make_shared<SimpleBulletBuff>();
    buff->LastTime = 9;
    buff->AffectAction = [] {};
    buff->EndAction = [&] { ++ended; };
    bullet->AddBuff(buff);
    bullet->DeadObj()->SetActive(true);
    Run(0.3f);
    EXPECT_TRUE(bullet->IsWorkable());
    EXPECT_EQ(BulletManager::instance->RunningBulletList.size(), 1u);
    Run(0.4f);
    EXPECT_EQ(Lost(enemy), 15);
    EXPECT_EQ(Lost(friendly) + Lost(behind) + Lost(shooter), 0);
    EXPECT_FALSE(bullet);   // back in its pool
    EXPECT_TRUE(BulletManager::instance->RunningBulletList.empty());

    bullet = BulletManager::CreateBullet("TestBolt", {0, 0, 1}, NoRotation);
    EXPECT_EQ(bullet.Get(), same);
    EXPECT_EQ(ended, 1);
    EXPECT_FALSE(bullet->DeadObj()->IsActive());
    EXPECT_EQ(bullet->State, State::Clear);
    EXPECT_FALSE(bullet->HasSet());
    bullet->SetLifeTime(0.1f).SetBaseSpeed(1).SetIn(shooter, Forward);
    EXPECT_EQ(bullet->Status().MaxDamage, 10);
    bullet->SetLifeTime(9);   // too late
    Run(0.14f);
    EXPECT_EQ(bullet->State, State::Dead);
}

TEST_F(CombatBulletTest, StrikesWhoeverStandsAtTheMuzzle) {
    Ref<UnitBase> enemy = MakeUnit({0, 0, 1});
    Frames(2);
    Shoot();
    Frames(3);
    EXPECT_EQ(Lost(enemy), 10);
}

TEST_F(CombatBulletTest, StopsAtWallsAndRestsOnTheGround) {
    struct Case {
        const char* layer;
        State state;
    };
    for (const Case& one : {Case{"Default", State::Dead}, {"Ground", State::Pause}}) {
        if (Ref<SceneObject> last = Scenes::FindByName("Wall")) last->Destroy();
        MakeWall(4, one.layer);
        Ref<BulletBase> bullet = Shoot();
        Run(0.32f);
        EXPECT_EQ(bullet->State, one.state) << one.layer;
        Run(0.5f);
        Run(0.2f);
        EXPECT_FALSE(bullet);
    }
}

TEST_F(CombatBulletTest, FrozenFramesCountTowardItsAge) {
    Ref<BulletBase> bullet = Shoot();
    Frames(1);
    bullet->FreezeDealtCount = 3;
    Vec3 place = bullet->Position();
    Frames(3);
    EXPECT_EQ(bullet->Position(), place);
    Frames(1);
    EXPECT_NE(bullet->Position(), place);
    Frames(45);
    EXPECT_EQ(bullet->State, State::Stand);
    Frames(1);
    EXPECT_EQ(bullet->State, State::Dead);
}

TEST_F(CombatBulletTest, LancesPassThroughAndStrikeEachUnitOnce) {
    Ref<UnitBase> first = MakeUnit({0, 0, 3}), second = MakeUnit({0, 0, 6});
    Frames(2);
    Shoot("TestLance");
    Run(1);
    EXPECT_EQ(Lost(first), 10);
    EXPECT_EQ(Lost(second), 10);
}

TEST_F(CombatBulletTest, SomeTurnToATargetAndSomeFlyLevel) {
    Ref<UnitBase> enemy = MakeUnit({5, 3, 4});
    Ref<BulletBase> homing = Shoot();
    homing->SetTarget(enemy);
    Run(0.1f);
    EXPECT_GT(Dot(homing->object->Forward(), Normalized(enemy->Position() - homing->Position())), 0.999f);

    Ref<BulletBase> sinking = Shoot("TestBolt", {-5, 1, 0});
    dynamic_cast<Bullet_SingleTarget&>(*sinking).correctForward = true;
    sinking->SetForward({0, -1, 1});
    Run(0.2f);
    EXPECT_EQ(sinking->Position().y, 1);
    EXPECT_NEAR(sinking->object->Forward().y, 0, 1e-5f);
}

TEST_F(CombatBulletTest, BuffsLastTheirTime) {
    Ref<BulletBase> bullet = Shoot();
    int affected = 0, lasted = 0, ended = 0;
    auto buff = std::make_shared<SimpleBulletBuff>();
    buff->LastTime = 0.5f;
    buff->AffectAction = [&] { ++affected; };
    buff->LastAction = [&] { ++lasted; };
    buff->EndAction = [&] { ++ended; };
    bullet->AddBuff(buff);
    bullet->AddBuff(buff);
    for (int i = 0; i < 3; ++i) bullet->UpdateBuff(0.2f);
    EXPECT_EQ(affected, 1);
    EXPECT_EQ(lasted, 3);
    EXPECT_EQ(ended, 0);
    Frames(2);
    EXPECT_EQ(ended, 1);
}

TEST_F(CombatBulletTest, LuckIsAnnouncedButBulletsAreNeverCritical) {
    Ref<BulletBase> bullet = Shoot();
    int lucky = 0;
    MessageBus::Of<Ref<BulletBase>>("BulletEvent_AnyBulletGetCriticalDamage")
        .Add(bullet, [&](Ref<BulletBase>) { ++lucky; });
    auto node = std::make_shared<BulletAttributeNode>();
    node->CriChance = 1;
    bullet->AddBuffNode(node);
    EXPECT_FALSE(bullet->GetDamageInfo(shooter).IsCriDamage);
    EXPECT_EQ(lucky, 1);
}

// --- Guns

TEST_F(CombatBulletTest, GunsFireWavesInAFan) {
    Ref<GunBase> gun = MakeObject<GunBase>("Gun");
    gun->StartFire();   // says that it has no owner
    ExpectError("没有设置所有者");
    gun->SetMasterUnit(shooter);
    gun->BulletType = "TestBolt";
    gun->ShootNumPerWave = 5;
    gun->WaveShootAngle = 60;
    gun->RandomSize = 0;
    gun->ShootLastTime = 0.2f;
    gun->ShootInterval = 0.1f;
    gun->ShootPrepareTime = 0.1f;
    std::vector<int> angles;
    gun->OnBulletFired.Add([&](Ref<BulletBase> bullet) {
        angles.push_back(RoundHalfToEven(AngleBetween(0, bullet->object->Euler().y)));
    });
    gun->StartFire();
    EXPECT_TRUE(gun->IsInFireAction());
    EXPECT_FALSE(gun->IsFiring());
    Run(0.5f);
    EXPECT_EQ(angles, (std::vector<int>{-30, -15, 0, 15, 30, -30, -15, 0, 15, 30}));
    EXPECT_FALSE(gun->IsInFireAction());
    angles.clear();
    gun->FireOneRoundBulletNow(true);
    EXPECT_EQ(angles.size(), 1u);
    gun->StartFire();
    gun->object->SetActive(false);
    EXPECT_FALSE(gun->IsInFireAction());
}

TEST_F(CombatBulletTest, TheFlashAtTheMuzzleIsAsSlowAsTheShooter) {
    TimeManager::instance->GetTimeGroupByName("Boss").TimeGroupAddChangeTimeScale("aiming", 0.2f);
    shooter->TimeComponent()->groupName = "Boss";
    Ref<GunBase> gun = MakeObject<GunBase>("Gun");
    gun->SetMasterUnit(shooter);
    gun->BulletType = "TestBolt";
    gun->ShootPosEffectType = "TestSpark";
    gun->FireOneRoundBulletNow(true);
    Ref<EffectBase> flash = Scenes::Find<EffectBase>();
    flash->SetLifeTime(0.1f);
    Run(0.4f);
    EXPECT_TRUE(flash->IsRunning());
    Run(0.2f);
    EXPECT_FALSE(flash->IsRunning());
    EXPECT_EQ(flash->Get<TimeComponent>()->RealTimeScale(), 1) << "others may get it next";
}

TEST_F(CombatBulletTest, ABurstSharesItsDamage) {
    Ref<GunBase> gun = MakeObject<GunBase>("Gun");
    gun->SetMasterUnit(shooter);
    gun->BulletType = "TestBolt";
    EXPECT_EQ(gun->GetMaxBulletNum(), 80);
    gun->SetDamageByPlayerControl(50, true);
    EXPECT_EQ(gun->BulletDamageData.Damage, 1);
    gun->SetDamageByPlayerControl(40, true);
    EXPECT_EQ(gun->BulletDamageData.Damage, 0);
    shooter->ResetDefaultStatus(100, 101);
    gun->GunAtkSet.UpdateDamageWithMasterAtk = true;
    gun->GunAtkSet.MasterAtkFactor = 1.5f;
    Ref<BulletBase> bullet = gun->FireOneRoundBulletNow(true);
    EXPECT_EQ(bullet->DamageDataSet.Damage, 2);
    // The next gun that shoots it finds it as it was.
    bullet->SetDead(false);
    Run(0.2f);
    EXPECT_EQ(Shoot()->DamageDataSet.Damage, 10);
}

TEST_F(CombatBulletTest, MissilesTurnToABossAndAreNotSteeredInTheirNextFlight) {
    Ref<UnitBase> boss = MakeUnit({20, 0, 10});
    boss->IsBossUnit = true;
    Ref<MissileLauncher> launcher = MakeObject<MissileLauncher>("Launcher");
    launcher->SetMasterUnit(shooter);
    launcher->BulletType = "TestBolt";
    launcher->LuncherPositions = {launcher->object, shooter->object};
    launcher->BulletSpd = 1;
    launcher->BulletSecondSpd = 3;
    launcher->BulletLifeTime = 5;
    Frames(2);
    Ref<BulletBase> missile = launcher->FireOneRoundBulletNow(true);
    Run(0.6f);
    EXPECT_GT(Dot(missile->object->Forward(), Normalized(boss->Position() - missile->Position())), 0.99f);
    EXPECT_FLOAT_EQ(missile->Speed(), 3);

    launcher->FireOneRoundBulletNow(true)->SetDead(false);
    missile->SetDead(false);
    Run(0.14f);
    Ref<BulletBase> first = Shoot(), second = Shoot();
    Run(0.5f);
    for (const Ref<BulletBase>& bullet : {first, second}) {
        EXPECT_GT(bullet->object->Forward().z, 0.999f);
        EXPECT_FLOAT_EQ(bullet->Speed(), 10);
    }
}

TEST_F(CombatBulletTest, MissilesRainDownOnTheirTarget) {
    Ref<UnitBase> boss = MakeUnit({20, 0, 10});
    boss->IsBossUnit = true;
    auto launcher = MakeObject<MissileLauncher_RainType>("Launcher");
    launcher->SetMasterUnit(shooter);
    launcher->BulletType = "TestBolt";
    launcher->LuncherPositions = {launcher->object};
    launcher->BulletRainSpd = 20;
    launcher->BulletLifeTime = 2;
    Frames(2);
    Ref<BulletBase> missile = launcher->FireOneRoundBulletNow(true);
    Ref<BulletBase> shotDown = launcher->FireOneRoundBulletNow(true);
    Run(0.94f);
    EXPECT_GT(missile->object->Forward().y, 0.99f);
    shotDown->SetDead(false);
    float height = shotDown->Position().y;
    Run(0.08f);
    EXPECT_FLOAT_EQ(shotDown->Position().y, height);
    Run(0.08f);
    Vec3 miss = missile->Position() - boss->Position();
    EXPECT_LT(std::max(std::abs(miss.x), std::abs(miss.z)), 6.1f);
    EXPECT_GT(miss.y, 20);
    EXPECT_LT(missile->object->Forward().y, -0.99f);
}

TEST_F(CombatBulletTest, DarkLasersAreThrownBackByWalls) {
    MakeWall(4, "Default");
    Ref<UnitBase> enemy = MakeUnit({0, 0, 2});
    Frames(2);
    Ref<BulletBase> laser = Shoot("TestLaser", {0, 0, 0.9f});
    Run(0.2f);
    EXPECT_EQ(Lost(enemy), 10);
    Run(0.4f);
    EXPECT_LT(laser->object->Forward().z, -0.99f);
    EXPECT_EQ(Lost(enemy), 20);   // once between two walls
}
