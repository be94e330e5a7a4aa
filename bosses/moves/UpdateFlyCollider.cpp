#include "bosses/moves/UpdateFlyCollider.h"

REGISTER_COMPONENT(UpdateFlyCollider) {}

void UpdateFlyCollider::StartUpdate(Ref<SceneObject> followed) {
    target = followed;
    StopRoutine("Follow");
    StartRoutine(Follow(), "Follow");
}

// Once more between tweens and animators: the boss that carries the object may leap, and a mark that is drawn for it then
// would lie as far off the ground as he has risen in this frame.
Routine UpdateFlyCollider::Follow() {
    while (target) {
        GoThere();
        co_await NextFrame();
    }
}

void UpdateFlyCollider::GoThere() {
    if (target) object->SetPosition(target->Position());
}
