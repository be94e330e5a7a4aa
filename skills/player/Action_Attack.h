#pragma once

#include "skills/SkillBase.h"

// A tap strikes, and further taps go on with the combo. Whoever has an active chip and stands or runs may
// hold the button instead: after a while the sword is charged, and letting go casts the chip's skill.
class Action_Attack : public SkillBase {
public:
    static constexpr const char* TAG_CHARGABLE = "Chargable";   // on the animator states that allow it
    static constexpr float ChargeTime = 1.5f;                   // scaled seconds, after those that tell a tap

    bool canAttack = true;
    Ref<SceneObject> chargeFX, chargeCompleteFX, chargeLastFX;

    Action_Attack();

    void StartCharge();
    void CompleteCharge();
    void ResetChargeFX();

    void OnKeyPressed() override;
    bool CheckAvailable() override;
    void StartSkill() override;
    void OnPrepareUpdate(float deltaTime, float timer) override;
    void OnStartEffect() override;
    void OnAffectingUpdate(float deltaTime, float timer) override;
    void OnEndSkill() override;

private:
    bool CanCharge() const;
    bool IsButtonHeld();
    bool IsStateChargable() const;
    void Release();
    void ArmDrones();

    bool isChargeComplete = false;
    bool isReleased = false;   // the run ends because the player wants the blow now
};
