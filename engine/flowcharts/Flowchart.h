// Story scenes are flowcharts: files in assets/flowcharts/ with blocks of lines that run one after the other.
//
//     // The keeper of the hall.
//     int plot
//     bool greeted = false
//
//     Start on message
//         LoadSavePlotId plot
//         if not greeted
//             Tavrek: Welcome to the arena!
//                 zh-CN: 欢迎来到竞技场！
//             greeted = true
//         choose
//             Who is next?
//                 Tavrek: {plot > 130 and "I am." or BossName(plot)}
//             Open my chips.
//                 OpenSkillChipSystem isWaitUntilClose
//         Gate.Open(2)
//         wait 1.5
//
//     Afterwards on PlotStarted
//         run Start
//
// Lines that are not indented declare a variable (bool, int, float, string) or begin a block, which says
// behind "on" what starts it: "message" with the name of the message, the block's own unless given;
// "activation" of the flowchart's object; or a FlowTrigger of the game. "//" begins a remark, also behind a
// command.
//
// Inside blocks
//     Name: text           somebody speaks; without a name it is told. {...} is worked out when it shows.
//         en: text         the same in another language
//     choose               the texts below it are offered; the lines below the chosen one run
//     if X, elseif X, else, while X
//     a = b, Gate.Open(2)  sets variables and calls registered operations; longer pieces stand below "lua"
//     wait SECONDS         of the game; "wait 2 real" also goes on while it is paused
//     run BLOCK            goes on when that block has ended
//     send MESSAGE [TO]    to all flowcharts, or to that of one object
//     event OPERATION      calls it on every component in the scene that has it
//     stop                 ends the block
//     Word ...             any other FlowCommand
//
// Conditions and calls are Lua (see LuaEnvironment.h). They know the variables, the operations of the
// flowchart's object, other objects by name, and what the game has bound to the environment.
#pragma once

#include "engine/Component.h"
#include "engine/flowcharts/FlowVariables.h"
#include "engine/flowcharts/LuaEnvironment.h"

#include <memory>
#include <string>
#include <vector>

struct FlowBlock;
struct FlowStep;

class Flowchart : public Component, private LuaNames {
public:
    std::string chart;   // the file, without folder and ending
    FlowVariables variables;

    Flowchart();
    ~Flowchart() override;

    // Starts the blocks that wait for the message, at once. An inactive flowchart hears nothing.
    void Send(const std::string& message);
    static void SendToAll(const std::string& message);
    // False when there is no such block, or when it is running already.
    bool Run(const std::string& block);
    void Stop(const std::string& block);
    void StopAll();
    bool IsBusy() const;   // whether any block is running
    bool IsBusy(const std::string& block) const;
    std::vector<std::string> Blocks() const;

    void OnCreate() override;
    void OnStart() override;
    void OnEnable() override;
    void OnUpdate() override;

private:
    using Steps = std::vector<FlowStep>;

    FlowBlock* Find(const std::string& block) const;
    Routine RunBlock(FlowBlock& block);
    Task<void> Do(const Steps& steps, FlowBlock& block);
    bool GoesRound(const FlowStep& step, FlowBlock& block);
    Task<void> Enter(const FlowStep& step, FlowBlock& block);
    Task<void> Ask(const FlowStep& step, FlowBlock& block);
    void Show(const FlowStep& step, FlowBlock& block, int question);
    void OnLanguageChanged(const std::string& language);
    std::string TextOf(const FlowStep& step, const FlowBlock& block);

    bool IsTrue(const FlowStep& step, const FlowBlock& block);
    Value RunLua(const std::string& code, int line, const FlowBlock& block);
    void Report(const FlowStep& step, const FlowBlock& block, const std::string& what);
    bool ReadName(const std::string& name, Value& value) override;
    bool WriteName(const std::string& name, const Value& value) override;
    SceneObject* NamesFrom() override { return object; }

    std::vector<std::unique_ptr<FlowBlock>> blocks;
    Ref<LuaEnvironment> lua;
    bool activated = false;
};
