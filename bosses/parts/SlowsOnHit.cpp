#include "engine/Component.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkExtraProgress.h"

// Beside a hit box: whom it strikes walks more slowly for a second.
class SlowsOnHit : public Component, public IAtkExtraProgressOnDamage {
public:
    float share = 0.3f;   // of his speed

    UnitDamageInfo ExtraProgressDamageInfo(UnitDamageInfo info) override {
        info.DamagedUnit->BuffManager()->AddBuff<HaloBuff_Slow>(
            true, [this](HaloBuff_Slow& slow) { slow.ChangePercent = -share; });
        return info;
    }
};

REGISTER_COMPONENT(SlowsOnHit) { Field("share", &SlowsOnHit::share); }
