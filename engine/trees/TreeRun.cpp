/*
 * Runs one tree for one object. The plan is shared and stays as it is; what changes lies here, in
 * vectors that run parallel to the plan's nodes, members and tasks. Update makes the tasks when it
 * first has a root to run; Run starts a node, updates it and stops it once it is no longer
 * running, while Stop ends running children before their parent. A Reset in the middle of Update
 * waits for its end, and until then Run begins nothing more. Calls into tasks and components go
 * through Guard.
 */
#include "engine/trees/TreeRun.h"

#include "engine/Log.h"
#include "engine/trees/Actions.h"
#include "engine/trees/BehaviourTree.h"

// Keeps the plan reference valid when there is no file; its root is null, so Update returns at
// once.
static const TreePlan noPlan;

// The order of the members in the class matters: sharedPlan, plan, then the vectors sized by it.
// The variables are declared before plan and so have to be filled in the body.
TreeRun::TreeRun(BehaviourTree& tree, Shared<TreePlan> shared)
    : tree(tree),
      sharedPlan(std::move(shared)),
      plan(sharedPlan ? *sharedPlan : noPlan),
      states(plan.nodes.size()),
      bindings(plan.members.size()) {
    variables = plan.variables;
    reader.source = plan.source;
    reader.origin = tree.object;
    ReadFirstValues(tree.firstValues);
}

void TreeRun::ReadFirstValues(const Value& values) {
    Reader place;
    place.source = tree.Describe();
    place.origin = tree.object;
    auto read = [&](const Value& value) {
        return value.IsText() ? Value(Ref<Referable>(ReadObject(value, place))) : value;
    };
    for (auto& [name, value] : values.AsMap()) {
        size_t index = variables.Find(name);
        if (index == TreeVariables::None) {
            place.Mistake(value, "the tree has no variable '" + name + "'");
        } else if (variables.IsObject(index)) {
            variables.Write(index, read(value));
        } else if (variables.IsObjectList(index)) {
            Value::List objects;
            for (const Value& item : value.AsList()) objects.push_back(read(item));
            variables.Write(index, objects);
        } else {
            variables.Write(index, value);
        }
    }
}

SceneObject& TreeRun::Object() const { return *tree.object; }

// --- One frame

void TreeRun::Wake() {
    awake = true;
    // All tasks exist before the first OnWake, because awake is set already: a Reset from within
    // OnWake calls OnReset on each of them.
    for (const TaskNode* node : plan.tasks) {
        OwnTask& own = tasks.emplace_back();
        own.task = node->type->Make<TreeTask>();
        own.task->object = tree.object;
        own.task->tree = &tree;
        own.given.resize(node->boundFields.size());
        for (const FieldInfo* field : node->type->Fields()) {
            if (field->copy) {
                field->copy(static_cast<Referable*>(node->original.get()),
                            static_cast<Referable*>(own.task.get()));
            }
        }
    }
    for (const TaskNode* node : plan.tasks) {
        FillFields(*node);
        Guarded(*node, [&](TreeTask& task) { task.OnWake(); });
    }
}

void TreeRun::Update() {
    if (!plan.root) return;
    if (!awake) Wake();
    updating = true;
    interrupting = nullptr;
    if (IsRunning(*plan.root) || plan.root->CanStart(*this)) {
        if (Run(*plan.root) != TreeStatus::Running) ForAllTasks(&TreeTask::OnTreeFinished);
    }
    updating = false;
    if (resetPending) Reset();
}

void TreeRun::LateUpdate() {
    // A copy, since a hook may end tasks and so change runningTasks; the check below skips those
    // that ended meanwhile.
    std::vector<const TaskNode*> running = runningTasks;
    for (const TaskNode* node : running) {
        if (IsRunning(*node)) Guarded(*node, [](TreeTask& task) { task.OnLateUpdate(); });
    }
}

void TreeRun::Reset() {
    resetPending = updating;
    if (updating || !awake) return;
    Stop(*plan.root);
    // Also wipes what idle nodes remember. Stop has to come first, as it goes by the running
    // flags.
    states.assign(states.size(), {});
    ForAllTasks(&TreeTask::OnReset);
}

void TreeRun::GoOn() {
    // With Rest at 10 and GoOn at 14, rested grows by 4 and Now goes on from where it stood. A
    // second GoOn adds nothing.
    if (restingSince >= 0) rested += Time::Now() - restingSince;
    restingSince = -1;
}

// --- Nodes

// What a step calls may switch off or destroy its own tree. Then nothing more begins or goes on.
bool TreeRun::IsHalted() const { return resetPending || !tree.IsRunning() || tree.IsDestroyed(); }

// A step may change what the conditions above the next one look at.
bool TreeRun::IsInterrupted(const TreeNode& starting) {
    // Climbs to the root and asks each parent about its own child on this path; the nearest one
    // that interrupts is remembered until it calls TakeInterruption or the next update begins.
    for (const TreeNode* node = &starting; node->parent; node = node->parent) {
        if (!node->parent->Interrupts(*this, *node)) continue;
        interrupting = node->parent;
        return true;
    }
    return false;
}

bool TreeRun::TakeInterruption(const TreeNode& node) {
    if (interrupting != &node) return false;
    interrupting = nullptr;
    return true;
}

