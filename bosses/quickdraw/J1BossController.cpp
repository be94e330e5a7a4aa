#include "bosses/quickdraw/J1BossController.h"

#include "bosses/quickdraw/J1BossCore.h"
#include "bosses/quickdraw/J1BossDuel.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/animation/Animator.h"

REGISTER_COMPONENT(J1BossController) {
    using Self = J1BossController;
    Field("rageEffects", &Self::rampageFXArr);
    Operation("Walk", &Self::Walk);
    Operation("Run", &Self::Run);
    Operation("Stiff", &Self::Stiff);
    Operation("UseRoll", &Self::UseRoll);
    Operation("UseRollThenShot", &Self::UseRollThenShot);
    Operation("UsePerformance", &Self::UsePerformance);
    Operation("UseRandomFire", &Self::UseRandomFire);
    Operation("UseContinuousFire", &Self::UseContinuousFire);
    Operation("UseGunKata", &Self::UseGunKata);
    Operation("UseOnePunch", &Self::UseOnePunch);
    Operation("UseDoublePunch", &Self::UseDoublePunch);
    Operation("UseRope", &Self::UseRope);
    Operation("UseDuel", &Self::UseDuel);
    Operation("UsePerformanceGetGatlin", &Self::UsePerformanceGetGatlin);
    Operation("UseGatlinAttack", &Self::UseGatlinAttack);
    Operation("UseGatlinStandFire", &Self::UseGatlinStandFire);
    Operation("UseGatlinMoveFire", &Self::UseGatlinMoveFire);
    Operation("TransferToStatus3", &Self::TransferToStatus3);
}

void J1BossController::UseRope() {
    status = ropeStatus::Throw;
    SetAnimatorTrigger("Rope");
}

void J1BossController::UseDuel() { Get<J1BossDuel>()->Begin(); }

void J1BossController::UsePerformanceGetGatlin() {
    SetAnimatorTrigger("PerformGatlin");
    bossUnit->IgnoreHitPush = true;
    for (const Ref<SceneObject>& effect : rampageFXArr) EngineExtendAPI::ReActive(effect);
    StartRoutine(CommonUtil::DelayDoAction(1, [this] { Rampage(); }), "Rampage");
}

void J1BossController::TransferToStatus3() {
    StopRoutine("Rampage");   // a heavy blow may bring him here while he still calls for the gatling
    bossUnit->IgnoreHitPush = true;
    BaseAnimator->SetFloat("BossStatus", 0);
    Get<J1BossCore>()->gatlinGunPart->SetInHand(false);
}
