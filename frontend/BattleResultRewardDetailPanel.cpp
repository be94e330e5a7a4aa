#include "frontend/BattleResultRewardDetailPanel.h"

REGISTER_COMPONENT(BattleResultRewardDetailPanel) {}
