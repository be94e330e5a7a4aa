/*
 * Plays flowcharts and runs Lua scripts, and checks what they say, call and report. The components
 * and commands defined here append to one shared list, so a single comparison covers both the
 * calls and their order. A test sends a message to a chart and then plays the reader: it goes on,
 * chooses, and lets frames or time pass, because the dialogs answer a frame later. Errors in a
 * chart are expected by file and line, which ties the tests to the line numbers of the chart
 * files.
 */
#include "tests/support/EngineTest.h"

#include "engine/Random.h"
#include "engine/data/Language.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/Flowchart.h"
#include "engine/services/Service.h"

namespace {

// Shared by all tests of the file, so the fixture empties it before each one.
std::vector<std::string> calls;

class Gate : public Component {
public:
    // Keeps three characters, which is enough for widths below 10: 5 becomes 5.000000 and then
    // 5.0.
    void Open(float width) { calls.push_back("open " + std::to_string(width).substr(0, 3)); }
};
REGISTER_COMPONENT(Gate) { Operation("Open", &Gate::Open); }

class Keeper : public Component {
public:
    std::string Introduce(const std::string& role) { return "I am " + role + "."; }
};
REGISTER_COMPONENT(Keeper) { Operation("Introduce", &Keeper::Introduce); }

class Memory : public Referable {
public:
    std::string Remember(const std::string& name, int value) {
        calls.push_back(name + " " + std::to_string(value));
        // The returned text is part of the test: the chart stores it in its variable mood.
        return "remembered";
    }
};
// Memory is no component and sits on no object; scripts reach it under the name that the fixture
// binds.
REGISTER_RECORD(Memory) { Operation("Remember", &Memory::Remember); }

class Measure : public FlowCommand {
public:
    FlowVariableName variable;
    FlowValue<int> factor = 1;
    bool deep = false;

    void OnEnter() override {
        // Both values are fetched on entering, so the command sees the variable as it is when its
        // line runs.
        calls.push_back("measured " + std::to_string(Get(variable).AsInt() * Get(factor)) +
                        (deep ? " deep" : ""));
        Continue();
    }
};
REGISTER_RECORD(Measure) {
    Field("variable", &Measure::variable);
    Field("factor", &Measure::factor);
    Field("deep", &Measure::deep);
}

class FailCommand : public FlowCommand {
public:
    // Stands for a command with a mistake in its code: the error must be reported with its block
    // and line.
    void OnEnter() override { throw std::runtime_error("on purpose"); }
};
REGISTER_RECORD(FailCommand) {}

class FlowchartTest : public EngineTest {
public:
    FlowchartTest() {
        calls.clear();
        // Gets the address of a member, which is constructed before this body runs and lives as
        // long as the fixture.
        MakeObject<LuaEnvironment>("Lua")->Bind("savedata", &memory);
        MakeObject<Gate>("Gate");
    }

    static Ref<Flowchart> Make(const std::string& chart) {
        Ref<SceneObject> object = SceneObject::New(chart);
        // The object is assembled while switched off, because the flowchart needs the name of its
        // chart before it becomes active.
        object->SetActive(false);
        object->Add<Keeper>();
        Ref<Flowchart> flowchart = object->Add<Flowchart>();
        flowchart->chart = chart;
        object->SetActive(true);
        return flowchart;
    }

    Memory memory;
    // The references are bound after the EngineTest base is constructed and before the
    // constructor's body runs.
    PlainSayDialog& say = Service<Dialogs>().plainSay;
    PlainChoiceDialog& choice = Service<Dialogs>().plainChoice;
};

using Calls = std::vector<std::string>;

}   // namespace

