#include "battle/Battle0PlotController.h"

REGISTER_COMPONENT(Battle0PlotController) {}
