#pragma once

#include "units/UnitEvents.h"
#include "units/flash/ColorChangeableRenderer.h"

// Lets the unit's own mesh flash red when the unit loses hit points.
class UnitAction_ChangeRendererColor : public ColorChangeableRenderer, public IUnitEventOnDamage {
public:
    static constexpr float FlashTime = 0.13f;   // real seconds
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) override;
};

class UnitAction_ChangeRendererColor_TransparentObject : public UnitAction_ChangeRendererColor {
public:
    UnitEventReturnInfo OnUnitDamage(const UnitDamageInfo& info) override;
};

class UnitAction_ChangeRendererColor_LightObject : public UnitAction_ChangeRendererColor {};
