/*
 * Turns the content of a tree's file into a TreePlan. Variables and globals are declared first,
 * because the steps' expressions look names up while they are read; then the steps become nodes,
 * and last the finished nodes get indices and parents. Step picks by the shape of the value: a
 * text is a task or a statement, a map is one word or task with options beside it, anything else
 * has to be a list and becomes a sequence. Mistakes go to the reader and come back as null or
 * false, so that a list drops the faulty step and keeps the others.
 */
#include "engine/trees/TreeReader.h"

#include "engine/Log.h"
#include "engine/trees/Actions.h"
#include "engine/trees/Composites.h"
#include "engine/trees/Modifiers.h"

#include <algorithm>

// --- The file

bool Converter<TreePlan>::Read(const Value& value, TreePlan& out, Reader& reader) {
    TreeReader(out, reader).Read(value);
    return out.root != nullptr;
}

void TreeReader::Read(const Value& file) {
    plan.source = reader.source;
    for (auto& [name, value] : file["variables"].AsMap()) plan.variables.Declare(name, value);
    for (auto& [name, value] : file["globals"].AsMap()) {
        // Globals are shared by all trees: the first file to declare one gives its value, and a
        // later file can't set it back.
        if (GlobalTreeVariables().Find(name) == TreeVariables::None) {
            GlobalTreeVariables().Declare(name, value);
        }
    }
    Value step = file;
    if (file.IsMap()) {
        std::erase_if(step.MakeMap(),
                      [](auto& member) { return member.first == "variables" || member.first == "globals"; });
    }
    plan.root = Step(step);
    // Numbers only the finished tree: Modify puts wrappers around nodes as it reads, so parents
    // and indices aren't settled before.
    if (plan.root) Number(*plan.root, nullptr);
}

void TreeReader::Number(TreeNode& node, const TreeNode* parent) {
    node.parent = parent;
    node.index = plan.nodes.size();
    plan.nodes.push_back(&node);
    if (auto* task = dynamic_cast<TaskNode*>(&node)) {
        task->task = plan.tasks.size();
        plan.tasks.push_back(task);
    }
    for (const TreeNodePointer& child : node.children) Number(*child, &node);
}

// --- Steps

const std::vector<TreeReader::Word>& TreeReader::Words() {
    // Has to stay one and the same vector: Group compares iterators from separate calls and keeps
    // a pointer to an entry.
    static const std::vector<Word> words = {
        {"do", &TreeReader::Do, {}},           {"select", &TreeReader::Select, {}},
        {"random", &TreeReader::Random, {}},   {"parallel", &TreeReader::Parallel, {}},
        {"wait", &TreeReader::Wait, {}},       {"waitUntil", &TreeReader::WaitUntil, {}},
        {"await", &TreeReader::Await, {}},     {"turn", &TreeReader::Turn, {"speed", "tolerance"}},
        {"walk", &TreeReader::Walk, {"near"}},
    };
    return words;
}

static const Type* FindTask(const std::string& name) {
    const Type* type = Type::Find(name);
    return type && type->CanMake() && type->Is<TreeTask>() ? type : nullptr;
}

TreeNodePointer TreeReader::Step(const Value& value, std::string_view forParent) {
    if (value.IsText()) return Text(value);
    if (value.IsMap()) return Group(value, forParent);
    return Steps<SequenceNode>(value);
}

// `option` may stand beside each step, for the parent.
template <class Node>
TreeNodePointer TreeReader::Steps(const Value& list, const char* option, Value fallback) {
    if (!list.IsList()) {
        reader.Expected("a list of steps", list);
        return nullptr;
    }
    auto node = std::make_unique<Node>();
    for (const Value& item : list.AsList()) {
        TreeNodePointer step = Step(item, option);
        if (!step) continue;
        // The fallback goes in first, since Option leaves the expression alone when the key is
        // missing: true for the choices of a select, weight 1 for those of a random.
        step->forParent = fallback;
        if (Option(item, option, step->forParent)) node->children.push_back(std::move(step));
    }
    return node;
}

