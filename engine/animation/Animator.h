#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/animation/StateBehaviour.h"

class AnimatorController;
class Rig;
struct Transition;

enum class ParameterKind { Trigger, Bool, Int, Float };

// What an animator does while no camera sees its model. States, behaviours and key events are "logic".
enum class WhenUnseen { LogicOnly, Everything, Nothing };

// A node of a model as it was built. Poses are counted from there.
struct BuiltNode {
    Ref<SceneObject> node;
    Vec3 position{0};
    Quat rotation = NoRotation;
    Vec3 scale{1};
};

// Plays the states of an animator file on the nodes below its object. assets/animators/README.md shows how
// such files are written.
//
// It starts anew whenever its object is switched on. While only the component is off, it keeps its state and
// leaves the nodes to others.
class Animator : public Component {
public:
    float speed = 1;         // 0 freezes
    bool realTime = false;   // instead of scaled time
    WhenUnseen whenUnseen = WhenUnseen::LogicOnly;

    // The names that states give under "enterEvent" and "exitEvent".
    Event<const std::string&> StateEntered, StateLeft;

    const std::string& ControllerName() const { return controllerName; }
    void SetController(const std::string& name);
    // After nodes were added or exchanged below the object.
    void FindNodes();

    // --- Parameters. Whatever is asked of one that is not declared, or while the object is off, does
    // nothing. Numbers are converted.
    bool HasParameter(std::string_view name, ParameterKind kind) const;
    void SetTrigger(std::string_view name) { Set(name, 1); }   // stays set until a transition uses it
    void ResetTrigger(std::string_view name) { Set(name, 0); }
    void SetBool(std::string_view name, bool value) { Set(name, value); }
    void SetInt(std::string_view name, int value) { Set(name, static_cast<float>(value)); }
    void SetFloat(std::string_view name, float value) { Set(name, value); }
    // Called in every frame it draws near the value; two thirds of the way take `damping` seconds.
    void SetFloat(std::string_view name, float value, float damping, float frameTime);
    bool Bool(std::string_view name) const { return Float(name) != 0; }   // triggers as well
    int Int(std::string_view name) const { return Truncate(Float(name)); }
    float Float(std::string_view name) const;

    // --- States. Both take effect with the next update of the animators; of several calls the last one
    // counts. `time` is a part of the state's length.
    void Play(std::string_view state, int layer = 0, float time = 0);
    void CrossFade(std::string_view state, float seconds, int layer = 0, float time = 0);

    // During a blend the state that is being left is the current one.
    StateInfo Current(int layer = 0) const;
    StateInfo Next(int layer = 0) const;
    bool IsInTransition(int layer = 0) const { return bool(Next(layer)); }

    // This animator's own behaviour of that kind, in the given state or the first one that has it.
    template <class T>
    Ref<T> Find(std::string_view state = {}) {
        for (StateBehaviour* behaviour : BehavioursOf(state)) {
            if (auto* found = dynamic_cast<T*>(behaviour)) return found;
        }
        return nullptr;
    }

    void OnCreate() override;
    void OnDisable() override;
    void OnDestroy() override;

    // For the frame loop. Without any camera everything counts as seen.
    void Advance(bool hasCameras);

    std::vector<BuiltNode> built;   // how the model stood before it was animated; copies take it over

    Animator();
    ~Animator() override;

private:
    // A stay in a state.
    struct Visit {
        const AnimatorState* state = nullptr;
        double seconds = 0;
        size_t events = 0;   // that have been called
        bool isEntered = false;
    };
    struct Request {
        int state = -1;
        float time = 0, blend = 0;
    };
    struct Layer {
        Visit current, next;
        float blend = 0, blended = 0;   // seconds
        Request request;
    };

    int PlaceOf(std::string_view parameter) const;   // -1: not declared
    void Set(std::string_view name, float value);
    void Ask(std::string_view state, int layer, float time, float blend);
    void Load();
    void Sleep();
    void Restart();

    void AdvanceLayer(size_t index, float seconds);
    void Follow(size_t index, float seconds);
    bool Holds(const Transition& transition, const Visit& visit) const;
    void Go(size_t index, const Visit& wanted, float blend);
    void Enter(size_t index, Visit& visit);
    void Leave(size_t index, Visit& visit);
    void FinishBlend(size_t index);
    void CallKeyEvents(Visit& visit);
    using BehaviourHook = void (StateBehaviour::*)(const StateInfo&);
    void CallBehaviours(size_t layer, const Visit& visit, BehaviourHook hook, const char* name);
    void WritePose(float seconds);

    StateInfo InfoOf(int layer, const Visit& visit) const;
    std::vector<StateBehaviour*> BehavioursOf(std::string_view state);

    std::string controllerName;
    std::shared_ptr<const AnimatorController> controller;
    std::vector<float> parameters;
    std::vector<Layer> layers;
    std::vector<std::unique_ptr<StateBehaviour>> behaviours;
    std::unique_ptr<Rig> rig;
    // One of these may just be at work when the controller is exchanged.
    std::vector<std::unique_ptr<StateBehaviour>> retired;
    std::shared_ptr<const AnimatorController> retiredController;
    uint32_t run = 0;       // goes up when everything starts anew
    bool isFresh = false;   // no frame has been drawn since
};