TEST_F(FlowchartTest, ATalkGoesOnAsThePlayerReadsAndChooses) {
    Ref<Flowchart> keeper = Make("Keeper");
    keeper->Send("Start");
    // No frame has passed: Send runs the block up to its first line of speech.
    EXPECT_EQ(say.speaker + ": " + say.text, "Keeper: Welcome, fighter 1!");
    EXPECT_TRUE(keeper->IsBusy("Start"));
    Language::Choose("zh-CN");
    EXPECT_EQ(say.text, "欢迎，第1位斗士！") << "at once";
    // Time alone doesn't move the talk on; it waits for GoOn, which takes effect in the next
    // frame.
    Frames(3);
    EXPECT_FALSE(choice.IsShown());
    say.GoOn();
    Frames(1);
    EXPECT_EQ(choice.texts, (Calls{"你是谁？", "Open the gate.", "Nothing."}));
    EXPECT_TRUE(say.IsShown()) << "stays while the player chooses";
    // Counts from 0, so this asks the first question; its answer comes from Keeper::Introduce.
    choice.Choose(0);
    Frames(1);
    EXPECT_FALSE(choice.IsShown());
    EXPECT_EQ(say.text, "I am the keeper.");
    say.GoOn();
    Frames(1);
    EXPECT_FALSE(say.IsShown());
    EXPECT_FALSE(keeper->IsBusy("Start"));
    EXPECT_EQ(calls, (Calls{"gate 2"}));
    EXPECT_EQ(keeper->variables["mood"].value.AsText(), "remembered");
}

TEST_F(FlowchartTest, CommandsWaitCallAndStartOtherBlocks) {
    Ref<Flowchart> keeper = Make("Keeper");
    // Set before the message is sent, so that the block takes its other way and the greeting is
    // skipped.
    keeper->variables["greeted"].Set(true);
    keeper->variables["visits"].Set(4);
    keeper->Send("Start");
    EXPECT_EQ(say.speaker + say.text, "He nods.");
    say.GoOn();
    Frames(1);
    choice.Choose(1);
    Frames(1);
    // Both entries come from Gate::Open, one after the other, before the block begins to wait.
    EXPECT_EQ(calls, (Calls{"open 5.0", "open 0.5"}));
    EXPECT_FALSE(say.IsShown()) << "nobody speaks while the block waits";
    // Tail is still busy after 0.56 seconds and done 0.2 seconds later.
    Run(0.56f);
    EXPECT_TRUE(keeper->IsBusy("Tail"));
    Run(0.2f);
    EXPECT_EQ(calls, (Calls{"open 5.0", "open 0.5", "measured 8 deep", "gate 5"}));
    EXPECT_FALSE(keeper->IsBusy());
    EXPECT_EQ(keeper->variables["visits"].value.AsInt(), 100) << "after the block that it ran";
}

TEST_F(FlowchartTest, BlocksEndWithTheirObjectAndBeginAnewWithIt) {
    Ref<Flowchart> keeper = Make("Keeper");
    keeper->Send("Start");
    Run(0.15f);
    EXPECT_TRUE(keeper->IsBusy("Counting"));
    keeper->object->SetActive(false);
    // Switching off the object ends all of its blocks at once, and takes away the line on the
    // screen.
    EXPECT_FALSE(keeper->IsBusy());
    EXPECT_FALSE(say.IsShown());
    say.GoOn();   // too late
    // A message to an object that is switched off is lost, and isn't kept for later.
    keeper->Send("Start");
    EXPECT_FALSE(keeper->IsBusy());
    keeper->object->SetActive(true);
    keeper->Send("Start");
    EXPECT_TRUE(keeper->IsBusy("Start")) << "a message right after the activation";
    keeper->Stop("Start");
    EXPECT_FALSE(keeper->IsBusy("Start"));
    Run(0.5f);
    // One entry for two starts: a block that was cut short doesn't catch up on its lines after the
    // next activation.
    EXPECT_EQ(calls, (Calls{"measured 8 deep"}));
}

