/*
 * Turns the text of an animator into an AnimatorController in two stages. Collect merges the files
 * into Pieces, later ones over earlier ones, and keeps the source of each piece so that a mistake
 * can name its file. Only then are limbs, supports and layers built, so a text may name a state or
 * parameter that a later file brings. Parameters alone go straight into the controller while
 * collecting. Read fails only when Collect does; a mistake in a single member is reported through
 * its Reader and the rest is still read.
 */
#include "engine/animation/authoring/ControllerReader.h"

#include "engine/Log.h"
#include "engine/animation/ReadsState.h"
#include "engine/animation/authoring/MotionMaker.h"
#include "engine/data/Text.h"
#include "engine/runtime/DataFile.h"

namespace {

constexpr const char* BaseLayer = "Base";
constexpr float usualBlend = 0.1f;

bool IsOneOf(std::string_view name, std::initializer_list<std::string_view> names) {
    return std::find(names.begin(), names.end(), name) != names.end();
}

// The capital letter alone tells a behaviour such as "Invincible" from a plain member such as
// "speed", so plain members have to start with a small one.
bool IsClassName(const std::string& name) { return !name.empty() && name[0] >= 'A' && name[0] <= 'Z'; }

// The later file wins; null takes something away.
void Set(Pieces& pieces, const std::string& name, const Value& value, const std::string& source) {
    // A movement has either one pose or keys.
    std::string_view other = name == "pose" ? "keys" : name == "keys" ? "pose" : "";
    // Pose and keys push each other out: a file that gives "pose" drops the "keys" of the file
    // below it, and in MotionOf a state's own pose drops borrowed keys.
    std::erase_if(
        pieces, [&](auto& piece) { return piece.first == other || (piece.first == name && value.IsNone()); });
    if (value.IsNone()) return;
    // A replaced piece keeps its old place and only new names go to the end. The order counts, as
    // ReadTransitions lists the transitions in it.
    for (auto& [present, piece] : pieces) {
        if (present != name) continue;
        piece = {value, source};
        return;
    }
    pieces.push_back({name, {value, source}});
}

void SetAll(Pieces& pieces, const Value& group, const std::string& source) {
    for (auto& [name, value] : group.AsMap()) Set(pieces, name, value, source);
}

// "0.3" seconds, or "60%" of the length.
bool ReadMoment(std::string_view text, float length, float& seconds) {
    text = Text::Trim(text);
    bool isPart = text.ends_with('%');
    if (!Text::Read(text.substr(0, text.size() - isPart), seconds)) return false;
    // With a length of 0.5, "60%" becomes 60 * 0.5 / 100 = 0.3 seconds.
    if (isPart) seconds *= length / 100;
    return true;
}

// "Strike" or "Strike(Left, 2)": what isn't a number, true or false is a text, with or without quotes.
bool ReadCall(std::string_view text, AnimatorState::KeyEvent& out) {
    size_t bracket = text.find('(');
    out.operation = Text::Trim(text.substr(0, bracket));
    if (bracket == std::string_view::npos) return !out.operation.empty();
    if (!text.ends_with(')')) return false;
    // In "Strike(Left, 2)" the bracket is at 6 of 15 letters, which leaves 15 - 6 - 2 = 7 for the
    // inside: "Left, 2".
    std::string_view inside = text.substr(bracket + 1, text.size() - bracket - 2);
    if (Text::Trim(inside).empty()) return true;
    for (const std::string& piece : Text::Split(inside, ',')) {
        std::string_view argument = Text::Trim(piece);
        // Quotes keep a text a text, so '2' isn't turned into a number. The size is checked so
        // that a lone quote doesn't count as both ends.
        bool isQuoted = argument.size() > 1 && argument.front() == '\'' && argument.back() == '\'';
        double number = 0;
        if (isQuoted) {
            out.arguments.emplace_back(std::string(argument.substr(1, argument.size() - 2)));
        } else if (argument == "true" || argument == "false") {
            out.arguments.emplace_back(argument == "true");
        } else if (Text::Read(argument, number)) {
            const int whole = static_cast<int>(number);
            // 2 and 2.0 both become the int 2, while 2.5 stays a double.
            number == whole ? out.arguments.emplace_back(whole) : out.arguments.emplace_back(number);
        } else {
            out.arguments.emplace_back(std::string(argument));
        }
    }
    return true;
}

}   // namespace

