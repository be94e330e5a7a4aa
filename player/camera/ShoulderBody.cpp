#include "player/camera/ShoulderBody.h"

#include "battle/BattleManager.h"
#include "core/config/BattleFieldSize.h"

#include <algorithm>

REGISTER_COMPONENT(ShoulderBody) {}

void ShoulderBody::Place(CameraView& view, const SceneObject* target, const CameraFrame& frame) {
    constexpr float Rise = 0.35f;   // for each unit that it is pushed forward
    FollowBody::Place(view, target, frame);
    if (!BattleManager::instance) return;
    const Vec3 out = Flat(view.position);
    const float beyond = std::max(Length(out) - BattleFieldSize::MAX_RADIUS, 0.0f);
    view.position += Up * (beyond * Rise) - Normalized(out) * beyond;
}
