#include "bosses/boss11/Boss11Controller.h"
#include "engine/Scenes.h"
#include "props/PickableProp.h"
#include "units/addons/DropActions.h"

// Of a flying sword: it leaves its master's flock and lies there for the player.
class UnitAction_Boss11FlySwordDeadDropProp : public DeathAction {
public:
    Ref<SceneObject> PropObjType;

    void Act() override {
        Ref<Boss11Controller> master = Scenes::Find<Boss11Controller>();
        std::erase(master->flySwordList, Ref<SceneObject>(object));
        ++master->flySwordUsableByPlayerCount;
        Ref<PickableProp> prop = UnitAction_DeadDropProp::DropFrom(*object, PropObjType);
        if (!prop) return;
        prop->showArrow = true;
        master->m_PropFlySwordList.push_back(prop);
    }
};

REGISTER_COMPONENT(UnitAction_Boss11FlySwordDeadDropProp) {
    Field("prop", &UnitAction_Boss11FlySwordDeadDropProp::PropObjType);
}
