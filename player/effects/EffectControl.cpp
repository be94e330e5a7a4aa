#include "player/effects/EffectControl.h"

REGISTER_COMPONENT(EffectControl) { Operation("Show", &EffectControl::Show); }

// Whatever plays when it is switched on begins anew.
void EffectControl::Show() {
    object->SetActive(false);
    object->SetActive(true);
}
