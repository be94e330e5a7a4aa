#include "tests/units/combat/CombatTest.h"
#include "units/addons/LightBall.h"
#include "units/bullets/BulletBase.h"

namespace {

class LightBallTest : public CombatTest {};

}   // namespace

TEST_F(LightBallTest, OnlyThePlayerTurnsItIntoALight) {
    Ref<LightBall> ball = MakeObject<LightBall>("Ball");
    ball->ResetDefaultStatus(100, 0);
    Ref<UnitBase> striker = MakeUnit({-3, 0, 0}, "TestFighter");
    UnitDamageInfo info;
    info.SetUnits(ball, striker).SetHitPosition({1, 2, 0});
    DamageManager::DoDamage(info);
    EXPECT_TRUE(ball->IsAlive());

    striker->object->SetTag("Player");
    DamageManager::DoDamage(info);
    Frames(1);
    EXPECT_FALSE(ball);
    ASSERT_EQ(BulletManager::instance->RunningBulletList.size(), 1u);
    Ref<BulletBase> light = BulletManager::instance->RunningBulletList[0];
    EXPECT_EQ(light->GetOwner(), striker);
    Run(0.1f);
    EXPECT_GT(light->Position().x, 5);
    EXPECT_NEAR(light->Position().y, 0.6f, 1e-4f);
}

TEST_F(LightBallTest, TheLightFliesOnFromTheBlowAlsoWhenItsPlaceIsUnknown) {
    Ref<UnitBase> striker = MakeUnit({5, 0, 5}, "TestFighter");
    striker->object->SetTag("Player");
    Ref<LightBall> ball = MakeObject<LightBall>("Ball");
    ball->object->SetPosition({5, 0, 3});
    ball->ResetDefaultStatus(100, 0);
    DamageManager::DoDamage(Blow(ball, 1, striker));
    Frames(1);
    ASSERT_EQ(BulletManager::instance->RunningBulletList.size(), 1u);
    EXPECT_LT(BulletManager::instance->RunningBulletList[0]->object->Forward().z, -0.99f);
}
