#include "bosses/skybastion/SelfExplosion.h"

#include "core/util/EngineExtendAPI.h"
#include "engine/sound/Sound.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(SelfExplosion) {
    Field("warningSound", &SelfExplosion::warningAudioID);
    Field("explosionSound", &SelfExplosion::m_ExplodeSFX);
    Field("idleEffect", &SelfExplosion::m_IdleFX);
    Field("warningEffect", &SelfExplosion::m_WarningFX);
    Field("explosionEffect", &SelfExplosion::m_ExplodeFx);
    Field("warningTime", &SelfExplosion::m_TimeForWarning);
    Field("attack", &SelfExplosion::m_AtkHelperObjExplodeName);
    Field("stays", &SelfExplosion::m_TimeToSelfDestroyAfterExplode);
}

void SelfExplosion::OnStart() {
    UnitCore::OnStart();
    m_AtkActionController = object->GetBelow<AtkActionController>(Which::All);
    m_AtkActionController->SetIn(this);
    StartRoutine(DoBoom());
}

void SelfExplosion::StartDoAttack() { m_AtkActionController->DoAtk(m_AtkHelperObjExplodeName); }

Routine SelfExplosion::DoBoom() {
    if (m_IdleFX) m_IdleFX->SetActive(false);
    if (m_WarningFX) EngineExtendAPI::ReActive(m_WarningFX);
    Sound::Post(warningAudioID, object);
    co_await Seconds(m_TimeForWarning);

    if (m_WarningFX) m_WarningFX->SetActive(false);
    if (m_ExplodeFx) EngineExtendAPI::ReActive(m_ExplodeFx);
    Sound::Post(m_ExplodeSFX, object);
    StartDoAttack();
    OnExplode();
    Ref<SceneObject> offset = object->FindPath("Model/Offset");
    if (offset && offset->ChildCount() > 0) offset->Child(0)->SetActive(false);
    if (m_TimeToSelfDestroyAfterExplode >= 0) object->DestroyAfter(m_TimeToSelfDestroyAfterExplode);
}
