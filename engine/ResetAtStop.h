#pragma once

#include <functional>
#include <type_traits>
#include <vector>

// State that outlives scenes ends with the run of the engine, so that the next run, which is the next test, starts
// clean. One line below the variables puts them back to their initial values at Engine::Stop:
//
//     static inline int nextBossLevel = 1;
//     static inline Event<> OnBattleStarted;
//     static inline const ResetAtStop reset{nextBossLevel, OnBattleStarted};
//
// A function among them is called instead. A Ref needs none of this: it is absent once its object is gone.
class ResetAtStop {
public:
    template <class... States>
    explicit ResetAtStop(States&&... states) {
        (Keep(std::forward<States>(states)), ...);
    }

    // At once, for what also starts afresh within a run.
    void Run() const;

    // For Engine::Stop, once all objects are gone.
    static void RunAll();

private:
    template <class State>
    void Keep(State&& state) {
        using Plain = std::decay_t<State>;
        if constexpr (std::is_function_v<std::remove_reference_t<State>> ||
                      !std::is_lvalue_reference_v<State>) {
            Add(state);
        } else if constexpr (std::is_copy_assignable_v<Plain>) {
            Add([&state, initial = state] { state = initial; });
        } else {
            Add([&state] { state = Plain(); });
        }
    }
    void Add(std::function<void()> reset);

    std::vector<std::function<void()>> own;
};
