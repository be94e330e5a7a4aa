#include "engine/Templates.h"
#include "engine/tween/Tween.h"
#include "online/activities/Activities.h"
#include "props/PickablePropManager.h"
#include "props/PropAddRigPower.h"
#include "units/UnitBase.h"
#include "units/UnitEvents.h"

// A statue of the player that drops a coin when it is struck, a hundred times a day.
class DailyChallengeJ3ModelUnit : public UnitBase, public IUnitEventOnBeingHit {
public:
    UnitEventReturnInfo OnUnitBeingHit(const UnitDamageInfo&) override {
        if (!Activities::Saves().CheckAndUpdateDailyChallengeDropGoldCount()) return {};
        Ref<SceneObject> coin = Instantiate(PickablePropManager::instance->GetGoldPrefabList().at(2),
                                            AttachPoints.Overhead->Position());
        coin->GetOrAdd<PropAddRigPower>()->SetPower(4, 2.5f, false);
        Tween::Complete(object);   // or it would come to rest askew
        Tween::ShakeRotation(object, 0.15f, {.strength = 30, .vibrato = 3});
        return {};
    }
};

REGISTER_COMPONENT(DailyChallengeJ3ModelUnit) {}
