#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

// Flies its object to a target, faster and faster, and destroys it there: a reward on its way to a health
// bar.
class FollowToTarget : public Component {
public:
    Ref<SceneObject> Target;
    Vec3 StartVel{0};           // added to the flight at all times
    float FollowStartSpd = 0;   // units a second toward the target
    float Acceleration = 20;
    Event<Ref<FollowToTarget>> OnFinishedEvent;   // also when the target is gone

    void StartMove();

    void OnUpdate() override;

private:
    void Finish();

    float speed = 0;
    bool isMoving = false;
};
