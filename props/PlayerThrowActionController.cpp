#include "props/PlayerThrowActionController.h"

#include "core/util/CommonUtil.h"
#include "engine/UnpausedTime.h"
#include "player/effects/tools/ParabolaDrawer.h"
#include "player/input/FingerLook.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(PlayerThrowActionController) {
    Field("aimSpeed", &PlayerThrowActionController::AimSpd);
    Field("distances", &PlayerThrowActionController::AimDisLimt);
    Field("powers", &PlayerThrowActionController::PowerLimit);
    Field("firstPower", &PlayerThrowActionController::DefaultPower);
    Field("arc", &PlayerThrowActionController::PathHandler);
    Field("mark", &PlayerThrowActionController::AimTarget);
    Field("landingEffect", &PlayerThrowActionController::groundFx);
}

void PlayerThrowActionController::OnStart() {
    player = Get<UnitBase>();
    PathHandler->object->SetActive(false);
    AimTarget->SetActive(false);
    // It stays where it was put while the player turns to it.
    AimTarget->SetParent(nullptr);
}

bool PlayerThrowActionController::IsAiming() const {
    return PathHandler->object->IsActive() && AimTarget && AimTarget->IsActive();
}

void PlayerThrowActionController::Show(bool isShown) {
    AimTarget->SetActive(isShown);
    PathHandler->object->SetActive(isShown);
    PathHandler->DisplayEffectsLine(isShown);
}

void PlayerThrowActionController::StartThrowAction() {
    PathHandler->MoveVelocity = {0, 0, DefaultPower};
    float reach = CommonUtil::GetParabolaOnGroundDistance(PathHandler->object, DefaultPower, gravityScale);
    AimAt(PathHandler->Position() + object->Forward() * reach);
    Show(true);
}

void PlayerThrowActionController::AimAt(const Vec3& place) {
    aimPosition = Flat(place);
    AimTarget->SetPosition(aimPosition);
}

void PlayerThrowActionController::EndThorwAction() { Show(false); }

void PlayerThrowActionController::OnUpdate() {
    constexpr float DragReach = 20;   // units for a finger's drag as long as the screen is high
    if (!IsAiming()) return;
    MoveMark(FingerLook() * Time::UnpausedDelta() * DragReach);
    Vec3 way = Flat(aimPosition - PathHandler->Position());
    player->FacePosition(Position() + way);
    float speed = CommonUtil::GetParabolaStartSpdByDistance(Length(way), gravityScale, PathHandler->object);
    PathHandler->MoveVelocity.z = Clamp(speed, PowerLimit.x, PowerLimit.y);
    if (groundFx) groundFx->SetPosition(aimPosition);
}

void PlayerThrowActionController::OnReceiveInput(Vec2 input) {
    if (IsAiming()) MoveMark(input * AimSpd * Time::UnpausedDelta());
}

void PlayerThrowActionController::MoveMark(const Vec2& onScreen) {
    Vec3 step = CommonUtil::GetCameraRelativeDirection(onScreen);
    Vec3 origin = Flat(PathHandler->Position());
    Vec3 way = Flat(AimTarget->Position() + step) - origin;
    float distance = Clamp(Length(way), AimDisLimt.x, AimDisLimt.y);
    aimPosition = origin + Normalized(way) * distance + Up * AimTarget->Position().y;
    AimTarget->SetPosition(aimPosition);
}

Vec3 PlayerThrowActionController::GetThrowPower() const { return PathHandler->MoveVelocity; }
Vec3 PlayerThrowActionController::GetRotation() const { return PathHandler->object->Euler(); }

float PlayerThrowActionController::GetThrowSpeed() const {
    float distance = Distance(PathHandler->Position(), aimPosition);
    return CommonUtil::GetParabolaStartHrizontalSpdByDistance(distance, gravityScale, PathHandler->object);
}
