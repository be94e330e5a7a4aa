#pragma once

#include "player/camera/VirtualCamControllerBase.h"

class CameraBody;

// The usual camera of a battle. It looks steeply down while a boss is near the player, and flatter the
// farther away the nearest one is.
class Normal3DCamera : public VirtualCamControllerBase {
public:
    float m_MaxRotation = 60;   // degrees of pitch while a boss is near
    float m_Rate = 0.9f;        // degrees less for each unit
    float m_vcDamp = 0.02f;     // the part of the way that it turns in one frame

    void SetMaxRotation(float m_rotation) { m_MaxRotation = m_rotation; }
    void ChangeVirtualCamRotation(float vc_rate, float vc_damp);
    void SetFollowDamping(Vec3 damping);
    void ChangeFollowDampingWithDuration(float newDamp, float duration);   // scaled seconds

    void OnStart() override;
    void OnUpdate() override;

private:
    Routine FindBosses();

    Ref<CameraBody> body;
    bool is_framing = true;
    Vec3 m_DefaultDamping{1, 1, 1};
    Ref<SceneObject> m_PlayerTrans;
    std::vector<Ref<SceneObject>> m_BossTransArr;
};
