#pragma once

#include "engine/Convert.h"
#include "engine/data/OrderedMap.h"
#include "engine/flowcharts/FlowCommand.h"
#include "engine/flowcharts/FlowTrigger.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// A line of a block with what stands below it.
struct FlowStep {
    enum class Kind { Command, Say, Choose, If, Branch, While, Lua };

    Kind kind = Kind::Command;
    int line = 0;
    std::unique_ptr<FlowCommand> command;
    std::string code;   // Lua: statements, or the condition of a branch or loop; empty for "else"
    std::string speaker;
    OrderedMap<std::string, std::string> texts;   // by language; the one under "" stands for all others
    std::vector<FlowStep> body;   // of "choose" and "if" the branches, each with lines of its own
};

struct FlowBlock {
    std::string name;
    std::vector<FlowStep> steps;
    std::vector<std::unique_ptr<FlowTrigger>> triggers;

    // While it runs
    RoutineHandle routine;
    bool isRunning = false;
    bool isStopping = false;
    const FlowStep* shown = nullptr;   // the line or choice that waits for the player
    int question = 0;                  // its number, so that late answers to others don't count
    static constexpr size_t NoAnswer = SIZE_MAX;
    size_t answer = NoAnswer;
    long frame = 0;
    int stepsInFrame = 0;
};

// Replaces each {code} in a text by what `write` makes of the code. "{{" is a brace.
std::string FillIn(const std::string& text, const std::function<std::string(const std::string& code)>& write);

// Reads the file of a flowchart. Mistakes are logged with their line and cost only that line.
class FlowReader {
public:
    FlowReader(Flowchart& chart, std::string source);
    std::vector<std::unique_ptr<FlowBlock>> Read(const std::string& text);

private:
    struct Line {
        int number = 0;
        size_t indent = 0;
        std::string text;
        std::vector<Line> below;
    };

    static std::vector<Line> SplitLines(const std::string& text);
    static std::vector<Line> Nest(const std::vector<Line>& lines, size_t& at, size_t indent);
    bool ReadVariable(const Line& line);
    void ReadBlock(const Line& line);
    void ReadTrigger(const Line& line, const std::string& words, FlowBlock& block);
    std::vector<FlowStep> ReadSteps(const std::vector<Line>& lines);
    bool ReadStep(const Line& line, FlowStep& step);
    void ReadElse(const Line& line, std::vector<FlowStep>& before);
    bool ReadChoice(const Line& line, FlowStep& step);
    bool ReadSpeech(const Line& line, FlowStep& step);
    std::vector<Line> ReadTexts(const Line& line, const std::string& text, FlowStep& step);
    bool ReadCondition(const Line& line, const std::string& code, FlowStep& step);
    bool ReadLua(const Line& line, std::string code, FlowStep& step);
    bool CheckLua(const std::string& code, const Line& line);
    bool ReadCommand(const Line& line, FlowStep& step);
    template <class Base>
    std::unique_ptr<Base> Make(const Line& line, const std::string& words, const char* kind);
    void ReadFields(const Line& line, const std::vector<std::string>& words, const Type& type,
                    Referable& target);
    Value ReadValue(const Line& line, const std::string& text);
    void Mistake(const Line& line, const std::string& message);

    Flowchart& chart;
    Reader reader;
    std::vector<std::unique_ptr<FlowBlock>> blocks;
};
