#pragma once

#include "core/time/TimeManager.h"
#include "engine/Pool.h"
#include "tests/support/ArenaTest.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"
#include "units/damage/DamageManager.h"

// A battle without a floor: services, pools, and units that hang in the air.
class CombatTest : public ArenaTest {
public:
    explicit CombatTest(const EngineSettings& settings = TestSettings()) : ArenaTest(settings) {}

    static Ref<UnitBase> MakeUnit(const Vec3& place, const std::string& name = "TestUnit") {
        return Instantiate<UnitBase>(name, place);
    }
    static int Lost(Ref<UnitBase> unit) { return 1000 - unit->HpCurrent(); }
};
