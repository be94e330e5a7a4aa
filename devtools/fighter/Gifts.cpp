#include "devtools/fighter/Gifts.h"

#include "battle/BattleManager.h"
#include "engine/Log.h"
#include "player/PlayerUnit.h"
#include "yard/skills/Arsenal.h"

#include <algorithm>

REGISTER_COMPONENT(Gifts) {
    Field("thing", &Gifts::thing);
    Field("every", &Gifts::every);
    Field("endless", &Gifts::isEndless);
}

void Gifts::OnUpdate() {
    Ref<BattleManager> battle = BattleManager::instance;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!battle || !battle->isStarted || battle->hasEnd || !player || player->IsDead()) return;
    if (isEndless) KeepAlive();
    untilNext -= Time::Delta();
    if (untilNext > 0 || thing.empty()) return;
    untilNext = every;
    if (!Arsenal::Give(*player, thing)) Log::Error("There is nothing called ", thing, " to give");
}

// The bosses lose enough for their later stages.
void Gifts::KeepAlive() {
    constexpr float Least = 0.15f;
    PlayerUnit::Current()->SetHpPercent(1);
    for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
        if (boss && boss->IsAlive()) boss->SetHpPercent(std::max(boss->HpPercent(), Least));
    }
}
