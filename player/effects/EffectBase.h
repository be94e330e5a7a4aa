#pragma once

#include "engine/Component.h"
#include "engine/Event.h"

class AdvanceTimeComponent;

// A short-lived effect out of the pool "FX". It is placed by those who ask for it:
//
//     if (auto aura = EffectFactory::CreateEffect("HpUp")) aura->SetToTarget(place, true).SetLifeTime(-1);
class EffectBase : public Component {
public:
    enum class EffectEventType { Birth = 0, Death = 1, Despwan = 2 };
    Event<EffectEventType> OnEffectEvent;

    float LastTime = 2;                // seconds; 0 or less: until it is removed
    float DeathAnimationTime = 0;      // seconds from its death to its return
    bool KeepSizeWithMainFx = false;   // its children take over its scale

    EffectBase& SetLifeTime(float time);
    EffectBase& SetParent(Ref<SceneObject> parent);
    EffectBase& SetToTarget(Ref<SceneObject> target, bool asChild = false);
    EffectBase& SetToTarget(Ref<SceneObject> target, const Vec3& offset);
    // Onto the ground below, if there is any.
    EffectBase& SetToTargetGroundPos(Ref<SceneObject> target, const Vec3& offset, float castOffsetY = 0);
    EffectBase& SetToTargetGroundPos(const Vec3& position, const Vec3& offset, float castOffsetY = 0);
    EffectBase& SetFacingDirection(float angle);
    EffectBase& SetFacingDirection(Ref<SceneObject> target);
    EffectBase& SetScale(float size);
    EffectBase& SetTimeComponent(Ref<AdvanceTimeComponent> time);   // otherwise it ages by scaled time

    virtual void ResetToOrigin();
    virtual void DeSpawn();
    virtual void Birth();
    virtual void Death();
    virtual void Remove() { Death(); }

    void OnCreate() override;
    void OnUpdate() override;

protected:
    float timer = 0;

private:
    void ScaleChildren();

    Ref<AdvanceTimeComponent> timeComponent;
    Vec3 OriSize{1};
    float originalLastTime = 2;
};
