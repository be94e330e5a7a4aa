#include "swordcasting/workshop/freestyle/WorkshopDialog.h"

#include "swordcasting/Sword.h"
#include "swordcasting/workshop/SwordCastingManager.h"
#include "swordcasting/workshop/grids/CubeGridManager.h"

Sword& WorkshopDialog::WorkshopSword() { return *CubeGridManager::Instance()->sword; }

void WorkshopDialog::OnEnable() {
    ModalPanel::OnEnable();
    SwordCastingManager::LockApp(true);
}

void WorkshopDialog::OnDisable() {
    ModalPanel::OnDisable();
    SwordCastingManager::LockApp(false);
}
