#pragma once

#include "skills/SkillBase.h"

// A press strikes at once, and further ones go on with the combo. Whoever has an active chip may go on
// holding the button: after a while the sword is charged, and letting go casts the chip's skill.
class Action_Attack : public SkillBase {
public:
    static constexpr const char* TAG_CHARGABLE = "Chargable";   // on the animator states that allow it
    static constexpr float ChargeTime = 1.5f;                   // scaled seconds, after the first of the blow

    bool canAttack = true;
    Ref<SceneObject> chargeFX, chargeCompleteFX, chargeLastFX;

    Action_Attack();

    void StartCharge();
    void CompleteCharge();
    void ResetChargeFX();

    void OnKeyPressed() override;
    bool KeepsEarlyPress() const override { return true; }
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
    bool isReleased = false;   // the run ends because the player let go
};
