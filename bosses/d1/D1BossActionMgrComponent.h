#pragma once

#include "units/actions/ActionManagerBase.h"

class GunBase;

// Turns what the boss's moves call into blows, shots, effects and sounds.
class D1BossActionMgrComponent : public ActionManagerBase {
public:
    static constexpr const char* AniExtraShootNum = "ShootContinue";   // shots that are still to come
    static constexpr float DashJumpLastTime = 0.8f;

    std::string stiffAudio, chargeAudio, dashJumpAudio, provokeAudio;
    Ref<SceneObject> ChargeFx, DashEndFx;   // begin anew each time
    Ref<GunBase> NormalEnergyShootGun, ChargeEnergyShootGun;

    void OnKeyEventComboSlash1() { ActiveAttackObj("A1"); }
    void OnKeyEventComboSlash2() { ActiveAttackObj("A2"); }
    void OnKeyEventBigSlash() { ActiveAttackObj("BigSlash"); }
    void OnKeyEventRoar() { ActiveAttackObj("Roar"); }
    void OnKeyEventEnergyNormalShoot();
    void OnKeyEventChargeStart();
    void OnKeyEventEneryChargeShoot();

    void OnAnimationEventAffect(uint32_t stateHash) override;
    void OnStateEnterEvent(const std::string& eventName) override;

private:
    void DashJump();
};
