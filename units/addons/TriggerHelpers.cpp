#include "units/addons/TriggerHelpers.h"

#include "core/config/TagLayerConfig.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Log.h"
#include "engine/physics/Collider.h"
#include "player/effects/EffectFactory.h"

#include <algorithm>

REGISTER_COMPONENT(WallHitChecker) {}
REGISTER_COMPONENT(SetActiveOnTriggerEnter) {
    Field("tags", &SetActiveOnTriggerEnter::tagFilter);
    Field("active", &SetActiveOnTriggerEnter::active);
    Field("effect", &SetActiveOnTriggerEnter::m_PreEffectName);
}
REGISTER_COMPONENT(SimpleControlFxActive) {
    Field("objects", &SimpleControlFxActive::ActiveObjList);
    Field("delay", &SimpleControlFxActive::DelayActiveTime);
    Field("time", &SimpleControlFxActive::DeActiveTime);
}

void WallHitChecker::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (other->object->Tag() != TagLayerConfig::ObstacleTag) return;
    Log::Info("Hit Wall");
    if (OnHitWallEvent) OnHitWallEvent(other);
}

void SetActiveOnTriggerEnter::OnCreate() { tags = Text::Split(tagFilter, ','); }

void SetActiveOnTriggerEnter::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (std::ranges::find(tags, other->object->Tag()) == tags.end() || object->IsDestroyed()) return;
    if (Ref<EffectBase> effect = EffectFactory::CreateEffect(m_PreEffectName)) effect->SetToTarget(object);
    object->Destroy();
    onTriggerEnter();
}

void SimpleControlFxActive::OnEnable() {
    timer = 0;
    isActivated = isOver = false;
    if (DelayActiveTime <= 0) Activate();
}

void SimpleControlFxActive::OnUpdate() {
    if (!isActivated && timer > DelayActiveTime) Activate();
    if (isActivated && !isOver && DeActiveTime > 0 && timer > DeActiveTime + DelayActiveTime) {
        isOver = true;
        for (const Ref<SceneObject>& effect : ActiveObjList) {
            if (effect) effect->SetActive(false);
        }
    }
    timer += Time::Delta();
}

void SimpleControlFxActive::Activate() {
    isActivated = true;
    for (const Ref<SceneObject>& effect : ActiveObjList) {
        if (effect) EngineExtendAPI::ReActive(effect);
    }
}
