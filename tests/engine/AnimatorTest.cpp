#include "engine/animation/Animator.h"

#include "tests/support/EngineTest.h"

namespace {

std::vector<std::string> diary;

// Writes down what happens to its state.
class StateDiary : public StateBehaviour {
public:
    std::string sign = "+";
    void OnEnter(const StateInfo& state) override { diary.push_back(sign + std::string(state.Name())); }
    void OnExit(const StateInfo& state) override { diary.push_back("-" + std::string(state.Name())); }
};
REGISTER_RECORD(StateDiary) { Field("sign", &StateDiary::sign); }

// Open between two points of its state's time.
class Window : public StateBehaviour {
public:
    float from = 0, to = 1;
    void OnUpdate(const StateInfo& state) override {
        if (state.time >= from && !std::exchange(opened, true)) diary.push_back("open");
        if (state.time >= to && !std::exchange(closed, true)) diary.push_back("shut");
    }

private:
    bool opened = false, closed = false;
};
REGISTER_RECORD(Window) {
    Field("from", &Window::from);
    Field("to", &Window::to);
}

class DoorNoises : public Component {
public:
    void Creak() { diary.push_back("creak"); }
    void Knock() { diary.push_back("knock"); }
};
REGISTER_COMPONENT(DoorNoises) {
    Operation("Creak", &DoorNoises::Creak);
    Operation("Knock", &DoorNoises::Knock);
}

using Lines = std::vector<std::string>;

class AnimatorTest : public EngineTest {
public:
    AnimatorTest() {
        diary.clear();
        door->SetController("Door");
        door->object->Add<DoorNoises>();
    }
    Lines Read() { return std::exchange(diary, {}); }

    Ref<Animator> door = MakeObject<Animator>("Door");
};

}   // namespace

TEST_F(AnimatorTest, ParametersAreHarmlessBeforeItWakes) {
    Ref<SceneObject> asleep = SceneObject::New("Asleep");
    asleep->SetActive(false);
    Ref<Animator> animator = asleep->Add<Animator>();
    animator->SetController("Door");
    EXPECT_FALSE(animator->Find<StateDiary>("Nowhere"));   // reads the file
    EXPECT_EQ(animator->Float("Force"), 0);
}

TEST_F(AnimatorTest, ABlendEntersTheNewStateFirstAndLeavesTheOldOneAtItsEnd) {
    std::string events;
    door->StateEntered.Add([&](const std::string& name) { events += name + ", "; });
    door->StateLeft.Add([&](const std::string& name) { events += name; });
    Frames(1);
    EXPECT_EQ(Read(), (Lines{"+Closed"}));
    door->SetBool("Locked", true);
    door->SetTrigger("Open");
    Frames(2);
    EXPECT_TRUE(door->Bool("Open")) << "a trigger stays set until it is used";
    door->SetBool("Locked", false);
    Frames(1);
    EXPECT_FALSE(door->Bool("Open"));
    EXPECT_TRUE(door->Current().Is("Closed"));
    EXPECT_EQ(door->Next().hash, HashOf("Opening"));
    EXPECT_EQ(Read(), (Lines{"+Opening"}));
    Run(0.1f);
    EXPECT_TRUE(door->Current().Is("Base.Opening"));
    EXPECT_FALSE(door->IsInTransition());
    Run(0.2f);   // its 0.3 s count from the beginning of the blend
    EXPECT_TRUE(door->Current().Is("Ajar"));
    EXPECT_EQ(Read(), (Lines{"-Closed", "-Opening", "+Ajar"})) << "without a blend the old one is left first";
    EXPECT_EQ(events, "opens, is open");
}

TEST_F(AnimatorTest, PlayTakesEffectOnceAndTheLastCallWins) {
    Frames(1);
    Read();
    door->Play("Ajar");
    door->Play("Shaken", 0, 0.5f);
    Frames(1);
    EXPECT_EQ(Read(), (Lines{"-Closed", "+Shaken"}));
    EXPECT_NEAR(door->Current().time, 0.5f, 1e-4f);
    door->SetTrigger("Shake");   // from any state, also from itself
    Frames(1);
    EXPECT_EQ(Read(), (Lines{"-Shaken", "+Shaken"}));
    door->CrossFade("Ajar", 0.1f);
    Frames(2);
    door->CrossFade("Closed", 0.1f);
    Frames(1);
    EXPECT_EQ(Read(), (Lines{"+Ajar", "-Shaken", "+Closed"})) << "a blend cut short";
    door->Play("Rings", 1);
    Frames(1);
    EXPECT_TRUE(door->Current(1).Is("Rings"));
    door->Play("Gone");   // one line in the log
    Frames(1);
    EXPECT_TRUE(door->Current(0).Is("Ajar"));
}

