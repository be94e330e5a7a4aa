#include "ui/battlehud/BattleEndGoldGainPanel.h"

REGISTER_COMPONENT(BattleEndGoldGainPanel) {}

void BattleEndGoldGainPanel::UpdateGoldCountUI() {}
