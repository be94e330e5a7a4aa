#include "core/scene/DeactiveSelfTimed.h"

REGISTER_COMPONENT(DeactiveSelfTimed) { Field("LimitTime", &DeactiveSelfTimed::LimitTime); }

void DeactiveSelfTimed::OnUpdate() {
    timer += Time::Delta();
    if (Time::HasCome(timer, LimitTime)) object->SetActive(false);
}
