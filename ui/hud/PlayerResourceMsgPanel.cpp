#include "ui/hud/PlayerResourceMsgPanel.h"

#include "engine/data/Format.h"
#include "engine/ui/text/Label.h"
#include "swordcasting/BackpackData.h"

REGISTER_COMPONENT(PlayerResourceMsgPanel) { Field("gold", &PlayerResourceMsgPanel::GoldValue); }

void PlayerResourceMsgPanel::OnStart() {
    BackpackData::OnGoldChanged.Add(this, &PlayerResourceMsgPanel::ShowGold);
    ShowGold(BackpackData::Instance().Gold());
}

void PlayerResourceMsgPanel::ShowGold(int gold) {
    if (GoldValue) GoldValue->SetText(Format("{0:N0}", gold));
}
