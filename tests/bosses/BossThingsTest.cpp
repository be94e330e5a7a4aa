// The bullets, mines and other things that bosses and items have in common.
#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "bosses/boss11/Bullet_SwordMasterShadow.h"
#include "bosses/boss13/C1BossFloatCannon.h"
#include "bosses/boss6/Boss6FlyDisk.h"
#include "bosses/lancer/Bullet_BossHurricane_PikeDown.h"
#include "bosses/lancer/HurricaneField.h"
#include "bosses/skybastion/I1BossCore.h"
#include "engine/Standstill.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "props/PickablePropManager.h"
#include "props/kinds/PickablePropFlyDisk.h"
#include "skills/units/ShieldItem.h"
#include "tests/support/ArenaTest.h"
#include "units/bullets/BulletManager.h"
#include "units/bullets/exploding/Bullet_Grenade.h"
#include "units/damage/DamageManager.h"

namespace {

class BossThingsTest : public ArenaTest {
protected:
    BossThingsTest() : player(AddPlayer()) {
        Instantiate("PropManager");
        Instantiate("ArenaFence");
    }

    static Ref<UnitBase> AddEnemy(const Vec3& place, const std::string& more = "") {
        Ref<SceneObject> enemy =
            MakeFromData(R"({ "name": "Enemy", "UnitCore": { "status": { "hp": 1000 } })" + more + "}");
        enemy->SetPosition(place);
        Frames(1);
        return enemy->Get<UnitBase>();
    }
    static Ref<BulletBase> Launch(const std::string& name, Ref<UnitBase> master, const Vec3& place) {
        Ref<BulletBase> bullet = BulletManager::CreateBullet(name, place, NoRotation);
        bullet->SetIn(master, Forward);
        return bullet;
    }
    static size_t Flying() { return BulletManager::instance->RunningBulletList.size(); }
    bool IsHurt() const { return player->HpPercent() < 1; }

    Ref<PlayerUnit> player;
};

}   // namespace

TEST_F(BossThingsTest, BlastsDifferInHowOftenTheyHurtABossOfThreeParts) {
    std::string part =
        R"({ "layer": "Unit", "UnitPart": { "status": { "hp": 999 } }, "SphereCollider": { "isTrigger": true } })";
    AddEnemy({0, 1, 10}, R"(, "children": [)" + part + "," + part + "," + part + "]");
    struct Case {
        const char* bullet;
        int onParts, onCore, felt;
    };
    Case seen;
    DamageManager::OnAnyUnitReceiveDamageEvent.Add([&](const UnitDamageInfo& info) {
        ++(info.DamagedUnit->IsUnitPart() ? seen.onParts : seen.onCore);
        seen.felt += !info.isUsedDamage;
    });
    for (Case expected :
         {Case{"ExplodingMissile", 3, 0, 3}, {"Bullet_FireBall", 0, 1, 1}, {"Grenade", 3, 0, 1}}) {
        seen = {};
        Launch(expected.bullet, player, {0, 1, 9})->SetDead(false);
        EXPECT_EQ(std::tie(seen.onParts, seen.onCore, seen.felt),
                  std::tie(expected.onParts, expected.onCore, expected.felt))
            << expected.bullet;
    }
}

TEST_F(BossThingsTest, OnlyAnEnemysGrenadeMayBeADud) {
    for (Ref<UnitBase> thrower : {Ref<UnitBase>(player), AddEnemy({0, 0, 10})}) {
        Ref<BulletBase> grenade = Launch("Grenade", thrower, {2.5f, 1, 0});
        grenade->SelfRig()->isKinematic = false;   // dropped
        grenade->Get<Bullet_Grenade>()->FailPercent = 2;
        Run(1);
        EXPECT_EQ(PickablePropManager::instance->BossItemPropCount(), thrower == player ? 0 : 1);
    }
    EXPECT_FALSE(IsHurt());
}

