#include "player/camera/Normal3DCamera.h"

#include "battle/BattleManager.h"
#include "core/util/CommonUtil.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/cameras/bodies/FramingBody.h"
#include "player/PlayerManager.h"

#include <limits>

REGISTER_COMPONENT(Normal3DCamera) {
    Field("m_MaxRotation", &Normal3DCamera::m_MaxRotation);
    Field("m_Rate", &Normal3DCamera::m_Rate);
    Field("m_vcDamp", &Normal3DCamera::m_vcDamp);
    Operation("SetMaxRotation", &Normal3DCamera::SetMaxRotation);
    Operation("SetFollowDamping", &Normal3DCamera::SetFollowDamping);
    Operation("ChangeFollowDampingWithDuration", &Normal3DCamera::ChangeFollowDampingWithDuration);
}

void Normal3DCamera::OnStart() {
    body = ControlCm->Get<FramingBody>();
    is_framing = bool(body);
    if (!body) body = ControlCm->Get<CameraBody>();
    if (body) m_DefaultDamping = body->damping;
    StartRoutine(FindBosses());
}

// All of them are there by the end of the first frame; later ones don't count.
Routine Normal3DCamera::FindBosses() {
    if (PlayerManager::instance && PlayerManager::instance->PlayerUnit()) {
        m_PlayerTrans = PlayerManager::instance->PlayerUnit()->object;
    }
    co_await EndOfFrame();
    if (!BattleManager::instance) co_return;
    for (const Ref<UnitBase>& boss : BattleManager::instance->BossUnitList) {
        if (!boss) continue;
        m_BossTransArr.push_back(boss->object);
        // Mines and beams are read from above, blades in the air from the side.
        if (boss->UnitNameKey == "Unit.Enemy.7.Name") m_MaxRotation = 56;
        if (boss->UnitNameKey == "Unit.Enemy.11.Name") m_MaxRotation = 40;
    }
    // Of several, one may leave the picture for the player.
    if (Ref<FramingBody> framing = ControlCm->Get<FramingBody>(); framing && m_BossTransArr.size() > 1) {
        framing->hold = {0.7f, 0.1f};
        framing->maxDistance = 24;
    }
}

void Normal3DCamera::OnUpdate() {
    if (!m_BossTransArr.empty() && is_framing) ChangeVirtualCamRotation(m_Rate, m_vcDamp);
}

void Normal3DCamera::ChangeVirtualCamRotation(float vc_rate, float vc_damp) {
    constexpr float nearBy = 5, largestDrop = 28, yaw = 45;
    if (!m_PlayerTrans) return;
    float distance = std::numeric_limits<float>::max();
    for (const Ref<SceneObject>& boss : m_BossTransArr) {
        if (boss) distance = std::min(distance, Distance(m_PlayerTrans->Position(), boss->Position()));
    }
    float drop = distance > nearBy ? std::min((distance - nearBy) * vc_rate, largestDrop) : 0;
    // Over the heads of the front row, when he stands right before it.
    constexpr float nearRim = 12, steeper = 2.2f;   // units from the middle, degrees for each further one
    float towardsUs = Dot(m_PlayerTrans->Position(), FromEuler({0, yaw, 0}) * -Forward);
    float rise = std::max(towardsUs - nearRim, 0.0f) * steeper;
    object->SetRotation(Nlerp(object->Rotation(), FromEuler({m_MaxRotation - drop + rise, yaw, 0}), vc_damp));
}

void Normal3DCamera::SetFollowDamping(Vec3 damping) {
    if (body) body->damping = damping;
}

void Normal3DCamera::ChangeFollowDampingWithDuration(float newDamp, float duration) {
    SetFollowDamping(Vec3(newDamp));
    StartRoutine(CommonUtil::DelayDoAction(duration, [this] { SetFollowDamping(m_DefaultDamping); }));
}
