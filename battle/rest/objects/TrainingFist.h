#pragma once

#include "engine/Color.h"
#include "units/UnitBase.h"

#include <any>

class AtkActionController;
enum class PlayerEventType;

// A machine to practise dodging with: it punches once whenever the player steps into its trigger.
class TrainingFist : public UnitBase {
public:
    Ref<SceneObject> hintObject;   // shown at the moment to dodge
    Color niceColor{1, 0.85f, 0.3f, 1}, perfectColor{1, 0.85f, 0.3f, 1};
    std::string chargeAudio, punchAudio;

    void OnCreate() override;
    void OnStart() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> own, Ref<Collider> other) override;

private:
    Routine PunchProgress();
    void OnPlayerEvent(PlayerEventType event, const std::any& damage, const std::any&);
    void Praise(const char* words, const Color& color);

    Ref<AtkActionController> m_AttackActionController;
    RoutineHandle punch;
    bool m_HasShowText = false, m_IsReadyForPunch = false, m_HasDamaged = false;
};
