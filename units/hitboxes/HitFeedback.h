#pragma once

#include "core/util/ZoomParams.h"
#include "units/damage/ShakeParams.h"

#include <string>

template <class T>
class Ref;
class UnitBase;

// What players feel of a blow beside its damage.
namespace HitFeedback {

// Nothing for shakes that aren't valid. The factor and the seconds are those that a strong attacker adds.
void Shake(const ShakeParams& shake, float sizeFactor = 1, float extraDuration = 0);
// A close-up of the target in slow motion, if the settings are active. Everything keeps its factor on the
// global time group under a key of its own.
void Zoom(const ZoomParams& zoom, Ref<UnitBase> target, const std::string& timeScaleKey);

}   // namespace HitFeedback
