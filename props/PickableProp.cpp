#include "props/PickableProp.h"

REGISTER_COMPONENT(PickableProp) {}
