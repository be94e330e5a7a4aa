#include "units/movement/ExtraMovementHandler.h"

#include "engine/Log.h"
#include "engine/runtime/Guard.h"
#include "units/UnitBase.h"
#include "units/movement/ExtraMovementMgrComponent.h"

#include <algorithm>
#include <cmath>
#include <utility>

ExtraMovementHandler& ExtraMovementHandler::SetSpeed(float value) {
    baseSpeed = value;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::SetLastTime(float value) {
    lastTime = value;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::SetDelayTime(float value) {
    delayTime = value;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::SetMoveDistance(float value) {
    movementDis = value;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::SetDirection(const Vec3& value) {
    direction = value;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::SetMovementCurve(const Curve& value) {
    movementCurve = value;
    return *this;
}

ExtraMovementHandler& ExtraMovementHandler::LoadData(const ExtraMovementData& data) {
    CureveControlType = data.CureveControlType;
    movementCurve = data.MovementCureve;
    lastTime = data.LastTime;
    movementDis = data.MovementDis;
    baseSpeed = data.BaseSpeed;
    delayTime = data.DelayTime;
    return *this;
}
ExtraMovementHandler& ExtraMovementHandler::LoadData(const DamageHitExtraMovementData& data) {
    direction = data.PushDirection;
    return LoadData(static_cast<const ExtraMovementData&>(data));
}

void ExtraMovementHandler::SetMasterAndRun(Ref<ExtraMovementMgrComponent> master) {
    constexpr float NoTime = 0.0001f;
    masterMgr = master;
    master->AddExtraMovementHandler(shared_from_this());
    OnInit();
    if (std::abs(lastTime) < NoTime) {
        Log::Warning(master->object->Name());
        Log::Warning("ExtraMovementHandler的持续时间不能等于0");
        return;
    }
    if (CureveControlType == ::CureveControlType::ByTime && baseSpeed <= 0) {
        Log::Warning("ExtraMovementHandler的速度不能小于等于0");
        return;
    }
    runningTimer = runningDis = currentSpeed = delayTimer = 0;
    lastCurveY = 0;
    startRun = true;
    if (OnStartRunAction) OnStartRunAction();
}

void ExtraMovementHandler::Remove() {
    if (masterMgr) masterMgr->RemoveExtraMovementHandler(shared_from_this());
}

bool ExtraMovementHandler::IsInfMovement() const {
    return CureveControlType == ::CureveControlType::ByTime && lastTime < 0;
}

bool ExtraMovementHandler::IsOver() const {
    if (IsInfMovement()) return false;
    if (CureveControlType == ::CureveControlType::ByTime) return Time::HasCome(runningTimer, lastTime);
    // Rounding may leave the sum of the steps a hair short of the distance, and a curve that is flat at its
    // end never makes up for it.
    return runningDis >= movementDis || (runningTimer > lastTime && currentSpeed <= 0);
}

Vec3 ExtraMovementHandler::CurrentMovement() const {
    if (direction != Zero) return currentSpeed * direction;
    return masterMgr ? currentSpeed * masterMgr->object->Forward() : Zero;
}

void ExtraMovementHandler::OnUpdate(float seconds) {
    if (!startRun) return;
    if (delayTime > 0 && delayTime >= delayTimer) {
        delayTimer += seconds;
        return;
    }
    float progress = runningTimer / lastTime;
    if (IsInfMovement()) {
        currentSpeed = baseSpeed * seconds;
    } else if (CureveControlType == ::CureveControlType::ByTime) {
        currentSpeed = movementCurve.At(Clamp01(progress)) * baseSpeed * seconds;
    } else if (progress <= 1) {
        float curveY = movementCurve.At(progress);
        currentSpeed = movementDis * (curveY - lastCurveY);
        lastCurveY = curveY;
    } else {
        // The time is rarely a whole number of steps: on at the same pace for what is left of the way.
        currentSpeed = std::min(currentSpeed, movementDis - runningDis);
    }
    runningTimer += seconds;
    runningDis += currentSpeed;
    if (OnUpdateAction) OnUpdateAction();
}

void ExtraMovementHandler::Stop() {
    startRun = false;
    OnRemove();
    auto onRemove = std::move(OnRemoveAction);
    masterMgr = nullptr;
    OnStartRunAction = OnUpdateAction = OnRemoveAction = nullptr;
    if (onRemove) Guard::Run("the end of an extra movement", onRemove);
}
