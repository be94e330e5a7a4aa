#pragma once

#include "core/time/TimeManager.h"
#include "tests/support/ArenaTest.h"

// A fight on the tests' own data.
class UnitTest : public ArenaTest {
public:
    UnitTest() : ArenaTest(TestSettings()) {}
};
