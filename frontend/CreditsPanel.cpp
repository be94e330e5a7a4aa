#include "frontend/CreditsPanel.h"

REGISTER_COMPONENT(CreditsPanel) {}
