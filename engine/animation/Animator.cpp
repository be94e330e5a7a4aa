/*
 * Runs the state machines of an animator controller, one per layer, and poses the object's rig
 * from their clips. A layer has a current state and, during a blend, the next one. Play and
 * CrossFade leave a request; Advance later moves the clocks, calls behaviours and key events,
 * follows requests or transitions and writes the pose. A restart rebuilds the layers and raises
 * `run`, so code that has called out compares it before touching a layer again.
 */
#include "engine/animation/Animator.h"

#include "engine/Log.h"
#include "engine/animation/Animators.h"
#include "engine/animation/Rig.h"
#include "engine/runtime/Guard.h"

REGISTER_ENUM(WhenUnseen) {
    Member("logicOnly", WhenUnseen::LogicOnly);
    Member("everything", WhenUnseen::Everything);
    Member("nothing", WhenUnseen::Nothing);
}

REGISTER_RECORD(BuiltNode) {
    Field("node", &BuiltNode::node);
    Field("position", &BuiltNode::position);
    Field("rotation", &BuiltNode::rotation);
    Field("scale", &BuiltNode::scale);
}

REGISTER_COMPONENT(Animator) {
    // A property, so that data goes through SetController and a running animator changes over at
    // once.
    Property("controller", &Animator::ControllerName, &Animator::SetController);
    Field("speed", &Animator::speed);
    Field("realTime", &Animator::realTime);
    Field("whenUnseen", &Animator::whenUnseen);
    Field("built", &Animator::built);
    Operation("SetTrigger", &Animator::SetTrigger);
    Operation("ResetTrigger", &Animator::ResetTrigger);
    Operation("SetBool", &Animator::SetBool);
    Operation("SetInt", &Animator::SetInt);
    Operation("SetFloat", static_cast<void (Animator::*)(std::string_view, float)>(&Animator::SetFloat));
    Operation("Play", &Animator::Play);
    Operation("CrossFade", &Animator::CrossFade);
}

Animator::Animator() = default;
Animator::~Animator() = default;

// --- Set-up

void Animator::SetController(const std::string& name) {
    if (name == controllerName) return;
    controllerName = name;
    // While the old controller is still in place, since leaving its states calls their exit hooks.
    if (rig) Sleep();
    // Kept until the next exchange: the call may come from a callback whose callers still refer to
    // states of the old controller.
    retiredController = std::exchange(controller, nullptr);
    if (!rig) return;   // comes alive with it
    Load();
    FindNodes();
    Restart();
}

void Animator::Load() {
    // Loading twice would replace the behaviours. So what BehavioursOf hands out before creation
    // is still in use after OnCreate.
    if (controller || controllerName.empty()) return;
    controller = AnimatorController::Find(controllerName);
    // One of them may be running right now and have asked for the exchange, so they are not
    // destroyed here.
    retired = std::move(behaviours);
    behaviours.clear();
    if (!controller) return;
    // Each animator gets its own copies, in the controller's order: the states' behaviour ranges
    // index this list too.
    for (const auto& [type, original] : controller->behaviours) {
        std::unique_ptr<StateBehaviour> own = type->Make<StateBehaviour>();
        for (const FieldInfo* field : type->Fields()) {
            // Properties that can only be read have no copy function.
            if (!field->copy) continue;
            field->copy(static_cast<Referable*>(original.get()), static_cast<Referable*>(own.get()));
        }
        own->animator = this;
        behaviours.push_back(std::move(own));
    }
}

void Animator::FindNodes() {
    if (controller) rig->Bind(*object, *controller, built);
}

void Animator::OnCreate() {
    // The rig comes first: FindNodes binds it, and its presence tells SetController that the
    // animator is alive.
    rig = std::make_unique<Rig>();
    Load();
    FindNodes();
    Restart();
    Animators::Add(this);
}

void Animator::OnDestroy() { Animators::Remove(this); }

void Animator::OnDisable() {
    // Switching off the component alone keeps states and parameters, so it goes on from there
    // later. An inactive object starts anew, and at its destruction no exit hooks are called from
    // here.
    bool isEnd = IsDestroyed() || object->IsDestroyed();
    if (!isEnd && !object->IsActiveInHierarchy()) Sleep();
}

void Animator::Sleep() {
    for (size_t i = 0; i < layers.size(); ++i) {
        Leave(i, layers[i].current);
        Leave(i, layers[i].next);
    }
    Restart();
}

