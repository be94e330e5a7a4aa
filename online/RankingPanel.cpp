#include "online/RankingPanel.h"

REGISTER_COMPONENT(RankingPanel) {}
