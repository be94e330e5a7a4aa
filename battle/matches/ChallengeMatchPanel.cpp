#include "battle/matches/ChallengeMatchPanel.h"

REGISTER_COMPONENT(ChallengeMatchPanel) {}
