#include "player/drones/PurpleRenaActionManager.h"

#include "core/config/TagLayerConfig.h"
#include "engine/effects/lines/Line.h"
#include "engine/physics/CapsuleCollider.h"
#include "player/PlayerManager.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(PurpleRenaActionManager) {
    Field("beam", &PurpleRenaActionManager::laserFx);
    Field("flash", &PurpleRenaActionManager::fireFx);
    Field("collider", &PurpleRenaActionManager::m_LaserCollider);
}

void PurpleRenaActionManager::OnStart() {
    Ref<AtkHelperObj> laser = attacks ? attacks->FindAtkObjWithName(ATK_NAME_LASER) : nullptr;
    if (laser) laser->OnAtkHelperObjDamageTargetEvent.Add(this, &PurpleRenaActionManager::OnLaserDamage);
}

void PurpleRenaActionManager::OnLaserDamage(Ref<UnitBase> target, Vec3) {
    if (target->UnitForce == UnitForce::Enemy) {
        PlayerManager::TriggerPlayerEvent(PlayerEventType::RenaAttackDamage);
    }
}

void PurpleRenaActionManager::KeyEvent_DoAttack() {
    SetLaserLength(FreeLength());
    fireFx->SetActive(true);
    laserFx->SetActive(true);
    if (attacks) attacks->DoAtk(ATK_NAME_LASER);
}

void PurpleRenaActionManager::KeyEvent_StopAttack() {
    RenaActionManagerBase::KeyEvent_StopAttack();
    fireFx->SetActive(false);
    laserFx->SetActive(false);
}

void PurpleRenaActionManager::OnUpdateOthers(float dealtTime) {
    RenaActionManagerBase::OnUpdateOthers(dealtTime);
    if (laserFx->IsActive()) SetLaserLength(FreeLength());
}

float PurpleRenaActionManager::FreeLength() const {
    constexpr float Reach = 100;
    LayerMask layers = Layers::Mask({"Default", "Unit", "Ball"});
    for (const RayHit& hit :
         Physics::RaycastAll(Position(), object->Forward(), Reach, layers, Triggers::Include)) {
        if (hit.collider->object->Root()->Tag() != TagLayerConfig::PlayerTag) return hit.distance;
    }
    return Reach;
}

void PurpleRenaActionManager::SetLaserLength(float length) {
    m_LaserCollider->SetCenter({0, 0, length / 2});
    m_LaserCollider->SetHeight(length + 1);
    for (const Ref<Line>& line : laserFx->GetAll<Line>()) line->SetPoint(1, {0, 0, length});
    if (Ref<SceneObject> sparks = laserFx->FindChild("End")) sparks->SetLocalPosition({0, 0, length});
}
