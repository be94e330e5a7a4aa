#include "core/scene/DelaySelfDestroy.h"

REGISTER_COMPONENT(DelaySelfDestroy) { Field("m_TimeToSelfDestroy", &DelaySelfDestroy::m_TimeToSelfDestroy); }

void DelaySelfDestroy::OnUpdate() {
    timer += Time::Delta();
    if (Time::HasCome(timer, m_TimeToSelfDestroy)) object->Destroy();
}
