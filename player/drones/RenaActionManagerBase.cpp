#include "player/drones/RenaActionManagerBase.h"

#include "player/drones/Rena.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(RenaActionManagerBase) {
    Operation("KeyEvent_DoAttack", &RenaActionManagerBase::KeyEvent_DoAttack);
    Operation("KeyEvent_StopAttack", &RenaActionManagerBase::KeyEvent_StopAttack);
}

void RenaActionManagerBase::SetIn(Ref<Rena> drone) {
    m_Rena = drone;
    if (drone->Master()) ActionManagerBase::SetIn(drone->Master());
}

// Not those of the owner, which the base would take.
void RenaActionManagerBase::OnSetIn() {
    attacks = m_Rena->modelTrans()->GetBelow<AtkActionController>();
    if (attacks) attacks->SetIn(MasterUnit());
}

void RenaActionManagerBase::KeyEvent_StopAttack() {
    if (m_Rena) m_Rena->StopAttack();
}
