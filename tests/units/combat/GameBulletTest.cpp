#include "bosses/Poison_Onground.h"
#include "engine/Layers.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "tests/units/combat/CombatTest.h"
#include "units/bullets/BulletBase.h"
#include "units/bullets/RenaBullet.h"

namespace {

// The game's own bullets.
class GameBulletTest : public CombatTest {
public:
    GameBulletTest() : CombatTest(GameSettings()) {}

    static Ref<UnitBase> MakeTarget(const Vec3& place) {
        Ref<UnitBase> target = MakeUnit(place, "BulletTarget");
        target->SetUnitForce(UnitForce::Enemy);
        return target;
    }
    static Ref<UnitBase> MakeShooter() {
        Ref<UnitBase> shooter = MakeObject<UnitBase>("Shooter");
        shooter->SetUnitForce(UnitForce::Player);
        return shooter;
    }
    static Ref<SceneObject> MakeWall(const Vec3& place, const Vec3& size, const char* layer) {
        Ref<SceneObject> wall = SceneObject::New("Wall");
        wall->SetPosition(place);
        wall->SetTag("Wall");
        wall->SetLayer(Layers::Number(layer));
        wall->Add<BoxCollider>()->SetSize(size);
        return wall;
    }
    // Others are thrown, lie in wait, or go for the player by ways of their own.
    static bool FliesAhead(const BulletBase& bullet) {
        for (const char* kind : {"Bullet_BossHurricane_PikeDown", "Bullet_SwordMasterShadow", "TrapBase",
                                 "Bullet_Grenade", "Bullet_Tavrek", "Bullet_BossHurricane_Pike"}) {
            if (bullet.GetType().Is(*Type::Find(kind))) return false;
        }
        return true;
    }
    static int Lost(Ref<UnitBase> target) { return target->UnitStatus().HpMax - target->HpCurrent(); }
};

}   // namespace

TEST_F(GameBulletTest, EachHurtsAnEnemyInItsWayOnce) {
    Ref<UnitBase> shooter = MakeShooter();
    int kinds = 0;
    for (const std::string& name : Templates::Names()) {
        Ref<BulletBase> original = Templates::Find(name)->Get<BulletBase>();
        if (!original || !FliesAhead(*original)) continue;
        ++kinds;
        Ref<UnitBase> target = MakeTarget({0, 0, 3});
        Frames(1);
        Ref<BulletBase> bullet = BulletManager::CreateBullet(name, {0, 1, 0}, NoRotation);
        int damage = name == "DuelBullet" ? 99999 : bullet->DamageDataSet.Damage += 5;
        if (name == "Bullet_DestructionLight") damage *= 2;   // always critical
        bullet->SetIn(shooter, Forward);
        Run(1);
        EXPECT_EQ(Lost(target), damage) << name;
        target->object->Destroy();
    }
    EXPECT_GE(kinds, 11);
}

TEST_F(GameBulletTest, ALightThatIsCaughtGivesManaOnceInAWhile) {
    Ref<UnitBase> unit = MakeFromData(R"({ "UnitBase": { "status": { "hp": 100, "mp": 50 } }, "children": [
        { "position": [0, 1, 3], "SphereCollider": { "radius": 0.6, "isTrigger": true },
          "TouchLightReward": { "effect": "Orb" }, "children": [{ "name": "Orb" }] }] })")
                             ->Get<UnitBase>();
    Frames(1);
    unit->statusBase.SetMpCur(0);
    for (int mana : {10, 10, 20}) {
        Ref<BulletBase> light = BulletManager::CreateBullet("Bullet_DestructionLight", {0, 1, 0}, NoRotation);
        light->SetIn(MakeShooter(), Forward);
        Run(1.6f);
        EXPECT_EQ(unit->statusBase.MpCur(), mana);
    }
}

