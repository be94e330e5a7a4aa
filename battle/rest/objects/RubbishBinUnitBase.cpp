#include "battle/rest/objects/RubbishBinUnitBase.h"

#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/tween/Tween.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"

REGISTER_COMPONENT(RubbishBinUnitBase) { Field("rubbishBaseCount", &RubbishBinUnitBase::rubbishBaseCount); }

UnitEventReturnInfo RubbishBinUnitBase::OnUnitBeingHit(const UnitDamageInfo& info) {
    constexpr int HeavyBlow = 10;
    int count = Random::Range(1, rubbishBaseCount);
    float force = Random::Range(4.0f, 6.0f);
    if (info.HitPower > 1) {
        count += 1;
        force += 0.5f;
    }
    if (info.HitPower > HeavyBlow) {
        count += rubbishBaseCount + 1;
        force += 3;
    }
    for (int i = 0; PickablePropManager::instance && i < count; ++i) {
        Ref<SceneObject> rubbish = Instantiate(PickablePropManager::instance->GetRandomRubbishTypePrefab(),
                                               AttachPoints.Overhead->Position());
        rubbish->GetOrAdd<PropAddRigPower>()->SetPower(force, 0.5f, false);
    }
    Tween::Complete(object);   // or it would come to rest askew
    Tween::ShakeRotation(object, 0.15f, {.strength = 30, .vibrato = 3});
    return {};
}
