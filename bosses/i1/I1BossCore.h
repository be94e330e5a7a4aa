#pragma once

#include "bosses/BossCoreBase.h"

// The core of the boss of lasers and mines.
class I1BossCore : public BossCoreBase {};
