#pragma once

#include "engine/tween/Curve.h"
#include "skills/SkillBase.h"

class Trail;

// A quick dash. An attack that would have hit the player in its first moment is dodged and rewarded.
class Action_Dash : public SkillBase {
public:
    Curve SpdCurve = Curve::EaseInOut();   // the way covered over the time
    float distance = 6;
    float duration = 0.32f;   // seconds
    bool reverse = false;
    std::vector<Ref<SceneObject>> dashFxs;
    Ref<Trail> trail;
    bool canEnterAnimationState = true;   // other skills keep their own animation
    std::string dashAudio = "Play_Player_Dash";
    bool forceCasted = false;   // by the dash stick on the screen, which has no button

    Action_Dash();
    bool CheckAvailable() override;
    bool KeepsEarlyPress() const override;
    void OnStartEffect() override;
    void SetFXActive(bool isActive);

private:
    void Announce();
    Vec3 Direction() const;
    float DashDistance() const;
};