TEST_F(BossThingsTest, BouncingBulletsStayInTheArenaUntilTheirLastWall) {
    Ref<UnitBase> boss = AddEnemy({8, 0, 0});
    player->InvincibleState.SetState(true);
    for (auto [name, walls] : {std::pair{"Marble", 8}, {"CubeLightBall", 3}}) {
        Ref<BulletBase> ball = Launch(name, boss, {8, 1, 0});
        ball->SetLifeTime(100, true);
        double start = Time::Now();
        ASSERT_TRUE(RunUntil([&] { return ball->State == BulletBase::BulletState::Dead; }, 60)) << name;
        EXPECT_NEAR(Length(Flat(ball->Position())), 20.5f, 1) << name;
        EXPECT_NEAR(Time::Now() - start, 3.8 * (walls - 0.5), 2)
            << name;   // from fence to fence takes nearly four
    }
}

TEST_F(BossThingsTest, ASpreadBulletBurstsIntoSix) {
    Launch("SpreadBolt", AddEnemy({0, 0, -10}), {10, 1, -15});
    Run(1.9f);
    EXPECT_EQ(Flying(), 1u);
    Run(0.8f);
    EXPECT_EQ(Flying(), 6u);
}

TEST_F(BossThingsTest, AFallingPikeStrikesNearThePlayerAndReturnsToItsBoss) {
    Ref<UnitBase> boss =
        AddEnemy({0, 0, 15}, R"(, "Animator": { "controller": "item_gun" }, "BossHurricaneActionManager": {},
        "children": [{ "name": "Barrels", "position": [0, 4, 0], "MeshRenderer": {} }])");
    Ref<SceneObject> pike = boss->object->Child(0);
    Ref<BulletBase> bullet = Launch("FallingPike", boss, pike->Position());
    bullet->Get<Bullet_BossHurricane_PikeDown>()->randomRange = 0.1f;
    boss->Get<BossHurricaneActionManager>()->UseOrReturnPike(true, pike, bullet->object);
    Run(1);
    player->object->SetPosition({10, 0, 0});   // still followed
    ASSERT_TRUE(RunUntil([&] { return IsHurt(); }, 2));
    EXPECT_FALSE(pike->Get<MeshRenderer>()->IsEnabled());
    ASSERT_TRUE(RunUntil([&] { return pike->Get<MeshRenderer>()->IsEnabled(); }, 3));
    EXPECT_LT(Distance(bullet->Position(), pike->Position()), 0.1f);
}

TEST_F(BossThingsTest, AShadowDashesToWhereThePlayerStoodAndStopsBeforeTheFence) {
    Ref<UnitBase> boss = AddEnemy(
        {0, 0, 10},
        R"(, "SwordMasterShadowGun": { "bullet": "SwordMasterShadow", "timeToAttack": 1, "lifeTime": 9 })");
    for (bool dodges : {true, false}) {
        player->object->SetPosition(Zero);
        Ref<BulletBase> shadow = boss->Get<GunBase>()->FireOneRoundBulletNow(true);
        Run(1.2f);
        if (dodges) player->object->SetPosition({5, 0, 0});
        ASSERT_TRUE(RunUntil([&] { return shadow->State == BulletBase::BulletState::Dead; }, 2));
        EXPECT_NEAR(shadow->Position().z, -19, 0.1f);
        EXPECT_EQ(IsHurt(), !dodges);
    }
    Ref<BulletBase> last = boss->Get<GunBase>()->FireOneRoundBulletNow(true);
    Frames(2);
    boss->SetDead();
    EXPECT_EQ(last->State, BulletBase::BulletState::Dead);
}

TEST_F(BossThingsTest, ThePlayersHurricaneGrowsOnItsWayAndDiesAfterThreeSeconds) {
    player->CreateHurricane();
    Run(0.9f);
    Ref<BulletBase> wind = BulletManager::instance->RunningBulletList.at(0);
    EXPECT_GT(wind->Position().z, 5);
    EXPECT_GT(wind->object->LocalScale().x, 0.5f);
    Run(3);
    EXPECT_EQ(Flying(), 0u);
}

