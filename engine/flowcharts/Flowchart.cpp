/*
 * Plays story files: OnCreate reads the blocks, triggers or Run start them, and each block runs as
 * a routine that walks through its steps. Do takes the steps in order and calls itself for nested
 * ones; it hands commands to Enter, spoken lines and choices to Ask, and code and conditions to a
 * Lua environment that reaches the chart's variables through ReadName and WriteName. Blocks can
 * run side by side but share the dialogs, which usedBy gives to one block at a time. Running
 * resets the state of a block however its routine ends.
 */
#include "engine/flowcharts/Flowchart.h"

#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Format.h"
#include "engine/data/Language.h"
#include "engine/flowcharts/Dialogs.h"
#include "engine/flowcharts/FlowReader.h"
#include "engine/runtime/DataFile.h"
#include "engine/runtime/Guard.h"
#include "engine/services/Service.h"

#include <algorithm>

REGISTER_COMPONENT(Flowchart) {
    Field("chart", &Flowchart::chart);
    Operation("Send", &Flowchart::Send);
    Operation("Run", &Flowchart::Run);
    Operation("Stop", &Flowchart::Stop);
}

namespace {

// A block that does more without waiting goes round in circles.
constexpr int MostStepsInFrame = 1000;

// Only the block that holds the dialogs may close them. Clearing usedBy also lets a block that
// waits in Ask go on.
void HideDialogs(FlowBlock& block) {
    Dialogs& dialogs = Service<Dialogs>();
    if (dialogs.usedBy != &block) return;
    dialogs.usedBy = nullptr;
    dialogs.Say().Hide();
    dialogs.Choice().Hide();
}

// Marks a block as running, until its routine has ended in one way or the other.
class Running {
public:
    explicit Running(FlowBlock& block) : block(block) { block.isRunning = true; }
    ~Running() {
        block.isRunning = block.isStopping = false;
        block.shown = nullptr;
        // With a new number, a late answer to the last question no longer matches and can't reach
        // the next run of the block.
        ++block.question;
        HideDialogs(block);
    }

private:
    FlowBlock& block;
};

std::string PathOf(const std::string& chart) { return "flowcharts/" + chart + ".chart"; }

// None, which RunLua also gives after a mistake, becomes an empty text. Numbers that are not ints
// are written by FormatArgument.
std::string ToText(const Value& value) {
    if (value.IsText()) return value.AsText();
    if (value.IsNumber() && !value.IsInt()) return FormatArgument(value.AsNumber()).ToText("");
    return value.IsNone() ? "" : value.ToText();
}

}   // namespace

// Both stand here because the unique_ptrs in blocks need the whole FlowBlock, which the header
// only declares.
Flowchart::Flowchart() = default;
Flowchart::~Flowchart() = default;

void Flowchart::OnCreate() {
    std::string path = PathOf(chart), text;
    if (!Files::Read(AssetFolder() + "/" + path, text)) {
        Log::Error(Describe(), ": there is no file ", path);
        return;
    }
    blocks = FlowReader(*this, path).Read(text);
    Language::Changed.Add(this, &Flowchart::OnLanguageChanged);
}

void Flowchart::OnStart() {
    for (auto& block : blocks) {
        for (auto& trigger : block->triggers) Guard::Run(this, "a trigger", [&] { trigger->OnStart(); });
    }
}

void Flowchart::OnEnable() { activated = true; }

void Flowchart::OnUpdate() {
    // The flag is cleared before the triggers run, so if one of them causes another OnEnable, that
    // is kept for the next update.
    if (!std::exchange(activated, false)) return;
    for (auto& block : blocks) {
        for (auto& trigger : block->triggers) Guard::Run(this, "a trigger", [&] { trigger->OnActivate(); });
    }
}

void Flowchart::Send(const std::string& message) {
    if (!object->IsActiveInHierarchy()) return;
    for (auto& block : blocks) {
        for (auto& trigger : block->triggers) trigger->OnMessage(message);
    }
}

void Flowchart::SendToAll(const std::string& message) {
    for (Ref<Flowchart> flowchart : Scenes::FindAll<Flowchart>()) {
        if (flowchart) flowchart->Send(message);
    }
}

FlowBlock* Flowchart::Find(const std::string& name) const {
    auto found = std::find_if(blocks.begin(), blocks.end(), [&](auto& block) { return block->name == name; });
    return found == blocks.end() ? nullptr : found->get();
}

