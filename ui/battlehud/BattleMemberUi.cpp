#include "ui/battlehud/BattleMemberUi.h"

#include "battle/BattleManager.h"
#include "engine/ui/text/Label.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(BattleMemberUi) {
    Field("player", &BattleMemberUi::P1NameText);
    Field("boss", &BattleMemberUi::P2NameText);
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

void BattleMemberUi::UpdateUi() {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) P1NameText->SetText(player->UnitName());
    const std::vector<Ref<UnitBase>>& bosses = BattleManager::instance->BossUnitList;
    if (!bosses.empty() && bosses.front()) P2NameText->SetText(bosses.front()->UnitName());
}
