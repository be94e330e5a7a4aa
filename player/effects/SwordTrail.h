#pragma once

#include "engine/Component.h"

class Animator;
class Trail;

// Beside the trail of a blade: it shows in those states of the animator that say so with a tag, and not when
// somebody who is struck throws up the arms.
class SwordTrail : public Component {
public:
    static constexpr const char* Tag = "Blade";

    void OnStart() override;
    void OnLateUpdate() override;

private:
    Ref<Animator> animator;
    Ref<Trail> trail;
};
