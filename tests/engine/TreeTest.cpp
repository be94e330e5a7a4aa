/*
 * Runs behaviour trees from data files on a Fighter and compares the calls they make, in order,
 * with an expected list. The Fighter's operations and the tasks KeepGuard and Remember append to
 * the shared list called, which the fixture clears before each test. Begin attaches a tree to a
 * new Fighter, and the frames run afterwards carry it forward. Hits are simulated by flags that
 * the Fighter consumes once, either in its own update or inside a step of the tree.
 */
#include "tests/support/EngineTest.h"

#include "engine/runtime/DataFile.h"
#include "engine/trees/BehaviourTree.h"
#include "engine/trees/TreePlan.h"
#include "engine/trees/TreeTask.h"

#include <algorithm>

namespace {

std::vector<std::string> called;
using Calls = std::vector<std::string>;

class Fighter : public Component {
public:
    int ammo = 1;
    bool isHitInUpdate = false;
    bool isHitWhileParrying = false;

    void Slash() { called.push_back("slash"); }
    void Say(const std::string& text) { called.push_back(text); }
    bool HasAmmo(int count) { return ammo >= count; }
    int Ammo() { return ammo; }
    Ref<SceneObject> Seek(Ref<SceneObject> place) { return place; }
    Routine Dash(float seconds) {
        called.push_back("dash");
        co_await Seconds(seconds);
        called.push_back("dashed");
    }
    // Writing false before true makes the variable change even if it was still true from an
    // earlier hit.
    void BecomeStiff() {
        object->Get<BehaviourTree>()->SetVariable("IsStiff", false);
        object->Get<BehaviourTree>()->SetVariable("IsStiff", true);
    }
    // Called as a step of the tree, so the variable is written while the tree itself is running;
    // OnUpdate writes it from outside the tree.
    void Parry() {
        if (std::exchange(isHitWhileParrying, false)) BecomeStiff();
    }
    void OnUpdate() override {
        if (std::exchange(isHitInUpdate, false)) BecomeStiff();
    }
};
REGISTER_COMPONENT(Fighter) {
    Operation("Slash", &Fighter::Slash);
    Operation("Say", &Fighter::Say);
    Operation("HasAmmo", &Fighter::HasAmmo);
    Property("Ammo", &Fighter::Ammo);
    Operation("Seek", &Fighter::Seek);
    Operation("Dash", &Fighter::Dash);
    Operation("Parry", &Fighter::Parry);
}

// Runs until somebody ends it.
class KeepGuard : public TreeTask {
public:
    void OnWake() override { called.push_back("wake"); }
    void OnStart() override { called.push_back("start"); }
    // It never succeeds or fails by itself, so an "end" in the list means that something
    // interrupted it.
    TreeStatus OnUpdate() override { return Running; }
    void OnLateUpdate() override { ++lateUpdates; }
    void OnEnd() override { called.push_back("end"); }
    void OnTreeFinished() override { called.push_back("tree finished"); }
    void OnReset() override { called.push_back("reset"); }

    // Static because the tests hold no reference to the task inside the tree. It outlives a test,
    // so whoever compares it sets it to zero first.
    static inline int lateUpdates = 0;
};
REGISTER_RECORD(KeepGuard) {}

class Remember : public TreeTask {
public:
    Ref<SceneObject> what;
    int times = 0;

    TreeStatus OnUpdate() override {
        called.push_back(what->Name() + std::to_string(times));
        return Success;
    }
};
REGISTER_RECORD(Remember) {
    Field("what", &Remember::what);
    Field("times", &Remember::times);
}

class TreeTest : public EngineTest {
public:
    TreeTest() { called.clear(); }

    Ref<BehaviourTree> Begin(const std::string& file) {
        fighter = MakeObject<Fighter>("Fighter");
        Ref<BehaviourTree> tree = fighter->object->Add<BehaviourTree>();
        tree->SetTree(file);
        return tree;
    }
    static long Count(const std::string& call) { return std::count(called.begin(), called.end(), call); }

    Ref<Fighter> fighter;
};

}   // namespace

