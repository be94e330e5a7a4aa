#pragma once

#include "engine/Component.h"

#include <string>

class UnitBase;

// Keeps some small enemies in the yard, all after one unit.
class YardSpawner : public Component {
public:
    std::vector<std::string> enemies;   // one of these templates each time
    int count = 3;
    float distance = 10;
    Ref<UnitBase> target;

    void OnStart() override;

private:
    void SpawnOne();
};
