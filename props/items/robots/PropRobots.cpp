#include "props/items/robots/PropRobots.h"

#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "engine/tween/Ease.h"
#include "player/effects/EffectFactory.h"
#include "props/PickableProp.h"
#include "units/UnitBase.h"
#include "units/damage/CollisionCheckHelper.h"
#include "units/enemies/PlayerScaling.h"
#include "units/enemies/SimpleMovementAIBase.h"

REGISTER_COMPONENT(PropRobotBase) {}
REGISTER_COMPONENT(PropCleanRobot) {}
REGISTER_COMPONENT(PropFixRobot) { Field("aura", &PropFixRobot::m_RecoverEffect); }
REGISTER_COMPONENT(PropMisteryBlackRobot) {}
REGISTER_COMPONENT(PropDouwa) {}

void PropRobotBase::OnCreate() {
    m_UnitBase = Get<UnitBase>();
    if (m_UnitBase)
        m_UnitBase->OnDeadOver.Add(this, [this](Ref<UnitBase>) { Get<PickableProp>()->Remove(); });
    Ref<CollisionCheckHelper> reach = Get<PickableProp>()->Collsion();
    reach->OnTriggerEnterEvent.Add(this, &PropRobotBase::Collsion_OnTriggerEnterEvent);
    reach->OnTriggerStayEvent.Add(this, &PropRobotBase::Collsion_OnTriggerStayEvent);
}

Routine PropRobotBase::Wake() {
    constexpr float Inert = 2;   // scaled seconds
    co_await Seconds(Inert);
    OnRealStart();
}

void PropRobotBase::OnRealStart() {
    Get<ModifyEnemyHPByPlayerAttack>()->SetEnabled(true);
    StartWalking();
}

void PropRobotBase::StartWalking() {
    m_UnitBase->SetEnabled(true);
    Get<SimpleMovementAIBase>()->SetEnabled(true);
    Get<Agent>()->SetEnabled(true);
}

Routine PropMisteryBlackRobot::Perform() {
    constexpr float GetUpTime = 0.5f, Squeezed = 0.8f, Beat = 0.375f;
    Tween::RotateTo(object, Zero, GetUpTime);
    co_await Seconds(GetUpTime);
    m_RecoverEffect->SetActive(true);
    Get<Body>()->freezeRotation = AllAxes;
    Tween::ScaleTo(Get<PickableProp>()->modelBaseTrans(), Squeezed, Beat)
        .Ease(Ease::OutBounce)
        .Loops(Endless, Loop::ToAndFro);
    OnUpright();
    co_await Seconds(m_DeadTime);
    if (Ref<EffectBase> puff = EffectFactory::CreateEffect("AudienceDead")) puff->SetToTarget(object);
    Get<PickableProp>()->Remove();
}

void PropDouwa::OnUpright() {
    StartWalking();
    m_UnitBase->InvincibleState.SetState(true, true);
}