void Animator::Restart() {
    // Stops the loops further up the call stack that still work on the old layers.
    ++run;
    isFresh = true;
    parameters.clear();
    layers.clear();
    if (!controller) return;
    // All kinds of parameter share one array of floats, in the controller's order.
    for (const auto& parameter : controller->parameters) parameters.push_back(parameter.start);
    for (const AnimatorLayer& from : controller->layers) {
        Layer& layer = layers.emplace_back();
        // The start state is set but not entered; the first AdvanceLayer does that. A layer
        // without states keeps an empty visit and is passed over.
        if (!from.states.empty()) layer.current.state = &from.states[static_cast<size_t>(from.start)];
    }
}

// --- Parameters

bool Animator::HasParameter(std::string_view name, ParameterKind kind) const {
    if (!controller || !IsRunning()) return false;
    int index = controller->FindParameter(name);
    return index >= 0 && controller->parameters[static_cast<size_t>(index)].kind == kind;
}

// The parameters are there from the creation hook on; the controller may be known before.
int Animator::PlaceOf(std::string_view parameter) const {
    return parameters.empty() ? -1 : controller->FindParameter(parameter);
}

void Animator::Set(std::string_view name, float value) {
    int place = PlaceOf(name);
    // Unknown names and values set while the object is inactive are dropped without a message.
    if (place >= 0 && object->IsActiveInHierarchy()) parameters[static_cast<size_t>(place)] = value;
}

void Animator::SetFloat(std::string_view name, float value, float damping, float frameTime) {
    float now = Float(name);
    // Closes a share of the gap that depends on the elapsed time, not on the number of frames.
    // With `damping` 0.1 and a frame of 0.1 seconds it covers 63 percent: from 0 towards 1 it
    // reaches 0.63.
    Set(name, damping > 0 ? now + (value - now) * (1 - std::exp(-frameTime / damping)) : value);
}

float Animator::Float(std::string_view name) const {
    int place = PlaceOf(name);
    return place < 0 ? 0 : parameters[static_cast<size_t>(place)];
}

// --- States

void Animator::Play(std::string_view state, int layer, float time) { Ask(state, layer, time, 0); }

void Animator::CrossFade(std::string_view state, float seconds, int layer, float time) {
    Ask(state, layer, time, seconds);
}

void Animator::Ask(std::string_view state, int layer, float time, float blend) {
    if (!controller || !object->IsActiveInHierarchy()) return;
    // A negative layer becomes a huge index and fails the range test like one that is too high.
    size_t index = static_cast<size_t>(layer);
    int found = index < layers.size() ? controller->layers[index].Find(HashOf(state)) : -1;
    if (found < 0) {
        Log::WarningOnce(Log::Join(Describe(), ": '", controllerName, "' has no state '", state, "'"));
    } else {
        // A later request replaces one not yet followed. `time` counts in clip lengths, `blend` in
        // seconds.
        layers[index].request = {found, time, blend};
    }
}

StateInfo Animator::Current(int layer) const {
    size_t index = static_cast<size_t>(layer);
    if (index >= layers.size() || !object->IsActiveInHierarchy()) return {};
    return InfoOf(layer, layers[index].current);
}

StateInfo Animator::Next(int layer) const {
    size_t index = static_cast<size_t>(layer);
    return index < layers.size() ? InfoOf(layer, layers[index].next) : StateInfo();
}

StateInfo Animator::InfoOf(int layer, const Visit& visit) const {
    // The time given is in clip lengths and goes on over the rounds: 3 seconds into a clip of 2
    // seconds gives about 1.5.
    if (!visit.state) return {};
    const Clip& clip = visit.state->clip;
    // Sums of frame times fall short of round moments by a hair; who waits for 0.2 gets it in that frame.
    float time = static_cast<float>(visit.seconds / clip.length * 1.000001);
    return {visit.state->hash, time, clip.length, layer, visit.state};
}

std::vector<StateBehaviour*> Animator::BehavioursOf(std::string_view state) {
    Load();
    std::vector<StateBehaviour*> found;
    if (!controller) return found;
    uint32_t wanted = HashOf(state);
    for (const AnimatorLayer& layer : controller->layers) {
        for (const AnimatorState& from : layer.states) {
            // An empty name takes every state. Otherwise the short or the full name may match, so
            // one short name can find states on several layers.
            if (!state.empty() && from.hash != wanted && from.fullHash != wanted) continue;
            for (size_t i = from.firstBehaviour; i < from.endOfBehaviours; ++i) {
                found.push_back(behaviours[i].get());
            }
        }
    }
    return found;
}

// --- One frame

