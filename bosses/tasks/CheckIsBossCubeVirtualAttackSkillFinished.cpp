#include "bosses/tasks/CheckIsBossCubeVirtualAttackSkillFinished.h"

#include "bosses/cube/BossCubeController.h"

REGISTER_RECORD(CheckIsBossCubeVirtualAttackSkillFinished) {}

TreeStatus CheckIsBossCubeVirtualAttackSkillFinished::OnUpdate() {
    Ref<BossCubeController> boss = object->Get<BossCubeController>();
    if (!boss) return Failure;
    return boss->hasLastVirtualCubeAttackHasDone ? Success : Running;
}