TEST_F(BossThingsTest, AMineGoesOffASecondAfterTheOtherSideStepsOnIt) {
    Ref<SceneObject> own = Instantiate("PlayerLandmine", Zero), hostile = Instantiate("Landmine", Zero);
    Run(0.9f);
    EXPECT_FALSE(IsHurt());
    Run(0.3f);
    EXPECT_TRUE(IsHurt());
    Run(2);
    EXPECT_FALSE(hostile);
    EXPECT_TRUE(own);
}

TEST_F(BossThingsTest, OnlyTheRagingBossKnocksAPillarAway) {
    Ref<UnitBase> pillar = MakeFromData(R"({ "Pillar": { "status": { "hp": 1 } } })")->Get<UnitBase>();
    Ref<I1BossCore> boss = MakeUnit<I1BossCore>("Boss");
    Frames(1);
    DamageManager::DoDamage(Blow(pillar, 50, boss));
    EXPECT_TRUE(pillar->IsAlive() && pillar->object->IsActive());
    boss->bossStatus = BossStatus::Rampage;
    DamageManager::DoDamage(Blow(pillar, 50, boss));
    EXPECT_FALSE(pillar->object->IsActive());
}

TEST_F(BossThingsTest, PillarsLeaveTheWinnersPicture) {
    Ref<UnitBase> pillar = MakeFromData(R"({ "Pillar": { "status": { "hp": 1 } } })")->Get<UnitBase>();
    Frames(1);
    BattleManager::OnBattleEnded(true);
    Run(2);
    EXPECT_LT(pillar->Position().y, -5);
}

TEST_F(BossThingsTest, TwoShieldsGuardUntilBothAreOver) {
    for (int i = 0; i < 2; ++i) {
        Instantiate<ShieldItem>("SkillShield", player->object)->SetProtectUnit(player);
        Run(4);
        EXPECT_TRUE(player->InvincibleState.IsActive());
    }
    Run(2.1f);
    EXPECT_EQ(player->InvincibleState.StateCount(), 0);
}

TEST_F(BossThingsTest, TheStormCarriesAwayWhatLiesOutsideItsShrinkingCalm) {
    Ref<UnitBase> boss = AddEnemy({-10, 0, 0});
    auto storm = Instantiate<HurricaneField>("HurricaneField", Zero, FromEuler({-90, 0, 0}));
    storm->SetBossUnit(boss);
    player->InvincibleState.SetState(true);
    auto drop = [](float x) {
        return PickablePropManager::instance->CreatePickableProp("Prop_Hp", {x, 1, 5});
    };
    Ref<PickableProp> sheltered = drop(-12), exposed = drop(15);
    Run(3.5f);
    EXPECT_TRUE(sheltered);
    EXPECT_FALSE(exposed);
    Run(89);
    EXPECT_NEAR(storm->GetCurrentSafeZoneRadius(), 8, 0.01f);
}

TEST_F(BossThingsTest, AStandstillOfTheStormCostsNobodyTheSwordThatLiesInIt) {
    Ref<UnitBase> boss = AddEnemy({-10, 0, 0});
    auto storm = Instantiate<HurricaneField>("HurricaneField", Zero, FromEuler({-90, 0, 0}));
    storm->SetBossUnit(boss);
    player->InvincibleState.SetState(true);
    Ref<PickableProp> sword =
        PickablePropManager::instance->CreatePickableProp("Prop_PlayerSword", {15, 1, 5});
    Run(1);
    Standstill::Set({storm->object});
    Run(3);
    Standstill::Set({});
    Run(0.8f);
    ASSERT_TRUE(sword);
    EXPECT_LT(sword->Position().y, 1) << "it still lies there";
}

TEST_F(BossThingsTest, AHostileFloatCannonHuntsThePlayerAndLeavesItselfAsAnItem) {
    auto cannon = Instantiate<C1BossFloatCannon>("FloatCannon", Vec3(0, 3, 7));
    ASSERT_TRUE(RunUntil([&] { return IsHurt(); }, 8));
    cannon->SetDead();
    EXPECT_EQ(PickablePropManager::instance->BossItemPropCount(), 1);
}

