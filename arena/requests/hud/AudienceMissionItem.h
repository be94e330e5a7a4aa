#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

class Animator;
class AudienceMission;
class Label;

// The card of a request. It follows the request by its animator, and fades when the player is behind it.
class AudienceMissionItem : public Component {
public:
    Ref<Label> titleLabel, descLabel, countDescLabel;
    Ref<Label> m_TimerLabel;     // of timed requests
    Ref<Label> m_HintLabel;      // what Rena says of one that takes long
    Ref<SceneObject> m_Hint;     // her line as a whole
    Ref<SceneObject> goalMark;   // a template: it leads to where the request is met

    Ref<AudienceMission> GetMission() const { return m_Mission; }
    void SetMission(Ref<AudienceMission> mission);
    void RefreshUI();
    void FadeCanvasGroupAlpha(float from, float to, float time);
    void Mission_OnSucceedAnimationEnd();

    void OnCreate() override;
    void OnUpdate() override;

private:
    void Mission_OnStarted();
    void Mission_OnUpdate(float timer);
    void Mission_OnCountDescriptionUpdate(const std::string& countDescription);
    void Mission_OnReset();
    void Mission_OnSucceed();
    void Mission_OnFailed();
    void Mission_OnStopped();
    bool ShowCheeringFan();
    void Breathe();
    void RemindOnce();
    void MarkGoal();
    void TakeGuidanceAway();
    void MakeWayForPlayer();

    Ref<AudienceMission> m_Mission;
    Ref<Animator> m_Animator;
    float m_BreathInterval = 5;   // seconds between flashes
    int m_Count = 0;              // of flashes
    float m_Timer = 0;            // seconds since the request began
    bool hasReminded = false;
    Ref<SceneObject> shownGoalMark;
    float wantedAlpha = 1;
    Tween fade;
};