TreeNodePointer TreeReader::Text(const Value& text) {
    if (const Type* type = FindTask(text.AsText())) return Task(*type, Value(Value::Map{}));
    auto statement = std::make_unique<StatementNode>();
    if (!syntax.ReadStatement(text, *statement)) return nullptr;
    return statement;
}

TreeNodePointer TreeReader::Group(const Value& step, std::string_view forParent) {
    // Has to match the keys that Modify reads: one missing here would be reported as unknown, one
    // missing there would be accepted and do nothing.
    static const std::vector<std::string_view> besideAny = {"if",     "while",  "cooldown", "limit",
                                                            "repeat", "invert", "mayFail",  "meanwhile"};
    const Word* word = nullptr;
    const Type* task = nullptr;
    const Value* content = nullptr;
    for (auto& [key, value] : step.AsMap()) {
        auto found =
            std::find_if(Words().begin(), Words().end(), [&](const Word& w) { return w.name == key; });
        const Type* type = FindTask(key);
        if (found == Words().end() && !type) continue;
        if (content) {
            reader.Mistake(value, "a second step '" + key + "' in one group {}");
            return nullptr;
        }
        word = found == Words().end() ? nullptr : &*found;
        task = type;
        content = &value;
    }
    for (auto& [key, value] : step.AsMap()) {
        auto isIn = [&](const std::vector<std::string_view>& keys) {
            return std::ranges::count(keys, key) > 0;
        };
        // Compared by address, so only the very member found above is passed over. An unknown key
        // is reported but doesn't cost the step.
        if (&value == content || key == forParent || isIn(besideAny) || (word && isIn(word->options))) {
            continue;
        }
        reader.Mistake(value, "there is no step, task or option '" + key + "' here");
    }
    if (!content) {
        reader.Mistake(step, "expected a step in the group {}, such as do, select or wait");
        return nullptr;
    }
    TreeNodePointer node = task ? Task(*task, *content) : (this->*word->read)(*content, step);
    // A faulty option drops the whole step: without its "if" it would run when it shouldn't.
    if (!node || !Modify(node, step)) return nullptr;
    return node;
}

// Makes one original per node and sets the constant fields on it. TreeRun::Wake copies those to a
// task of its own for each running tree, and FillFields sets the bound ones. A wrong field is
// reported, yet the task stays in the tree.
TreeNodePointer TreeReader::Task(const Type& type, const Value& fields) {
    auto node = std::make_unique<TaskNode>();
    node->type = &type;
    node->original = type.Make<TreeTask>();
    if (!fields.IsMap()) reader.Expected("a group {} of fields", fields);
    for (auto& [key, value] : fields.AsMap()) {
        const FieldInfo* field = type.FindField(key);
        TreeExpression variable;
        if (!field || !field->set) {
            reader.Mistake(value, type.Name() + " has no field '" + key + "'");
        } else if (value.IsText() && syntax.FindVariable(value.AsText(), variable)) {
            // A text that is exactly a variable's name is bound, also where the field itself holds
            // text; any other text goes to the field as it is.
            node->boundFields.push_back({field, variable});
        } else {
            field->set(static_cast<Referable*>(node->original.get()), value, reader);
        }
    }
    return node;
}

// --- What stands beside a step

bool TreeReader::Option(const Value& step, const char* name, TreeExpression& out) {
    return !step.Has(name) || syntax.ReadExpression(step[name], out);
}

template <class Node>
static Node& Wrap(TreeNodePointer& node) {
    auto wrapper = std::make_unique<Node>();
    Node& made = *wrapper;
    wrapper->children.push_back(std::move(node));
    node = std::move(wrapper);
    return made;
}