// As one of the twins.
TEST_F(BossThingsTest, AFriendlyFloatCannonTurnsToTheBossThatIsLeft) {
    const std::string body = R"(, "layer": "Unit", "SphereCollider": { "radius": 1, "isTrigger": true })";
    Ref<UnitBase> first = AddEnemy({0, 1, 7}, body), second = AddEnemy({9, 1, 7}, body);
    MakeObject<BattleManager>()->BossUnitList = {first, second};
    Instantiate<C1BossFloatCannon>("FloatCannon", Vec3(0, 3, 0))->SetMaster(player);
    auto isHurt = [](Ref<UnitBase> boss) { return [boss] { return boss->HpPercent() < 1; }; };
    ASSERT_TRUE(RunUntil(isHurt(first), 8));
    first->SetDead();
    EXPECT_TRUE(RunUntil(isHurt(second), 12));
}

TEST_F(BossThingsTest, ThePianoPlaysWhileThePlayerWalks) {
    MakeFromData(
        R"({ "PlaySoundOnStep": { "music": "135" }, "BoxCollider": { "size": [20, 2, 20], "isTrigger": true } })");
    auto tune = [] {
        std::string notes;
        for (const Sound::Posted& sound : Sound::PostedSounds()) {
            if (sound.event.starts_with("Play_Piano_")) notes += sound.event.back();
        }
        return notes;
    };
    Run(1);
    EXPECT_EQ(tune(), "1");
    for (int frame = 0; frame < 35; ++frame) {
        player->object->SetPosition(player->Position() + Right * 0.1f);
        Frames(1);
    }
    EXPECT_EQ(tune(), "1351");
}

TEST_F(BossThingsTest, EightCubesCircleAndMerge) {
    for (int count = 1; count <= 8; ++count) player->AddBossCubeSurroundings("RedCube", count);
    player->SurroundCubesGathering();
    EXPECT_EQ(player->surroundingCubeTrans()->ChildCount(), 9);
    Run(0.7f);
    EXPECT_EQ(player->surroundingCubeTrans()->ChildCount(), 0);
}

class FlyDiskTest : public ArenaTest {};

TEST_F(FlyDiskTest, ItStaysInTheArenaAndLandsForTheOtherSide) {
    LoadBattle(1)->InvincibleState.SetState(true);
    BattleManager::instance->SetBossAIActive(false);
    for (int flight = 0; flight < 6; ++flight) {
        bool byBoss = flight % 2 == 0;
        auto disk =
            Instantiate<Boss6FlyDisk>("Models/FlyDisk", Vec3(3.0f * static_cast<float>(flight) - 8, 0, 12));
        disk->throwByBoss = byBoss;
        disk->StartFlyAttack();
        ASSERT_TRUE(RunUntil([&] { return !disk; }, 6.1f));
        Ref<PickablePropFlyDisk> landed = Scenes::Find<PickablePropFlyDisk>();
        EXPECT_LT(Length(Flat(landed->Position())), 21);
        EXPECT_EQ(landed->CanBePickedByPlayer(), byBoss);
        landed->Remove();
    }
}

TEST_F(FlyDiskTest, ItBouncesOffToEitherSideAndWhereTwoPiecesOfTheFenceMeet) {
    AddPlayer({0, 0.05f, -30});
    Instantiate("Prop_Gold3", Vec3(0.4f, 0.5f, 5));   // in nobody's way
    MakeFromData(R"({ "children": [
        { "layer": "AirWall", "position": [-30, 0, 10.5], "BoxCollider": { "size": [60, 10, 1] } },
        { "layer": "AirWall", "position": [30, 0, 10.5], "BoxCollider": { "size": [60, 10, 1] } }] })");
    struct Case {
        float yaw;
        Vec3 end;   // after 30 units
    };
    for (const auto& [yaw, end] : {Case{0, {0, 1.5f, -12}}, {60, {26, 1.5f, 3}}, {-60, {-26, 1.5f, 3}}}) {
        auto disk = Instantiate<Boss6FlyDisk>("Models/FlyDisk", Up, AngleAxis(yaw, Up));
        disk->StartFlyAttack();
        Run(1.5f);
        EXPECT_LT(Distance(disk->Position(), end), 2) << yaw;
        disk->object->Destroy();
    }
}
