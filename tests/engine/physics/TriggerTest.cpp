#include "engine/physics/Physics.h"

#include "engine/physics/Body.h"
#include "engine/physics/SphereCollider.h"
#include "tests/engine/physics/PhysicsTest.h"

#include <algorithm>

namespace {

std::vector<std::string> events;

// Writes down whom its object meets.
class Witness : public Component {
public:
    void Note(const char* what, const Ref<Collider>& own, const Ref<Collider>& other) {
        EXPECT_EQ(own->object, object);
        events.push_back(object->Name() + what + other->object->Name());
        if (onEvent) onEvent();
    }
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override { Note("+", own, other); }
    void OnTriggerStay(Ref<Collider> own, Ref<Collider> other) override { Note("=", own, other); }
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override { Note("-", own, other); }
    void OnContact(const Contact& contact) override { Note("*", contact.own, contact.other); }
    void OnContactEnd(const Contact& contact) override { Note("/", contact.own, contact.other); }

    std::function<void()> onEvent;
};

using Events = std::vector<std::string>;

Events Taken() { return std::exchange(events, {}); }

class TriggerTest : public PhysicsTest {
public:
    TriggerTest() { events.clear(); }

protected:
    explicit TriggerTest(const EngineSettings& settings) : PhysicsTest(settings) { events.clear(); }

    enum Kind { Solid = 0, Trigger = 1, WithBody = 2, Kinematic = 6 };
    static Ref<BoxCollider> Make(const std::string& name, const Vec3& position, int kind,
                                 const Vec3& size = One) {
        Ref<BoxCollider> box = MakeBox(name, position, size);
        box->SetTrigger(kind & Trigger);
        if (kind & WithBody) {
            Ref<Body> body = box->object->Add<Body>();
            body->useGravity = false;
            body->isKinematic = (kind & Kinematic) == Kinematic;
        }
        box->object->Add<Witness>();
        return box;
    }
};

}   // namespace

TEST_F(TriggerTest, EveryPairWithATriggerOrABodyMeets) {
    struct Case {
        int a, b;
        const char* sign;   // none: they ignore each other
    };
    const Case cases[] = {
        {Trigger, Solid, "+"},
        {Trigger, Trigger, "+"},
        {Trigger | Kinematic, Solid, "+"},
        {Trigger | Kinematic, Trigger | Kinematic, "+"},
        {Trigger, WithBody, "+"},
        {Kinematic, Solid, "*"},
        {Kinematic, Kinematic, "*"},
        {WithBody, Kinematic, "*"},
        {WithBody, WithBody, "*"},
        {Solid, Solid, nullptr},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(std::to_string(one.a) + " with " + std::to_string(one.b));
        Ref<BoxCollider> a = Make("a", {-2, 0, 0}, one.a), b = Make("b", {2, 0, 0}, one.b);
        Frames(2);
        EXPECT_EQ(Taken(), Events());
        a->object->SetPosition({1.1f, 0, 0});
        Frames(1);
        if (one.sign) {
            EXPECT_EQ(Taken(),
                      (Events{std::string("a") + one.sign + "b", std::string("b") + one.sign + "a"}));
        } else {
            EXPECT_EQ(Taken(), Events());
        }
        a->object->Destroy();
        b->object->Destroy();
        Frames(1);
        Taken();
    }
}

TEST_F(TriggerTest, StayComesOnceAStepAndExitAtTheEnd) {
    Make("zone", Zero, Trigger);
    Ref<BoxCollider> unit = Make("unit", {0.5f, 0, 0}, Kinematic);
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone+unit", "unit+zone"}));
    Frames(2);   // also while both rest
    EXPECT_EQ(Taken(), (Events{"zone=unit", "unit=zone", "zone=unit", "unit=zone"}));
    unit->object->SetPosition({0, 3, 0});
    Frames(2);
    EXPECT_EQ(Taken(), (Events{"zone-unit", "unit-zone"}));
}

