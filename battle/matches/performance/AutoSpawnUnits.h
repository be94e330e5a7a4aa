#pragma once

#include "engine/Component.h"
#include "engine/Timers.h"

#include <string>

class UnitBase;

// Lets its unit call a ring of small enemies at even intervals. A show match then asks for as many more kills.
class AutoSpawnUnits : public Component {
public:
    std::string SummonUnitName;   // a template
    std::string summonAudio;
    float spawnInterval = 3;   // seconds

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { Timers::Cancel(timer); }

private:
    void Summon();
    void SummonOne(const Vec3& place);

    Ref<UnitBase> unit;
    Timer timer;
};
