#pragma once

#include "engine/animation/Animator.h"
#include "engine/animation/Clip.h"

#include <memory>

// A way from one state to another.
struct Transition {
    enum class Test { Above, Below, AtLeast, AtMost, Equal, Different };
    struct Condition {
        int parameter;
        Test test;
        float value;
        bool Holds(float present) const;
    };

    int target = 0;
    std::vector<Condition> conditions;   // all have to hold
    std::vector<int> triggers;           // all have to be set; they are used up
    float after = -1;                    // seconds of the state that have to be over; below 0: none
    float blend = 0;                     // seconds
};

struct AnimatorState {
    struct KeyEvent {
        float time;   // seconds
        std::string operation;
        Value::List arguments;
    };

    std::string name;
    uint32_t hash = 0, fullHash = 0;
    std::vector<uint32_t> tags;
    Clip clip;
    float speed = 1;
    int speedParameter = -1;        // multiplies the speed; -1: none does
    std::vector<KeyEvent> events;   // in order
    std::string enterEvent, exitEvent;
    std::vector<Transition> transitions;
    size_t firstBehaviour = 0, endOfBehaviours = 0;   // in the controller's list

    // Counted on through all passes of a loop.
    double EventMoment(size_t number) const;
    size_t EventsBefore(double seconds) const;
};

struct AnimatorLayer {
    std::string name;
    bool adds = false;   // its poses come on top of those of the layers before
    int start = 0;
    std::vector<AnimatorState> states;
    std::vector<Transition> fromAny;

    int Find(uint32_t hash) const;   // by short or full name; -1 when there is none
};

// What a file assets/animators/<name>.json says, shared by all animators that use it.
class AnimatorController {
public:
    struct Parameter {
        std::string name;
        ParameterKind kind;
        float start;
    };
    // A part that rests on the ground, so high above it.
    struct Support {
        std::string node;
        float height;
    };

    struct Behaviour {
        const Type* type;
        std::unique_ptr<StateBehaviour> original;   // each animator gets a copy
    };

    std::string name;
    std::vector<Parameter> parameters;
    std::vector<AnimatorLayer> layers;
    std::vector<Behaviour> behaviours;
    std::vector<Channel> channels;   // all that its clips change
    std::string hips;                // goes up and down so that the lowest support rests on the ground
    std::vector<Support> supports;

    // Read on first use. An unknown name gives none and a log line.
    static std::shared_ptr<const AnimatorController> Find(const std::string& name);

    int FindParameter(std::string_view wanted) const;   // -1 when there is none
};
