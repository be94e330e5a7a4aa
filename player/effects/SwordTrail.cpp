#include "player/effects/SwordTrail.h"

#include "engine/animation/Animator.h"
#include "engine/effects/lines/Trail.h"

REGISTER_COMPONENT(SwordTrail) {
    Order(-10);   // the trail follows the blade in the same frame
}

void SwordTrail::OnStart() {
    animator = object->GetAbove<Animator>();
    trail = Get<Trail>();
}

void SwordTrail::OnLateUpdate() {
    if (animator && trail) trail->emitting = animator->Current().HasTag(Tag) || animator->Next().HasTag(Tag);
}
