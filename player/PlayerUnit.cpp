#include "player/PlayerUnit.h"

#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "player/input/PlayerInputManager.h"

REGISTER_COMPONENT(PlayerUnit) {
    Field("speed", &PlayerUnit::speed);
    Field("turnSpeed", &PlayerUnit::turnSpeed);
}

void PlayerUnit::OnStart() {
    body = Get<Body>();
    animator = object->GetBelow<Animator>();
}

void PlayerUnit::OnUpdate() {
    Vec3 direction{0};
    if (PlayerInputManager::PlayerActionEnabled()) {
        Vec2 stick = PlayerInputManager::GetAxis2D(InputConsts::Move_Horizontal, InputConsts::Move_Vertical);
        direction = CommonUtil::GetCameraRelativeDirection(stick);
        if (Length(direction) > 1) direction = Normalized(direction);
    }
    walk = direction * speed;
    if (direction != Zero) {
        Quat wanted = LookRotation(direction);
        object->SetRotation(TurnToward(object->Rotation(), wanted, turnSpeed * Time::Delta()));
    }
    animator->SetFloat("Speed", Length(direction));
}

void PlayerUnit::OnStep() { body->velocity = {walk.x, body->velocity.y, walk.z}; }
