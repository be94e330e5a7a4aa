#include "skills/devices/CleaningRubbishInRange.h"

#include "core/util/EngineExtensions.h"
#include "engine/tween/Tween.h"
#include "props/PickablePropManager.h"
#include "props/actions/AudienceActions.h"

REGISTER_COMPONENT(CleaningRubbishInRange) {}

void CleaningRubbishInRange::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    Ref<PickableProp> prop = EngineExtensions::TryGetPickablePropFromCollider(other);
    if (!prop || !prop->Get<PropAction_RubbishAction>()) return;
    Tween::MoveTo(prop->object, Position() - Up * 0.5f, 0.5f).OnComplete([prop] {
        PickablePropManager::instance->RemoveProp(prop);
    });
}