bool ControllerReader::Read(const std::string& file) {
    LayerOf(BaseLayer);
    if (!Collect(file)) return false;
    // BuildLayer makes clips with the help of the book, so the limbs have to be in it by then.
    ReadLimbs();
    ReadSupports();
    for (LayerText& layer : layers) BuildLayer(layer);
    return true;
}

// --- Collecting

bool ControllerReader::Collect(const std::string& file) {
    // Lays three levels over each other: the file that this one is "like", then its own members,
    // then each file in "with". The later level wins, so a "with" file overrides the one that
    // names it.
    Value data = LoadData(file);
    if (data.IsNone()) return false;
    Reader reader = ReaderOf(file);
    const std::string& base = data["like"].AsText();
    // Files in "like" and in "with" both count as levels. Stopping at the eleventh ends a circle
    // of files, which would otherwise recurse without end.
    if (++depth > 10) reader.Mistake(data["like"], "the file is built on itself");
    if (depth > 10 || (!base.empty() && !Collect("animators/" + base + ".json"))) return false;

    ReadParameters(data, file);
    SetAll(book.poses, data["poses"], file);
    for (auto& [name, value] : data.AsMap()) {
        // A later file replaces each of these as a whole: a new "limbs" drops all limbs given
        // before. The second list holds the names that are read by other lines here and in
        // CollectLayer.
        if (IsOneOf(name, {"limbs", "handed", "ground", "hips", "blend"})) {
            Set(general, name, value, file);
        } else if (!IsOneOf(name, {"like", "with", "triggers", "bools", "ints", "floats", "poses", "layers",
                                   "start", "states", "any"})) {
            reader.Mistake(value, "'" + name + "' means nothing in an animator file");
        }
    }
    CollectLayer(LayerOf(BaseLayer), data, file);
    for (auto& [name, layer] : data["layers"].AsMap()) CollectLayer(LayerOf(name), layer, file);
    for (const Value& addition : data["with"].AsList()) {
        if (!Collect("animators/" + addition.AsText() + ".json")) return false;
    }
    --depth;
    return true;
}

ControllerReader::StateText* ControllerReader::LayerText::Find(const std::string& state) {
    auto found = std::find_if(states.begin(), states.end(), [&](auto& known) { return known.name == state; });
    return found == states.end() ? nullptr : &*found;
}

// Makes the layer on first mention, so that several files can add to it. The reference holds only
// until another layer is added, which may move the elements; fetch it afresh instead of keeping
// it.
ControllerReader::LayerText& ControllerReader::LayerOf(const std::string& name) {
    for (LayerText& layer : layers) {
        if (layer.name == name) return layer;
    }
    return layers.emplace_back(LayerText{name, {}, {}, {}});
}

void ControllerReader::CollectLayer(LayerText& layer, const Value& data, const std::string& source) {
    for (const char* member : {"start", "adds"}) {
        // Has tells a missing member from one that is null. Handing a missing one to Set would
        // erase what an earlier file gave.
        if (data.Has(member)) Set(layer.members, member, data[member], source);
    }
    SetAll(layer.fromAny, data["any"], source);
    for (auto& [name, members] : data["states"].AsMap()) {
        // Null removes the state together with its transitions. A later file that names it again
        // starts from nothing, at the end of the list.
        if (members.IsNone()) {
            auto isGone = [&, &gone = name](const StateText& state) { return state.name == gone; };
            std::erase_if(layer.states, isGone);
            continue;
        }
        StateText* state = layer.Find(name);
        if (!state) state = &layer.states.emplace_back(StateText{name, {}, {}});
        // Transitions merge by target, so a later file can change the way to "Run" and keep the
        // one to "Stand". Other members are replaced as wholes.
        SetAll(state->transitions, members["to"], source);
        for (auto& [member, value] : members.AsMap()) {
            if (member != "to") Set(state->members, member, value, source);
        }
    }
}

void ControllerReader::ReadParameters(const Value& data, const std::string& source) {
    struct Section {
        const char* name;
        ParameterKind kind;
    };
    for (Section section : {Section{"triggers", ParameterKind::Trigger},
                            {"bools", ParameterKind::Bool},
                            {"ints", ParameterKind::Int},
                            {"floats", ParameterKind::Float}}) {
        const Value& names = data[section.name];
        Reader reader = ReaderOf(source);
        auto add = [&](const std::string& name, const Value& start) {
            float value = 0;
            if (!start.IsNone()) Converter<float>::Read(start, value, reader);
            int present = controller.FindParameter(name);
            if (present < 0) {
                controller.parameters.push_back({name, section.kind, value});
            } else {
                // A name met again keeps its number but takes the new kind and start value.
                // Listing it in a later file without a value sets the start back to 0.
                controller.parameters[static_cast<size_t>(present)] = {name, section.kind, value};
            }
        };
        for (const Value& name : names.AsList()) add(name.AsText(), {});
        for (auto& [name, start] : names.AsMap()) add(name, start);
        if (!names.IsNone() && !names.IsList() && !names.IsMap()) {
            reader.Expected("names [\"A\", \"B\"] or start values { \"A\": 1 }", names);
        }
    }
}