TreeStatus TreeRun::Run(const TreeNode& node) {
    NodeState& state = State(node);
    if (IsHalted()) return TreeStatus::Running;
    if (!state.running) {
        // The node stays unstarted, so it gets no End; the interrupting node above finds out
        // through TakeInterruption.
        if (IsInterrupted(node)) return TreeStatus::Running;
        // Set before Start, so that a node whose Start halts the tree still gets its End from
        // Stop.
        state.running = true;
        node.Start(*this, state);
        if (IsHalted()) return TreeStatus::Running;
    }
    TreeStatus status = node.Update(*this, state);
    if (status != TreeStatus::Running) Stop(node);
    return status;
}

void TreeRun::Stop(const TreeNode& node) {
    NodeState& state = State(node);
    if (!state.running) return;
    for (const TreeNodePointer& child : node.children) Stop(*child);
    state.running = false;
    node.End(*this, state);
}

// --- The object's components

TreeRun::Binding* TreeRun::Bind(size_t member) {
    Binding& binding = bindings[member];
    // A failed search isn't remembered: the next call looks again and can find a component added
    // since, while the error is logged only once.
    if (binding.component) return &binding;
    const TreePlan::Member& wanted = plan.members[member];
    for (const Ref<Component>& component : tree.object->GetAll<Component>()) {
        const Type& type = component->GetType();
        // With brackets only an operation counts; without them a field wins over an operation of
        // the same component. The first component that has either is taken.
        binding.field = wanted.isCall ? nullptr : type.FindField(wanted.name);
        binding.operation = binding.field ? nullptr : type.FindOperation(wanted.name);
        if (!binding.field && !binding.operation) continue;
        binding.component = component;
        return &binding;
    }
    Log::ErrorOnce(Log::Join(plan.source, ":", wanted.line, ": no component of ", tree.object->Path(),
                             " has '", wanted.name, "'"));
    return nullptr;
}

Value TreeRun::CallMember(size_t member, const std::vector<TreeExpression>& arguments) {
    Value result = false;
    Binding* binding = Bind(member);
    if (!binding) return result;
    Value::List given;
    for (const TreeExpression& argument : arguments) given.push_back(argument.Evaluate(*this));
    Guard::Run(&tree, plan.members[member].name.c_str(), [&] {
        auto* component = static_cast<Referable*>(binding->component.Get());
        result = binding->field ? binding->field->get(component)
                                : binding->operation->call(component, given, reader);
    });
    return result;
}

RoutineHandle TreeRun::StartRoutine(size_t member, const std::vector<TreeExpression>& arguments) {
    Binding* binding = Bind(member);
    if (!binding) return nullptr;
    Component* component = binding->component.Get();
    const std::string& name = plan.members[member].name;
    // The routine is recognised by a changed handle, not by the operation's result. Equal handles
    // mean that none began or that it ended within the call.
    RoutineHandle before = Routines::Find(component, name);
    CallMember(member, arguments);
    RoutineHandle after = Routines::Find(component, name);
    return after == before ? nullptr : after;
}

bool TreeRun::FindPosition(const Value& value, Vec3& position) {
    if (SceneObject* object = ObjectOf(value)) {
        position = object->Position();
        return true;
    }
    const Value::List& list = value.AsList();
    // The first entry tells a point from a list of three objects. The position is untouched when
    // the result is false.
    if (list.size() != 3 || !list[0].IsNumber()) return false;
    for (int i = 0; i < 3; ++i) position[i] = static_cast<float>(list[static_cast<size_t>(i)].AsNumber());
    return true;
}

// --- Tasks

template <class Call>
void TreeRun::Guarded(const TaskNode& node, Call&& call) {
    Guard::Run(&tree, node.type->Name().c_str(), [&] { call(*tasks[node.task].task); });
}

void TreeRun::ForAllTasks(void (TreeTask::*hook)()) {
    for (const TaskNode* node : plan.tasks) Guarded(*node, [&](TreeTask& task) { (task.*hook)(); });
}

// Fields that name a variable follow it, also while the task runs.
void TreeRun::FillFields(const TaskNode& node) {
    OwnTask& own = tasks[node.task];
    for (size_t i = 0; i < node.boundFields.size(); ++i) {
        Value value = node.boundFields[i].variable.Evaluate(*this);
        // Compares with what was last given, not with the field: if the variable is 3 and the task
        // changes its field to 5, the 5 stays until the variable changes.
        if (TreeExpression::AreEqual(own.given[i], value)) continue;
        node.boundFields[i].field->set(static_cast<Referable*>(own.task.get()), value, reader);
        own.given[i] = std::move(value);
    }
}

void TreeRun::StartTask(const TaskNode& node) {
    runningTasks.push_back(&node);
    FillFields(node);
    Guarded(node, [](TreeTask& task) { task.OnStart(); });
}

TreeStatus TreeRun::UpdateTask(const TaskNode& node) {
    FillFields(node);
    // Stands if the call breaks off inside Guard before it returns a status.
    TreeStatus status = TreeStatus::Failure;
    Guarded(node, [&](TreeTask& task) { status = task.OnUpdate(); });
    return status;
}

void TreeRun::EndTask(const TaskNode& node) {
    std::erase(runningTasks, &node);
    Guarded(node, [](TreeTask& task) { task.OnEnd(); });
}
