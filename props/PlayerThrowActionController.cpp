#include "props/PlayerThrowActionController.h"

REGISTER_COMPONENT(PlayerThrowActionController) {}
