/*
 * Checks that scenes, templates and values written as data turn into live components, and that
 * mistakes in them are reported with their place. The types below are registered under the names
 * the asset files use, so these strings have to stay in step with those files. The scene tests
 * load by name and run a frame before they look at the result; the others make an object, call an
 * operation by name or parse text directly.
 */
#include "tests/support/EngineTest.h"

#include "engine/runtime/DataFile.h"

namespace {

enum class Mood { Calm, Angry };
REGISTER_ENUM(Mood) {
    Member("Calm", Mood::Calm);
    Member("Angry", Mood::Angry);
}

struct Blow {
    float power = 1;
    Ref<SceneObject> hand;
};
REGISTER_RECORD(Blow) {
    Field("power", &Blow::power);
    Field("hand", &Blow::hand);
}

class Creature : public Component {
public:
    int health = 10;

    // Takes a number and a text so that a call by name has to convert both: 15 and "Ann" give 15 +
    // 3 = 18.
    float Greet(float distance, const std::string& name) {
        return distance + static_cast<float>(name.size());
    }
};
REGISTER_COMPONENT(Creature) {
    Field("health", &Creature::health);
    Operation("Greet", &Creature::Greet);
}

class Troll : public Creature {
public:
    Mood mood = Mood::Calm;
    std::vector<Blow> blows;
    Ref<Creature> friendly;
};
REGISTER_COMPONENT(Troll) {
    Field("mood", &Troll::mood);
    Field("blows", &Troll::blows);
    Field("friendly", &Troll::friendly);
}

class DataTest : public EngineTest {};

}   // namespace

TEST_F(DataTest, ASceneComesAliveWithTemplatesAndReferences) {
    Scenes::Load("Cave");
    Frames(1);
    EXPECT_EQ(Scenes::ActiveName(), "Cave");
    Ref<Troll> troll = Scenes::Find<Troll>();
    ASSERT_TRUE(troll);
    EXPECT_EQ(troll->object->Name(), "Grim");
    EXPECT_EQ(troll->health, 50) << "an inherited field, changed for this one";
    EXPECT_EQ(troll->mood, Mood::Angry);
    ASSERT_EQ(troll->blows.size(), 2u);
    EXPECT_EQ(troll->blows[1].hand->Path(), "Grim/Body/RightHand") << "inside the copy, not the template";
    EXPECT_EQ(troll->friendly->object->Name(), "Mouse");
    EXPECT_EQ(troll->object->FindPath("Body/RightHand")->LocalPosition(), Vec3(2, 0, 0));
    EXPECT_EQ(troll->object->TemplateName(), "CaveTroll");
}

TEST_F(DataTest, SeveralComponentsOfATemplateAreChangedInTheirOrder) {
    std::vector<int> healths;
    for (const Ref<Creature>& twin : Instantiate("OlderTwins", Zero)->GetAll<Creature>()) {
        healths.push_back(twin->health);
    }
    // A Creature begins with 10 anyway, so it is the 20 in second place that shows the change
    // reached the right one of the two.
    EXPECT_EQ(healths, (std::vector<int>{10, 20}));
}

TEST_F(DataTest, MistakesAreNamedWithTheirPlaceAndTheRestLoads) {
    ExpectError("Mistakes.json:3: there is no component 'Trol'");
    ExpectError("Mistakes.json:4: expected a number, found \"many\"");
    ExpectError("Mistakes.json:5: Troll has no field 'hp'");
    ExpectError("Mistakes.json:5: expected one of Calm, Angry, found \"sad\"");
    ExpectError("Mistakes.json:6: there is no template 'Nobody'");
    Scenes::Load("Mistakes");
    Frames(1);
    EXPECT_EQ(Scenes::FindAll<Creature>().size(), 3u);
}

TEST_F(DataTest, AnUnknownSceneLeavesTheLoaderUsable) {
    ExpectError("there is no scene 'Nowhere'");
    EXPECT_FALSE(Scenes::Load("Nowhere"));
    Scenes::Load("Cave");
    Frames(1);
    EXPECT_EQ(Scenes::ActiveName(), "Cave");
}

TEST_F(DataTest, AHeldSceneWaitsAndBringsItsAddedScenesAlong) {
    Scenes::Load("Cave");
    Frames(1);
    Ref<Troll> old = Scenes::Find<Troll>();
    std::vector<std::string> loaded;
    // Added once the first Cave is in, so the names collected are those of the second load.
    Scenes::Loaded.Add([&](const std::string& name) { loaded.push_back(name); });
    Ref<SceneLoading> loading = Scenes::Load("Cave", true);
    loading->AddScene("Pond");
    Time::SetPaused(true);
    Frames(3);
    EXPECT_TRUE(old);
    // While it is held, loading stands at 0.9 and the old troll stays; both wait for Allow and one
    // more frame.
    EXPECT_FLOAT_EQ(loading->Progress(), 0.9f);
    loading->Allow();
    Frames(1);
    EXPECT_FALSE(old);
    EXPECT_EQ(loaded, (std::vector<std::string>{"Cave", "Pond"}));
    EXPECT_TRUE(Scenes::FindByName("Frog"));
}

TEST_F(DataTest, OperationsAreCalledByNameWithConvertedArguments) {
    Ref<Troll> troll = MakeObject<Troll>();
    EXPECT_EQ(troll->object->Call("Greet", {15, "Ann"}).AsNumber(), 18);
    bool found = true;
    // found starts as true, so the false below has to come from the call.
    troll->object->Call("Sing", {}, &found);
    EXPECT_FALSE(found);
    ExpectError("expected a number, found \"far\"");
    troll->object->Call("Greet", {"far", "Ann"});
}

TEST_F(DataTest, BrokenFilesAreNamedWithTheirLine) {
    ExpectError("broken.json:3: ");
    // The colon after "b" is missing, which is on the third line of the text.
    EXPECT_TRUE(ParseData("{\n\"a\": 1,\n\"b\" 2 }", "broken.json").IsNone());
    Value value = ParseData("{ // a remark\n \"a\": [1,\n 2] }", "fine.json");
    EXPECT_EQ(value["a"].AsList()[0].line, 2);
    EXPECT_EQ(value["a"].AsList()[1].line, 3);
}
