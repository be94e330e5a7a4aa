/*
 * Runs effects without looking at pictures: it counts particles, compares them and reads the
 * bounds of trails. The expected numbers follow from rate, bursts, duration and the time that has
 * passed, which Run and Frames move on in fixed steps. Several tests depend on an earlier phase of
 * their own, such as a lent object that has to go back to its pool before it can be lent again.
 */
#include "tests/support/EngineTest.h"

#include "engine/Pool.h"
#include "engine/Random.h"
#include "engine/effects/VisualEffect.h"
#include "engine/effects/lines/ThrowArc.h"
#include "engine/effects/lines/Trail.h"
#include "engine/effects/particles/ParticleSystem.h"

namespace {

class EffectTest : public EngineTest {};

bool IsSame(const std::vector<Particle>& a, const std::vector<Particle>& b) {
    // Both ends are given, so lists of different length are not the same. The values are compared
    // exactly, as a repeated run has to give equal floats and not just close ones.
    return std::equal(a.begin(), a.end(), b.begin(), b.end(), [](const Particle& one, const Particle& other) {
        return one.position == other.position && one.size == other.size && one.age == other.age;
    });
}

}   // namespace

TEST_F(EffectTest, TheNumberOfParticlesFollowsFromTheSettingsAtAnySpeed) {
    // The expected number is rate times the time up to the duration, plus the bursts. The third
    // case gives 20 * 1 + 5 + 3 = 28. The fifth loops each 0.5, so by 1.7 its burst of 2 has come
    // at 0.1, 0.6, 1.1 and 1.6, which makes 8.
    struct {
        float scale, rate, duration;
        bool loops;
        std::vector<ParticleBurst> bursts;
        float after;
        size_t expected;
    } const cases[] = {
        {1, 20, 1, false, {}, 0.5f, 10},
        {1, 20, 1, false, {}, 3, 20},   // none after the duration
        {0.37f, 20, 1, false, {{0, 5}, {0.4f, 3}}, 3, 28},
        {7.3f, 20, 1, false, {{0, 5}, {0.4f, 3}}, 3, 28},   // all in a few long frames
        {1, 0, 0.5f, true, {{0.1f, 2}}, 1.7f, 8},
        {7.3f, 0, 0.1f, true, {{0, 1}}, 1.95f, 20},   // several loops in a frame
        {1, 1000, 1, false, {}, 1, 500},              // the limit
    };
    for (auto& wanted : cases) {
        Ref<ParticleSystem> system = MakeObject<ParticleSystem>();
        // Longer than any case runs, so no particle dies and the count is the number born.
        system->life = 100;
        system->rate = wanted.rate;
        system->duration = wanted.duration;
        system->loops = wanted.loops;
        system->bursts = wanted.bursts;
        system->timeScale = wanted.scale;
        float passed = 0;
        while (!Time::HasCome(passed, wanted.after)) {
            Frames(1);
            // Counts in the time of the effect, which timeScale stretches, as the after of a case
            // is meant in it too.
            passed += Time::Delta() * wanted.scale;
        }
        // Long steps overshoot the wanted time. With frames of 0.02 the step is 7.3 * 0.02 = 0.146
        // and the loop ends at 2.044 instead of 1.95, where one more burst has come. Without loops
        // the duration bounds the number, so it is exact.
        if (wanted.scale > 1 && wanted.loops) {
            EXPECT_NEAR(static_cast<double>(system->Particles().size()), wanted.expected, 1);
        } else {
            EXPECT_EQ(system->Particles().size(), wanted.expected);
        }
        system->object->Destroy();
    }
}

TEST_F(EffectTest, ALentEffectStartsCleanAtItsNewPlace) {
    Ref<Pool> pool = MakeObject<Pool>("Pool");
    Ref<SceneObject> first = pool->Spawn("TestBurst", {0, 0, 0});
    Ref<ParticleSystem> system = first->Get<ParticleSystem>();
    Ref<Trail> trail = first->GetBelow<Trail>();
    // Scale, particles and trail are all altered here, so that anything left over would show in
    // the second loan.
    first->SetLocalScale(5);
    for (int i = 0; i < 20; ++i) {
        first->SetPosition({i * 1.0f, 0, 0});
        Frames(1);
    }
    EXPECT_EQ(system->Particles().size(), 14u);
    // The trail has to be long by now, or its short bounds at the end would prove nothing.
    EXPECT_GT(trail->WorldBounds().extent.x, 5);
    Pool::Return(first);
    Frames(3);

    // As game code does it: taken first, placed after that.
    Ref<SceneObject> second = pool->Spawn("TestBurst", {0, 0, 0});
    // The pool has to hand out the same object again; with a fresh one the checks below would pass
    // by themselves.
    ASSERT_EQ(second->Get<ParticleSystem>(), system);
    second->SetPosition({100, 0, 0});
    Frames(2);
    EXPECT_EQ(system->Particles().size(), 10u);
    for (const Particle& particle : system->Particles()) {
        // The object was spawned at 0 and moved afterwards, so a particle born before the move
        // would be 100 away.
        EXPECT_LT(Distance(particle.position, {100, 0, 0}), 0.7f);
        EXPECT_LT(particle.size, 0.5f);
    }
    // A trail still tied to its old place would have its centre far from 100.
    EXPECT_LT(Distance(trail->WorldBounds().center, {100, 0, 0}), 0.1f);
}

