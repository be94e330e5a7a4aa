#include "bosses/twins/TwinActionManagers.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/moves/Lob.h"
#include "bosses/twins/TwinControllers.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletBase.h"

REGISTER_COMPONENT(BTypeBossActionMgrComponent) {
    using Self = BTypeBossActionMgrComponent;
    Field("rollSound", &Self::rollAudio);
    Field("provokeSound", &Self::provokeAudio);
    Field("pistols", &Self::Pistols);
    Field("grenade", &Self::Grenade);
    Field("body", &Self::deadBodyPrefab);
    Field("bodyPlace", &Self::deadBodyHandPos);
    Operation("OnKeyEventRoll", &Self::OnKeyEventRoll);
    Operation("OnKeyEventBladeAtk1", &Self::OnKeyEventBladeAtk1);
    Operation("OnKeyEventBladeAtk2", &Self::OnKeyEventBladeAtk2);
    Operation("OnKeyEventDoublePistolShoot", &Self::OnKeyEventDoublePistolShoot);
    Operation("OnKeyEventPistolShoot", &Self::OnKeyEventPistolShoot);
    Operation("OnKeyEventThrowGrenade", &Self::OnKeyEventThrowGrenade);
    Operation("OnKeyEventThrowBro_Lift", &Self::OnKeyEventThrowBro_Lift);
    Operation("OnKeyEventThrowBro_Throw", &Self::OnKeyEventThrowBro_Throw);
}
REGISTER_COMPONENT(B1BossActionMgrComponent) {
    using Self = B1BossActionMgrComponent;
    Field("gun", &Self::SubMachineGun);
    Field("slashEffects", &Self::SevenAttackFxList);
    Operation("OnKeyEventSubMachineGunShoot", &Self::OnKeyEventSubMachineGunShoot);
    Operation("OnKeyEventSevenAttacksOpenFx0", &Self::OnKeyEventSevenAttacksOpenFx<0>);
    Operation("OnKeyEventSevenAttacksOpenFx1", &Self::OnKeyEventSevenAttacksOpenFx<1>);
    Operation("OnKeyEventSevenAttacksOpenFx2", &Self::OnKeyEventSevenAttacksOpenFx<2>);
    Operation("OnKeyEventSevenAttacksOpenFx3", &Self::OnKeyEventSevenAttacksOpenFx<3>);
    Operation("OnKeyEventSevenAttacksOpenFx4", &Self::OnKeyEventSevenAttacksOpenFx<4>);
    Operation("OnKeyEventSevenAttacksOpenFx5", &Self::OnKeyEventSevenAttacksOpenFx<5>);
    Operation("OnKeyEventSevenAttacksOpenFx6", &Self::OnKeyEventSevenAttacksOpenFx<6>);
}
REGISTER_COMPONENT(B2BossActionMgrComponent) {
    Field("gun", &B2BossActionMgrComponent::SniperGun);
    Operation("OnKeyEventSinperGunShoot", &B2BossActionMgrComponent::OnKeyEventSinperGunShoot);
}

void BTypeBossActionMgrComponent::OnSetIn() {
    ActionManagerBase::OnSetIn();
    for (const Ref<GunBase>& pistol : Pistols) pistol->SetMasterUnit(MasterUnit());
    Grenade->SetMasterUnit(MasterUnit());
    Grenade->OnBulletFired.Add(this, &BTypeBossActionMgrComponent::LobGrenade);
}

void BTypeBossActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Provoke") Sound::Post(provokeAudio, object);
}

bool BTypeBossActionMgrComponent::IsBossActiveMadState() const {
    return MasterUnit()->Get<BossControllerBase>()->FightState() == BossFightState::Mad;
}

void BTypeBossActionMgrComponent::OnKeyEventDoublePistolShoot() {
    for (const Ref<GunBase>& pistol : Pistols) pistol->StartFire();
}

void BTypeBossActionMgrComponent::OnKeyEventPistolShoot() {
    UsedAnimator()->SetInt("PistolContinue", UsedAnimator()->Int("PistolContinue") - 1);
    Pistols.back()->StartFire();
}

// --- Grenades

void BTypeBossActionMgrComponent::ChangeGrenadeVelToTarget(const Vec3& targetPos) {
    m_TargetPosition = targetPos;
    float distance = Distance(Flat(targetPos), Flat(Grenade->Position()));
    Grenade->BulletSpd = GetGrenadeStartVel(std::clamp(distance, 3.0f, 20.0f));
}

float BTypeBossActionMgrComponent::GetGrenadeStartVel(float distance) const {
    return CommonUtil::GetParabolaStartSpdByDistance(distance, 1, Grenade->object);
}

void BTypeBossActionMgrComponent::OnKeyEventThrowGrenade() { Grenade->StartFire(); }

void BTypeBossActionMgrComponent::LobGrenade(Ref<BulletBase> grenade) {
    constexpr float Speed = 10;
    Lob(grenade->object, m_TargetPosition, Speed);
}

// In rage he leaves a grenade where he was.
void BTypeBossActionMgrComponent::OnKeyEventRoll() {
    constexpr float Speed = 6;
    Sound::Post(rollAudio, object);
    if (!BattleManager::instance || !BattleManager::instance->isStarted || !IsBossActiveMadState()) return;
    Ref<BulletBase> grenade = Grenade->FireOneRoundBulletNow(true);
    if (!grenade) return;
    grenade->object->SetPosition(Position() + Up);
    grenade->object->SetEuler({-90, 0, 0});
    grenade->SetBaseSpeed(Speed, true);
    grenade->Get<Body>()->velocity = Up * grenade->Speed();
}

// --- The brother

void BTypeBossActionMgrComponent::OnKeyEventThrowBro_Lift() { Sound::Post("Play_B1BOSS_Bro_up", object); }

// Only now is he gone from the ground: whoever is struck while he lifts him can try again.
void BTypeBossActionMgrComponent::OnKeyEventThrowBro_Throw() {
    if (Ref<UnitBase> fallen = BTypeBossController::FallenTwin()) fallen->object->SetActive(false);
    Instantiate(deadBodyPrefab, deadBodyHandPos->Position(), deadBodyHandPos->Rotation());
    Sound::Post("Play_B1BOSS_Bro_throw", object);
}

// --- What only one of them has

void B1BossActionMgrComponent::OnSetIn() {
    BTypeBossActionMgrComponent::OnSetIn();
    SubMachineGun->SetMasterUnit(MasterUnit());
}

void B1BossActionMgrComponent::OnKeyEventSubMachineGunShoot() { SubMachineGun->StartFire(); }

void B1BossActionMgrComponent::Slash(size_t hit) {
    if (hit < SevenAttackFxList.size()) EngineExtendAPI::ReActive(SevenAttackFxList[hit]);
    ActiveAttackObj("SevenAttacks");
}

void B2BossActionMgrComponent::OnSetIn() {
    BTypeBossActionMgrComponent::OnSetIn();
    SniperGun->SetMasterUnit(MasterUnit());
}

void B2BossActionMgrComponent::OnKeyEventSinperGunShoot() { SniperGun->StartFire(); }
