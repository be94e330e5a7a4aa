#pragma once

#include "engine/Component.h"

// A thing that the player can pick up.
class PickableProp : public Component {};