void Animator::Advance(bool hasCameras) {
    if (!IsRunning()) {
        // Its object has gone to sleep while the component was off.
        if (!isFresh && !object->IsActiveInHierarchy()) Sleep();
        return;
    }
    if (!controller) return;
    // A fresh animator counts as seen, so it is posed once after a restart even out of view.
    // Without cameras nothing is held back.
    bool isSeen = whenUnseen == WhenUnseen::Everything || isFresh || !hasCameras || rig->IsSeen();
    if (!isSeen) rig->Rest();
    if (!isSeen && whenUnseen == WhenUnseen::Nothing) return;
    // Cleared before the layers run: a restart from one of their callbacks sets it again, and that
    // has to last.
    isFresh = false;
    float seconds = speed * (realTime ? Time::UnscaledDelta() : Time::Delta());
    uint32_t thisRun = run;
    for (size_t i = 0; i < layers.size() && run == thisRun; ++i) AdvanceLayer(i, seconds);
    // An unseen animator gets this far with its states and key events done, but saves the pose.
    if (isSeen && run == thisRun && IsRunning()) WritePose(seconds);
}

// Any callback may switch the object off or exchange the controller: `run` tells.
void Animator::AdvanceLayer(size_t index, float seconds) {
    Layer& layer = layers[index];
    uint32_t thisRun = run;
    auto followRequest = [&] {
        // Taken out before it is followed, so a new request made by the hooks called on the way is
        // kept for later.
        Request request = std::exchange(layer.request, {});
        if (request.state < 0) return false;
        const AnimatorState& state = controller->layers[index].states[static_cast<size_t>(request.state)];
        // A request for 0.5 of a clip of 2 seconds starts at 1 second, with the event count set to
        // match that moment.
        double start = request.time * state.clip.length;
        Go(index, {&state, start, state.EventsBefore(start)}, request.blend);
        return true;
    };
    // A request goes before entering the start state, which then gets neither enter nor exit hook.
    // The new state's clock first moves in the next frame.
    if (!layer.current.state || followRequest()) return;
    if (!layer.current.isEntered) return Enter(index, layer.current);

    layer.blended += seconds;
    for (Visit* visit : {&layer.current, &layer.next}) {
        if (!visit->state) continue;
        int factor = visit->state->speedParameter;
        // A parameter can slow or stop the state but not turn it back. With a frame of 0.02
        // seconds, speed 2 and a parameter of 0.5 the clock moves by 0.02.
        float pace = factor < 0 ? 1 : std::max(parameters[static_cast<size_t>(factor)], 0.0f);
        visit->seconds += seconds * visit->state->speed * pace;
    }
    for (Visit* visit : {&layer.current, &layer.next}) {
        CallBehaviours(index, *visit, &StateBehaviour::OnUpdate, "the update of a state");
        if (run != thisRun) return;
    }
    // With this tag the coming state silences the key events of the one being left, though that
    // one still gets its updates. Read once, before an event can change the layer.
    const bool isCutShort = InfoOf(static_cast<int>(index), layer.next).HasTag("CutsShort");
    for (Visit* visit : {&layer.current, &layer.next}) {
        if (visit != &layer.current || !isCutShort) CallKeyEvents(*visit);
        if (run != thisRun) return;
    }
    // Asked again for what this frame's callbacks requested; an explicit request goes before the
    // transitions.
    if (followRequest()) return;
    if (layer.next.state && Time::HasCome(layer.blended, layer.blend)) FinishBlend(index);
    if (run == thisRun) Follow(index, seconds);
}

void Animator::FinishBlend(size_t index) {
    uint32_t thisRun = run;
    Leave(index, layers[index].current);
    // The next state was entered when the blend began, so it moves over with its clock and event
    // count and is not entered again.
    if (run == thisRun) layers[index].current = std::exchange(layers[index].next, {});
}

void Animator::Follow(size_t index, float seconds) {
    Layer& layer = layers[index];
    const AnimatorLayer& plan = controller->layers[index];
    auto follow = [&](const std::vector<Transition>& transitions, bool fromAny) {
        for (const Transition& transition : transitions) {
            // The first that holds in list order wins. Its time is measured on the current state,
            // also during a blend.
            if (!Holds(transition, layer.current)) continue;
            const AnimatorState* target = &plan.states[static_cast<size_t>(transition.target)];
            const AnimatorState* newest = (layer.next.state ? layer.next : layer.current).state;
            // What holds on and on keeps its state, and does not start it again and again.
            if (fromAny && target == newest && transition.triggers.empty()) return true;
            // Used up before Go, whose hooks may set the trigger anew or restart and empty the
            // parameters.
            for (int trigger : transition.triggers) parameters[static_cast<size_t>(trigger)] = 0;
            // What the frame has run beyond the end belongs to the new state.
            double beyond = transition.after < 0 ? 0 : layer.current.seconds - transition.after;
            // With `after` 1.0, a clock at 1.03 and a frame of 0.05 the new state starts at 0.03.
            // If a condition held it back until 4.0, the start is limited to 0.05, this frame's
            // share.
            beyond = std::min(std::max(beyond, 0.0), std::max(double{seconds}, 0.0));
            Go(index, {target, beyond}, transition.blend);
            return true;
        }
        return false;
    };
    // Transitions from any state may interrupt a blend; the state's own wait until it is over.
    if (!follow(plan.fromAny, true) && !layer.next.state) follow(layer.current.state->transitions, false);
}

