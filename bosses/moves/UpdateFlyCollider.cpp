#include "bosses/moves/UpdateFlyCollider.h"

REGISTER_COMPONENT(UpdateFlyCollider) {}

void UpdateFlyCollider::OnLateUpdate() {
    if (target) object->SetPosition(target->Position());
}
