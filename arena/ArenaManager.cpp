#include "arena/ArenaManager.h"

REGISTER_COMPONENT(ArenaManager) {}
