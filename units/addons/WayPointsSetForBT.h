#pragma once

#include "engine/Component.h"

#include <string>

class BehaviourTree;

// Gives a behaviour tree the objects below it as a way to walk.
class WayPointsSetForBT : public Component {
public:
    Ref<BehaviourTree> BT;
    std::string VariableName = "WayPoints";

    void OnStart() override;
};