TEST_F(TreeTest, AVariableCutsInTheFrameInWhichItIsWritten) {
    Begin("Duel");
    KeepGuard::lateUpdates = 0;
    Frames(3);
    EXPECT_EQ(called, (Calls{"wake", "slash", "start"}));
    EXPECT_EQ(KeepGuard::lateUpdates, 3);
    called.clear();
    fighter->isHitInUpdate = true;
    Frames(1);
    // The flag is read in the Fighter's update, and the running task ends and the reaction begins
    // within that same frame.
    EXPECT_EQ(called, (Calls{"end", "ouch"}));
    Run(0.1f);
    EXPECT_EQ(called, (Calls{"end", "ouch", "tree finished"})) << "the tree has cleared the variable itself";
    Frames(1);
    // The list was cleared after the first slash, so this one belongs to a second round of the
    // tree.
    EXPECT_EQ(Count("slash"), 1);
}

TEST_F(TreeTest, AStepThatIsHitIsNotFollowedByTheNextOne) {
    Begin("Duel");
    fighter->isHitWhileParrying = true;
    Frames(1);
    // KeepGuard wakes with the tree but never starts, and no "slash" follows the parry: the
    // reaction takes the place of the next step.
    EXPECT_EQ(called, (Calls{"wake", "ouch"}));
}

TEST_F(TreeTest, APauseKeepsThePlaceAndAStopBeginsAgain) {
    Ref<BehaviourTree> tree = Begin("Patience");
    Run(0.1f);
    tree->Pause();
    Run(1);
    // Enabling the tree continues it after a pause. The second spent paused does not count: 0.1 s
    // before and 0.1 s after it are not yet enough for "end", one more frame is.
    tree->SetEnabled(true);
    Run(0.1f);
    EXPECT_EQ(called, (Calls{"begin"}));
    Frames(1);
    EXPECT_EQ(called, (Calls{"begin", "end"}));

    Run(0.1f);
    tree->Pause();
    // Stop drops the place that the pause kept. Otherwise the 0.1 s before and the 0.2 s after
    // would add up to more than the wait, and an "end" would show.
    tree->Stop();
    tree->SetEnabled(true);
    Run(0.2f);
    EXPECT_EQ(called, (Calls{"begin", "end", "begin", "begin"}));
}

TEST_F(TreeTest, ATreeThatIsSwitchedOffEndsAndResetsItsTasks) {
    Ref<BehaviourTree> tree = Begin("Duel");
    Frames(1);
    called.clear();
    tree->Pause();
    EXPECT_TRUE(called.empty());
    tree->SetEnabled(true);
    fighter->object->Destroy();
    Frames(1);
    // Destroying the object ends the running task and resets it, but "tree finished" is missing
    // because the tree did not come to its own end.
    EXPECT_EQ(called, (Calls{"end", "reset"}));
}

TEST_F(TreeTest, LimitsAndCooldownsRunOnScaledTime) {
    Begin("Moves");
    Time::SetScale(0.5f);
    // At half speed 1 s of Run is 0.5 s of scaled time, so the limit is just being reached.
    Run(1);
    EXPECT_EQ(Count("end"), 0);
    Frames(2);   // the limit of 0.5 s is over, the wait begins in the same frame
    EXPECT_EQ(Count("end"), 1);
    EXPECT_EQ(Count("slash"), 1);
    Run(1.9f);
    EXPECT_EQ(Count("jump"), 1);
    Run(0.3f);
    EXPECT_EQ(Count("jump"), 2);
}

TEST_F(TreeTest, AChoiceFollowsTheWeightsOfThoseThatCanBegin) {
    Begin("Dice");
    Frames(1000);
    // One choice is made per frame, 1000 in all. A share of three quarters gives 750 with a
    // standard deviation of about 14, so a tolerance of 60 leaves random failures very unlikely.
    EXPECT_NEAR(static_cast<double>(Count("often")), 750, 60);
    EXPECT_EQ(Count("often") + Count("rarely"), 1000);
}

