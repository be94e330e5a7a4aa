#pragma once

#include "skills/SkillBase.h"

// Rises steadily for a moment, however long the button is held.
class Action_Jump : public SkillBase {
public:
    std::vector<Ref<SceneObject>> jumpFxs;
    bool canJumpTwice = false;
    float maxJumpTime = 0.32f;   // seconds of the unit's own time

    static constexpr const char* TAG_HOP = "Hop";   // on blows that leave the ground for a moment

    Action_Jump();
    bool CheckAvailable() override;
    bool KeepsEarlyPress() const override { return true; }   // until the landing
    void OnStartEffect() override;
    void OnUpdate() override;
    void DoJump();
    void SetFXActive(bool isActive);

private:
    bool CanTakeOff() const;
    bool IsCarriedOff() const;
    void EndRise();

    int currentJumpCount = 0;   // since the unit stood on the ground
    bool isRising = false;
    float riseTimer = 0;
    float riseSpeed = 0;
};
