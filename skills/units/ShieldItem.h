#pragma once

#include "units/UnitBase.h"

class ScreenEffectController;

// A shield of energy that circles a unit and keeps it invincible, for as long as it is on.
class ShieldItem : public UnitBase {
public:
    Ref<SceneObject> shieldModel, hitEffect;
    float lastTime = 6;        // scaled seconds
    float rotateSpeed = 200;   // degrees a second, for each second that is left
    std::string hitShieldAudio;

    void SetFollowTarget(Ref<SceneObject> target) { m_Target = target; }
    void SetProtectUnit(Ref<UnitBase> unit);   // only the first counts

    bool OnBeingHit(const UnitDamageInfo& info) override;
    void OnStart() override;
    void OnEnable() override;
    void OnDisable() override;
    void OnUpdate() override;

private:
    Ref<SceneObject> m_Target;
    Ref<UnitBase> m_ProtectUnit;
    Ref<ScreenEffectController> screenEffect;
    float m_Timer = 0;
};
