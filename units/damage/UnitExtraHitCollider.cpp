#include "units/damage/UnitExtraHitCollider.h"

REGISTER_COMPONENT(UnitExtraHitCollider) { Field("master", &UnitExtraHitCollider::master); }
