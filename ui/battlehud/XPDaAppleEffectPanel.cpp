#include "ui/battlehud/XPDaAppleEffectPanel.h"

REGISTER_COMPONENT(XPDaAppleEffectPanel) {}
