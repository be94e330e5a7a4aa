/*
 * Checks tweens by starting them on a box or a lamp, running the clock for known lengths and
 * comparing the values reached. Most expectations rest on linear easing, where half of the time is
 * half of the way. The fixture gathers callbacks in one text, calls, so that their order and their
 * absence can both be tested. A Tween handle converts to true while its tween is alive and to
 * false once it is completed or killed. Two tests at the end need no engine: they evaluate easing
 * functions and curves directly.
 */
#include "engine/tween/Tween.h"

#include "engine/runtime/DataFile.h"
#include "engine/tween/Curve.h"
#include "tests/support/EngineTest.h"

namespace {

class Lamp : public Component {
public:
    float intensity = 2;
    Color color = Black;
    // The getter and setter stand for values that a tween can reach through methods alone, unlike
    // the public fields above.
    float Fill() const { return fill; }
    void SetFill(float value) { fill = value; }

private:
    float fill = 0;
};

class TweenTest : public EngineTest {
public:
    Ref<SceneObject> object = SceneObject::New("Box");
    std::string calls;
    // The returned function keeps the pointer, not a copy of the text, so pass string literals. It
    // also refers to the fixture.
    std::function<void()> Note(const char* what) {
        return [this, what] { calls += what; };
    }
};

// Compares by distance, since eased positions and rotations carry rounding errors, and prints the
// point that was found.
void ExpectAt(const Vec3& a, const Vec3& b, const std::string& what) {
    EXPECT_LT(Distance(a, b), 1e-3f) << what << ": " << a.x << ", " << a.y << ", " << a.z;
}

}   // namespace

