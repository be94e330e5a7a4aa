#pragma once

// Small robots that are thrown in like props. Nobody picks them up; the trigger of their PickableProp is their reach.
#include "engine/Component.h"
#include "props/items/robots/HealingTouch.h"

class UnitBase;

// A prop for its first two seconds, and then a unit that walks about until it is struck down.
class PropRobotBase : public Component {
public:
    void OnCreate() override;
    void OnStart() override { StartRoutine(Wake()); }

protected:
    virtual void OnRealStart();
    virtual void Collsion_OnTriggerEnterEvent(Ref<Collider> /*self*/, Ref<Collider> /*other*/) {}
    virtual void Collsion_OnTriggerStayEvent(Ref<Collider> /*self*/, Ref<Collider> /*other*/) {}
    void StartWalking();

    Ref<UnitBase> m_UnitBase;   // one that never walks may have none

private:
    Routine Wake();
};

// Swallows the rubbish that it meets, by the CleaningRubbishInRange on its trigger.
class PropCleanRobot : public PropRobotBase {};

// Stays where it has landed, and heals the player beside it.
class PropFixRobot : public PropRobotBase {
public:
    Ref<SceneObject> m_RecoverEffect;

protected:
    void OnRealStart() override { m_RecoverEffect->SetActive(true); }
    void Collsion_OnTriggerEnterEvent(Ref<Collider>, Ref<Collider> other) override { touch.OnEnter(other); }
    void Collsion_OnTriggerStayEvent(Ref<Collider>, Ref<Collider> other) override { touch.OnStay(other); }

private:
    HealingTouch touch;
};

// Heals as well. It gets up, bounces for a while and is gone.
class PropMisteryBlackRobot : public PropFixRobot {
public:
    float m_DeadTime = 20;   // scaled seconds from then

protected:
    void OnRealStart() override { StartRoutine(Perform()); }
    virtual void OnUpright() {}

private:
    Routine Perform();
};

// Its cousin runs about meanwhile, and nothing can hurt it.
class PropDouwa : public PropMisteryBlackRobot {
public:
    PropDouwa() { m_DeadTime = 10; }

protected:
    void OnUpright() override;
};
