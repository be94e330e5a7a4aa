#include "player/effects/EffectFactory.h"

#include "engine/Pool.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/screen/PostEffects.h"
#include "player/effects/EffectLine.h"
#include "player/effects/PostEffectManager.h"
#include "tests/support/EngineTest.h"

namespace {

class PooledEffectTest : public EngineTest {
public:
    PooledEffectTest() { MakeObject<Pool>("Effects")->poolName = "FX"; }
    static Ref<EffectBase> Make() { return EffectFactory::CreateEffect("TestSpark"); }
};

class PostEffectTest : public EngineTest {
public:
    PostEffectTest() {
        MakeObject<Camera>("Camera")->object->SetTag("MainCamera");
        volume = MakeObject<PostEffects>("Volume");
        volume->saturation.active = true;
    }
    Ref<PostEffects> volume;
};

}   // namespace

TEST_F(PooledEffectTest, EachLivesForItsTime) {
    EXPECT_FALSE(EffectFactory::CreateEffect("Nothing"));
    Ref<EffectBase> usual = Make(), lasting = Make(), slow = Make();
    EXPECT_NE(usual, lasting);
    lasting->SetLifeTime(-1);
    slow->DeathAnimationTime = 0.5f;
    Run(1.9f);
    EXPECT_TRUE(usual);
    Run(0.2f);
    EXPECT_FALSE(usual);
    EXPECT_TRUE(slow);
    Run(0.5f);
    EXPECT_FALSE(slow);
    Run(5);
    EXPECT_TRUE(lasting);
    lasting->Remove();
    EXPECT_FALSE(lasting);
}

TEST_F(PooledEffectTest, TheNextUseKnowsNothingOfTheLast) {
    Ref<EffectBase> first = Make();
    EffectBase* instance = first.Get();
    first->SetScale(5).SetLifeTime(-1);
    EXPECT_EQ(first->object->Child(0)->LocalScale(), Vec3(5));
    first->Remove();
    Ref<EffectBase> second = Make();
    ASSERT_EQ(second.Get(), instance);
    EXPECT_EQ(second->object->LocalScale(), Vec3(2));
    EXPECT_EQ(second->object->Child(0)->LocalScale(), Vec3(2));
    Run(2.1f);
    EXPECT_FALSE(second);
}

TEST_F(PooledEffectTest, ALineGrowsAndShrinksEachTimeItIsUsed) {
    for (int use = 0; use < 2; ++use) {
        Ref<EffectBase> effect = EffectFactory::CreateEffect("TestLine");
        auto* line = dynamic_cast<EffectLine*>(effect.Get());
        ASSERT_TRUE(line);
        line->LineLength = 8;
        Run(0.15f);
        EXPECT_LT(line->LineParticle->life.to, 8);
        Run(0.25f);
        EXPECT_FLOAT_EQ(line->LineParticle->life.to, 8);
        line->LineLength = 4;
        Frames(2);
        EXPECT_FLOAT_EQ(line->LineParticle->life.to, 4);
        effect->Remove();
        Run(0.2f);
        EXPECT_TRUE(effect);
        Run(0.2f);
        EXPECT_FALSE(effect);
    }
}

TEST_F(PostEffectTest, ANewBulletTimeOutlivesTheFadeOfTheOld) {
    PostEffectManager::FadeInBulletTime(0.2f);
    Run(0.3f);
    PostEffectManager::FadeOutBulletTime(0.2f);
    Run(0.1f);
    PostEffectManager::FadeInBulletTime(0.2f);
    Run(0.4f);
    EXPECT_EQ(volume->chromaticShift.Strength(), 1);
    PostEffectManager::FadeOutBulletTime(0.2f);
    Run(0.3f);
    EXPECT_FALSE(volume->chromaticShift.active);
}

TEST_F(PostEffectTest, ARevivalEndsInColour) {
    PostEffectManager::SetGrayscaleEnabled(true);
    EXPECT_EQ(volume->saturation.Strength(), -100);
    PostEffectManager::SetPlayerRevive();
    Run(1);
    EXPECT_LT(volume->saturation.Strength(), -50);
    Run(4.6f);
    EXPECT_EQ(volume->saturation.Strength(), 0);
}

TEST_F(PostEffectTest, ADefeatStaysGreyThoughARevivalStillFlashes) {
    PostEffectManager::SetPlayerRevive();
    Run(1.2f);
    PostEffectManager::SetGrayscaleEnabled(true);
    Run(1.3f);
    EXPECT_EQ(volume->saturation.Strength(), -100);
}