TEST_F(TweenTest, EachKindPassesItsMiddleAndHitsItsEnd) {
    struct Case {
        const char* name;
        std::function<Tween(Ref<SceneObject>)> start;
        Vec3 middle, end;
        // World position unless a case brings its own reader, so a tween in local space is still
        // judged by where the child ends up in the world.
        Vec3 (*read)(SceneObject&) = [](SceneObject& o) { return o.Position(); };
    };
    auto euler = [](SceneObject& o) { return o.LocalEuler(); };
    auto forward = [](SceneObject& o) { return o.Forward(); };
    auto scale = [](SceneObject& o) { return o.LocalScale(); };
    // Sine and cosine of 45 degrees: the direction halfway between forward (0, 0, 1) and (1, 0,
    // 0).
    const float half = std::sqrt(0.5f);
    // A child at (1, 0, 0) of a parent at (10, 0, 0).
    const Case cases[] = {
        {"move",
         [](auto o) {
             return Tween::MoveTo(o, {13, 2, 0}, 1);
         },
         {12, 1, 0},
         {13, 2, 0}},
        {"local",
         [](auto o) {
             // Local x goes from 1 to 3, so it is 2 at the middle; the parent adds 10, which gives
             // 12 and then 13.
             return Tween::MoveLocalTo(o, {3, 0, 0}, 1);
         },
         {12, 0, 0},
         {13, 0, 0}},
        {"height",
         [](auto o) {
             // Unmoved keeps an axis as it is: x stays at 11 and z at 0 while y rises to 4.
             return Tween::MoveTo(o, {Unmoved, 4, Unmoved}, 1);
         },
         {11, 2, 0},
         {11, 4, 0}},
        {"by",
         [](auto o) {
             return Tween::MoveBy(o, {0, 0, 4}, 1);
         },
         {11, 0, 2},
         {11, 0, 4}},
        {"speed",
         [](auto o) {
             // The length follows from the distance: 8 units at 8 per second take 1 s, like the
             // other cases.
             return Tween::MoveTo(o, {11, 0, 8}, PerSecond(8));
         },
         {11, 0, 4},
         {11, 0, 8}},
        {"from",
         [](auto o) {
             // From replaces the place where the child stands as the start, so y goes from 2
             // through 1 to 0.
             return Tween::MoveTo(o, {0, 0, 0}, 1).From({0, 2, 0});
         },
         {0, 1, 0},
         {0, 0, 0}},
        {"jump",
         [](auto o) {
             // The height of 3 is added to the straight way and is greatest at its middle.
             return Tween::JumpTo(o, {11, 0, 2}, 3, 1);
         },
         {11, 3, 1},
         {11, 0, 2}},
        {"path",
         [](auto o) {
             // Without smoothing the path has two straight legs of 2 units each, so half of the
             // time ends exactly at the corner.
             return Tween::PathTo(o, {{13, 0, 0}, {13, 0, 2}}, 1, false);
         },
         {13, 0, 0},
         {13, 0, 2}},
        {"smooth path",
         [](auto o) {
             return Tween::PathTo(o, {{12, 1, 0}, {13, 0, 0}}, 1);
         },
         {12, 1, 0},
         {13, 0, 0}},
        {"turn",
         [](auto o) {
             // Turns the short way: 270 is reached through -45, which reads as 315.
             return Tween::RotateTo(o, {0, 270, 0}, 1);
         },
         {0, 315, 0},
         {0, 270, 0},
         euler},
        {"spin",
         [](auto o) {
             // Unlike a turn, a spin keeps whole rounds: half of 900 is 450, which reads as 90,
             // and 900 reads as 180.
             return Tween::SpinTo(o, {0, 900, 0}, 1);
         },
         {0, 90, 0},
         {0, 180, 0},
         euler},
        {"turn by",
         [](auto o) {
             // A full round about x. Its middle, -180 about x, is the same rotation as the Euler
             // angles (0, 180, 180).
             return Tween::RotateBy(o, {-360, 0, 0}, 1);
         },
         {0, 180, 180},
         Zero,
         euler},
        {"look",
         [](auto o) {
             return Tween::LookAt(o, {12, 0, 0}, 1);
         },
         {half, 0, half},
         {1, 0, 0},
         forward},
        {"face",
         [](auto o) {
             // The target is 5 higher, yet the expected directions stay level, because facing
             // turns about the vertical axis alone. LookAt above has a target at the same height.
             return Tween::FaceTo(o, {12, 5, 0}, 1);
         },
         {half, 0, half},
         {1, 0, 0},
         forward},
        {"scale", [](auto o) { return Tween::ScaleTo(o, 3, 1); }, {2, 2, 2}, {3, 3, 3}, scale},
    };
    object->SetPosition({10, 0, 0});
    for (const Case& test : cases) {
        // A new child for each case, so that no case starts from where another one ended.
        Ref<SceneObject> child = SceneObject::New("Child", object);
        child->SetLocalPosition({1, 0, 0});
        Tween tween = test.start(child).Ease(Ease::Linear);
        Run(0.5f);
        ExpectAt(test.read(*child), test.middle, test.name);
        EXPECT_TRUE(tween) << test.name;
        Run(0.5f);
        ExpectAt(test.read(*child), test.end, test.name);
        EXPECT_FALSE(tween) << test.name;
    }
}

TEST_F(TweenTest, ValuesOfAnyObject) {
    Ref<Lamp> lamp = object->Add<Lamp>();
    // One leg takes 0.2 s. The first ends at 10, and after 2 s ten legs are over, an even number,
    // so the value is back at 2.
    Tween::To(lamp, &Lamp::intensity, 10, 0.2f).Loops(Endless, Loop::ToAndFro);
    Tween::To(lamp, &Lamp::Fill, &Lamp::SetFill, 1, 0.2f);
    Tween::To(lamp, &Lamp::color, White, 0.2f);
    int shown = 0;
    Tween::Value(100, 110, 0.2f, [&](int number) { shown = number; }).Ease(Ease::Linear);
    Run(0.1f);
    EXPECT_EQ(shown, 105);
    Run(0.1f);
    EXPECT_EQ(shown, 110);
    EXPECT_EQ(lamp->Fill(), 1);
    EXPECT_EQ(lamp->color, White);
    EXPECT_NEAR(lamp->intensity, 10, 1e-3f);
    Run(1.8f);
    EXPECT_NEAR(lamp->intensity, 2, 1e-3f);
}