TEST_F(TreeTest, WhatStandsBesideAStepChangesItsCourse) {
    Begin("Course");
    Run(0.5f);
    EXPECT_EQ(called,
              (Calls{"twice", "twice", "both", "at once", "beside", "beside", "beside", "1", "2", "end"}))
        << "the third round is cut short where it breaks its condition";
}

TEST_F(TreeTest, CallsAnswerConditionsAndFillVariablesAndFields) {
    Ref<BehaviourTree> tree = Begin("Answers");
    tree->SetVariable("place", fighter->object);
    tree->SetVariable("undeclared", 1);
    // Setting a variable that the tree does not declare doesn't create it.
    EXPECT_FALSE(tree->HasVariable("undeclared"));
    Frames(1);
    EXPECT_EQ(called, (Calls{"dash"}));
    EXPECT_EQ(BehaviourTrees::Global("IsHardMode").AsBool(), true);
    Run(0.12f);
    // "Fighter2" comes from Remember: the name of the object in its field what, followed by times,
    // which is 2.
    EXPECT_EQ(called, (Calls{"dash", "dashed", "2", "Fighter2"}));
    fighter->ammo = 2;
    // Stopping and enabling starts the tree from the top, so that its conditions see the new ammo.
    tree->Stop();
    tree->SetEnabled(true);
    Frames(1);
    EXPECT_EQ(called.back(), "armed");
}

TEST_F(TreeTest, ARoutineThatIsCutShortStops) {
    Ref<BehaviourTree> tree = Begin("Answers");
    tree->firstValues.Set("place", "Fighter");
    Frames(1);
    tree->Stop();
    // Longer than the 0.12 s after which the same tree reports "dashed" in the test above, so a
    // routine still alive would show.
    Run(0.2f);
    EXPECT_EQ(called, (Calls{"dash"}));
}

TEST_F(TreeTest, TurnsAtTheGivenSpeedTheShortWay) {
    Ref<BehaviourTree> tree = Begin("Turning");
    Ref<SceneObject> target = SceneObject::New("Target");
    target->SetPosition({-3, 5, 0});
    tree->SetVariable("target", target);
    Run(0.5f);
    // The target lies at -90 degrees, which is 270. Half of the way there is -45, read as 315; the
    // long way round would pass 135.
    EXPECT_NEAR(fighter->object->Euler().y, 315, 0.1f);
    EXPECT_TRUE(called.empty());
    Run(0.5f);
    EXPECT_EQ(called, (Calls{"facing"}));
}

TEST_F(TreeTest, MistakesAreNamedWithTheirPlaceAndTheRestWorks) {
    ExpectError("Mistakes.json:4: \"Slsh\": there is no variable, task, field or operation 'Slsh'");
    ExpectError("Mistakes.json:5: \"IsStif\"");
    ExpectError("Mistakes.json:6: there is no step, task or option 'wiat' here");
    ExpectError("Mistakes.json:6: expected a step");
    ExpectError("Mistakes.json:7: there is no step, task or option 'when' here");
    ExpectError("Mistakes.json:8: expected seconds or [from, to]");
    ExpectError("Mistakes.json:9: \"count = 3\": there is no variable 'count'");
    ExpectError("Mistakes.json:10: \"IsStiff = (true\": expected )");
    ExpectError("Mistakes.json:11: a second step");
    ExpectError("Mistakes.json:12: Remember has no field 'wat'");
    ExpectError("Mistakes.json:12: expected a number, found \"many\"");
    ExpectError("Fighter: BehaviourTree, Remember: ");   // it remembers nobody
    // The expected errors are announced first, since both reading the file and running the tree
    // report them. The one from Remember needs a frame, because it arises in its OnUpdate.
    Begin("Mistakes");
    Frames(1);
}

TEST_F(TreeTest, EveryTreeOfTheGameCanBeRead) {
    SetAssetFolder("assets");
    for (const std::string& file : ListAssets("trees", ".json")) {
        // Plans are named without their extension, so "Duel.json" is asked for as "Duel".
        Shared<TreePlan> plan(file.substr(0, file.rfind('.')));
        EXPECT_TRUE(plan->root) << file;
    }
}
