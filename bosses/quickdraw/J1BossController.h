#pragma once

#include "bosses/BossControllerBase.h"

// Quickdraw Dan: revolvers, fists, a lasso, a gatling from the stands, and at last a duel (J1BossDuel).
class J1BossController : public BossControllerBase {
public:
    enum class ropeStatus { Get = 0, Fail = 1, Throw = 2, Undone = 3 };

    std::vector<Ref<SceneObject>> rampageFXArr;   // begin when he calls for the gatling
    ropeStatus status = ropeStatus::Undone;

    void Walk() { SetAnimatorBool("IsRun", false); }
    void Run() { SetAnimatorBool("IsRun", true); }
    void Stiff() {}   // the core staggers by itself

    void UseRoll() { SetAnimatorTrigger("Roll"); }
    void UseRollThenShot() { SetAnimatorTrigger("RollThenShot"); }
    void UsePerformance() { SetAnimatorTrigger("Performance"); }
    void UseRandomFire() { SetAnimatorTrigger("RandomFire"); }
    void UseContinuousFire() { SetAnimatorTrigger("ContinuousFire"); }
    void UseGunKata() { SetAnimatorTrigger("GunKata"); }
    void UseOnePunch() { SetAnimatorTrigger("OnePunch"); }
    void UseDoublePunch() { SetAnimatorTrigger("DoublePunch"); }
    void UseRope();
    void UseDuel();

    void UsePerformanceGetGatlin();
    void UseGatlinAttack() { SetAnimatorTrigger("GatlinAttack"); }
    void UseGatlinStandFire() { SetAnimatorTrigger("GatlinStandFire"); }
    void UseGatlinMoveFire() { SetAnimatorTrigger("GatlinMoveFire"); }
    void TransferToStatus3();   // puts the gatling away
};
