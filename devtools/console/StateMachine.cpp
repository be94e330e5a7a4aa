#include "devtools/console/StateMachine.h"

REGISTER_RECORD(IState) {}

std::string IState::Name() const { return ShortName(typeid(*this)); }

void StateMachine::RegisterState(const std::string& name, std::unique_ptr<IState> state) {
    if (!name.empty() && state && !GetState(name)) states[name] = std::move(state);
}

std::vector<const Type*> StateMachine::RegisterStateByAttributes(
    std::string_view mark, const std::function<void(IState&)>& prepare) {
    std::vector<const Type*> found;
    for (const Type* type : Type::DerivedFrom(Type::Of<IState>())) {
        if (!type->HasNote(mark)) continue;
        found.push_back(type);
        std::unique_ptr<IState> state = type->Make<IState>();
        if (prepare) prepare(*state);
        std::string name = state->Name();
        RegisterState(name, std::move(state));
    }
    return found;
}

std::shared_ptr<IState> StateMachine::Find(std::string_view name) const {
    const std::shared_ptr<IState>* state = states.Find(std::string(name));
    return state ? *state : nullptr;
}

std::shared_ptr<IState> StateMachine::UnregisterState(const std::string& name) {
    std::shared_ptr<IState> state = Find(name);
    states.Remove(name);
    return state;
}

std::string StateMachine::GetStateName(const IState& state) const {
    for (const auto& [name, known] : states) {
        if (known.get() == &state) return name;
    }
    return "";
}

IState* StateMachine::GetState(std::string_view name) const { return Find(name).get(); }

void StateMachine::Enter(std::shared_ptr<IState> state) {
    stack.push_back(state);
    state->OnStateEnter();
}

void StateMachine::Leave() {
    std::shared_ptr<IState> left = stack.back();
    stack.pop_back();
    left->OnStateLeave();
}

void StateMachine::ChangeState(std::string_view name) {
    if (!GetState(name)) return;
    tarState = Find(name);
    if (!stack.empty()) Leave();
    Enter(tarState);
}

void StateMachine::Push(std::string_view name) {
    if (!GetState(name)) return;
    if (!stack.empty()) stack.back()->OnStateOverride();
    Enter(Find(name));
}

void StateMachine::Push(std::unique_ptr<IState> state) {
    if (!stack.empty()) stack.back()->OnStateOverride();
    Enter(std::move(state));
}

void StateMachine::PopState() {
    if (stack.empty()) return;
    Leave();
    if (!stack.empty()) stack.back()->OnStateResume();
}

void StateMachine::Clear() {
    while (!stack.empty()) Leave();
}
