/*
 * Freezes a ticking component and a falling body for three seconds and checks that both go on from
 * the state they had. Clockwork counts updates, trigger visits and the ends of two half-second
 * waits, one in a routine and one in a timer, so its counters show what kept running. Run(0.2f)
 * makes 10 updates.
 */
#include "engine/Standstill.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/tween/Ease.h"
#include "engine/tween/Tween.h"
#include "tests/support/EngineTest.h"

namespace {

// Counts what happens to it.
class Clockwork : public Component {
public:
    int updates = 0, rings = 0, visitors = 0;

    void OnStart() override {
        StartRoutine(RingAfter(0.5f));
        Timers::After(
            0.5, [this] { ++rings; }, this);
    }
    void OnUpdate() override { ++updates; }
    void OnTriggerEnter(Ref<Collider>, Ref<Collider>) override { ++visitors; }

private:
    Routine RingAfter(float seconds) {
        co_await Seconds(seconds);
        ++rings;
    }
};
REGISTER_COMPONENT(Clockwork) {}

}   // namespace

TEST_F(EngineTest, WhatStandsStillGoesOnLaterAsIfNothingHadBeen) {
    Ref<Clockwork> clock = MakeObject<Clockwork>();
    clock->object->Add<BoxCollider>()->SetTrigger(true);
    Tween::MoveTo(clock->object, {10, 0, 0}, 1).Ease(Ease::Linear);
    Ref<Body> stone = MakeObject<Body>();
    stone->object->SetPosition({0, 100, 0});
    Run(0.2f);
    const int updates = clock->updates;
    const Vec3 fall = stone->velocity, height = stone->Position();

    Standstill::Set({clock->object, stone->object});
    Ref<BoxCollider> visitor = MakeObject<BoxCollider>();
    visitor->object->SetPosition(clock->Position());
    Run(3);
    EXPECT_EQ(clock->updates, updates);
    EXPECT_EQ(clock->rings, 0);
    EXPECT_EQ(clock->visitors, 0);
    // 10 units in 1 s give x = 2 after 0.2 s. The frozen seconds add nothing, so 0.2 s more give
    // 4.
    EXPECT_NEAR(clock->Position().x, 2, 0.3f);
    EXPECT_EQ(stone->Position(), height);

    Standstill::Set({});
    Run(0.2f);
    EXPECT_EQ(clock->updates, updates + 10);
    // The visitor came during the standstill, and its entry is reported after the release.
    EXPECT_EQ(clock->visitors, 1);
    EXPECT_EQ(clock->rings, 0);
    EXPECT_NEAR(clock->Position().x, 4, 0.3f);
    EXPECT_LT(stone->velocity.y, fall.y - 1);
    Run(0.2f);
    EXPECT_EQ(clock->rings, 2);
}
