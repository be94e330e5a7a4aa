#include "engine/animation/Animator.h"

namespace {

// A place about a moving part.
struct AnimationParameter {
    Vec3 Offset{0}, Size{1};
};
REGISTER_RECORD(AnimationParameter) {
    Field("offset", &AnimationParameter::Offset);
    Field("size", &AnimationParameter::Size);
}

// Holds the animator of its object.
class AnimationMgrComponent : public Component {
public:
    void OnCreate() override { animator = Get<Animator>(); }

private:
    Ref<Animator> animator;
};
REGISTER_COMPONENT(AnimationMgrComponent) {}

}   // namespace
