#include "core/config/widgets/InputEventListener.h"

REGISTER_COMPONENT(InputEventListener) {}
