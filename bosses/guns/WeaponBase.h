#pragma once

#include "engine/Component.h"

// Base of what units fight with from afar.
class WeaponBase : public Component {};
