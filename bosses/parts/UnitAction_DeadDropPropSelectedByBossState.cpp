#include "bosses/BossControllerBase.h"
#include "units/addons/DropActions.h"

// Drops another prop while the boss is mad.
class UnitAction_DeadDropPropSelectedByBossState : public DeathAction {
public:
    Ref<BossControllerBase> RefBossController;
    Ref<SceneObject> PropObjType_OnNormal, PropObjType_OnMad;

    void Act() override {
        bool isMad = RefBossController->FightState() == BossFightState::Mad;
        UnitAction_DeadDropProp::DropFrom(*object, isMad ? PropObjType_OnMad : PropObjType_OnNormal);
    }
};

REGISTER_COMPONENT(UnitAction_DeadDropPropSelectedByBossState) {
    Field("boss", &UnitAction_DeadDropPropSelectedByBossState::RefBossController);
    Field("prop", &UnitAction_DeadDropPropSelectedByBossState::PropObjType_OnNormal);
    Field("madProp", &UnitAction_DeadDropPropSelectedByBossState::PropObjType_OnMad);
}
