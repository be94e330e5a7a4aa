#include "bosses/boss11/Boss11Core.h"

#include "battle/BattleManager.h"
#include "bosses/UnitPart.h"
#include "units/addons/ResetUnitDefaultData.h"

REGISTER_COMPONENT(Boss11Core) {
    Field("longSword", &Boss11Core::longSword);
    Field("heavySword", &Boss11Core::heavySword);
    Field("leftTrail", &Boss11Core::leftLightSwordTrail);
    Field("rightTrail", &Boss11Core::rightLightSwordTrail);
    Operation("IsLongSwordAlive", &Boss11Core::IsLongSwordAlive);
    Operation("IsHeavySwordAlive", &Boss11Core::IsHeavySwordAlive);
}

static bool AreSwordsUnbreakable() { return BattleManager::challengeBattleIndex == 1; }

void Boss11Core::OnCreate() {
    BossCoreBase::OnCreate();
    if (!AreSwordsUnbreakable()) return;
    for (const Ref<UnitPart>& part : object->GetAllBelow<UnitPart>()) part->Destructible = false;
}

bool Boss11Core::IsLongSwordAlive() const { return longSword && longSword->IsAlive(); }
bool Boss11Core::IsHeavySwordAlive() const { return heavySword && heavySword->IsAlive(); }

void Boss11Core::AdoptFlySword(UnitPart& sword) {
    if (AreSwordsUnbreakable()) sword.Destructible = false;
    TakePart(sword);
    if (Ref<ResetUnitDefaultData> numbers = sword.Get<ResetUnitDefaultData>()) numbers->LoadNewData();
}

void Boss11Core::DeadAction() {
    BossCoreBase::DeadAction();
    leftLightSwordTrail->SetActive(false);
    rightLightSwordTrail->SetActive(false);
}
