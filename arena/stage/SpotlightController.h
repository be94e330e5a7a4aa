#pragma once

#include "engine/Component.h"
#include "engine/tween/Tween.h"

// A lamp that turns onto somebody and follows. It is off until then.
class SpotlightController : public Component {
public:
    Ref<SceneObject> lookAtTarget;

    void LookAtPositionSmoothly(Ref<SceneObject> target);   // absent: it goes out

    void StartRandomRotate(float duration);
    void StopRandomRotate() { m_RandomRotateTweener.Kill(); }
    void Reset();   // without a target, in its first colour

    Color LightColor() const;
    void SetLightColor(const Color& color);

    void OnCreate() override { m_OriginLightColor = LightColor(); }
    void OnLateUpdate() override;

private:
    Color m_OriginLightColor;
    Tween turn, m_RandomRotateTweener;
};
