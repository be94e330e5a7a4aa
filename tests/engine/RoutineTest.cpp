/*
 * Checks when routines, timers and named calls run, and what ends them. The routines of a small
 * component, and some made on the spot, write into one shared list; a test lets a number of frames
 * pass and compares the list or asks a handle whether its routine still lives. The list outlives
 * each test, so the fixture empties it. The expected counts rest on frames of 0.02 s.
 */
#include "tests/support/EngineTest.h"

#include "engine/Time.h"
#include "engine/UnpausedTime.h"
#include "engine/runtime/EndOfFrame.h"

namespace {

std::vector<std::string> calls;

class Worker : public Component {
public:
    Routine Steps() {
        calls.push_back("begin");
        co_await NextFrame();
        calls.push_back("next frame");
        co_await Seconds(0.1);
        calls.push_back("after 0.1");
        // Awaits another coroutine, whose own wait of a frame delays this one as well.
        int sum = co_await Add(20, 22);
        calls.push_back(std::to_string(sum));
    }
    Task<int> Add(int a, int b) {
        co_await NextFrame();
        co_return a + b;
    }
    Routine Fail() {
        co_await NextFrame();
        throw std::runtime_error("on purpose");
    }
    Routine StopMyself() {
        co_await NextFrame();
        // Only marks the routine as stopped: the code runs on to its next co_await and is not
        // resumed from there.
        StopRoutine("StopMyself");
        calls.push_back("on to the next wait");
        co_await NextFrame();
        calls.push_back("never");
    }
    // The condition is taken by value, so the coroutine keeps its own copy. A reference to the
    // caller's temporary would be dead by the first check.
    Routine WaitFor(std::function<bool()> condition) {
        co_await Until(condition);
        calls.push_back("goes on");
    }
    // Only a reference is kept, so the caller's list must live until the routine has ended.
    Routine NoteFrames(std::vector<long>& frames) {
        frames.push_back(Time::Frame());
        co_await NextFrame();
        frames.push_back(Time::Frame());
        co_await Until([] { return true; });
        frames.push_back(Time::Frame());
    }
    Routine Forever() {
        while (true) co_await NextFrame();
    }
    void Tick() { calls.push_back("tick"); }
};
// Call, CallLater and StopRoutine look operations up by these names.
REGISTER_COMPONENT(Worker) {
    Operation("Forever", &Worker::Forever);
    Operation("StopMyself", &Worker::StopMyself);
    Operation("Tick", &Worker::Tick);
}

class RoutineTest : public EngineTest {
public:
    RoutineTest() { calls.clear(); }
    Ref<Worker> worker = MakeObject<Worker>("Worker");
};

using Calls = std::vector<std::string>;

}   // namespace

TEST_F(RoutineTest, RunsToItsFirstWaitAndGoesOnWhenTheWaitIsOver) {
    RoutineHandle routine = worker->StartRoutine(worker->Steps());
    EXPECT_EQ(calls, (Calls{"begin"}));
    Frames(1);
    EXPECT_EQ(calls.back(), "next frame");
    Frames(4);
    EXPECT_EQ(calls.back(), "next frame");
    // 0.1 s are five frames; four of them have passed above.
    Frames(1);
    EXPECT_EQ(calls.back(), "after 0.1");
    EXPECT_TRUE(routine);
    Frames(1);
    EXPECT_EQ(calls.back(), "42");
    EXPECT_FALSE(routine);
}

TEST_F(RoutineTest, OneThatBeginsWithinAFrameGoesOnInTheNext) {
    std::vector<long> frames;
    Timers::After(0, [&] { worker->StartRoutine(worker->NoteFrames(frames)); });
    Frames(5);
    ASSERT_EQ(frames.size(), 3u);
    EXPECT_EQ(frames[1], frames[0] + 1);
    // A condition that is already true still costs a frame.
    EXPECT_EQ(frames[2], frames[0] + 2);
}

TEST_F(RoutineTest, AnErrorEndsOnlyItsRoutine) {
    RoutineHandle failing = worker->StartRoutine(worker->Fail());
    RoutineHandle other = worker->StartRoutine(worker->Forever());
    // Must be announced before the frames in which the routine throws, as an unexpected error
    // fails the test.
    ExpectError("on purpose");
    Frames(2);
    EXPECT_FALSE(failing);
    EXPECT_TRUE(other);
}

TEST_F(RoutineTest, AConditionMayFailOrStopItsOwnRoutine) {
    RoutineHandle failing =
        worker->StartRoutine(worker->WaitFor([]() -> bool { throw std::runtime_error("on purpose"); }));
    RoutineHandle sleeping = worker->StartRoutine(worker->WaitFor([&] {
        // Ends the routine from within its own check. The condition then returns true, yet the
        // routine must not go on, so the list stays empty.
        worker->object->SetActive(false);
        return true;
    }));
    ExpectError("on purpose");
    Frames(2);
    EXPECT_FALSE(failing);
    EXPECT_FALSE(sleeping);
    EXPECT_EQ(calls, Calls());
}

TEST_F(RoutineTest, StopsByNameAndFromInside) {
    worker->Call("Forever");
    worker->Call("Forever");
    RoutineHandle unnamed = worker->StartRoutine(worker->Forever());
    worker->StopRoutine("Forever");
    // Stopping by name reaches the two begun through Call, but not one begun from a routine
    // object, which carries no name.
    EXPECT_TRUE(unnamed);
    worker->Call("StopMyself");
    Frames(3);
    EXPECT_EQ(calls, (Calls{"on to the next wait"}));
}

