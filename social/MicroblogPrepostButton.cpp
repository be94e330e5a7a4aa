#include "social/MicroblogPrepostButton.h"

REGISTER_COMPONENT(MicroblogPrepostButton) {}
