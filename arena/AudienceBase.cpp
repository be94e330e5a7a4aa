/*
 * Registers the component and exposes the fan's config as the field "fan".
 */
#include "arena/AudienceBase.h"

REGISTER_COMPONENT(AudienceBase) { Field("fan", &AudienceBase::fansConfig); }
