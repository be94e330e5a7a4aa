#include "skills/player/Action_Performance.h"

REGISTER_COMPONENT(Action_Performance) { Field("useCount", &Action_Performance::useCount); }