TEST_F(GameBulletTest, SparksShowOnWhatIsStruckButNotOnInvisibleWalls) {
    Ref<UnitBase> shooter = MakeShooter();
    MakeWall({0, -0.5f, 0}, {40, 1, 40}, "Ground");
    struct Case {
        const char* layer;
        int sparks;
        float height;
    };
    // On the floor below when the wall itself shows none.
    for (const Case& one : {Case{"Default", 1, 1}, {"AirWall", 0, 0}, {"Prop", 1, 0}}) {
        Ref<SceneObject> wall = MakeWall({0, 1, 4}, {4, 2, 1}, one.layer);
        Frames(1);
        BulletManager::CreateBullet("EnergyBolt", {0, 1, 0}, NoRotation)->SetIn(shooter, Forward);
        Run(0.26f);
        std::vector<Ref<EffectBase>> sparks = Scenes::FindAll<EffectBase>();
        ASSERT_EQ(static_cast<int>(sparks.size()), one.sparks) << one.layer;
        for (auto& spark : sparks) EXPECT_NEAR(spark->Position().y, one.height, 0.01f) << one.layer;
        wall->Destroy();
        Run(1);
    }
}

TEST_F(GameBulletTest, DronesShootCriticallyWhenTheirGunSaysSo) {
    int told = 0;
    MakeObject<PlayerManager>()->PlayerEvent.Add([&](PlayerEventType type, const std::any&, const std::any&) {
        told += type == PlayerEventType::RenaAttackDamage;
    });
    Ref<UnitBase> shooter = MakeShooter(), target = MakeTarget({0, 0, 3});
    Frames(1);
    for (const char* name : {"RenaBolt", "RenaSeeker", "RenaRubbish"}) {
        target->SetHpPercent(1);
        Ref<BulletBase> bullet = BulletManager::CreateBullet(name, {0, 1, 0}, NoRotation);
        int damage = bullet->DamageDataSet.Damage;
        dynamic_cast<RenaBullet&>(*bullet).forceSetCritDamage = true;
        bullet->SetIn(shooter, Forward);
        Run(0.5f);
        EXPECT_EQ(Lost(target), 2 * damage) << name;
    }
    EXPECT_EQ(told, 3);
}

TEST_F(GameBulletTest, ToxinLiesOnTheGroundForFiveSeconds) {
    Ref<UnitBase> shooter = MakeShooter();
    shooter->SetUnitForce(UnitForce::Enemy);
    Ref<UnitBase> walker = MakeTarget({2, 0, 3});
    walker->SetUnitForce(UnitForce::Player);
    Ref<BulletBase> ball = BulletManager::CreateBullet("ToxinBall", {1, 0.5f, 3}, AngleAxis(60, Right));
    ball->SetLifeTime(0.02f).SetIn(shooter, ball->object->Forward());
    Run(0.5f);
    Ref<SceneObject> pool = Scenes::FindByName("ToxinPool");
    ASSERT_TRUE(pool);
    EXPECT_FLOAT_EQ(pool->Position().y, 0.3f);
    EXPECT_GT(pool->Up().y, 0.999f);
    int lost = Lost(walker);
    EXPECT_GT(lost, 0);
    Run(2);
    EXPECT_EQ(Lost(walker), 5 * lost);   // every half second
    Run(3);
    EXPECT_FALSE(pool);
}

TEST_F(GameBulletTest, TheBattleGunThrowsThePlayerBackWhoeverIsStruck) {
    MakeObject<PlayerManager>();
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Zero);
    MakeTarget({0, 0, 3});
    Frames(2);
    BulletManager::CreateBullet("BattleShell", {0, 1, 0.5f}, NoRotation)->SetIn(player, Forward);
    Run(0.2f);
    EXPECT_GT(player->Rigidbody()->velocity.y, 0);
    EXPECT_LT(player->Position().z, -0.2f);
}

TEST_F(GameBulletTest, WhatIsThrownPastOneStopsAtTheNext) {
    MakeObject<PlayerManager>();
    Ref<PlayerUnit> player = Instantiate<PlayerUnit>("Player", Vec3(0, 0, -5));
    MakeTarget({0, 0, 1.5f});
    MakeTarget({0, 0, 8});
    Frames(2);
    for (const char* name : {"ThrownNet", "Grenade", "GiantRock", "ThrownCube"}) {
        Ref<BulletBase> thrown = BulletManager::CreateBullet(name, {0, 1, 0}, NoRotation);
        thrown->SetIn(player, Forward);
        thrown->SelfRig()->useGravity = false;
        thrown->SelfRig()->velocity = Forward * 10.0f;
        EXPECT_TRUE(RunUntil([&] { return !thrown; }, 2)) << name;
    }
}