// --- Building

void ControllerReader::ReadLimbs() {
    const Piece* limbs = Find(general, "limbs");
    if (limbs) {
        Reader reader = ReaderOf(limbs->source);
        for (auto& [name, value] : limbs->value.AsMap()) {
            Limb limb;
            // The MotionMaker takes the first two nodes of a limb without asking, so a limb with
            // fewer must not get into the book.
            if (!ReadRecord(value, &limb, Type::Of<Limb>(), reader) || limb.nodes.size() < 2) {
                reader.Expected("\"nodes\": the upper and the lower half of a limb", value);
                continue;
            }
            for (const std::string& node : limb.nodes) book.NotePlace(node, value, reader);
            book.limbs[name] = std::move(limb);
        }
    }
    if (const Piece* handed = Find(general, "handed")) {
        Reader reader = ReaderOf(handed->source);
        Converter<std::vector<std::string>>::Read(handed->value, book.handed, reader);
    }
}

void ControllerReader::ReadSupports() {
    const Piece *hips = Find(general, "hips"), *ground = Find(general, "ground");
    if (!hips || !ground) return;
    controller.hips = hips->value.AsText();
    Reader reader = ReaderOf(ground->source);
    for (auto& [node, value] : ground->value.AsMap()) {
        float height = 0;
        if (Converter<float>::Read(value, height, reader)) controller.supports.push_back({node, height});
    }
}

// Goes over the states three times. Names come first, so that start and transitions can be turned
// into indexes whatever the order of the text. Then come the clips, and last the transitions,
// because "end" and percentages need the length of the finished clip.
void ControllerReader::BuildLayer(LayerText& text) {
    AnimatorLayer& layer = controller.layers.emplace_back();
    layer.name = text.name;
    for (const StateText& state : text.states) {
        AnimatorState& built = layer.states.emplace_back();
        built.name = state.name;
        built.hash = HashOf(state.name);
        built.fullHash = HashOf(text.name + "." + state.name);
    }
    if (const Piece* adds = Find(text.members, "adds")) layer.adds = adds->value.AsBool();
    if (const Piece* start = Find(text.members, "start")) {
        layer.start = layer.Find(HashOf(start->value.AsText()));
        if (layer.start < 0) {
            Reader reader = ReaderOf(start->source);
            reader.Mistake(start->value, "there is no state '" + start->value.AsText() + "'");
            layer.start = 0;
        }
    }
    for (size_t i = 0; i < text.states.size(); ++i) BuildState(text.states[i], text, layer.states[i]);
    // No single clip belongs to these, so they count with a length of 1 second: "after 60%" is 0.6
    // and "end" is 1.
    layer.fromAny = ReadTransitions(text.fromAny, layer, 1);
    for (size_t i = 0; i < text.states.size(); ++i) {
        AnimatorState& state = layer.states[i];
        state.transitions = ReadTransitions(text.states[i].transitions, layer, state.clip.length);
    }
}

void ControllerReader::BuildState(const StateText& text, LayerText& layer, AnimatorState& state) {
    Pieces motion = MotionOf(text, layer);
    // The clip comes first because ReadEvents needs its length for percentages, and behaviours
    // that read the state find it ready.
    state.clip = MotionMaker(book, controller.channels).Make(motion);
    if (const Piece* events = Find(motion, "events")) ReadEvents(*events, state);

    // All states share one list of behaviours, and each has the range from firstBehaviour up to
    // but not including endOfBehaviours. So one state has to be finished before the next one adds
    // any.
    state.firstBehaviour = controller.behaviours.size();
    for (auto& [name, piece] : text.members) {
        Reader reader = ReaderOf(piece.source);
        const Value& value = piece.value;
        // A text names the parameter that gives the speed, a number is the speed itself. The text
        // has to be tested first, as the next branch takes any value.
        if (name == "speed" && value.IsText()) {
            state.speedParameter = controller.FindParameter(value.AsText());
            if (state.speedParameter < 0)
                reader.Mistake(value, "there is no parameter '" + value.AsText() + "'");
        } else if (name == "speed") {
            Converter<float>::Read(value, state.speed, reader);
        } else if (name == "enterEvent") {
            Converter<std::string>::Read(value, state.enterEvent, reader);
        } else if (name == "exitEvent") {
            Converter<std::string>::Read(value, state.exitEvent, reader);
        } else if (name == "tag") {
            if (value.IsText()) state.tags.push_back(HashOf(value.AsText()));
            for (const Value& tag : value.AsList()) state.tags.push_back(HashOf(tag.AsText()));
        } else if (IsClassName(name)) {
            Value::List one{value};
            for (const Value& fields : value.IsList() ? value.AsList() : one) {
                ReadBehaviour(name, fields, state, reader);
            }
        } else if (name != "motion" && name != "events" && !MotionMaker::IsMember(name)) {
            reader.Mistake(value, "'" + name + "' means nothing in a state");
        }
    }
    state.endOfBehaviours = controller.behaviours.size();
}

