#include "units/enemies/SimpleEnemyAiBase.h"

#include "battle/BattleManager.h"
#include "bosses/BossControllerBase.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(SimpleEnemyAiBase) {
    Field("followsPlayer", &SimpleEnemyAiBase::AutoSetPlayerAsTarget);
    Operation("StartAi", &SimpleEnemyAiBase::StartAi);
    Operation("StopAi", &SimpleEnemyAiBase::StopAi);
}

Ref<UnitBase> SimpleEnemyAiBase::ChooseTarget(bool player) {
    if (player) return PlayerManager::instance ? PlayerManager::instance->PlayerUnit() : nullptr;
    Ref<BossControllerBase> boss =
        BattleManager::instance ? BattleManager::instance->GetRandomBoss() : nullptr;
    return boss ? boss->Get<UnitBase>() : nullptr;
}

Ref<UnitBase> SimpleEnemyAiBase::SelfUnit() const { return Get<UnitBase>(); }

void SimpleEnemyAiBase::OnUpdate() {
    if (Running) OnRunning();
}
