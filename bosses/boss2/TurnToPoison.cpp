#include "bosses/boss2/TurnToPoison.h"

#include "core/config/TagLayerConfig.h"
#include "engine/Templates.h"
#include "engine/physics/Physics.h"

REGISTER_COMPONENT(TurnToPoison) { Field("poison", &TurnToPoison::PoisonPrefab); }

void TurnToPoison::OnContact(const Contact& contact) {
    constexpr float PoisonTime = 5;   // scaled seconds
    if (object->IsDestroyed() || !TagLayerConfig::IsLayer(contact.other->object, TagLayerConfig::GroundLayer))
        return;
    // The pool lies flat, however the piece has come down.
    Instantiate(PoisonPrefab, Position(), FromEuler({0, object->Euler().y, 0}))->DestroyAfter(PoisonTime);
    object->Destroy();
}
