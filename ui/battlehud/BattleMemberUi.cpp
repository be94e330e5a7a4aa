#include "ui/battlehud/BattleMemberUi.h"

#include "battle/BattleManager.h"
#include "bosses/BossCoreBase.h"
#include "core/config/GameConfig.h"
#include "core/config/L10NManager.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(BattleMemberUi) {
    Field("player", &BattleMemberUi::P1NameText);
    Field("boss", &BattleMemberUi::P2NameText);
    Field("vs", &BattleMemberUi::VsText);
}

void BattleMemberUi::OnStart() {
    P1NameText->SetText("");
    P2NameText->SetText("");
    StartRoutine(ShowLater());
}

// Bosses register in the first frame.
Routine BattleMemberUi::ShowLater() {
    co_await EndOfFrame();
    if (BattleManager::instance) UpdateUi();
}

// Bosses who come as a team have a name each, and one for all in the table of battles.
static std::string BillingOf(UnitBase& boss) {
    Ref<BossCoreBase> core = boss.Get<BossCoreBase>();
    for (const auto& [index, key] : GameConfig::BossInfoDic()) {
        if (core && core->bossID == index) return L10NManager::GetCurrentL10NContentByKey(key, key);
    }
    return boss.UnitName();
}

void BattleMemberUi::UpdateUi() {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) P1NameText->SetText(player->UnitName());
    if (Ref<UnitBase> boss = BattleManager::FirstBoss()) P2NameText->SetText(BillingOf(*boss));
}