TEST_F(TweenTest, ATweenIsDoneWhenAWaitOfTheSameLengthEnds) {
    Time::SetScale(0.3f);
    for (float seconds : {0.0f, 0.1f, 0.3f, 0.7f, 1.1f}) {
        for (bool real : {false, true}) {
            bool done = false, checked = false;
            // The coroutine uses the captures of this lambda after it is suspended, so the lambda
            // and the flags must outlive it. The loop below ensures that by running until checked
            // is set.
            auto wait = [&](float length) -> Routine {
                if (real) co_await RealSeconds(length);
                if (!real) co_await Seconds(length);
                EXPECT_TRUE(done) << length;
                checked = true;
            };
            Tween tween = Tween::MoveTo(object, One, seconds).OnComplete([&] { done = true; });
            // Pairs the tween with the wait of the same kind: both ignore the time scale or both
            // follow it.
            if (real) tween.RealTime();
            Routines::Start(wait(seconds));
            while (!checked) {
                // Between frames the tween must not be done while the wait still lasts; both have
                // to end in the same frame. A length of zero is exempt.
                EXPECT_FALSE(done && seconds > 0) << "a frame early";
                Frames(1);
            }
        }
    }
}

TEST_F(TweenTest, KillStopsWhereItIsAndCompleteJumpsToTheEnd) {
    auto start = [&](const char* id) {
        return Tween::MoveTo(object, {0, 0, 10}, 1)
            .From({0, 0, 0})
            .Ease(Ease::Linear)
            .Id(id)
            .OnStart(Note("start "))
            .OnComplete(Note("complete "))
            .OnKill(Note("kill "));
    };
    Tween tween = start("a").Delay(0.2f);
    Run(0.2f);
    EXPECT_EQ(calls, "start ") << "only after the delay";
    Run(0.5f);
    // No tween bears this id, so the one named "a" must go on unharmed.
    Tween::Kill("b");
    Tween::Pause(object);
    Run(1);
    EXPECT_TRUE(tween);
    EXPECT_FALSE(tween.IsPlaying());
    Tween::Play("a");
    Run(0.1f);
    // 0.5 s before the pause and 0.1 s after it make 0.6 of the way to 10.
    ExpectAt(object->Position(), {0, 0, 6}, "the pause does not count");
    tween.Kill();
    // A second kill does nothing, and OnKill is heard once.
    tween.Kill();
    EXPECT_EQ(calls, "start kill ");
    // Completing a tween that has not run yet still calls OnStart before OnComplete, and OnKill is
    // not called.
    start("b").Complete();
    ExpectAt(object->Position(), {0, 0, 10}, "completed");
    EXPECT_EQ(calls, "start kill start complete ");
    Tween endless = start("c").Loops(Endless);
    Run(0.3f);
    // Endless loops have no end to jump to, so the box stays at 3, where 0.3 s have brought it,
    // and the tween ends.
    Tween::Complete(Tween::All);
    EXPECT_FALSE(endless);
    ExpectAt(object->Position(), {0, 0, 3}, "an endless one just stops");
    calls.clear();
    start("d").OnStep([&] { object->Destroy(); }).Complete();
    EXPECT_EQ(calls, "start ") << "nothing is complete once its object has gone";
}

TEST_F(TweenTest, LoopsCountLegs) {
    struct Case {
        int legs;
        Loop loop;
        float after1_5, end;
    };
    // After 1.5 legs from 0 to 2, Restart is halfway through its second leg at 1, ToAndFro is
    // halfway back at 1, and GoOn has added both legs up to 3.
    for (Case test : {Case{3, Loop::Restart, 1, 2}, {2, Loop::ToAndFro, 1, 0}, {3, Loop::GoOn, 3, 6}}) {
        float value = 0;
        Tween tween = Tween::Value(0.0f, 2.0f, 1, [&](float now) { value = now; });
        tween.Ease(Ease::Linear).Loops(test.legs, test.loop);
        Run(1.5f);
        EXPECT_NEAR(value, test.after1_5, 1e-3f);
        Run(static_cast<float>(test.legs) - 1.5f);
        // Compared exactly: the last step must set the end value itself, not one with rounding
        // errors.
        EXPECT_EQ(value, test.end);
        EXPECT_FALSE(tween);
    }
}

