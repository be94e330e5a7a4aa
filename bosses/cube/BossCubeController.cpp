#include "bosses/cube/BossCubeController.h"

REGISTER_COMPONENT(BossCubeController) {}
