// The same for tests.
#pragma once

#include "engine/Precompiled.h"

#include <gtest/gtest.h>