TEST_F(TweenTest, ADestroyedTargetEndsItSilentlyAnInactiveOneDoesNot) {
    Tween::MoveTo(object, One, 0.1f).OnComplete(Note("moved "));
    object->SetActive(false);
    Run(0.1f);
    EXPECT_EQ(calls, "moved ");
    Tween gone = Tween::MoveTo(object, Zero, 1).OnComplete(Note("complete ")).OnKill(Note("kill "));
    Run(0.1f);
    object->Destroy();
    Frames(2);
    EXPECT_FALSE(gone);
    // Neither "complete " nor "kill " is heard when the target is destroyed, so code waiting for
    // either gets no signal.
    EXPECT_EQ(calls, "moved ");
}

TEST_F(TweenTest, WithoutLengthItIsDoneAtTheFirstStep) {
    Tween::MoveTo(object, Zero, PerSecond(5)).OnComplete(Note("distance "));
    // Endless loops of no length would never finish within a frame, so such a tween completes at
    // its first step.
    Tween::MoveTo(object, One, 0).Loops(Endless).OnComplete(Note("time "));
    Frames(1);
    EXPECT_EQ(calls, "distance time ");
    ExpectAt(object->Position(), One, "at the end");
}

TEST_F(TweenTest, AddedOnesSumUpAndShakesLeaveNoTrace) {
    // Fractions such as 0.1 have no exact binary form, so a shake that merely took its offsets
    // away again could leave rounding errors that the exact comparisons below would find.
    const Vec3 place(0.1f, 0.2f, 0.3f);
    object->SetPosition(place);
    object->SetEuler({10, 20, 30});
    const Quat rotation = object->Rotation();
    Vec3 strongest = Zero;
    for (Shake shake : {Shake{1, 10, 90}, Shake{12, 30, 0}, Shake{.strength = 8, .fadeOut = false}}) {
        Tween::ShakePosition(object, 0.5f, shake).OnStep([&] {
            strongest = glm::max(strongest, glm::abs(object->Position() - place));
        });
        Tween::ShakeRotation(object, 0.5f, shake);
        Run(0.5f);
        EXPECT_EQ(object->Position(), place);
        EXPECT_EQ(object->Rotation(), rotation);
        EXPECT_GT(Length(strongest), shake.strength / 4);
    }
    // The moves overlap and have different lengths. Each adds its own share, so neither overwrites
    // the other, and the shorter shake adds nothing in the end.
    Tween::MoveBy(object, {0, 1, 0}, 0.2f);
    Tween::MoveBy(object, {0, 0, 2}, 0.4f);
    Tween::ShakePosition(object, 0.3f);
    object->SetEuler(Zero);
    Tween::RotateBy(object, {0, 90, 0}, 0.2f);
    Tween::RotateBy(object, {0, 50, 0}, 0.4f);
    Run(0.4f);
    ExpectAt(object->Position(), place + Vec3(0, 1, 2), "both ways");
    ExpectAt(object->Euler(), {0, 140, 0}, "both turns");
}

TEST_F(TweenTest, ATurnIssuedAnewInEveryFrameKeepsItsSpeed) {
    auto follow = [&]() -> Routine {
        for (;;) {
            // Each new tween takes over from the one of the frame before, so it has to advance in
            // its first step or the box would never turn. 90 degrees per second for 0.5 s give 45.
            Tween::LookAt(object, {100, 0, 0}, PerSecond(90)).Ease(Ease::Linear);
            co_await NextFrame();
        }
    };
    RoutineHandle routine = Routines::Start(follow());
    Run(0.5f);
    EXPECT_NEAR(object->Euler().y, 45, 2);
    // The routine has no end of its own and refers to this test's variables, so it must stop
    // before they go.
    Routines::Stop(routine);
}

