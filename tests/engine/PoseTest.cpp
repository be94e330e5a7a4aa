/*
 * Plays the states of a small puppet and compares its nodes with the angles and positions they
 * should have. A test starts a state, lets a frame pass so that the pose is applied, and then
 * reads the nodes by name. Others move a node by hand or turn the camera away, to see when the
 * animator may write to a node and when it must leave it alone. The last test loads the game's own
 * animators instead of the puppet.
 */
#include "tests/support/EngineTest.h"

#include "engine/animation/AnimatorController.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/runtime/DataFile.h"

namespace {

class PoseTest : public EngineTest {
public:
    Ref<SceneObject> Node(const char* name) { return puppet->object->FindBelow(name); }
    // Shows a state without a blend.
    void Show(const char* state, float time = 0) {
        // Play alone changes no node; the pose is there only after the following frame.
        puppet->Play(state, 0, time);
        Frames(1);
    }

    Ref<Animator> puppet = Instantiate<Animator>("Puppet", Vec3(5, 0, 0));
};

void ExpectNear(const Vec3& a, const Vec3& b, const char* what) {
    EXPECT_LT(Distance(a, b), 0.02f) << what << ": " << a.x << ", " << a.y << ", " << a.z;
}

}   // namespace

TEST_F(PoseTest, StatesPoseTheirNodes) {
    struct Case {
        const char* state;
        float time;
        const char* node;
        Vec3 angles;
    };
    const Case cases[] = {
        {"Nod", 0.25f, "Head", {20, 10, 0}},   // on top of how the model was built
        {"Nod", 0.75f, "Head", {40, 10, 0}},   {"FastNod", 0.25f, "Head", {20, 40, 0}},
        {"Spin", 0.25f, "Head", {0, 190, 0}},   // as far round as it says
        {"Sum", 0, "Spine", {0, 30, 15}},      {"Mirrored", 0, "Spine", {0, 340, 350}},
        {"Sway", 0.25f, "Spine", {0, 30, 10}}, {"Sway", 0.75f, "Spine", {0, 10, 10}},
    };
    for (const Case& test : cases) {
        Show(test.state, test.time);
        // The turn that leads from the expected rotation to the real one. Comparing rotations
        // avoids angles that differ in writing only, such as 340 and -20.
        Quat difference = glm::conjugate(FromEuler(test.angles)) * Node(test.node)->LocalRotation();
        // w is the cosine of half the remaining angle, so 0.9999 allows about 1.6 degrees. Its
        // sign doesn't matter, as a quaternion and its negative are the same rotation.
        EXPECT_GT(std::abs(difference.w), 0.9999f) << test.state << " at " << test.time;
    }
}

TEST_F(PoseTest, LimbsReachTheirPointHoweverTheBodyLeans) {
    Show("Reach");
    // Measured from the shoulder, so that a lean which moves the whole arm doesn't count.
    ExpectNear(Node("Sword")->Position() - Node("ArmR")->Position(), {0.3f, 0, 0.6f}, "the hand");
    ExpectNear(Node("Sword")->Forward(), Forward, "the blade");
    Show("Mirrored");
    ExpectNear(Node("HandL")->Position() - Node("ArmL")->Position(), {-0.3f, 0, 0.6f}, "the other hand");
    // One cycle in quarters: foremost, below the body, hindmost, and lifted by 0.3 on the way
    // back.
    const Vec3 steps[] = {{0, -0.8f, 0.3f}, {0, -0.8f, 0}, {0, -0.8f, -0.3f}, {0, -0.5f, 0}};
    for (int i = 0; i < 4; ++i) {
        // Without the cast the division would give 0 for all four.
        Show("Walk", static_cast<float>(i) / 4);
        ExpectNear(Node("Sword")->Position() - Node("ArmR")->Position(), steps[i], "a step");
    }
}

TEST_F(PoseTest, TheLowestSupportStandsOnTheGround) {
    Show("Squat");
    EXPECT_NEAR(Node("Toe")->Position().y, 0.25f, 1e-4f) << "lifted by what the pose says";
    EXPECT_NEAR(Node("Hips")->Position().y, 0.75f, 1e-4f);
    EXPECT_EQ(Node("Head")->LocalScale(), Vec3(2));
    Show("Still");
    // The hips are back at 1, so the lowering to 0.75 doesn't stay behind when another state is
    // shown.
    EXPECT_NEAR(Node("Hips")->Position().y, 1, 1e-4f);
}