TEST_F(EffectTest, WhatIsSeenRepeatsAndNeverChangesWhatHappens) {
    auto run = [](bool withEffect, std::vector<Particle>& seen) {
        // A new engine for each run, so that the random numbers begin at the same point.
        Engine::Stop();
        Engine::Start(TestSettings());
        Ref<ParticleSystem> system = MakeObject<ParticleSystem>();
        system->SetEnabled(withEffect);
        system->rate = 50;
        // A range, so each particle needs random numbers for its speed.
        system->speed = {1, 5};
        Run(0.5f);
        seen = system->Particles();
        // The next random number of the game. It comes out equal with and without the effect, so
        // particles must not draw from the same sequence.
        return Random::Value();
    };
    std::vector<Particle> first, again, none;
    float drawn = run(true, first);
    EXPECT_EQ(run(true, again), drawn);
    EXPECT_EQ(run(false, none), drawn);
    EXPECT_EQ(first.size(), 25u);
    EXPECT_TRUE(IsSame(first, again));
}

TEST_F(EffectTest, PlayingCanBePausedSimulatedAndStartedAnewWithChildren) {
    Ref<ParticleSystem> parent = MakeObject<ParticleSystem>("Parent");
    Ref<ParticleSystem> child = SceneObject::New("Child", parent->object)->Add<ParticleSystem>();
    for (auto& system : {parent, child}) {
        system->rate = 50;
        system->speed = 3;
        system->life = 0.6f;
    }
    // Moves the parent and its child on by 0.4 and leaves them paused: 0.4 * 50 = 20 particles,
    // none of which has reached its life of 0.6.
    parent->Simulate(0.4f);
    EXPECT_EQ(child->Particles().size(), 20u);
    std::vector<Particle> before = child->Particles();
    Run(1);
    EXPECT_TRUE(IsSame(child->Particles(), before));   // paused
    // Begins from nothing again instead of adding to what is there, so the result is the same 20
    // and not that of 0.8.
    parent->Simulate(0.4f);
    EXPECT_TRUE(IsSame(child->Particles(), before));

    // A mark on the living particles: if Play started anew, the 7 would be gone.
    for (Particle& particle : child->Particles()) particle.size = 7;
    parent->Play();
    Frames(1);
    EXPECT_EQ(child->Particles().front().size, 7);
    // Stop ends the births but lets the living finish. The youngest is alive after 0.3, and after
    // 0.3 + 0.5 = 0.8 even it has passed its life of 0.6.
    parent->Stop();
    Run(0.3f);
    EXPECT_TRUE(child->IsAlive());
    Run(0.5f);
    EXPECT_FALSE(child->IsAlive());
    parent->Restart();
    Run(0.1f);
    EXPECT_EQ(child->Particles().size(), 5u);

    // Real time goes on while the game stands still.
    Time::SetScale(0);
    child->unscaled = true;
    Run(0.1f);
    EXPECT_EQ(parent->Particles().size(), 5u);
    // The child gains 0.1 * 50 = 5 on top of its 5, while the parent stands still.
    EXPECT_EQ(child->Particles().size(), 10u);
}

TEST_F(EffectTest, ParametersReachTheFieldsThatTheyAreFor) {
    Ref<VisualEffect> effect = MakeObject<VisualEffect>("Sword glow");
    Ref<ParticleSystem> flames = SceneObject::New("Flames", effect->object)->Add<ParticleSystem>();
    flames->rate = 50;
    flames->emitting = false;
    // Each parameter has a name, a first value, the object below that it goes to and the field it
    // sets there.
    effect->parameters = {{"rampage", false, "Flames", "emitting"},
                          {"CubeSize", Value::List{1, 1, 1}, "Flames", "extent"}};
    Run(0.2f);
    EXPECT_TRUE(effect->HasBool("rampage"));
    // CubeSize exists but holds a list, so it is no bool.
    EXPECT_FALSE(effect->HasBool("CubeSize"));
    EXPECT_FALSE(effect->HasBool("IsHit"));
    effect->SetBool("IsHit", true);   // harmless
    effect->SetBool("rampage", true);
    effect->SetVector("CubeSize", {4, 5, 6});
    Run(0.2f);
    EXPECT_EQ(flames->extent, Vec3(4, 5, 6));
    EXPECT_GT(flames->Particles().size(), 5u);
    effect->SetBool("rampage", false);
    Run(2);
    EXPECT_TRUE(flames->Particles().empty());

    effect->SetEnabled(false);
    EXPECT_FALSE(flames->IsEnabled());
    effect->SetEnabled(true);
    EXPECT_TRUE(flames->IsEnabled());
}

TEST_F(EffectTest, AThrownThingFliesAlongItsArc) {
    // After 0.5 at a speed of 10 the thing is at z = 5, and it has fallen 9.81 * 0.5 * 0.5 / 2 =
    // 1.22625 from its height of 2.
    EXPECT_LT(Distance(ThrowArc::Place({0, 2, 0}, {0, 0, 10}, 1, 0.5f), {0, 2 - 1.22625f, 5}), 1e-4f);
}

// Runs through all effect templates of the game and all kinds of cameras; an error in the log fails it.
TEST_F(EffectTest, TheGalleryRunsWithoutErrors) {
    // The fixture has already started the engine with the test settings, so that one has to stop
    // first.
    Engine::Stop();
    Engine::Start(GameSettings());
    Scenes::Load("EffectGallery");
    Run(5);
    EXPECT_EQ(Scenes::ActiveName(), "EffectGallery");
    EXPECT_GT(Scenes::FindAll<ParticleSystem>().size(), 20u);
}