TEST_F(AnimatorTest, ParametersHaveKindsAndUnknownOnesAreHarmless) {
    struct Case {
        const char* name;
        ParameterKind kind;
        bool isThere;
    };
    for (Case test : {Case{"Open", ParameterKind::Trigger, true},
                      {"Locked", ParameterKind::Bool, true},
                      {"Stage", ParameterKind::Int, true},
                      {"Force", ParameterKind::Float, true},
                      {"Force", ParameterKind::Int, false},
                      {"Colour", ParameterKind::Float, false}}) {
        EXPECT_EQ(door->HasParameter(test.name, test.kind), test.isThere) << test.name;
    }
    door->SetFloat("Colour", 5);
    EXPECT_EQ(door->Float("Colour"), 0);
    EXPECT_EQ(door->Int("Force"), 2);
    for (int i = 0; i < 5; ++i) door->SetFloat("Force", 3, 0.1f, 0.02f);
    EXPECT_NEAR(door->Float("Force"), 3 - std::exp(-1.0f), 1e-4f);
    door->SetFloat("Force", 3);
    door->SetInt("Stage", 2);
    Frames(2);
    EXPECT_TRUE(door->Next().Is("Hall"));
    door->SetEnabled(false);
    EXPECT_FALSE(door->HasParameter("Open", ParameterKind::Trigger));
}

TEST_F(AnimatorTest, KeyEventsComeOnceAPassInOrderHoweverLongTheFrame) {
    Frames(1);
    Read();
    door->speed = 20;   // 0.4 s a frame
    const Lines frames[] = {{"open", "shut", "creak"}, {"creak", "knock"}, {"creak"}, {"creak", "knock"}};
    for (const Lines& expected : frames) {
        Frames(1);
        EXPECT_EQ(Read(), expected) << door->Current().time;
    }
    EXPECT_NEAR(door->Current().time, 1.6f, 1e-3f) << "grows on while it loops";
    EXPECT_TRUE(door->Current().HasTag("Still"));
    door->speed = 0;
    Run(1);
    EXPECT_EQ(Read(), Lines{});
    door->Play("Closed", 0, 0.5f);
    door->speed = 5;
    Frames(2);
    EXPECT_EQ(Read(), (Lines{"-Closed", "+Closed", "creak", "knock"})) << "without the one at 0.2";
}

TEST_F(AnimatorTest, AParameterCanSetThePaceOfAState) {
    door->Play("Hall");
    Frames(1);
    door->SetFloat("Force", 3);
    Run(0.2f);
    EXPECT_NEAR(door->Current().time, 0.6f, 1e-3f);
}

TEST_F(AnimatorTest, AConditionFromAnyStateThatGoesOnDoesNotStartItsStateAgain) {
    Frames(1);
    Read();
    door->SetBool("Jammed", true);
    Run(0.2f);
    EXPECT_EQ(Read(), (Lines{"-Closed", "+Jammed"}));
    EXPECT_NEAR(door->Current().time, 0.18f, 1e-3f);
}

TEST_F(AnimatorTest, WhatAFrameRunsBeyondAnEndBelongsToTheNextState) {
    door->speed = 8;   // 0.16 s a frame
    door->Play("Opening");
    Frames(3);
    EXPECT_TRUE(door->Current().Is("Ajar"));
    EXPECT_NEAR(door->Current().time * door->Current().length, 0.02f, 1e-3f);
}

TEST_F(AnimatorTest, EachAnimatorHasItsOwnBehaviours) {
    Ref<Animator> other = MakeObject<Animator>("Other");
    other->SetController("Door");
    other->Find<StateDiary>("Opening")->sign = "!";
    for (const Ref<Animator>& animator : {door, other}) animator->Play("Opening");
    Frames(1);
    EXPECT_EQ(Read(), (Lines{"+Opening", "!Opening"}));
    EXPECT_FALSE(door->Find<Window>("Opening"));
}

TEST_F(AnimatorTest, TheObjectStartsAnewTheComponentGoesOn) {
    Frames(1);
    door->SetTrigger("Open");
    door->SetInt("Stage", 1);
    Run(0.2f);
    Read();
    door->SetEnabled(false);
    Run(1);
    door->SetEnabled(true);
    EXPECT_TRUE(door->Current().Is("Opening"));
    EXPECT_EQ(door->Int("Stage"), 1);
    door->object->SetActive(false);
    EXPECT_EQ(Read(), (Lines{"-Opening"}));
    EXPECT_FALSE(door->Current());
    door->SetInt("Stage", 5);
    door->object->SetActive(true);
    door->SetTrigger("Open");
    EXPECT_EQ(door->Int("Stage"), 0);
    Frames(2);
    EXPECT_TRUE(door->Next().Is("Opening")) << "a trigger set while it came alive counts";
}

TEST_F(AnimatorTest, MistakesInFilesAreNamedWithTheirPlace) {
    for (const char* mistake :
         {"2: 'volume' means nothing", "3: expected \"nodes\"", "4: expected [x, y, z]",
          "6: there is no pose 'B'", "6: 'sped' means nothing", "6: there is no state behaviour 'Nonsense'",
          "7: there is no state 'Two'", "7: expected a condition", "8: expected one of linear",
          "8: expected a number, found \"soon\"", "9: expected seconds", "10: expected a condition"}) {
        ExpectError(std::string("Mistakes.json:") + mistake);
    }
    MakeObject<Animator>("Broken")->SetController("Mistakes");
}
