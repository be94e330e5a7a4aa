#include "units/UnitExtraHitCollider.h"

REGISTER_COMPONENT(UnitExtraHitCollider) { Field("master", &UnitExtraHitCollider::master); }
