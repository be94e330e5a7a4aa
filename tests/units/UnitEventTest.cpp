#include "tests/units/UnitTest.h"

namespace {

std::string told;

// Writes its name down when the unit is struck or dies.
class Witness : public Component, public IUnitEventOnHit, public IUnitEventOnDead {
public:
    bool interrupts = false;
    std::function<void()> onHit;
    UnitEventReturnInfo OnUnitHit(const UnitDamageInfo&) override {
        told += object->Name();
        if (onHit) onHit();
        return {interrupts};
    }
    UnitEventReturnInfo OnUnitDead() override {
        told += object->Name() + "!";
        return {};
    }
};
REGISTER_COMPONENT(Witness) {}

class UnitEventTest : public UnitTest {
public:
    UnitEventTest() { told.clear(); }

    Ref<Witness> Add(const char* name, int priority, bool isForced = false, bool interrupts = false) {
        Ref<Witness> witness = MakeObject<Witness>(name);
        witness->OnHitPriority = priority;
        witness->OnHitForceTrigger = isForced;
        witness->interrupts = interrupts;
        unit->AddUnitEventListener(witness);
        return witness;
    }
    std::string Hit() {
        told.clear();
        unit->TriggerOnHit({});
        return told;
    }

    Ref<UnitBase> unit = MakeUnit("Unit");
};

}   // namespace

TEST_F(UnitEventTest, ForcedOnesComeFirstThenTheRestByPriorityUntilOneInterrupts) {
    EXPECT_EQ(Hit(), "");
    Add("b", 0);
    Ref<Witness> a = Add("a", 5);
    Add("c", 0);
    EXPECT_EQ(Hit(), "abc");
    Add("f", -1, true, true);
    Add("g", -2, true);
    EXPECT_EQ(Hit(), "fgabc") << "forced ones don't interrupt";
    a->interrupts = true;
    EXPECT_EQ(Hit(), "fga");
}

TEST_F(UnitEventTest, AListenerIsFiledForAllThatItHearsAndAsOftenAsItAsks) {
    Ref<Witness> a = Add("a", 0);
    unit->AddUnitEventListener(a);
    EXPECT_EQ(Hit(), "aa");
    unit->RemoveUnitEventListener(a);
    EXPECT_EQ(Hit(), "a");
    unit->KillSelf();
    EXPECT_EQ(told, "aa!");
    a->object->Destroy();
    EXPECT_EQ(Hit(), "");
}

TEST_F(UnitEventTest, WhoComesOrGoesMeanwhileCountsFromTheNextTimeOn) {
    Ref<Witness> a = Add("a", 1), b = Add("b", 0);
    a->onHit = [&] {
        unit->RemoveUnitEventListener(b);
        Add("c", 0);
        a->onHit = {};
    };
    EXPECT_EQ(Hit(), "ab");
    EXPECT_EQ(Hit(), "ac");
}

TEST_F(UnitEventTest, OnlyTheUnitsOwnObjectListensByItself) {
    Ref<SceneObject> object = SceneObject::New("Own");
    object->SetActive(false);
    object->Add<Witness>();
    SceneObject::New("Child", object)->Add<Witness>();
    Ref<UnitBase> owner = object->Add<UnitBase>();
    owner->AddUnitEventListener(MakeObject<Witness>("Early"));
    object->SetActive(true);
    owner->TriggerOnHit({});
    EXPECT_EQ(told, "Own");
}
