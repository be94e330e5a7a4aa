/*
 * Plays a timeline and checks the order of its signals through one text, film, to which the clips
 * and the Writer append. Reading the text also empties it, so each comparison covers what happened
 * since the last one. The lamp starts inactive and serves both as the thing switched and as the
 * receiver of the closing "over".
 */
#include "engine/timelines/Timeline.h"

#include "tests/support/EngineTest.h"

namespace {

std::string film;

class FilmNote : public TimelineClip {
public:
    std::string name;
    Ref<SceneObject> target;
    float part = 0;
    void OnStart() override { film += target ? "resolved " : ""; }
    void OnBegin() override { film += name + "+ "; }
    void OnFrame(float now) override { part = now; }
    void OnPause() override { film += name + "| "; }
    // The mark tells how a clip ended: "-" after its last frame reached part 1, "!" when it was
    // cut short.
    void OnEnd() override { film += name + (part == 1 ? "- " : "! "); }
};
REGISTER_RECORD(FilmNote) {
    Field("name", &FilmNote::name);
    Field("target", &FilmNote::target);
}

class Writer : public Component {
public:
    void Write(std::string text) { film += text + " "; }
};
REGISTER_COMPONENT(Writer) { Operation("Write", &Writer::Write); }

class TimelineTest : public EngineTest {
public:
    TimelineTest() {
        lamp->Add<Writer>();
        lamp->SetActive(false);
        timeline->file = "Show";
        timeline->onEnd = {{lamp, "Write", {"over"}}};
        Frames(1);
    }
    std::string Read() { return std::exchange(film, {}); }

    Ref<SceneObject> lamp = SceneObject::New("Lamp");
    Ref<Timeline> timeline = MakeObject<Timeline>("Show");
};

}   // namespace

TEST_F(TimelineTest, ClipsBeginAndEndByTheClock) {
    EXPECT_EQ(timeline->Duration(), 2);
    timeline->Play();
    Run(0.48f);
    EXPECT_EQ(Read(), "resolved a+ ");
    EXPECT_FALSE(lamp->IsActive());
    Run(0.2f);
    EXPECT_EQ(Read(), "a- b+ called ");
    EXPECT_TRUE(lamp->IsActive());
    timeline->Pause();
    Run(1);
    timeline->Resume();
    // Resuming calls OnBegin again, but not OnStart, so a clip's OnBegin must bear being repeated.
    EXPECT_EQ(Read(), "b| b+ ");
    Run(1.3f);
    EXPECT_EQ(Read(), "b- c+ c- ");
    EXPECT_FALSE(lamp->IsActive());
    // The clock stood at 0.48 + 0.2 + 1.3 = 1.98 s, just short of the end at 2.
    Run(0.1f);
    EXPECT_EQ(Read(), "over ");
    EXPECT_FALSE(timeline->IsPlaying());
}

TEST_F(TimelineTest, AJumpToTheEndEndsWhatRunsAndGivesTheSignal) {
    int signals = 0;
    timeline->Ended.Add([&] { ++signals; });
    timeline->Play();
    Run(0.7f);
    Read();
    timeline->JumpToEnd();
    EXPECT_EQ(timeline->Now(), 2);
    Frames(2);
    EXPECT_EQ(Read(), "b! over ") << "c is left out";
    EXPECT_EQ(signals, 1);
    EXPECT_FALSE(lamp->IsActive());
}