TEST_F(FlowchartTest, MistakesCostTheirLineAndNameIt) {
    // These errors appear while the chart is loaded, when Make activates the object, so they must
    // be announced before it. A bad line is reported and the lines after it are still examined.
    ExpectError("Mistakes.chart:1: count can't begin with \"many\"");
    ExpectError("Mistakes.chart:3: there is no FlowCommand 'Dance'");
    ExpectError("Mistakes.chart:4: expected a text behind 'Keeper:'");
    ExpectError("Mistakes.chart:5: unexpected symbol near <eof>");
    ExpectError("Mistakes.chart:7: there is no 'if' above this 'else'");
    ExpectError("Mistakes.chart:8: expected a number, found \"long\"");
    ExpectError("Mistakes.chart:9: expected a variable of the flowchart, found \"nothing\"");
    ExpectError("Mistakes.chart:10: unexpected symbol near '='");
    ExpectError("Mistakes.chart:11: there is no FlowTrigger 'noise'");
    ExpectError("Mistakes.chart:11: there are two blocks 'Start'");
    Ref<Flowchart> chart = Make("Mistakes");

    // These lines are well formed and fail only when they run, so the message names the block as
    // well. One Send reports four errors, which shows that a block goes on behind a line that
    // failed.
    ExpectError("block Broken, flowcharts/Mistakes.chart:16: attempt to index a nil value (global 'nobody')");
    ExpectError("block Broken, flowcharts/Mistakes.chart:17: count can't become \"text\"");
    ExpectError("block Broken, flowcharts/Mistakes.chart:18: on purpose");
    ExpectError("block Broken, flowcharts/Mistakes.chart:19: attempt to call a nil value (global 'missing')");
    chart->Send("Broken");
    // The failed attempt to store a text left the number in place.
    EXPECT_EQ(chart->variables["count"].value.AsInt(), 7);

    // Lines that jump back without ever waiting would keep Send from returning, so such a circle
    // is broken off.
    ExpectError("block Circles, flowcharts/Mistakes.chart:13: the lines go round in circles");
    chart->Send("Circles");
    chart->StopAll();
}

TEST_F(FlowchartTest, ScriptsStayInTheirBoxAndEnd) {
    Ref<LuaEnvironment> lua = Scenes::Find<LuaEnvironment>();
    // Gives a result and an error alike as text, so that both fit into one table of cases.
    auto run = [&](const std::string& code) {
        try {
            return lua->Run(code).ToText();
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
    };
    // The first script names libraries that reach files, the system or other code; all must be
    // nil, which comes out as null. Catching errors with pcall must not get round the time limit.
    // Doubling a string soon reaches the memory limit. The loop over pairs yields abc although b
    // was written first, so the order is fixed.
    const std::pair<const char*, const char*> cases[] = {
        {"return io or os or require or load or dofile or package or debug", "null"},
        {"while true do end", "a script:1: the script runs for too long"},
        {"while true do pcall(function() while true do end end) end",
         "a script:1: the script runs for too long"},
        {"local t = 'x' while true do t = t .. t end", "a script:1: the script takes too much memory"},
        {"setmetatable({}, {__gc = print})", "a script:1: __gc is not allowed"},
        {"local s = '' for k in pairs {b = 1, a = 2, c = 3} do s = s .. k end return s", "\"abc\""},
        {"local t = {} t.t = t return t", "a table holds itself, or too many others"},
        {"return {1, {x = 'y'}, 2.5}", "[1, {\"x\": \"y\"}, 2.5]"},
        {"return savedata.Unknown", "a script:1: Memory has no 'Unknown'"},
        {"\n\nerror('third')", "a script:3: third"},
    };
    for (auto& [code, result] : cases) EXPECT_EQ(run(code), result) << code;
    // The script draws from the engine's own generator: with the same seed, RangeTo gives the same
    // number.
    Random::Seed(5);
    std::string drawn = run("return math.random(1000)");
    Random::Seed(5);
    EXPECT_EQ(drawn, std::to_string(Random::RangeTo(1, 1000))) << "the same in each repeated run";
}
