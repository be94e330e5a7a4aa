/*
 * Raises an event whose handlers change its list, fail or belong to objects that end, and checks
 * who is still called. Handlers are added as plain functions, as methods of a component or with an
 * owner.
 */
#include "tests/support/EngineTest.h"

#include "engine/Event.h"

namespace {

class Listener : public Component {
public:
    int sum = 0;
    void Hear(int number) { sum += number; }
};

class EventTest : public EngineTest {
public:
    Event<int> event;
    Ref<Listener> listener = MakeObject<Listener>("Listener");
};

}   // namespace

TEST_F(EventTest, ARaiseFinishesTheListItBeganWith) {
    std::string calls;
    int second = 0;
    // The first raise calls a and b although a removes b, and leaves the new c for later. The
    // second calls a, c and the handler that clears, giving "abac"; the c added during it is never
    // heard.
    event.Add([&](int) {
        calls += "a";
        event.Remove(second);
        event.Add([&](int) { calls += "c"; });
    });
    second = event.Add([&](int) { calls += "b"; });
    event(1);
    EXPECT_EQ(calls, "ab");
    event.Add([&](int) { event.Clear(); });
    event(1);
    EXPECT_EQ(calls, "abac");
    EXPECT_TRUE(event.IsEmpty());
}

TEST_F(EventTest, AMethodIsCalledAsOftenAsItWasAdded) {
    for (int i = 0; i < 3; ++i) event.Add(listener.Get(), &Listener::Hear);
    event.Remove(listener.Get(), &Listener::Hear);
    event(5);
    // Three additions less one removal leave two calls: 2 * 5 = 10.
    EXPECT_EQ(listener->sum, 10);
}

TEST_F(EventTest, AFailingHandlerIsNamedAndTheOthersAreCalled) {
    ExpectError("Listener: Listener, an event handler: on purpose");
    event.Add(listener, [](int) { throw std::runtime_error("on purpose"); });
    event.Add(listener.Get(), &Listener::Hear);
    event(5);
    EXPECT_EQ(listener->sum, 5);
}

TEST_F(EventTest, HandlersOfDestroyedObjectsDropOutOfAnEventThatIsNeverRaised) {
    auto kept = std::make_shared<int>();
    for (int i = 0; i < 100; ++i) {
        Ref<SceneObject> visitor = SceneObject::New("Visitor");
        event.Add(visitor, [kept](int) {});
        visitor->Destroy();
    }
    // Each handler still kept holds one share. Nothing is raised and no frame runs, so the event
    // has to let go of the dead ones without either.
    EXPECT_LT(kept.use_count(), 10);
}
