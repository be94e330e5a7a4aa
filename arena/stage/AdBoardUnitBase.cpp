#include "arena/stage/AdBoardUnitBase.h"

#include "arena/stage/AdBoardContainer.h"
#include "engine/physics/Collider.h"

REGISTER_COMPONENT(AdBoardUnitBase) {}

void AdBoardUnitBase::OnStart() {
    UnitBase::OnStart();
    ResetDefaultStatus(12000, 0);
    for (const Ref<Collider>& collider : ExtraHitColliderList) collider->SetTrigger(true);
}

void AdBoardUnitBase::Damaged(const UnitDamageInfo& info) {
    UnitDamageInfo withoutNumber = info;
    withoutNumber.HideDamInfoFloatText = true;
    UnitBase::Damaged(withoutNumber);
}

void AdBoardUnitBase::DeadAction() {
    UnitBase::DeadAction();
    if (AdBoardContainer::instance) AdBoardContainer::instance->BreakAdboard(Ref(object->Parent()));
}
