#include "bosses/Poison_Onground.h"

#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(Poison_Onground) {}

void Poison_Onground::OnStart() {
    UnitCore::OnStart();
    Ref<AtkActionController> attacks = object->GetBelow<AtkActionController>();
    attacks->SetIn(this);
    attacks->DoAtk("PoisonOnground");
}
