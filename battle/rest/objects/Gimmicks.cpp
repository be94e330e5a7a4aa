#include "battle/rest/objects/Gimmicks.h"

#include "engine/Random.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectBase.h"
#include "player/effects/EffectFactory.h"
#include "skills/buffs/BuffMgrComponent.h"
#include "skills/buffs/SpeedBuffs.h"
#include "units/damage/CollisionCheckHelper.h"

REGISTER_COMPONENT(PopDialogLimitedFacingToPlayer) {}
REGISTER_COMPONENT(RandomlyChooseMaterialOnEmoticon) {
    Field("materials", &RandomlyChooseMaterialOnEmoticon::materialList);
}
REGISTER_COMPONENT(TeleportingFloor) {
    Field("to", &TeleportingFloor::telePos);
    Field("sound", &TeleportingFloor::playerConvery);
}
REGISTER_COMPONENT(TempSlowDownDebuff) {}
REGISTER_COMPONENT(ChaosHit) {}
REGISTER_COMPONENT(ChangeEmissionOnStep) {
    Field("lit", &ChangeEmissionOnStep::lightMaterial);
    Field("usual", &ChangeEmissionOnStep::normalMaterial);
}
REGISTER_COMPONENT(CenterFxControler) { Field("effects", &CenterFxControler::centerFX); }
REGISTER_COMPONENT(CenterTrigger) { Field("controller", &CenterTrigger::m_centerFxControler); }
REGISTER_COMPONENT(RotateObject) { Field("rotateSpeed", &RotateObject::rotateSpeed); }
REGISTER_COMPONENT(DoubleFishChangeSkin) {
    Field("blackMesh", &DoubleFishChangeSkin::m_BlackMesh);
    Field("redMesh", &DoubleFishChangeSkin::m_RedMesh);
    Field("black", &DoubleFishChangeSkin::m_BlackMaterial);
    Field("red", &DoubleFishChangeSkin::m_RedMaterial);
    Field("interval", &DoubleFishChangeSkin::m_ChangeInterval);
}

static bool IsPlayersBody(const Ref<Collider>& collider) { return collider->object->Tag() == "Player"; }
static bool IsCleanRobot(const Ref<Collider>& collider) { return collider->object->Tag() == "CleanRobot"; }

void PopDialogLimitedFacingToPlayer::OnUpdate() {
    Ref<Camera> camera = Camera::Main();
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!camera || !player) return;
    object->LookAt(Position() + camera->object->Forward(), camera->object->Up());
    float turn = Cross(camera->Position() - Position(), player->Position() - Position()).y;
    object->SetLocalEuler(object->LocalEuler() + Up * turn);
}

void RandomlyChooseMaterialOnEmoticon::OnEnable() {
    if (!materialList.empty()) Get<MeshRenderer>()->SetMaterial(Random::Pick(materialList));
}

// --- TeleportingFloor

void TeleportingFloor::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (!IsPlayersBody(other) && !IsCleanRobot(other)) return;
    enteredAt = Time::Now();
    m_Success = false;
    if (auto puff = EffectFactory::CreateEffect("AudienceDead")) puff->SetToTarget(object);
    Sound::Post(playerConvery, object);
    if (IsCleanRobot(other)) Teleport(*other->object);
}

void TeleportingFloor::OnTriggerStay(Ref<Collider>, Ref<Collider> other) {
    constexpr double WarmUp = 0.3;
    if (IsPlayersBody(other) && !m_Success && Time::Now() - enteredAt > WarmUp) Teleport(*other->object);
}

void TeleportingFloor::OnTriggerExit(Ref<Collider>, Ref<Collider> other) {
    if (IsPlayersBody(other) && !m_Success) Sound::Stop(playerConvery, object);
}

void TeleportingFloor::Teleport(SceneObject& actor) {
    if (telePos.empty()) return;
    m_Success = true;
    actor.SetPosition(Random::Pick(telePos)->Position());
}

// --- The others

void TempSlowDownDebuff::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (!IsPlayersBody(other)) return;
    constexpr float UntilHeLeaves = 0;
    PlayerUnit::Current()->BuffManager()->AddBuff<Buff_SlowMove>(true)->ChangeLastTime(UntilHeLeaves, true);
}

void TempSlowDownDebuff::OnTriggerExit(Ref<Collider>, Ref<Collider> other) {
    if (IsPlayersBody(other)) PlayerUnit::Current()->BuffManager()->RemoveBuff<Buff_SlowMove>();
}

static constexpr float ChaosSpin = 4000;   // more than a body can turn

void ChaosHit::OnStart() { Get<Body>()->angularVelocity += Right * ChaosSpin; }

void ChaosHit::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (other->Get<CollisionCheckHelper>())
        Get<Body>()->angularVelocity += (other->Position() - Position()) * ChaosSpin;
}

void ChangeEmissionOnStep::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    if (IsPlayersBody(other)) Get<MeshRenderer>()->SetMaterial(lightMaterial);
}

void ChangeEmissionOnStep::OnTriggerExit(Ref<Collider>, Ref<Collider> other) {
    if (IsPlayersBody(other)) Get<MeshRenderer>()->SetMaterial(normalMaterial);
}

void CenterFxControler::OnStart() {
    for (const Ref<SceneObject>& effect : centerFX) effect->SetActive(false);
}

Routine DoubleFishChangeSkin::ChangeSkin() {
    for (bool isBlack = true;; isBlack = !isBlack) {
        Get<MeshRenderer>()->SetMesh(isBlack ? m_BlackMesh : m_RedMesh);
        Get<MeshRenderer>()->SetMaterial(isBlack ? m_BlackMaterial : m_RedMaterial);
        co_await Seconds(m_ChangeInterval);
    }
}
