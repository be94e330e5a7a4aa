#pragma once

#include "engine/Component.h"

class BehaviourTree;

// What a step of a behaviour tree has come to.
enum class TreeStatus { Failure = 1, Success = 2, Running = 3 };

// A step of behaviour trees that is written in C++ and named in their files. It is registered like any
// other class of data; what it names as fields a tree may fill with values or with its variables.
//
//     class CircleRound : public TreeTask {
//     public:
//         Ref<SceneObject> target;
//         float speed = 4;
//
//         TreeStatus OnUpdate() override;
//     };
//     REGISTER_RECORD(CircleRound) { Field("target", &CircleRound::target); ... }
//
// In the file: { "CircleRound": { "target": "player", "speed": 6 } }, or "SpawnFinish" without fields.
// A task is made once for each tree and keeps its members from run to run.
class TreeTask : public Referable {
public:
    using enum TreeStatus;

    SceneObject* object = nullptr;   // that of the tree
    BehaviourTree* tree = nullptr;

    // Once, before the tree's first step.
    virtual void OnWake() {}
    // Each time the tree comes to the task, then every frame until the update gives a result.
    virtual void OnStart() {}
    virtual TreeStatus OnUpdate() { return Success; }
    virtual void OnLateUpdate() {}   // after animators and tweens, while it runs
    // After the result, and also when the task is cut short.
    virtual void OnEnd() {}
    // The whole tree has come to its end and will begin again.
    virtual void OnTreeFinished() {}
    // The tree was switched off and will start over.
    virtual void OnReset() {}

    // A component of the tree's object.
    template <class T>
    Ref<T> Get() const {
        return object->Get<T>();
    }
};
