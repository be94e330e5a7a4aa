/*
 * Carries out the moves of the sword and gun boss as its animation reaches them. Key events switch
 * on hit boxes, fire the guns and restart effects, while state events play sounds. The dash is the
 * one move with a course of its own: it begins at the affect moment of its state and runs as a
 * tween that cleans up after itself. The count of shots still to come is kept in the animator,
 * where D1BossController sets it and this class counts it down.
 */
#include "bosses/d1/D1BossActionMgrComponent.h"

#include "bosses/BossControllerBase.h"
#include "bosses/guns/GunBase.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/navigation/Agent.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Tween.h"
#include "units/UnitBase.h"

REGISTER_COMPONENT(D1BossActionMgrComponent) {
    using Self = D1BossActionMgrComponent;
    Field("stiffSound", &Self::stiffAudio);
    Field("chargeSound", &Self::chargeAudio);
    Field("dashSound", &Self::dashJumpAudio);
    Field("provokeSound", &Self::provokeAudio);
    Field("chargeEffect", &Self::ChargeFx);
    Field("dashEndEffect", &Self::DashEndFx);
    Field("gun", &Self::NormalEnergyShootGun);
    Field("chargeGun", &Self::ChargeEnergyShootGun);
    Operation("OnKeyEventComboSlash1", &Self::OnKeyEventComboSlash1);
    Operation("OnKeyEventComboSlash2", &Self::OnKeyEventComboSlash2);
    Operation("OnKeyEventBigSlash", &Self::OnKeyEventBigSlash);
    Operation("OnKeyEventRoar", &Self::OnKeyEventRoar);
    Operation("OnKeyEventEnergyNormalShoot", &Self::OnKeyEventEnergyNormalShoot);
    Operation("OnKeyEventChargeStart", &Self::OnKeyEventChargeStart);
    Operation("OnKeyEventEneryChargeShoot", &Self::OnKeyEventEneryChargeShoot);
}

// One shot is taken off the count for each event, even when there is no gun, so the count runs out
// either way. Two extra shots start it at 3, and it goes 2, 1, 0.
void D1BossActionMgrComponent::OnKeyEventEnergyNormalShoot() {
    if (NormalEnergyShootGun) NormalEnergyShootGun->StartFire();
    UsedAnimator()->SetInt(AniExtraShootNum, UsedAnimator()->Int(AniExtraShootNum) - 1);
}

void D1BossActionMgrComponent::OnKeyEventChargeStart() {
    if (ChargeFx) EngineExtendAPI::ReActive(ChargeFx);
}

void D1BossActionMgrComponent::OnKeyEventEneryChargeShoot() {
    if (ChargeEnergyShootGun) ChargeEnergyShootGun->StartFire();
}

void D1BossActionMgrComponent::OnAnimationEventAffect(uint32_t stateHash) {
    ActionManagerBase::OnAnimationEventAffect(stateHash);
    // The base class handles the state first; the dash then starts from the affect moment and not
    // from the entry, where its sound is played.
    if (stateHash == HashOf("DashJump")) DashJump();
}

void D1BossActionMgrComponent::DashJump() {
    constexpr float Farthest = 20, WallDistance = 5;
    ActiveAttackObj("DashJump");
    SceneObject* boss = MasterUnit()->object;
    Ref<Agent> agent = MasterUnit()->Agent();
    // The tween sets the position itself, so the navigation agent must not steer the boss at the
    // same time.
    if (agent) agent->SetEnabled(false);
    const Vec3 start = Flat(boss->Position());
    // The wall check gets 20 units as the longest way and 5 as the distance to walls; the dash
    // goes as far as it returns.
    float distance = CommonUtil::CheckIfMovementHitWall(start, boss->Forward(), Farthest, WallDistance);
    // Undoes both changes made above, the hit box and the agent. It hangs on the kill as well as
    // on the completion, because a dash cut short would otherwise leave the boss without
    // navigation and with its blow still active.
    auto end = [this, agent] {
        if (agent) agent->SetEnabled(true);
        DeactiveAttackObj("DashJump");
    };
    // The controller serves as the tween's id, so the dash can be found by it from elsewhere. The
    // effect at the end belongs to the completion alone: a dash that is killed does not show it.
    Tween::MoveTo(boss, start + boss->Forward() * distance, DashJumpLastTime)
        .Id(MasterUnit()->Get<BossControllerBase>())
        .Ease(Ease::OutSine)
        .OnKill(end)   // when it staggers or falls
        .OnComplete([this, end] {
            end();
            if (DashEndFx) EngineExtendAPI::ReActive(DashEndFx);
        });
}

void D1BossActionMgrComponent::OnStateEnterEvent(const std::string& eventName) {
    if (eventName == "Stiff") Sound::Post(stiffAudio, object);
    if (eventName == "Charge") Sound::Post(chargeAudio, object);
    if (eventName == "DashJump") Sound::Post(dashJumpAudio, object);
    if (eventName == "Provoke") Sound::Post(provokeAudio, object);
}
