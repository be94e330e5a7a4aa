#include "units/flash/UnitAction_ChangeRendererColor.h"

REGISTER_COMPONENT(UnitAction_ChangeRendererColor) {
    Field("priority", &UnitAction_ChangeRendererColor::OnDamagePriority);
    Field("force", &UnitAction_ChangeRendererColor::OnDamageForceTrigger);
}
REGISTER_COMPONENT(UnitAction_ChangeRendererColor_TransparentObject) {}
REGISTER_COMPONENT(UnitAction_ChangeRendererColor_LightObject) {}

UnitEventReturnInfo UnitAction_ChangeRendererColor::OnUnitDamage(const UnitDamageInfo&) {
    AutoChangeMaterial(false, FlashTime);
    return {};
}

UnitEventReturnInfo UnitAction_ChangeRendererColor_TransparentObject::OnUnitDamage(const UnitDamageInfo&) {
    AutoChangeMaterial(true, FlashTime);
    return {};
}