// A state may take over the movement of another one, with its key events, and change parts of it.
Pieces ControllerReader::MotionOf(const StateText& text, LayerText& layer, int depth) const {
    // Borrows first and then lays the state's own members on top. A state with "motion": "Slash"
    // and "mirror": true thus gets the keys and events of Slash and adds the mirroring.
    Pieces motion;
    if (const Piece* from = Find(text.members, "motion")) {
        const std::string& name = from->value.AsText();
        const StateText* other = layer.Find(name);
        // The other state is looked for in the same layer only. The depth ends a circle, such as
        // two states that borrow from each other.
        if (!other || depth > 10) {
            Reader reader = ReaderOf(from->source);
            reader.Mistake(from->value, "there is no state '" + name + "' to take the movement from");
        } else {
            motion = MotionOf(*other, layer, depth + 1);
        }
    }
    for (auto& [name, piece] : text.members) {
        if (name == "events" || MotionMaker::IsMember(name)) Set(motion, name, piece.value, piece.source);
    }
    return motion;
}

// { "0.15": "Strike(Left)", "80%": ["Step", "Shout"] }
void ControllerReader::ReadEvents(const Piece& piece, AnimatorState& state) {
    Reader reader = ReaderOf(piece.source);
    for (auto& [moment, value] : piece.value.AsMap()) {
        float time = 0;
        if (!ReadMoment(moment, state.clip.length, time)) {
            reader.Expected("seconds or a percentage before the event", value);
            continue;
        }
        Value::List one{value};
        for (const Value& operation : value.IsList() ? value.AsList() : one) {
            AnimatorState::KeyEvent event{time, {}, {}};
            if (ReadCall(operation.AsText(), event)) {
                state.events.push_back(std::move(event));
            } else {
                reader.Expected("an operation, such as \"Step\" or \"Strike(Left)\"", operation);
            }
        }
    }
    // Seconds and percentages can be mixed, so the written order need not be that of time: with a
    // length of 0.5, "50%" is 0.25 and comes before "0.3". Stable sorting keeps operations of the
    // same moment as written.
    std::stable_sort(state.events.begin(), state.events.end(),
                     [](auto& a, auto& b) { return a.time < b.time; });
}

void ControllerReader::ReadBehaviour(const std::string& name, const Value& fields, const AnimatorState& state,
                                     Reader& reader) {
    const Type* type = Type::Find(name);
    // The name has to be that of a registered class derived from StateBehaviour; anything else is
    // reported and left out.
    auto behaviour = type && type->Is<StateBehaviour>() ? type->Make<StateBehaviour>() : nullptr;
    if (!behaviour) {
        reader.Mistake(fields, "there is no state behaviour '" + name + "'");
        return;
    }
    ReadRecord(fields, static_cast<Referable*>(behaviour.get()), *type, reader);
    // Finds the last behaviour of the same class that this state already has, for ReadState. The
    // search relies on firstBehaviour being set, or those of earlier states would count too.
    const StateBehaviour* before = nullptr;
    for (size_t i = state.firstBehaviour; i < controller.behaviours.size(); ++i) {
        if (controller.behaviours[i].type == type) before = controller.behaviours[i].original.get();
    }
    // Only a class that is also a ReadsState looks at the state, and its fields are filled by
    // then. A text that it returns is reported, but the behaviour is still added.
    auto* reading = dynamic_cast<ReadsState*>(behaviour.get());
    std::string mistake = reading ? reading->ReadState(state, before) : "";
    if (!mistake.empty()) reader.Mistake(fields, mistake);
    controller.behaviours.push_back({type, std::move(behaviour)});
}

