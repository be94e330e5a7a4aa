#include "core/save/GameSaveData.h"
#include "core/save/GameSaveDataManager.h"
#include "core/story/FlowchartTrigger.h"
#include "core/story/LuaStaticClassBinder.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/physics/BoxCollider.h"
#include "engine/timelines/Timeline.h"
#include "engine/trees/BehaviourTree.h"
#include "tests/support/EngineTest.h"

namespace {

class Blinker : public Component {
public:
    int blinks = 0;
    void Blink() { ++blinks; }
};
REGISTER_COMPONENT(Blinker) { Operation("Blink", &Blinker::Blink); }

// A story with a save in hand.
class StoryTest : public EngineTest {
public:
    StoryTest() {
        GameSaveDataManager::Instance().currentGameSaveData = &save;
        MakeObject<LuaEnvironment>("Scripts")->object->Add<LuaStaticClassBinder>();
        Ref<SceneObject> object = SceneObject::New("Savings");
        object->SetActive(false);
        story = object->Add<Flowchart>();
        story->chart = "Savings";
        object->SetActive(true);
        Frames(1);
    }

    int Loaded() const { return static_cast<int>(story->variables.Find("loaded")->value.AsInt()); }

    GameSaveData save;
    Ref<Flowchart> story;
};

}   // namespace

TEST_F(StoryTest, FlowchartsReadAndWriteTheSave) {
    save.GamePlotData.SetStoryPlotIndex(0);
    story->Send("Load");
    EXPECT_EQ(Loaded(), 10) << "before the tutorial too";

    story->Send("Save");
    EXPECT_EQ(save.GamePlotData.StoryPlotIndex(), 35);
    EXPECT_EQ(save.GamePlotData.GameDifficulty, 1);
    EXPECT_TRUE(BehaviourTrees::Global("IsHardMode").AsBool());
    EXPECT_EQ(Loaded(), 35) << "through a message to a flowchart";
}

TEST_F(StoryTest, APlaceStartsAStoryForThePlayerAlone) {
    Ref<BoxCollider> place = MakeObject<BoxCollider>("Place");
    place->SetTrigger(true);
    place->object->Add<FlowchartTrigger>()->targetFlowchart = story;
    auto enter = [](const char* tag) {
        Ref<BoxCollider> visitor = MakeObject<BoxCollider>("Visitor");
        visitor->object->SetTag(tag);
        Frames(2);
        visitor->object->Destroy();
        Frames(2);
        return GameSaveDataManager::GetInt("visits");
    };
    EXPECT_EQ(enter("Enemy"), 0);
    EXPECT_EQ(enter("Player"), 1);
    EXPECT_EQ(enter("Player"), 2);
}

TEST_F(StoryTest, TimelinesCallObjectsAndHandThemOver) {
    Ref<Blinker> lamp = MakeObject<Blinker>("Lamp");
    lamp->object->SetPosition({1, 2, 3});
    Ref<SceneObject> cart = SceneObject::New("Cart");
    cart->SetPosition({5, 0, 0});
    Ref<Timeline> timeline = MakeObject<Timeline>("Show");
    timeline->file = "Bridge";
    ExpectError("Lamp has no operation 'Sing'");
    timeline->Play();
    Run(0.2f);
    EXPECT_EQ(lamp->blinks, 1);
    EXPECT_EQ(lamp->object->Parent(), cart.Get());
    EXPECT_EQ(lamp->Position(), Vec3(1, 2, 3));
}
