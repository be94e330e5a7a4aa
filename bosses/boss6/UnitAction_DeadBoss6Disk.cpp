#include "bosses/boss6/Boss6ActionManager.h"
#include "units/addons/DeathActions.h"

// Of a disk in the boss's hand: the left one when the object's name has a capital L.
class UnitAction_DeadBoss6Disk : public DeathAction {
public:
    Ref<Boss6ActionManager> boss6ActionManager;

    void Act() override {
        bool isLeft = object->Name().find('L') != std::string::npos;
        (isLeft ? boss6ActionManager->isLeftDiskEmpty : boss6ActionManager->isRightDiskEmpty) = true;
    }
};

REGISTER_COMPONENT(UnitAction_DeadBoss6Disk) {
    Field("actions", &UnitAction_DeadBoss6Disk::boss6ActionManager);
}