// A blow would fall under the pause menu.
TEST_F(TriggerTest, NobodyMeetsInAPause) {
    Time::SetPaused(true);
    Make("zone", Zero, Trigger), Make("unit", Zero, Solid);
    Frames(2);
    EXPECT_EQ(Taken(), Events());
    Time::SetPaused(false);
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone+unit", "unit+zone"}));
}

TEST_F(TriggerTest, WhatWasOffForgetsSilentlyAndMeetsAnew) {
    Ref<BoxCollider> zone = Make("zone", Zero, Trigger), unit = Make("unit", Zero, Solid);
    Frames(1);
    Taken();
    const std::function<void()> pauses[] = {
        [&] { zone->SetEnabled(false), Frames(1), zone->SetEnabled(true); },
        [&] { zone->SetEnabled(false), zone->SetEnabled(true); },
        [&] { unit->object->SetActive(false), Frames(1), unit->object->SetActive(true); },
    };
    for (auto& pause : pauses) {
        pause();
        EXPECT_EQ(Taken(), Events());
        Frames(1);
        Events met = Taken();
        std::sort(met.begin(), met.end());
        EXPECT_EQ(met, (Events{"unit+zone", "zone+unit"}));
    }
    unit->object->Destroy();
    Frames(2);
    EXPECT_EQ(Taken(), Events());
}

TEST_F(TriggerTest, FastOnesMeetWhatTheyPass) {
    struct Case {
        const char* what;
        int mover, wall;
        bool byVelocity;
        float speed;
        const char* sign;
    };
    const Case cases[] = {
        {"a bullet and a wall", Trigger | Kinematic, Solid, false, 100, "+"},
        {"a bullet without a body and a trigger", Trigger, Trigger, false, 100, "+"},
        {"a solid bullet and a wall", Kinematic, Solid, false, 100, "*"},
        {"a moved body and a wall", WithBody, Solid, false, 100, "*"},
        {"a dash and a trigger", WithBody, Trigger, true, 67, "+"},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.what);
        Ref<BoxCollider> wall = Make("wall", {10.05f, 0, 0}, one.wall, {0.05f, 5, 5});
        Ref<BoxCollider> mover = Make("mover", Zero, one.mover, Vec3(0.3f));
        if (one.byVelocity) mover->Get<Body>()->velocity = {one.speed, 0, 0};
        for (int i = 0; i < 10; ++i) {
            Frames(1);
            if (!one.byVelocity)
                mover->object->SetPosition(mover->Position() + Vec3(one.speed * 0.02f, 0, 0));
        }
        Events met = Taken();
        EXPECT_EQ(std::count(met.begin(), met.end(), std::string("wall") + one.sign + "mover"), 1);
        EXPECT_EQ(std::count(met.begin(), met.end(), std::string("mover") + one.sign + "wall"), 1);
        wall->object->Destroy();
        mover->object->Destroy();
        Frames(1);
        Taken();
    }
}

TEST_F(TriggerTest, ABulletMeetsTheNearerFirst) {
    Make("far", {1.6f, 0, 0}, Solid, Vec3(0.2f));
    Make("near", {0.8f, 0, 0}, Solid, Vec3(0.2f));
    Ref<BoxCollider> bullet = Make("bullet", Zero, Trigger, Vec3(0.2f));
    Frames(1);
    bullet->object->SetPosition({2.4f, 0, 0});
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"near+bullet", "bullet+near", "far+bullet", "bullet+far"}));
    Frames(2);   // it stands still beyond them
    EXPECT_EQ(Taken(), (Events{"far-bullet", "bullet-far", "near-bullet", "bullet-near"}));
}

TEST_F(TriggerTest, ASwingHitsWhatLiesBetweenItsPoses) {
    Ref<SceneObject> hand = SceneObject::New("hand");
    Ref<BoxCollider> sword = Make("sword", {0, 0, 1.5f}, Trigger, {0.1f, 0.1f, 2});
    sword->object->SetParent(hand);
    Make("victim", {1.6f, 0, 1.6f}, Solid, Vec3(0.2f));
    Frames(1);
    hand->SetEuler({0, 90, 0});
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"sword+victim", "victim+sword"}));
}

