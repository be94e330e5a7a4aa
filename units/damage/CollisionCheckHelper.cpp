#include "units/damage/CollisionCheckHelper.h"

#include "core/config/TagLayerConfig.h"
#include "units/UnitBase.h"

using CollisionType = CollisionCheckHelper::CollisionType;
REGISTER_ENUM(CollisionType) {
    Member("Fixed", CollisionType::Fixed);
    Member("ParticleRuntime", CollisionType::ParticleRuntime);
}
REGISTER_COMPONENT(CollisionCheckHelper) { Field("type", &CollisionCheckHelper::collisionType); }

Ref<Collider> CollisionCheckHelper::Collider() {
    if (!collider) collider = Get<::Collider>();
    return collider;
}

void CollisionCheckHelper::OnStart() {
    if (collisionType != CollisionType::Fixed) return;
    if (Collider()) collider->SetTrigger(true);
    TagLayerConfig::SetTargetLayer(object, TagLayerConfig::IgnoreRayCastLayer);
}

void CollisionCheckHelper::RefreshTrigger() {
    if (collisionType != CollisionType::Fixed || !Collider()) return;
    collider->SetEnabled(false);
    collider->SetEnabled(true);
}

void CollisionCheckHelper::OnTriggerEnter(Ref<::Collider>, Ref<::Collider> other) {
    OnTriggerEnterEvent(Collider(), other);
}
void CollisionCheckHelper::OnTriggerStay(Ref<::Collider>, Ref<::Collider> other) {
    OnTriggerStayEvent(Collider(), other);
}
void CollisionCheckHelper::OnTriggerExit(Ref<::Collider>, Ref<::Collider> other) {
    OnTriggerExitEvent(Collider(), other);
}

void CollisionCheckHelper::OnParticleContact(Ref<SceneObject> hit) {
    if (collisionType != CollisionType::ParticleRuntime || OnTriggerEnterEvent.IsEmpty()) return;
    Ref<::Collider> other = hit->GetBelow<::Collider>();
    if (!other) {
        Ref<UnitBase> unit = hit->Get<UnitBase>();
        if (unit && !unit->ExtraHitColliderList.empty()) other = unit->ExtraHitColliderList[0];
    }
    if (other) OnTriggerEnterEvent(nullptr, other);
}