bool Animator::Holds(const Transition& transition, const Visit& visit) const {
    // A negative `after` means no waiting. Triggers and conditions all have to hold together, so a
    // transition with none of them holds at once.
    if (transition.after >= 0 && !Time::HasCome(visit.seconds, transition.after)) return false;
    for (int trigger : transition.triggers) {
        if (parameters[static_cast<size_t>(trigger)] == 0) return false;
    }
    for (const Transition::Condition& condition : transition.conditions) {
        if (!condition.Holds(parameters[static_cast<size_t>(condition.parameter)])) return false;
    }
    return true;
}

void Animator::Go(size_t index, const Visit& wanted, float blend) {
    uint32_t thisRun = run;
    Layer& layer = layers[index];
    // The state being blended in becomes the current one at once, so a layer has no more than two
    // states at a time.
    if (layer.next.state) FinishBlend(index);   // cut short
    if (run != thisRun) return;
    // Before the current visit is replaced, as its clip is needed here.
    rig->Fade(index, blend, layer.current.state->clip, wanted.state->clip);
    // Over a blend both states go on; one that follows itself has to end first.
    bool replaces = blend <= 0 || layer.current.state == wanted.state;
    if (replaces) Leave(index, layer.current);
    if (run != thisRun) return;
    Visit& visit = replaces ? layer.current : layer.next;
    visit = wanted;
    layer.blend = blend;
    layer.blended = 0;
    Enter(index, visit);
}

void Animator::Enter(size_t index, Visit& visit) {
    // Set before the hooks run, so that a restart from one of them still leaves this state
    // properly.
    visit.isEntered = true;
    // Taken from the controller beforehand: the visit may be gone after the hooks, the state is
    // not.
    const AnimatorState& state = *visit.state;
    CallBehaviours(index, visit, &StateBehaviour::OnEnter, "entering a state");
    if (!state.enterEvent.empty()) StateEntered(state.enterEvent);
}

void Animator::Leave(size_t index, Visit& visit) {
    // Cleared first, so the exit hooks run once even if one of them leads back here. A state not
    // entered has nothing to leave.
    if (!std::exchange(visit.isEntered, false)) return;
    const AnimatorState& state = *visit.state;
    CallBehaviours(index, visit, &StateBehaviour::OnExit, "leaving a state");
    if (!state.exitEvent.empty()) StateLeft(state.exitEvent);
}

void Animator::CallBehaviours(size_t layer, const Visit& visit, BehaviourHook hook, const char* name) {
    if (!visit.state || visit.state->firstBehaviour == visit.state->endOfBehaviours) return;
    // A copy, which the loop goes by, since a restart in a hook destroys the visit.
    StateInfo info = InfoOf(static_cast<int>(layer), visit);
    uint32_t thisRun = run;
    for (size_t i = info.state->firstBehaviour; i < info.state->endOfBehaviours && run == thisRun; ++i) {
        Guard::Run(this, name, [&] { (behaviours[i].get()->*hook)(info); });
    }
}

void Animator::CallKeyEvents(Visit& visit) {
    if (!visit.state || visit.state->events.empty()) return;
    const AnimatorState& state = *visit.state;
    uint32_t thisRun = run;
    while (run == thisRun && Time::HasCome(visit.seconds, state.EventMoment(visit.events))) {
        // The count runs on over the rounds of the clip: with 3 events, count 4 is the second
        // event of the second round. It rises before the call, because the visit may not survive
        // it. A long frame can call several.
        const AnimatorState::KeyEvent& event = state.events[visit.events++ % state.events.size()];
        Guard::Run(this, "a key event", [&] {
            bool found = false;
            object->Call(event.operation, event.arguments, &found);
            if (!found)
                Log::ErrorOnce(Describe() + ": nothing answers the key event '" + event.operation + "'");
        });
    }
}

void Animator::WritePose(float seconds) {
    rig->Advance(seconds);
    rig->Begin();
    for (size_t i = 0; i < layers.size(); ++i) {
        // During a blend only the clip of the coming state is added; the rig learned of the fade
        // in Go.
        const Visit& visit = layers[i].next.state ? layers[i].next : layers[i].current;
        if (visit.state) rig->Add(visit.state->clip, visit.seconds, controller->layers[i].adds);
    }
    rig->Write();
}
