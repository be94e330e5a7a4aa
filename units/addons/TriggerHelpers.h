// Areas that answer to a touch.
#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

#include <functional>
#include <string>

class WallHitChecker : public Component {
public:
    std::function<void(Ref<Collider>)> OnHitWallEvent;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;
};

// Bursts once, when something with one of the tags comes in.
class SetActiveOnTriggerEnter : public Component {
public:
    std::string tagFilter;   // with commas between them
    bool active = false;     // kept for the data that has it
    std::string m_PreEffectName;
    Event<> onTriggerEnter;

    void OnCreate() override;
    void OnTriggerEnter(Ref<Collider> own, Ref<Collider> other) override;

private:
    std::vector<std::string> tags;
};

// Shows effects for a while, some time after it was switched on.
class SimpleControlFxActive : public Component {
public:
    std::vector<Ref<SceneObject>> ActiveObjList;
    float DelayActiveTime = 0;
    float DeActiveTime = -1;   // not above 0: they stay

    void OnEnable() override;
    void OnUpdate() override;

private:
    void Activate();
    float timer = 0;
    bool isActivated = false, isOver = false;
};
