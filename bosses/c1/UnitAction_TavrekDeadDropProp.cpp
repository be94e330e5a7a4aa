#include "arena/commentary/CommentaryDeskControl.h"
#include "props/PickableProp.h"
#include "props/PropTavrekController.h"
#include "units/addons/DropActions.h"

// Of the robot's cockpit: the pilot jumps out.
class UnitAction_TavrekDeadDropProp : public DeathAction {
public:
    Ref<SceneObject> PropObjType;

    void Act() override {
        if (auto desk = CommentaryDeskControl::Current()) desk->OnBossPartBreakComment("Cockpit");
        Ref<PickableProp> pilot = UnitAction_DeadDropProp::DropFrom(*object, PropObjType);
        if (pilot) pilot->Get<PropTavrekController>()->OnPartDestroyStart();
    }
};

REGISTER_COMPONENT(UnitAction_TavrekDeadDropProp) {
    Field("prop", &UnitAction_TavrekDeadDropProp::PropObjType);
}
