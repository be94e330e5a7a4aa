/*
 * Follows objects and components from creation to their end by writing down the hooks that run.
 * Diaries append to one shared list, which the fixture empties before each test, and the tests
 * compare it with the expected order. Creating and enabling happen at once on active objects,
 * while start, update and the final destruction need a frame, so where Frames stands in a test
 * matters. The last tests check the tree, poses and pooled objects in the same way.
 */
#include "tests/support/EngineTest.h"

#include "engine/Pool.h"

namespace {

std::vector<std::string> calls;

// Writes down every hook that reaches it.
class Diary : public Component {
public:
    // Reaches the name through the object, so it works on a destroyed one until that is freed and
    // throws afterwards.
    void Note(const char* what) { calls.push_back(object->Name() + "." + what); }
    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override {
        Note("start");
        if (startsOff) SetEnabled(false);
    }
    void OnUpdate() override {
        // Noted before anything else, so the list also shows an update that then fails.
        Note("update");
        if (destroyInUpdate) destroyInUpdate->Destroy();
        if (failing) throw std::runtime_error("on purpose");
    }
    void OnDisable() override {
        Note("disable");
        // Switches the object on again from within its own switching off.
        if (returns) object->SetActive(true);
    }
    void OnDestroy() override {
        Note("destroy");
        if (atTheEnd) atTheEnd();
    }

    Ref<SceneObject> destroyInUpdate;
    std::function<void()> atTheEnd;
    bool failing = false;
    bool startsOff = false;
    bool returns = false;
};

class Early : public Diary {};
// A negative order puts its hooks before those of a plain Diary, even when that sits on the
// parent.
REGISTER_COMPONENT(Early) { Order(-10); }

class LifecycleTest : public EngineTest {
public:
    LifecycleTest() { calls.clear(); }
};

using Calls = std::vector<std::string>;

}   // namespace

TEST_F(LifecycleTest, HooksRunInOrderFromCreationToDestruction) {
    Ref<Diary> diary = MakeObject<Diary>("A");
    EXPECT_EQ(calls, (Calls{"A.create", "A.enable"}));
    Frames(1);
    diary->object->SetActive(false);
    diary->object->SetActive(true);   // both hooks run although nothing has changed in the end
    Frames(1);
    diary->object->Destroy();
    // Destroyed, the reference reads as absent at once, but the object stays until the frame is
    // over. That is why the hook call below still works and the one after the frame throws.
    EXPECT_FALSE(diary);
    EXPECT_NO_THROW(diary->Note("last word"));
    Frames(1);
    EXPECT_THROW(diary->Note("too late"), AbsentReference);
    EXPECT_EQ(calls, (Calls{"A.create", "A.enable", "A.start", "A.update", "A.disable", "A.enable",
                            "A.update", "A.last word", "A.disable", "A.destroy"}));
}

TEST_F(LifecycleTest, AnInactiveTreeWakesParentsFirstAndServicesBeforeAll) {
    Ref<SceneObject> parent = SceneObject::New("P");
    parent->SetActive(false);
    Ref<SceneObject> child = SceneObject::New("C", parent);
    parent->Add<Diary>();
    child->Add<Early>();
    Ref<SceneObject> off = SceneObject::New("Off", child);   // stays asleep
    off->SetActive(false);
    off->Add<Diary>();
    Frames(1);
    EXPECT_TRUE(calls.empty());
    parent->SetActive(true);
    Frames(1);
    // Each kind of hook runs through the whole tree before the next kind begins, and Off appears
    // nowhere because it is inactive itself.
    EXPECT_EQ(calls, (Calls{"C.create", "P.create", "C.enable", "P.enable", "C.start", "P.start", "C.update",
                            "P.update"}));
}

TEST_F(LifecycleTest, AnErrorCostsItsHookAlone) {
    Ref<Diary> failing = MakeObject<Diary>("Bad");
    MakeObject<Diary>("Good");
    failing->failing = true;
    ExpectError("Bad: Diary, the update hook: on purpose");
    Frames(1);
    EXPECT_EQ(calls.back(), "Good.update");
}

TEST_F(LifecycleTest, WhatIsDestroyedIsAbsentAtOnceAndItsHooksStop) {
    Ref<Diary> first = MakeObject<Diary>("A");
    Ref<Diary> second = MakeObject<Diary>("B");
    Ref<SceneObject> child = SceneObject::New("Child", second->object);
    // A was made first and is updated first, so B is gone before its own turn in the same frame.
    first->destroyInUpdate = second->object;
    Frames(1);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "B.update"), 0);
    EXPECT_EQ(std::count(calls.begin(), calls.end(), "B.destroy"), 1);
    EXPECT_FALSE(child);
}

TEST_F(LifecycleTest, AChildTakenOutOfADestroyedParentLives) {
    Ref<SceneObject> parent = SceneObject::New("P");
    Ref<SceneObject> child = SceneObject::New("C", parent);
    Ref<Diary> diary = child->Add<Diary>();
    Ref<SceneObject> grandchild = SceneObject::New("G", child);
    grandchild->Destroy();   // by itself, which no rescue undoes
    parent->Destroy();
    EXPECT_FALSE(diary);
    // The child reads as absent with its parent, so an ordinary check would miss it; GetUntilFreed
    // still reaches it. Taken out before the frame ends, it and its Diary are present again.
    child.GetUntilFreed()->SetParent(nullptr);
    EXPECT_TRUE(diary);
    EXPECT_FALSE(grandchild);
    Frames(1);
    EXPECT_TRUE(diary);
    EXPECT_FALSE(parent);
}