TEST_F(TriggerTest, WhoIsPutElsewhereMeetsNobodyOnTheWay) {
    Make("zone", {20, 0, 0}, Trigger);
    Ref<BoxCollider> unit = Make("unit", Zero, Kinematic);
    Frames(1);
    unit->object->SetPosition({40, 0, 0});
    Frames(2);
    EXPECT_EQ(Taken(), Events());
}

TEST_F(TriggerTest, HandlersMayRemoveAnybody) {
    // The first one takes the prop; the second one finds it gone.
    Ref<BoxCollider> prop = Make("prop", Zero, Trigger);
    Ref<BoxCollider> first = Make("first", {0.2f, 0, 0}, Solid);
    Make("second", {-0.2f, 0, 0}, Solid);
    first->Get<Witness>()->onEvent = [&] { prop->object->SetActive(false); };
    Frames(3);
    EXPECT_EQ(Taken(), (Events{"prop+first", "first+prop"}));

    // A bullet that ends itself: the one that it hit still learns of it.
    Ref<BoxCollider> bullet = Make("bullet", {50, 0, 0}, Trigger);
    Make("hit", {50, 0, 0}, Solid);
    bullet->Get<Witness>()->onEvent = [&] { bullet->object->Destroy(); };
    Frames(3);
    EXPECT_EQ(Taken(), (Events{"bullet+hit", "hit+bullet"}));
}

TEST_F(TriggerTest, ErrorsAndSwitchedOffComponentsDontKeepOthersFromHearing) {
    Ref<BoxCollider> zone = Make("zone", Zero, Trigger);
    zone->Get<Witness>()->onEvent = [] { throw std::runtime_error("on purpose"); };
    zone->object->Add<Witness>()->SetEnabled(false);
    Make("unit", Zero, Solid);
    ExpectError("zone: Witness, a contact hook: on purpose");
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone+unit", "zone+unit", "unit+zone"}));
}

TEST_F(TriggerTest, LayersActAtOnce) {
    int unitLayer = Layers::Number("Unit"), ghostLayer = Layers::Number("GhostUnit");
    Ref<BoxCollider> zone = Make("zone", Zero, Trigger), unit = Make("unit", Zero, Solid);
    zone->object->SetLayer(unitLayer);
    unit->object->SetLayer(ghostLayer);
    Frames(2);
    EXPECT_EQ(Taken(), Events());
    unit->object->SetLayer(unitLayer);
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone+unit", "unit+zone"}));
    Layers::SetCollide(unitLayer, unitLayer, false);
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone-unit", "unit-zone"}));
    Layers::SetCollide(unitLayer, unitLayer, true);
    Frames(1);
    EXPECT_EQ(Taken(), (Events{"zone+unit", "unit+zone"}));
}

// At 500 frames a second most frames are without a physics step.
class QuickFramesTest : public TriggerTest {
public:
    QuickFramesTest() : TriggerTest(Quick()) {}
    static EngineSettings Quick() {
        EngineSettings settings = Settings();
        settings.fixedFrameTime = 0.002;
        return settings;
    }
};

TEST_F(QuickFramesTest, AHitBoxThatOpensBetweenTwoStepsHits) {
    Make("unit", Zero, Solid);
    Ref<BoxCollider> blow = Make("blow", Zero, Trigger);
    blow->SetEnabled(false);
    Frames(12);
    for (int i = 0; i < 3; ++i) {
        blow->SetEnabled(true);
        Frames(1);
        EXPECT_EQ(Taken(), (Events{"unit+blow", "blow+unit"}));
        blow->SetEnabled(false);
        Frames(1);
    }
    EXPECT_EQ(Taken(), Events());
    blow->SetEnabled(true);
    Frames(10);
    EXPECT_EQ(Taken(), (Events{"unit+blow", "blow+unit", "unit=blow", "blow=unit"}));
}
