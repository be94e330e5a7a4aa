// How the player walks and turns.
#include "core/time/AdvanceTimeComponent.h"
#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Body.h"
#include "player/PlayerUnit.h"
#include "player/input/PlayerInputManager.h"
#include "props/PlayerThrowActionController.h"
#include "units/actions/ActionManagerBase.h"

void PlayerUnit::UpdateMoveControlOrder() {
    inputAxis =
        PlayerInputManager::GetNormalizedAxis2D(InputConsts::Move_Horizontal, InputConsts::Move_Vertical);
    if (IsDead()) {
        inputAxis = Vec2(0);
    } else if (PlayerThrowActionState.IsActive() && _throwActionController) {
        _throwActionController->OnReceiveInput(inputAxis);
    }
}

Vec3 PlayerUnit::GetCameraRelativeDirection() const {
    return CommonUtil::GetCameraRelativeDirection(inputAxis);
}

void PlayerUnit::UpdateMovement() {
    UnitBase::UpdateMovement();
    TranslateInputToCameraRelativeMovement();
    if (!ForbidPlayerTurnOrder.IsActive()) {
        m_FaceDirection = m_MoveDirection;
    } else {
        m_MoveDirection = Zero;
        Vec3 mouse = LookMousePositionState.IsActive() ? CommonUtil::GetMousePositionOnGround() : Zero;
        if (mouse != Zero) m_FaceDirection = Flat(Normalized(mouse - Position()));
    }

    bool mayMove = !ForbidMoveOrderState.IsActive();
    // While the player's time stands still nobody resets the velocity, and steps would add up.
    bool isMoved = !IgnoreExtraRigidbodyMovementState.IsActive() && TimeComponent()->RealTimeScale() > 0;
    if (mayMove && isMoved && IsAlive() && Rigidbody()) {
        // Along the slope, but jumps and falls keep their height.
        Vec3 walk = Normalized(m_MoveDirection) * MoveSpeed();
        Rigidbody()->velocity += Flat(walk - GroundNormal * Dot(walk, GroundNormal));
    }

    if (Animator() && Animator()->object->IsActiveInHierarchy())
        ActionManager()->TryPutMoveOrder(mayMove ? Length(m_MoveDirection) : 0);
}

void PlayerUnit::CheckGroundStatus() {
    float pitch = object->Euler().x;
    m_GroundCheckDistance = pitch > 30 && pitch < 330 ? 0.5f : 0.1f;   // who lies is thicker
    UnitBase::CheckGroundStatus();
}

// --- Facing. What turns the player also changes the direction to which the player goes on turning.

void PlayerUnit::RoteToInputDirection() { object->SetForward(GetCameraRelativeDirection()); }

void PlayerUnit::RoteToMoveDirection() {
    if (IsDead() || ForbidTurnOrderState.IsActive() || m_FaceDirection == Zero) return;
    float part = Clamp01(TimeComponent()->DeltaTime() * TurnSpeed());
    object->SetRotation(Slerp(object->Rotation(), LookRotation(m_FaceDirection), part));
}

Tween PlayerUnit::FaceToTarget(Ref<SceneObject> target, float time) {
    return UnitBase::FaceToTarget(target, time).OnStep([this] { m_FaceDirection = object->Forward(); });
}

Vec3 PlayerUnit::FacePosition(const Vec3& tarPos) { return m_FaceDirection = UnitBase::FacePosition(tarPos); }

void PlayerUnit::SetToTransform(Ref<SceneObject> tar) {
    UnitBase::SetToTransform(tar);
    m_FaceDirection = object->Forward();
}

void PlayerUnit::FaceEulerAngle(const Vec3& dir) {
    UnitBase::FaceEulerAngle(dir);
    m_FaceDirection = object->Forward();
}

void PlayerUnit::SetRoteActionListenerState(bool state) {
    if (state && ActionManager()) {
        spin.Start(ActionManager()->object->Euler().y);
    } else {
        spin.Stop();
    }
}
