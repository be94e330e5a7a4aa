#pragma once

#include "skills/buffs/BuffBase.h"

// Base of what a sword gives when several of its parts belong to one suit.
class SwordBuffBase : public BuffBase {};