// From the inside out: what is repeated as a whole may have a limit, and so on.
bool TreeReader::Modify(TreeNodePointer& node, const Value& step) {
    // The order of these lines fixes the nesting, whatever the order in the file: "repeat",
    // "limit" and "if" together give If(Limit(Repeat(step))). A mistake doesn't end the function,
    // so that the other options are still checked.
    bool isFine = true;
    if (step.Has("repeat")) isFine &= Option(step, "repeat", Wrap<RepeatNode>(node).count);
    if (step.Has("meanwhile")) {
        // Becomes the second child, after the step itself. If it can't be read, the step stays
        // without it.
        TreeNodePointer beside = Step(step["meanwhile"]);
        if (beside) Wrap<MeanwhileNode>(node).children.push_back(std::move(beside));
    }
    if (step.Has("limit")) isFine &= Option(step, "limit", Wrap<LimitNode>(node).seconds);
    if (step.Has("while")) isFine &= Option(step, "while", Wrap<WhileNode>(node).condition);
    if (step["invert"].AsBool()) {
        auto& result = Wrap<ResultNode>(node);
        std::swap(result.ofSuccess, result.ofFailure);
    }
    if (step["mayFail"].AsBool()) Wrap<ResultNode>(node).ofFailure = TreeStatus::Success;
    if (step.Has("cooldown")) isFine &= Option(step, "cooldown", Wrap<CooldownNode>(node).seconds);
    if (step.Has("if")) isFine &= Option(step, "if", Wrap<IfNode>(node).condition);
    return isFine;
}

// --- The words

TreeNodePointer TreeReader::Do(const Value& value, const Value&) { return Step(value); }

TreeNodePointer TreeReader::Select(const Value& value, const Value&) {
    return Steps<SelectorNode>(value, "when", true);
}

TreeNodePointer TreeReader::Random(const Value& value, const Value&) {
    return Steps<RandomNode>(value, "weight", 1);
}

TreeNodePointer TreeReader::Parallel(const Value& value, const Value&) { return Steps<ParallelNode>(value); }

TreeNodePointer TreeReader::Wait(const Value& value, const Value&) {
    auto node = std::make_unique<WaitNode>();
    const Value::List& range = value.AsList();
    // A range is a list of exactly two expressions: [1, 3] gives shortest 1 and longest 3. A
    // single 2 is read twice and gives 2 and 2.
    bool isRange = range.size() == 2;
    if (value.IsList() && !isRange) {
        reader.Expected("seconds or [from, to]", value);
        return nullptr;
    }
    if (!syntax.ReadExpression(isRange ? range[0] : value, node->shortest)) return nullptr;
    if (!syntax.ReadExpression(isRange ? range[1] : value, node->longest)) return nullptr;
    return node;
}

TreeNodePointer TreeReader::WaitUntil(const Value& value, const Value&) {
    auto node = std::make_unique<WaitUntilNode>();
    if (!syntax.ReadExpression(value, node->condition)) return nullptr;
    return node;
}

TreeNodePointer TreeReader::Await(const Value& value, const Value&) {
    auto node = std::make_unique<AwaitNode>();
    if (!syntax.ReadExpression(value, node->call)) return nullptr;
    // A variable or a comparison parses well but starts nothing. Named makes a member of a name
    // with or without brackets, so both forms pass.
    if (node->call.IsCall()) return node;
    reader.Expected("the name of a routine", value);
    return nullptr;
}

// An object, a point or a list of objects.
bool TreeReader::Place(const Value& value, TreeExpression& out) {
    if (!value.IsList()) return syntax.ReadExpression(value, out);
    // A list is kept as a constant and its items aren't parsed, so names of variables in it aren't
    // looked up.
    out = value;
    return true;
}

TreeNodePointer TreeReader::Turn(const Value& value, const Value& step) {
    auto node = std::make_unique<TurnNode>();
    bool isFine = Place(value, node->target) && Option(step, "speed", node->speed) &&
                  Option(step, "tolerance", node->tolerance);
    if (!isFine) return nullptr;
    return node;
}

TreeNodePointer TreeReader::Walk(const Value& value, const Value& step) {
    auto node = std::make_unique<WalkNode>();
    if (!Place(value, node->target) || !Option(step, "near", node->near)) return nullptr;
    return node;
}
