#include "ui/hud/HudHintManager.h"

REGISTER_COMPONENT(HudHintManager) {}
