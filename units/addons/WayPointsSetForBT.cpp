#include "units/addons/WayPointsSetForBT.h"

#include "engine/trees/BehaviourTree.h"

REGISTER_COMPONENT(WayPointsSetForBT) {
    Field("tree", &WayPointsSetForBT::BT);
    Field("variable", &WayPointsSetForBT::VariableName);
}

void WayPointsSetForBT::OnStart() {
    if (BT && BT->HasVariable(VariableName)) BT->SetVariable(VariableName, object->Children());
}