TEST_F(LifecycleTest, OneThatSwitchesItselfOffAtItsStartIsNotUpdated) {
    Ref<Diary> diary = MakeObject<Diary>("A");
    // Early enough, since start waits for the first frame.
    diary->startsOff = true;
    Frames(2);
    EXPECT_EQ(calls, (Calls{"A.create", "A.enable", "A.start", "A.disable"}));
}

TEST_F(LifecycleTest, AHookMaySwitchItsTreeOnAgain) {
    Ref<Diary> parent = MakeObject<Diary>("P");
    SceneObject::New("C", parent->object)->Add<Diary>();
    Frames(1);
    calls.clear();
    parent->returns = true;
    parent->object->SetActive(false);
    Frames(1);
    // C has neither a disable nor an enable: the parent is on again before the switching off
    // reaches its child.
    EXPECT_EQ(calls, (Calls{"P.disable", "P.enable", "P.update", "C.update"}));
}

TEST_F(LifecycleTest, AHookMaySavePartsOfATreeThatEndsAndAddOthersThatEndWithIt) {
    Ref<SceneObject> home = SceneObject::New("Home");
    Ref<Diary> parent = MakeObject<Diary>("P");
    Ref<Diary> saved = SceneObject::New("C", parent->object)->Add<Diary>();
    Frames(1);
    calls.clear();
    // Runs within P.destroy. The child moves to a living parent and goes on, while the new Diary
    // on P goes through its whole life at once, as its object is ending.
    parent->atTheEnd = [&, object = parent->object] {
        saved.GetUntilFreed()->object->SetParent(home);
        object->Add<Diary>();
    };
    parent->object->Destroy();
    Frames(2);
    // Two frames run but C is updated once: in the first it still counted as destroyed along with
    // P.
    EXPECT_EQ(calls, (Calls{"P.disable", "P.destroy", "P.create", "P.enable", "P.disable", "P.destroy",
                            "C.update"}));
}

TEST_F(LifecycleTest, WhatIsMadeWhileASceneEndsEndsToo) {
    Ref<SceneObject> late;
    Scenes::Load("Cave");
    Frames(1);
    // Made while the old scene is being taken down, so it must go with that scene and not stay
    // behind in the new one.
    MakeObject<Diary>("Old")->atTheEnd = [&] { late = MakeObject<Diary>("Late")->object; };
    Scenes::Load("Cave");
    Frames(1);
    EXPECT_FALSE(late);
}

TEST_F(LifecycleTest, RemovingTheFirstChildSeveralTimesRemovesThatMany) {
    Ref<SceneObject> parent = SceneObject::New("P");
    for (const char* name : {"1", "2", "3"}) SceneObject::New(name, parent);
    parent->Child(0)->Destroy();
    // The first child has left the list at once, without a frame, so this removes "2" and not "1"
    // again.
    parent->Child(0)->Destroy();
    EXPECT_EQ(parent->ChildCount(), 1);
    EXPECT_EQ(parent->Child(0)->Name(), "3");
}

TEST_F(LifecycleTest, ReparentingKeepsTheAskedPose) {
    Ref<SceneObject> parent = SceneObject::New("P");
    parent->SetPosition({10, 0, 0});
    parent->SetEuler({0, 90, 0});
    parent->SetLocalScale(2);
    Ref<SceneObject> child = SceneObject::New("C");
    child->SetPosition({0, 0, 4});
    child->SetParent(parent);
    EXPECT_LT(Distance(child->Position(), {0, 0, 4}), 1e-4f);
    EXPECT_NEAR(child->Scale().x, 1, 1e-5f);
    // The child follows by the same 1, which shows that it hangs on the parent and did not just
    // keep its place.
    parent->SetPosition({11, 0, 0});
    EXPECT_LT(Distance(child->Position(), {1, 0, 4}), 1e-4f);
    child->SetParent(nullptr);
    child->SetLocalPosition({0, 0, 1});
    child->SetParent(parent, Keep::Local);
    // The local (0, 0, 1) is doubled by the scale and turned toward x: 11 + 2 = 13.
    EXPECT_LT(Distance(child->Position(), {13, 0, 0}), 1e-4f);   // forward has turned toward right
}

TEST_F(LifecycleTest, APooledObjectReadsAsAbsentOnceItIsBack) {
    Ref<Pool> pool = MakeObject<Pool>("Pool");
    Ref<SceneObject> first = pool->Spawn("TestLamp", {1, 2, 3});
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Position(), Vec3(1, 2, 3));
    // A second reference to the same object, made from the bare pointer, so that it can be handed
    // back twice.
    Ref<SceneObject> plain(first.Get());
    Pool::Return(first);
    Pool::Return(plain);   // once too often
    EXPECT_FALSE(first);
    Ref<SceneObject> second = pool->Spawn("TestLamp", {0, 0, 0});
    EXPECT_TRUE(second);
    // Lending the object out again must not bring an old reference back to life.
    EXPECT_FALSE(first);
    EXPECT_THROW(first->Name(), AbsentReference);
    Ref<SceneObject> third = pool->Spawn("TestLamp", {0, 0, 0});
    // Had the second return put the object into the pool twice, these two would be the same one.
    EXPECT_NE(second, third);
    EXPECT_EQ(pool->CountLent(), 2);
    second->Destroy();
    Frames(1);
    // A lent object that is destroyed instead of returned no longer counts once the frame is over.
    EXPECT_EQ(pool->CountLent(), 1);
}
