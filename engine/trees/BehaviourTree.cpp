/*
 * Connects the tree components with the frame loop. Switched on, a component enters a shared list;
 * ForAll goes through that list and calls the given part of each TreeRun, which Running makes when
 * it is first needed. Pause and Stop both switch the component off, and isPausing tells OnDisable
 * whether the run is to rest at its place or to be reset. The variables shared by all trees are
 * kept here too.
 */
#include "engine/trees/BehaviourTree.h"

#include "engine/Standstill.h"
#include "engine/runtime/Systems.h"
#include "engine/trees/TreeRun.h"

#include <algorithm>

REGISTER_COMPONENT(BehaviourTree) {
    Property("tree", &BehaviourTree::TreeName, &BehaviourTree::SetTree);
    Field("variables", &BehaviourTree::firstValues);
    Operation("Pause", &BehaviourTree::Pause);
    Operation("Stop", &BehaviourTree::Stop);
}

REGISTER_RECORD(TreeTask) {}

// Those that are on, in the order in which they were switched on.
static std::vector<BehaviourTree*> trees;

void BehaviourTree::ForAll(void (TreeRun::*part)()) {
    size_t count = trees.size();   // what comes in meanwhile waits for the next frame
    // Goes by index because a tree that is switched on meanwhile may make the vector move its
    // storage.
    for (size_t i = 0; i < count; ++i) {
        BehaviourTree* tree = trees[i];
        if (!tree || !tree->hasStarted || tree->IsDestroyed()) continue;
        std::shared_ptr<TreeRun> run = tree->Running();   // outlives a change of the tree's file
        if (!Standstill::Holds(tree->object)) {
            (*run.*part)();
        } else if (part == &TreeRun::Update) {
            // Only the Update pass does this, so that LateUpdate does not pass the same frame a
            // second time.
            run->PassFrame();
        }
    }
    // Emptied places go only after the loop; erasing within it would shift trees that have not had
    // their turn.
    std::erase(trees, nullptr);
}

void BehaviourTree::SetTree(std::string treeName) {
    // The old run is reset before it is let go, so that its steps can end. The next call of
    // Running makes one from the new plan.
    if (run) run->Reset();
    run = nullptr;
    name = std::move(treeName);
    plan = name.empty() ? Shared<TreePlan>() : Shared<TreePlan>("trees/" + name);
}

const std::shared_ptr<TreeRun>& BehaviourTree::Running() {
    if (!run) run = std::make_shared<TreeRun>(*this, plan);
    return run;
}

void BehaviourTree::Pause() {
    // Raised only around SetEnabled, as OnDisable reads it during that call.
    isPausing = true;
    SetEnabled(false);
    isPausing = false;
}

void BehaviourTree::Stop() {
    SetEnabled(false);
    // A paused tree is off already but its run still rests at its place, so it is reset here.
    // Clearing the flag makes the next OnEnable begin anew instead of going on.
    if (std::exchange(isPaused, false)) Running()->Reset();
}

void BehaviourTree::OnEnable() {
    trees.push_back(this);
    if (std::exchange(isPaused, false)) Running()->GoOn();
}

void BehaviourTree::OnDisable() {
    // The place stays, so that a pass over the list may go on.
    std::replace(trees.begin(), trees.end(), this, static_cast<BehaviourTree*>(nullptr));
    if (isPausing) {
        isPaused = true;
        Running()->Rest();
    } else if (run) {
        run->Reset();
    }
}

bool BehaviourTree::HasVariable(std::string_view variable) {
    return Running()->variables.Find(variable) != TreeVariables::None;
}

Value BehaviourTree::Variable(std::string_view variable) {
    const TreeVariables& variables = Running()->variables;
    size_t index = variables.Find(variable);
    return index == TreeVariables::None ? Value() : variables[index];
}

void BehaviourTree::Write(std::string_view variable, const Value& value) {
    TreeVariables& variables = Running()->variables;
    size_t index = variables.Find(variable);
    if (index != TreeVariables::None) variables.Write(index, value);
}

TreeVariables& GlobalTreeVariables() {
    // Made at the first call, so it does not depend on the order in which the files' statics are
    // set up.
    static TreeVariables variables;
    return variables;
}

namespace BehaviourTrees {

void Update() { BehaviourTree::ForAll(&TreeRun::Update); }
void LateUpdate() { BehaviourTree::ForAll(&TreeRun::LateUpdate); }
void Stop() { GlobalTreeVariables() = {}; }

void SetGlobal(std::string_view variable, const Value& value) {
    TreeVariables& globals = GlobalTreeVariables();
    size_t index = globals.Find(variable);
    if (index == TreeVariables::None) {
        // The first write also declares the variable, so code may set a global before a tree has
        // named it.
        globals.Declare(std::string(variable), value);
    } else {
        globals.Write(index, value);
    }
}

Value Global(std::string_view variable) {
    const TreeVariables& globals = GlobalTreeVariables();
    size_t index = globals.Find(variable);
    return index == TreeVariables::None ? Value() : globals[index];
}

}   // namespace BehaviourTrees