bool Flowchart::Run(const std::string& name) {
    FlowBlock* block = Find(name);
    if (!block) Log::Error("flowchart ", chart, ": there is no block '", name, "'");
    if (!block || block->isRunning) return false;
    RoutineHandle routine = StartRoutine(RunBlock(*block));
    // A block that never waits can have ended before StartRoutine returns, and Running has then
    // cleared the flag. Only a block that still runs needs its handle, for Stop.
    if (block->isRunning) block->routine = routine;
    return true;
}

// A block that stops itself in its first steps has no handle for this run yet, so isStopping has
// to end it: Do looks at the flag before each step and before each turn of a loop.
void Flowchart::Stop(const std::string& name) {
    FlowBlock* block = Find(name);
    if (!block || !block->isRunning) return;
    block->isStopping = true;   // when it is one of its own lines that calls this
    StopRoutine(block->routine);
}

void Flowchart::StopAll() {
    for (auto& block : blocks) Stop(block->name);
}

bool Flowchart::IsBusy() const {
    return std::any_of(blocks.begin(), blocks.end(), [](auto& block) { return block->isRunning; });
}

bool Flowchart::IsBusy(const std::string& name) const {
    FlowBlock* block = Find(name);
    return block && block->isRunning;
}

std::vector<std::string> Flowchart::Blocks() const {
    std::vector<std::string> names;
    for (auto& block : blocks) names.push_back(block->name);
    return names;
}

// --- Running a block

Routine Flowchart::RunBlock(FlowBlock& block) {
    // It lives in the frame of the coroutine, so its destructor runs when the steps end, when one
    // throws and when the routine is destroyed while it waits.
    Running running(block);
    co_await Do(block.steps, block);
}

Task<void> Flowchart::Do(const Steps& steps, FlowBlock& block) {
    using Kind = FlowStep::Kind;
    for (const FlowStep& step : steps) {
        if (block.isStopping) co_return;
        if (GoesRound(step, block)) co_await NextFrame();
        if (step.kind == Kind::Command) {
            co_await Enter(step, block);
        } else if (step.kind == Kind::Say || step.kind == Kind::Choose) {
            co_await Ask(step, block);
            // The answer is an index into the branches: answer 1 runs the lines below the second
            // text. A spoken line has nothing to run afterwards.
            const FlowStep* chosen = step.kind == Kind::Choose ? &step.body.at(block.answer) : nullptr;
            if (chosen) co_await Do(chosen->body, block);
        } else if (step.kind == Kind::Lua) {
            RunLua(step.code, step.line, block);
        } else if (step.kind == Kind::While) {
            // Each turn counts as a step of its own, so even a loop with an empty body reaches the
            // limit and gives the frame back.
            while (!block.isStopping && IsTrue(step, block)) {
                co_await Do(step.body, block);
                if (GoesRound(step, block)) co_await NextFrame();
            }
        } else {
            // The conditions are worked out in order up to the first true one; later ones don't
            // run. A branch without code counts as true, which makes it fit for an else.
            auto branch = std::find_if(step.body.begin(), step.body.end(),
                                       [&](const FlowStep& candidate) { return IsTrue(candidate, block); });
            if (branch != step.body.end()) co_await Do(branch->body, block);
        }
    }
}

// Counts the steps of a block within one frame. Steps 1 to 1000 pass; step 1001 is reported and
// makes Do wait for the next frame, where the count starts again at 0. The block is slowed down,
// not ended.
bool Flowchart::GoesRound(const FlowStep& step, FlowBlock& block) {
    if (block.frame != Time::Frame()) block.stepsInFrame = 0;
    block.frame = Time::Frame();
    if (++block.stepsInFrame <= MostStepsInFrame) return false;
    Report(step, block, "the lines go round in circles without a wait");
    return true;
}

// The step keeps one command object for all its runs, so what the last run left in it has to be
// reset before OnEnter.
Task<void> Flowchart::Enter(const FlowStep& step, FlowBlock& block) {
    FlowCommand& command = *step.command;
    command.block = block.name;
    command.isDone = false;
    ++command.run;
    try {
        command.OnEnter();
    } catch (const std::exception& error) {
        Report(step, block, error.what());
        command.isDone = true;   // a story must not stand still for ever
    }
    if (command.isDone || block.isStopping) co_return;
    // Only a command that takes time gets here; one that is done at once leaves the dialog open
    // for the next line. Releasing the dialogs matters when the command waits for another block,
    // which could otherwise wait in Ask for ever.
    HideDialogs(block);
    co_await Until([&command] { return command.isDone; });
}

