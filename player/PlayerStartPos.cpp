#include "player/PlayerStartPos.h"

REGISTER_COMPONENT(PlayerStartPos) {}
