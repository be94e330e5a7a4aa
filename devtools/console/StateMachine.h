#pragma once

#include "engine/Type.h"
#include "engine/data/OrderedMap.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A page or mode that a StateMachine can be in.
class IState : public Referable {
public:
    virtual void OnStateEnter() {}
    virtual void OnStateLeave() {}
    virtual void OnStateOverride() {}   // another one is pushed on top
    virtual void OnStateResume() {}     // it is on top again

    virtual std::string Name() const;   // that of the class unless it says otherwise
};

// States by name, and a stack of those that are entered.
class StateMachine {
public:
    // The first state of a name stays.
    void RegisterState(const std::string& name, std::unique_ptr<IState> state);
    // One new state of each class with this mark, in the order of their declaration:
    //     REGISTER_RECORD(CommandGroupDisplayState) { Note("CommandDisplay", true); }
    // `prepare` gives them what they need. The result lists the classes.
    std::vector<const Type*> RegisterStateByAttributes(std::string_view mark,
                                                       const std::function<void(IState&)>& prepare = {});
    std::shared_ptr<IState> UnregisterState(const std::string& name);   // none for an unknown name
    IState* GetState(std::string_view name) const;                      // the same
    std::string GetStateName(const IState& state) const;                // empty for one that isn't registered

    // In place of the top one. Does nothing for an unknown name.
    void ChangeState(std::string_view name);
    void Push(std::string_view name);
    void Push(std::unique_ptr<IState> state);   // one that is not registered, and goes when it is left
    void PopState();
    void Clear();
    IState* TopState() const { return stack.empty() ? nullptr : stack.back().get(); }
    std::string TopStateName() const { return TopState() ? GetStateName(*TopState()) : ""; }
    std::shared_ptr<IState> tarState;   // the last one that was changed to
    int Count() const { return static_cast<int>(stack.size()); }

private:
    std::shared_ptr<IState> Find(std::string_view name) const;
    void Enter(std::shared_ptr<IState> state);
    void Leave();

    OrderedMap<std::string, std::shared_ptr<IState>> states;
    std::vector<std::shared_ptr<IState>> stack;
};
