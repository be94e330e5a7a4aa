// Behaviour trees decide what an object does next. A tree is a file in assets/trees/; its steps call the
// operations of the components on the tree's object:
//
//     // Keeps near the player, slashes, and now and then stomps.
//     {
//       "variables": { "player": null, "IsStiff": false },
//       "select": [
//         { "when": "IsStiff", "do": ["IsStiff = false", { "wait": 2 }] },
//         { "if": "distance < 6", "random": [
//           { "weight": 3, "do": [{ "turn": "player" }, "Slash", { "wait": [1, 2] }] },
//           { "cooldown": 8, "do": ["Stomp(3)", { "wait": 2 }] }
//         ] },
//         { "walk": "player", "near": 5, "limit": 4 }
//       ]
//     }
//
// A tree that has come to its end begins again in the next frame.
//
// Steps
//     [a, b, ...]                in order, until one fails
//     "Slash", "Stomp(3)"        calls an operation; fails when that gives false
//     "distance < 6"             fails when it does not hold
//     "IsStiff = false"          sets a variable
//     "SpawnFinish", { "CircleRound": { "speed": 6 } }     a TreeTask, with its fields
//     { "do": step }             a step, to write more beside it
//     { "select": [...] }        the first that can begin and succeeds
//     { "random": [...] }        one of those that can begin, by "weight" (1)
//     { "parallel": [...] }      all at once; fails when one fails
//     { "wait": 2 }, { "wait": [1, 3] }, { "waitUntil": "IsReady" }
//     { "await": "Dash(5)" }     starts a routine and waits for its end
//     { "turn": "player", "speed": 180, "tolerance": 5 }   degrees a second, degrees
//     { "walk": "player", "near": 5 }     with the object's Agent; of a list the next point each time
//
// Beside any step; of several, each works on what those below it have made of the step
//     "when": "..."              in a select: takes over from the choices after it as soon as that holds
//     "if": "..."                begins only then; a list skips it otherwise, a choice takes another
//     "cooldown": 8              can begin again only so many seconds after its end
//     "mayFail": true            succeeds in any case
//     "invert": true             fails when it succeeds, and the other way round
//     "while": "..."             fails as soon as that no longer holds
//     "limit": 4                 fails after so many seconds
//     "meanwhile": step          runs beside it
//     "repeat": 3, "repeat": true     at most once a frame, until it fails
//
// Conditions know `and`, `or`, `not`, comparisons, + and -, 'texts' in single quotes, null, the
// variables, what the object's components have registered (fields and operations), and `distance` and
// `angle` to the first object among the variables, or to another: distance(target). All numbers may be
// written as such texts. Seconds are scaled time.
//
// "variables" gives each its first value, and so its kind: true or false, a number, a text, a point
// [x, y, z], null for an object, [] for a list of objects. "globals" does the same for those that all
// trees share.
#pragma once

#include "engine/Component.h"
#include "engine/Shared.h"

#include <memory>

class TreePlan;
class TreeRun;

// Switched on it begins at the root, or goes on after a pause; switched off it ends what it was doing. All
// trees there are: Scenes::FindAll<BehaviourTree>().
class BehaviourTree : public Component {
public:
    const std::string& TreeName() const { return name; }
    void SetTree(std::string treeName);

    // Off, keeping its place: SetEnabled(true) goes on there.
    void Pause();
    bool IsPaused() const { return isPaused; }
    // Off, also out of a pause: SetEnabled(true) begins at the root.
    void Stop();

    bool HasVariable(std::string_view variable);
    // None when the tree has no such variable.
    Value Variable(std::string_view variable);
    // Does nothing when the tree has no such variable.
    template <class T>
    void SetVariable(std::string_view variable, const T& value) {
        if constexpr (std::is_convertible_v<const T&, Referable*>) {
            Write(variable, Ref<Referable>(value));
        } else if constexpr (std::is_convertible_v<const T&, Value>) {
            Write(variable, value);
        } else {
            Write(variable, Converter<T>::Write(value));
        }
    }

    void OnStart() override { hasStarted = true; }
    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override { Stop(); }

    Value firstValues;   // instead of those in the tree's file; objects by name

    // For the frame loop.
    static void ForAll(void (TreeRun::*part)());

private:
    void Write(std::string_view variable, const Value& value);
    const std::shared_ptr<TreeRun>& Running();

    std::string name;
    Shared<TreePlan> plan;
    std::shared_ptr<TreeRun> run;   // made when first needed
    bool hasStarted = false;
    bool isPausing = false;
    bool isPaused = false;
};

// Variables that all trees share. Writing one that no tree has declared yet declares it.
namespace BehaviourTrees {
void SetGlobal(std::string_view variable, const Value& value);
Value Global(std::string_view variable);
}   // namespace BehaviourTrees
