#pragma once

#include "engine/Ref.h"
#include "units/movement/ExtraMovementData.h"

#include <functional>
#include <memory>

class ExtraMovementMgrComponent;

// A movement on top of a unit's own: a push, a dash, a charge.
//
//     auto dash = ExtraMovementHandler::New();
//     dash->SetMoveDistance(4).SetLastTime(0.3f).SetDirection(forward).CureveControlType = ...;
//     dash->SetMasterAndRun(unit->ExtraMovementMgr());
class ExtraMovementHandler : public std::enable_shared_from_this<ExtraMovementHandler> {
public:
    static std::shared_ptr<ExtraMovementHandler> New() { return std::make_shared<ExtraMovementHandler>(); }
    virtual ~ExtraMovementHandler() = default;

    ::CureveControlType CureveControlType = ::CureveControlType::ByTime;
    // Forgotten when it is removed.
    std::function<void()> OnStartRunAction, OnUpdateAction, OnRemoveAction;

    ExtraMovementHandler& SetSpeed(float value);
    ExtraMovementHandler& SetLastTime(float value);
    ExtraMovementHandler& SetDelayTime(float value);
    ExtraMovementHandler& SetMoveDistance(float value);
    ExtraMovementHandler& SetDirection(const Vec3& value);   // zero: wherever the unit faces
    ExtraMovementHandler& SetMovementCurve(const Curve& value);
    ExtraMovementHandler& LoadData(const ExtraMovementData& data);
    ExtraMovementHandler& LoadData(const DamageHitExtraMovementData& data);

    void SetMasterAndRun(Ref<ExtraMovementMgrComponent> master);
    void Remove();

    bool IsRunning() const { return startRun; }
    bool IsOver() const;
    bool IsInfMovement() const;
    // Of this physics step.
    Vec3 CurrentMovement() const;
    float GetCurrentSpeed() const { return currentSpeed; }   // along the direction

    virtual void OnInit() {}
    virtual void OnRemove() {}
    virtual void OnAdd() {}

private:
    friend class ExtraMovementMgrComponent;
    void OnUpdate(float seconds);
    void Stop();

    Ref<ExtraMovementMgrComponent> masterMgr;
    Curve movementCurve = Curve::EaseInOut(0, 1, 1, 0);
    Vec3 direction{0};
    bool startRun = false;
    float lastTime = 0, runningTimer = 0;
    float movementDis = 0, runningDis = 0;
    float baseSpeed = 0, currentSpeed = 0;
    float delayTime = 0, delayTimer = 0;
    float lastCurveY = 0;
};
