#include "bosses/tasks/CheckIsBossCubeVirtualAttackSkillFinished.h"

REGISTER_RECORD(CheckIsBossCubeVirtualAttackSkillFinished) {}

TreeStatus CheckIsBossCubeVirtualAttackSkillFinished::OnUpdate() {
    bool isCubeBoss = false;
    Value isDone = object->Call("HasLastVirtualCubeAttackHasDone", {}, &isCubeBoss);
    if (!isCubeBoss) return Failure;
    return isDone.AsBool() ? Success : Running;
}
