#include "bosses/boss11/Boss11FlySwordByPlayer.h"

#include "player/PlayerManager.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(Boss11FlySwordByPlayer) {}

void Boss11FlySwordByPlayer::OnCreate() {
    atkActionController = object->GetBelow<AtkActionController>(Which::All);
    if (atkActionController) atkActionController->SetIn(PlayerManager::instance->PlayerUnit());
}

void Boss11FlySwordByPlayer::DoFlySwordAttack() {
    if (atkActionController) atkActionController->DoAtk("FlySwordAttack");
}
