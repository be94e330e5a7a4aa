// What nearly every file of the game includes, parsed once. Files still include what they use.
#pragma once

#include "engine/Precompiled.h"

#include <array>
#include <set>

#include "engine/Random.h"
#include "engine/ResetAtStop.h"
#include "engine/Scenes.h"
#include "engine/Templates.h"
#include "engine/Timers.h"
#include "engine/tween/Tween.h"
