#include "player/effects/SwordTrail.h"

#include "engine/effects/lines/Trail.h"

REGISTER_RECORD(SwordTrail) {}

void SwordTrail::Show(bool isShown) {
    if (!trail) trail = animator->object->GetBelow<Trail>();
    if (trail) trail->emitting = isShown;
}
