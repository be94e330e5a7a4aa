#include "skills/devices/CleaningRubbishInRange.h"

#include "core/util/EngineExtensions.h"
#include "engine/physics/Body.h"
#include "engine/tween/Tween.h"
#include "props/PickableProp.h"

REGISTER_COMPONENT(CleaningRubbishInRange) {}

void CleaningRubbishInRange::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    constexpr float SwallowTime = 0.5f, Depth = 0.5f;
    Ref<PickableProp> rubbish = EngineExtensions::TryGetPickablePropFromCollider(other);
    if (!rubbish || !rubbish->IsRubbishItemTypeProp()) return;
    rubbish->Rig()->isKinematic = true;
    Tween::MoveTo(rubbish->object, Position() - Up * Depth, SwallowTime).OnComplete([rubbish] {
        rubbish->Remove();
    });
}