// Shows a line or a choice and waits for the player.
Task<void> Flowchart::Ask(const FlowStep& step, FlowBlock& block) {
    Dialogs& dialogs = Service<Dialogs>();
    // Lines of different blocks come one after the other.
    bool isFree = !dialogs.usedBy || dialogs.usedBy == &block;
    if (!isFree) co_await Until([&dialogs] { return !dialogs.usedBy; });
    // This stays set after the answer, so that the block's next line follows without another block
    // coming between. HideDialogs releases it, at a command that waits or at the end of the block.
    dialogs.usedBy = &block;
    block.shown = &step;
    block.answer = FlowBlock::NoAnswer;
    Show(step, block, ++block.question);
    co_await Until([&block] { return block.answer != FlowBlock::NoAnswer; });
    block.shown = nullptr;
    if (step.kind == FlowStep::Kind::Choose) dialogs.Choice().Hide();
}

// Without a question the texts that are shown change their language.
void Flowchart::Show(const FlowStep& step, FlowBlock& block, int question) {
    // The dialog may answer late, or when the flowchart is gone.
    auto answer = [self = Ref<Flowchart>(this), block = &block, question](size_t index) {
        // The flowchart is checked first, because it owns the block and the pointer is not valid
        // without it.
        if (self && block->question == question) block->answer = index;
    };
    Dialogs& dialogs = Service<Dialogs>();
    if (step.kind == FlowStep::Kind::Say) {
        std::string speaker = Language::Text(step.speaker, step.speaker), text = TextOf(step, block);
        if (question) {
            dialogs.Say().Show(speaker, text, [answer] { answer(0); });
        } else {
            dialogs.Say().Change(speaker, text);
        }
        return;
    }
    std::vector<std::string> texts;
    for (const FlowStep& branch : step.body) texts.push_back(TextOf(branch, block));
    if (question) {
        dialogs.Choice().Show(texts, [answer, count = static_cast<int>(texts.size())](int index) {
            // Keeps the answer within the branches: with three texts, 5 becomes 2 and -1 becomes
            // 0.
            answer(static_cast<size_t>(std::clamp(index, 0, count - 1)));
        });
    } else {
        dialogs.Choice().Change(texts);
    }
}

void Flowchart::OnLanguageChanged(const std::string&) {
    for (auto& block : blocks) {
        // Question 0 only changes the texts, so the answer given to the dialog before still
        // counts. Code inside the texts runs again.
        if (block->shown) Show(*block->shown, *block, 0);
    }
}

std::string Flowchart::TextOf(const FlowStep& step, const FlowBlock& block) {
    // The text in the current language goes first, then the one kept under an empty key.
    const std::string* text = step.texts.Find(Language::Current());
    if (!text) text = step.texts.Find("");
    // A piece of code is an expression, so "return " makes it a script with a result: plot + 1
    // runs as return plot + 1.
    auto write = [&](const std::string& code) { return ToText(RunLua("return " + code, step.line, block)); };
    return FillIn(*text, write);
}

// --- Lua

bool Flowchart::IsTrue(const FlowStep& step, const FlowBlock& block) {
    if (step.code.empty()) return true;
    Value value = RunLua("return " + step.code, step.line, block);
    // The fallback follows Lua: none is false, and any other value that is no bool, even 0, is
    // true.
    return value.AsBool(!value.IsNone());
}

Value Flowchart::RunLua(const std::string& code, int line, const FlowBlock& block) {
    // An environment already in the scene is preferred, so flowcharts that find the same one share
    // its globals. Without one, the flowchart adds it to its own object.
    if (!lua) lua = Scenes::Find<LuaEnvironment>();
    if (!lua) lua = object->Add<LuaEnvironment>();
    try {
        return lua->Run(code, PathOf(chart), line, this);
    } catch (const std::exception& error) {
        // The mistake ends here and the caller gets none, so one bad line doesn't end the block.
        Log::Error("block ", block.name, ", ", error.what());
        return {};
    }
}

void Flowchart::Report(const FlowStep& step, const FlowBlock& block, const std::string& what) {
    Log::Error("block ", block.name, ", ", PathOf(chart), ":", step.line, ": ", what);
}

bool Flowchart::ReadName(const std::string& name, Value& value) {
    const FlowVariable* variable = variables.Find(name);
    if (variable) value = variable->value;
    return variable != nullptr;
}

bool Flowchart::WriteName(const std::string& name, const Value& value) {
    FlowVariable* variable = variables.Find(name);
    if (!variable) return false;
    // Returning false would make the environment store a global of the same name, which the
    // variable would then hide. The exception makes it a mistake instead.
    if (!variable->Set(value)) throw std::invalid_argument(name + " can't become " + value.ToText());
    return true;
}