TEST_F(RoutineTest, EndsWithItsObjectButNotWithItsComponent) {
    RoutineHandle routine = worker->StartRoutine(worker->Forever());
    worker->SetEnabled(false);
    Frames(1);
    EXPECT_TRUE(routine);
    worker->object->SetActive(false);
    // Ended at once, without a frame in between.
    EXPECT_FALSE(routine);
}

TEST_F(RoutineTest, WaitsForRealTimeWhileTheGameIsPaused) {
    // The flag is a parameter and not a capture: a coroutine copies its parameters, while captures
    // stay in the lambda and die with it.
    auto wait = [](bool real) -> Routine {
        if (real) {
            co_await RealSeconds(0.1);
        } else {
            co_await Seconds(0.1);
        }
    };
    RoutineHandle real = Routines::Start(wait(true));
    RoutineHandle scaled = Routines::Start(wait(false));
    Time::SetPaused(true);
    Run(0.2f);
    EXPECT_FALSE(real);
    EXPECT_TRUE(scaled);
    // Started without a component, so no object's end would stop it, and in the pause its wait
    // never runs out.
    Routines::Stop(scaled);
}

TEST_F(RoutineTest, UnpausedTimeIgnoresTheScaleButNotAPause) {
    bool hasRung = false;
    auto wait = []() -> Routine { co_await UnpausedSeconds(0.3); };
    RoutineHandle routine = Routines::Start(wait());
    Timers::AfterUnpaused(0.3, [&] { hasRung = true; });
    Time::SetScale(0.1f);
    Run(0.2f);
    Time::SetPaused(true);
    Run(1);
    // Only the first 0.2 s count so far. Real time would be at 1.2 s and long over, scaled time
    // only at 0.02 s.
    EXPECT_TRUE(routine && !hasRung);
    Time::SetPaused(false);
    // Brings the count to 0.32 s, just over the 0.3 s asked for.
    Run(0.12f);
    EXPECT_TRUE(!routine && hasRung);
}

TEST_F(RoutineTest, TheFramesEndComesAfterEverythingElseInOneQueue) {
    auto routine = []() -> Routine {
        co_await EndOfFrame();
        calls.push_back("second");
    };
    EndOfFrameQueue::Add([] {
        calls.push_back("first");
        // Added while the queue is being worked off, so it has to wait for the end of the next
        // frame; otherwise it would appear in the first comparison.
        EndOfFrameQueue::Add([] { calls.push_back("next frame"); });
    });
    Routines::Start(routine());
    Frames(1);
    EXPECT_EQ(calls, (Calls{"first", "second"}));
    Frames(1);
    EXPECT_EQ(calls.back(), "next frame");
}

TEST_F(RoutineTest, BackgroundWorkEndsAtAFixedFrame) {
    auto routine = []() -> Routine {
        auto work = [] { return std::string("done"); };
        calls.push_back(co_await InBackground(work));
    };
    Routines::Start(routine());
    // One frame must be enough however long the thread takes, so that a game runs the same way
    // each time.
    Frames(1);
    EXPECT_EQ(calls, (Calls{"done"}));
}

TEST_F(RoutineTest, RepeatingCallsCatchUpAndEndWithTheirTarget) {
    int ticks = 0;
    Timer timer = Timers::Every(
        0.005, [&] { ++ticks; }, 0.005, Ref<Referable>(worker));
    Frames(1);
    // 0.02 s hold four intervals of 0.005 s, and all four are made up for within the one frame.
    EXPECT_EQ(ticks, 4);
    worker->object->Destroy();
    Frames(1);
    EXPECT_EQ(ticks, 4);
    EXPECT_FALSE(timer);

    Ref<Worker> other = MakeObject<Worker>();
    auto tickOnce = [&] {
        ++ticks;
        other->object->Destroy();
    };
    Timers::Every(0.005, tickOnce, 0.005, Ref<Referable>(other));
    Frames(1);
    // The first call destroys its own target, which drops the other three due in this frame: 4 + 1
    // = 5.
    EXPECT_EQ(ticks, 5);
}

TEST_F(RoutineTest, ACallPlannedByACallComesInTheNextFrame) {
    int ticks = 0;
    std::function<void()> again = [&] {
        // The limit makes a mistake show as a count of 100 instead of a loop without end.
        if (++ticks < 100) Timers::After(0, again);
    };
    Timers::After(0, again);
    Frames(3);
    EXPECT_EQ(ticks, 3);
}

TEST_F(RoutineTest, RepeatedNamedCallsRestWhileTheObjectIsOff) {
    worker->CallLater("Tick", 0.1f, 0.1f);
    Run(0.06f);
    worker->object->SetActive(false);
    Run(0.3f);
    worker->object->SetActive(true);
    // 0.06 s before the break and 0.02 s after it make 0.08 s, still short of 0.1 s. The 0.3 s
    // while the object was off don't count; the next 0.04 s bring the call.
    Run(0.02f);
    EXPECT_EQ(calls, Calls{});
    Run(0.04f);
    EXPECT_EQ(calls, Calls{"tick"});
}

TEST_F(RoutineTest, NamedCallsSurviveDeactivationAndAreCancelledTogether) {
    worker->CallLater("Tick", 0.1f);
    worker->CallLater("Tick", 0.3f);
    worker->object->SetActive(false);
    Run(0.2f);
    // A single call, unlike a repeating one, comes even though the object is off.
    EXPECT_EQ(calls, (Calls{"tick"}));
    worker->CancelCalls("Tick");
    Run(0.2f);
    EXPECT_EQ(calls, (Calls{"tick"}));
}