// --- Transitions: { "Run": "Speed > 0.1", "Slash2": "Attack, after 60%, blend 0.05", "Stand": "end" }

std::vector<Transition> ControllerReader::ReadTransitions(const Pieces& texts, const AnimatorLayer& layer,
                                                          float length) {
    std::vector<Transition> transitions;
    for (auto& [target, piece] : texts) {
        Reader reader = ReaderOf(piece.source);
        int state = layer.Find(HashOf(target));
        if (state < 0) {
            reader.Mistake(piece.value, "there is no state '" + target + "' to go to");
            continue;
        }
        // Several texts: any of them is enough.
        Value::List one{piece.value};
        // Each text becomes a Transition of its own: ["Attack", "end"] gives two to the same
        // target.
        for (const Value& text : piece.value.IsList() ? piece.value.AsList() : one) {
            Transition transition = ReadTransition(text, length, reader);
            transition.target = state;
            transitions.push_back(std::move(transition));
        }
    }
    return transitions;
}

// The clauses of one text add up. With a clip of 0.5 seconds, "Attack, after 60%, blend 0.05"
// gives the trigger Attack, after = 0.3 and blend = 0.05. If a moment or blend is given twice, the
// last one wins.
Transition ControllerReader::ReadTransition(const Value& text, float length, Reader& reader) {
    Transition transition;
    const Piece* blend = Find(general, "blend");
    transition.blend = blend ? static_cast<float>(blend->value.AsNumber(usualBlend)) : usualBlend;
    std::string_view rest = text.AsText();
    if (rest.empty()) reader.Expected("when to go there, such as \"Attack\" or \"end\"", text);
    while (!rest.empty()) {
        size_t comma = std::min(rest.find(','), rest.size());
        std::string_view clause = Text::Trim(rest.substr(0, comma));
        rest.remove_prefix(std::min(comma + 1, rest.size()));
        bool isRead = true;
        if (clause == "end") {
            transition.after = length;
        } else if (clause.starts_with("after ")) {
            isRead = ReadMoment(clause.substr(6), length, transition.after);
        } else if (clause.starts_with("blend ")) {
            isRead = Text::Read(clause.substr(6), transition.blend);
        } else {
            isRead = ReadCondition(clause, transition);
        }
        if (isRead) continue;
        reader.Mistake(text, Log::Join("expected a condition, 'end', 'after 0.3', 'after 60%' or 'blend 0.1'",
                                       ", found '", clause, "'"));
    }
    return transition;
}

// "Attack", "!Dead", "Speed > 0.1"
bool ControllerReader::ReadCondition(std::string_view clause, Transition& transition) const {
    using Test = Transition::Test;
    // The leading "!" is taken off before the search for signs, so "!Dead" is left without any,
    // while "Speed != 0" still has its "!=".
    bool isNegated = clause.starts_with('!');
    if (isNegated) clause.remove_prefix(1);
    size_t sign = std::min(clause.find_first_of("<>=!"), clause.size());
    int parameter = controller.FindParameter(Text::Trim(clause.substr(0, sign)));
    if (parameter < 0) return false;
    if (sign == clause.size()) {
        // A plain trigger goes to its own list; everything else is compared with 0. "Grounded"
        // asks for a value different from 0, "!Grounded" for one equal to 0, and a negated trigger
        // is tested that way too.
        bool isTrigger = controller.parameters[static_cast<size_t>(parameter)].kind == ParameterKind::Trigger;
        if (isTrigger && !isNegated) {
            transition.triggers.push_back(parameter);
        } else {
            transition.conditions.push_back({parameter, isNegated ? Test::Equal : Test::Different, 0});
        }
        return true;
    }
    // The whole run of signs is taken, so ">=" isn't mistaken for ">", and a run that isn't in the
    // table, such as "=", makes the clause fail.
    std::string_view signs = clause.substr(sign, clause.find_first_not_of("<>=!", sign) - sign);
    const std::pair<std::string_view, Test> tests[] = {{">", Test::Above},    {"<", Test::Below},
                                                       {">=", Test::AtLeast}, {"<=", Test::AtMost},
                                                       {"==", Test::Equal},   {"!=", Test::Different}};
    float value = 0;
    // A "!" in front of a comparison is refused: "!Speed > 1" has to be written as "Speed <= 1".
    if (isNegated || !Text::Read(clause.substr(sign + signs.size()), value)) return false;
    for (auto& [known, test] : tests) {
        if (known != signs) continue;
        transition.conditions.push_back({parameter, test, value});
        return true;
    }
    return false;
}