TEST_F(PoseTest, OnlyNodesOfTheShownClipsBelongToIt) {
    Frames(1);
    Node("Head")->SetLocalEuler({0, 0, 50});   // aimed by code
    Run(0.1f);
    ExpectNear(Node("Head")->LocalEuler(), {0, 0, 50}, "no clip moves it");
    puppet->SetTrigger("Wave");
    Frames(1);
    // One frame into the blend most of the 50 must still be there; starting from the built pose
    // would show 0.
    EXPECT_GT(Node("Head")->LocalEuler().z, 40) << "the blend begins where it is";
    Run(0.5f);
    ExpectNear(Node("Head")->LocalEuler(), {40, 10, 0}, "nodded");
    puppet->SetEnabled(false);
    Node("Head")->SetLocalEuler(Zero);
    Run(0.1f);
    ExpectNear(Node("Head")->LocalEuler(), Zero, "left alone while the component is off");
    puppet->SetEnabled(true);
    puppet->SetTrigger("Rest");
    Run(0.3f);
    // The target is the built pose, not the zero set while the animator was off, nor the 50 from
    // before the nod.
    ExpectNear(Node("Head")->LocalEuler(), {0, 10, 0}, "back to how it was built");
    Node("Head")->SetLocalEuler({0, 0, 50});
    Run(0.1f);
    ExpectNear(Node("Head")->LocalEuler(), {0, 0, 50}, "free again");
}

TEST_F(PoseTest, AnUpperLayerAddsToTheLowerOne) {
    Show("Nod", 0.5f);
    puppet->Play("Tilt", 1);
    Frames(2);
    // 40 comes from the nod over the built 10, and the tilt of layer 1 adds its 15 instead of
    // replacing them.
    ExpectNear(Node("Head")->LocalEuler(), {40, 10, 15}, "both");
}

TEST_F(PoseTest, ACopyOfAPosedModelKnowsHowItWasBuilt) {
    Show("Nod", 0.75f);
    Ref<Animator> copy = Instantiate<Animator>(puppet->object);
    copy->Play("Nod", 0, 0.5f);
    Frames(1);
    // The copy is made while the head is nodded by 40. Had it taken that for the built pose, the
    // nod would come on top and give 80.
    ExpectNear(copy->object->FindBelow("Head")->LocalEuler(), {40, 10, 0}, "the copy");
}

TEST_F(PoseTest, UnseenModelsKeepTheirLogicButNotTheirPoses) {
    Node("Head")->Add<MeshRenderer>();
    // The renderer was added after the puppet came to life, so the animator has to look through
    // its nodes again to judge by it whether it is seen.
    puppet->FindNodes();
    MakeObject<Camera>("Eye")->object->SetPosition({5, 1, -5});
    Frames(2);
    Scenes::FindByName("Eye")->SetEuler({0, 180, 0});
    // Gives the animator a frame to learn that it is out of view before the next state is asked
    // for.
    Frames(1);
    Show("Nod", 0.75f);
    ExpectNear(Node("Head")->LocalEuler(), {0, 10, 0}, "as it was");
    EXPECT_TRUE(puppet->Current().Is("Nod"));
    puppet->whenUnseen = WhenUnseen::Nothing;
    Show("Still");
    // With Nothing even the change of state waits; it is made up for once the camera looks at the
    // puppet again.
    EXPECT_TRUE(puppet->Current().Is("Nod"));
    Scenes::FindByName("Eye")->SetEuler({0, 0, 0});
    Frames(2);
    EXPECT_TRUE(puppet->Current().Is("Still"));
}

// Errors in the log fail it.
TEST(AnimatorFilesTest, AllOfTheGameLoad) {
    // A test fixture can't be created without a TestBody, which is pure virtual in GoogleTest. The
    // local object keeps the engine running with the game's settings until the test ends.
    struct Game : EngineTest {
        Game() : EngineTest(GameSettings()) {}
        void TestBody() override {}
    } game;
    std::vector<std::string> files = ListAssets("animators", ".json");
    // Those that only add to another file are loaded with it.
    for (const std::string& file : ListAssets("animators", ".json")) {
        Value data = LoadData(file);
        for (const Value& addition : data["with"].AsList()) {
            std::erase(files, "animators/" + addition.AsText() + ".json");
        }
    }
    for (const std::string& file : files) {
        std::string name = file.substr(file.find('/') + 1);
        // "animators/Guard.json" becomes "Guard.json" and then, without its last 5 characters,
        // "Guard".
        EXPECT_TRUE(AnimatorController::Find(name.substr(0, name.size() - 5))) << file;
    }
}
