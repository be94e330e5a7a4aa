#pragma once

#include "engine/Component.h"

class Animator;

// Lets the particles on its object run at the speed of an animator, so that the trail of a blow stands still
// with it.
class EffectKeepAnimationSpdWithAnimator : public Component {
public:
    Ref<Animator> TargetAnimator;
    void OnUpdate() override;
};
