#include "bosses/tasks/SendEventToBoss.h"

#include "bosses/BossControllerBase.h"

REGISTER_RECORD(SendEventToBoss) {
    Field("event", &SendEventToBoss::eventName);
    Field("target", &SendEventToBoss::target);
}

void SendEventToBoss::OnWake() { bossController = Get<BossControllerBase>(); }

TreeStatus SendEventToBoss::OnUpdate() {
    if (!bossController) return Failure;
    bossController->ExcuteEvent(eventName, target);
    return Success;
}