TEST_F(TweenTest, ASequenceRunsItsStepsWithoutLosingTime) {
    TweenSequence sequence = Tween::Sequence();
    // 0.11 s is no whole number of frames of 0.02 s. What is left of a frame passes to the next
    // step, so two steps take 0.22 s; rounding each one up would take 0.24.
    sequence.Then(Tween::MoveTo(object, {1, 0, 0}, 0.11f).OnComplete(Note("moved ")))
        .Wait(0.11f)
        .Then([&] {
            calls += "called ";
            // A step added by the last callback still belongs to the sequence, which therefore
            // completes only after these 0.08 s more.
            sequence.Then(Tween::MoveTo(object, {2, 0, 0}, 0.08f));
        })
        .OnComplete(Note("complete "));
    Run(0.22f);
    EXPECT_EQ(calls, "moved called ");
    EXPECT_TRUE(sequence);
    Run(0.08f);
    EXPECT_EQ(calls, "moved called complete ");
    EXPECT_EQ(object->Position().x, 2);

    sequence = Tween::Sequence();
    sequence.Then(Tween::MoveTo(object, {3, 0, 0}, 1)).Then(Note("never "));
    Run(0.5f);
    // Killing the tween of the current step ends the whole sequence without its next step or
    // OnComplete.
    Tween::Kill(object);
    Run(1);
    EXPECT_EQ(calls, "moved called complete ");
}

TEST_F(TweenTest, AFailingCallbackCostsNothingElse) {
    ExpectError("Box, a tween: on purpose");
    Tween tween = Tween::MoveTo(object, One, 0.1f);
    tween.OnStep([&] {
        // The callback runs while its tween is being stepped, so the tween must survive being
        // killed there. The exception is reported with the object's name, and the other tween
        // still completes.
        tween.Kill();   // from its own step
        throw std::runtime_error("on purpose");
    });
    Tween::ScaleTo(object, 2, 0.1f).OnComplete(Note("scaled"));
    Run(0.1f);
    EXPECT_FALSE(tween);
    EXPECT_EQ(calls, "scaled");
}

TEST(EaseTest, EveryFamilyMeetsItsEndsAndTurnsRoundAtTheMiddle) {
    // Goes through the registered members of the enum, so a newly registered ease is tested
    // without a change here.
    for (auto& [name, value] : Type::Of<Ease>().EnumMembers()) {
        Ease ease = static_cast<Ease>(value);
        EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.01f) << name;
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.01f) << name;
        if (name.starts_with("inOut")) {
            EXPECT_NEAR(Eased(ease, 0.5f), 0.5f, 1e-3f) << name;
        }
    }
    // This family overshoots its end before settling, so eased values may exceed 1.
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1.05f);
}

TEST(CurveTest, DataFilesGiveCurvesInFourForms) {
    struct Case {
        const char* text;
        Vec3 atHalf;   // before, at and after the middle
    };
    // The forms are the name of an ease, a constant and two lists of keys. "inQuad" gives 0.5 *
    // 0.5 = 0.25 at the middle, and outside its keys a curve holds its first or last value.
    const Case cases[] = {
        {"\"inQuad\"", {0, 0.25f, 1}},
        {"2.5", {2.5f, 2.5f, 2.5f}},
        {"[[0, 1], [0.5, 3], [1, 1]]", {1, 3, 1}},
        {"[[0, 0, 1], [1, 1, 1, 1]]", {0, 0.5f, 1}},
    };
    for (const Case& test : cases) {
        Curve curve;
        Reader reader;
        EXPECT_TRUE(Converter<Curve>::Read(ParseData(test.text, "test"), curve, reader));
        ExpectAt({curve.At(-1), curve.At(0.5f), curve.At(2)}, test.atHalf, test.text);
    }
}
