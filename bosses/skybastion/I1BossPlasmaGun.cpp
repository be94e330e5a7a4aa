/*
 * Runs the beam gun: it charges, lights the beam, moves it by tweens or by the look-at part, and
 * puts it out again. The circle, vertical and rampage patterns share the steps DoCharge, Aim and
 * End, and m_IsCharging is set from the first to the last of them; tracking has its own start and
 * end. During a sweep the tilt is put on the gun and the turning on its mount, so the two can run
 * together. While the beam is lit, each update casts a ray that sets its length, its collider and
 * the place of the ground effect.
 */
#include "bosses/skybastion/I1BossPlasmaGun.h"

#include "bosses/UnitPart.h"
#include "bosses/parts/UnitPartLookTarget.h"
#include "bosses/skybastion/I1BossController.h"
#include "bosses/skybastion/TimedMark.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/animation/Animator.h"
#include "engine/effects/lines/Line.h"
#include "engine/effects/particles/ParticleSystem.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "units/UnitBase.h"
#include "units/hitboxes/AtkActionController.h"

#include <algorithm>
#include <cmath>
#include <utility>

REGISTER_COMPONENT(I1BossPlasmaGun) {
    using Self = I1BossPlasmaGun;
    Field("charge", &Self::chargeFX);
    Field("beam", &Self::lastFX);
    Field("beamCore", &Self::redFX);
    Field("ground", &Self::groundFX);
    Field("collider", &Self::attackCollider);
    Field("layers", &Self::layerMask);
    Field("particles", &Self::m_LineParticles);
    Field("lines", &Self::m_LineRenderers);
    Field("lookAt", &Self::lookAtComponent);
    Field("circleMark", &Self::circleMark);
    Field("laneMark", &Self::laneMark);
}

namespace {

constexpr const char* ATTACK_BOOL_PARAM = "IsPlasmaAttack";
constexpr const char* BarrelBlow = "PlasmaHitFlyAttack";
constexpr float PlasmaAimTime = 0.25f;

}   // namespace

void I1BossPlasmaGun::OnStart() {
    m_Parent = object->Parent();
    m_BossController = object->GetAbove<I1BossController>();
    // Taken off the gun so that it does not swing with it; OnDestroy must therefore destroy it by
    // hand.
    groundFX->SetParent(nullptr);
    groundFX->SetLocalPose(Zero, NoRotation, Vec3(1));
    m_BossController->Get<UnitCore>()->OnUnitPartDeadEvent.Add(this, [this](Ref<UnitPart> part) {
        // The event tells of the boss's other parts too; only one below this gun ends it.
        if (part->object->IsBelow(object)) ShutDown();
    });
}

void I1BossPlasmaGun::OnUpdate() {
    laneMark->object->SetForward(Flat(object->Forward()));
    if (lastFX->IsActive()) UpdateAttackPointEffect(groundFX);
}

void I1BossPlasmaGun::OnDestroy() {
    if (groundFX) groundFX->Destroy();
}

void I1BossPlasmaGun::ShutDown() {
    // A stopped routine never reaches End or LaserStop, so the beam, the marks and the animator
    // are reset here, and the callback is not called. Both the gun and its mount may hold a
    // running tween.
    StopRoutine(attack);
    Tween::Kill(object);
    Tween::Kill(m_Parent);
    ShowBeam(false);
    chargeFX->SetActive(false);
    groundFX->SetActive(false);
    circleMark->Hide();
    laneMark->Hide();
    lookAtComponent->IsPause = true;
    m_IsCharging = false;
    m_BossController->BaseAnimator->SetBool(ATTACK_BOOL_PARAM, false);
}

// --- Patterns

void I1BossPlasmaGun::CircleAttack(float attackRadius, Callback callback) {
    // PitchFor divides by the radius, hence no 0. A refused call returns without calling back.
    if (attackRadius != 0 && !m_IsCharging) attack = StartRoutine(Circle(attackRadius, std::move(callback)));
}

void I1BossPlasmaGun::VerticalAttack(Callback callback) {
    if (!m_IsCharging) attack = StartRoutine(Vertical(std::move(callback)));
}

void I1BossPlasmaGun::RampageAttack(float attackRadius, Callback callback) {
    if (attackRadius != 0 && !m_IsCharging) attack = StartRoutine(Rampage(attackRadius, std::move(callback)));
}

void I1BossPlasmaGun::TrackAttack(float duration, Callback callback) {
    attack = StartRoutine(TrackAction(CHARGE_TIME, duration, std::move(callback)));
}

Routine I1BossPlasmaGun::Circle(float radius, Callback callback) {
    constexpr float SweepTime = 2;
    MarkCircle(radius, SweepTime);
    co_await DoCharge(CHARGE_TIME);
    co_await Aim("PlasmaCircleAttack", PitchFor(radius), 2.75f);
    // A full turn and 100 degrees more, at 230 a second, so the start of the circle is swept
    // twice.
    Tween::RotateBy(m_Parent, {0, 460, 0}, SweepTime).Ease(Ease::Linear);
    co_await Seconds(SweepTime);
    co_await End("PlasmaCircleAttack", callback);
}

Routine I1BossPlasmaGun::Vertical(Callback callback) {
    constexpr float SweepTime = 1.5f;
    // From a level gun the sweep goes from 60 degrees down to 90 up at 100 a second. It passes
    // level after 0.6 seconds, so the mark need stay only 0.75 of the 1.5.
    laneMark->Show(CHARGE_TIME + PlasmaAimTime, SweepTime / 2);
    co_await DoCharge(CHARGE_TIME);
    co_await Aim("PlasmaVerticalAttack", 60, 1.2f);
    Tween::RotateBy(object, {-150, 0, 0}, SweepTime).Ease(Ease::Linear);
    co_await Seconds(SweepTime);
    co_await End("PlasmaVerticalAttack", callback);
}

Routine I1BossPlasmaGun::Rampage(float radius, Callback callback) {
    constexpr float Turns = 6, SpinTime = Turns * 360 / 480, RaiseTime = 4, Raise = 30;
    // The mark shows the widest circle, reached when the tilt is over. At height 10 and radius 10
    // the pitch goes from 45 to 15 degrees and the reach from 10 to about 37. The rise takes 4 of
    // the 4.5 seconds, so the last 240 degrees run at full reach.
    MarkCircle(ReachAt(PitchFor(radius) - Raise), SpinTime);
    co_await DoCharge(CHARGE_TIME);
    co_await Aim("PlasmaRampageAttack", PitchFor(radius), RaiseTime);
    Tween::RotateBy(object, {-Raise, 0, 0}, RaiseTime).Ease(Ease::Linear);
    Tween::RotateBy(m_Parent, {0, Turns * 360, 0}, SpinTime).Ease(Ease::Linear);
    co_await Seconds(SpinTime);
    co_await End("PlasmaRampageAttack", callback);
}

Routine I1BossPlasmaGun::TrackAction(float delay, float duration, Callback callback) {
    StartCharging();
    laneMark->Show(delay, duration);
    co_await Seconds(delay);

    ShowBeam(true);
    SetGroundFXLastTime(duration);
    for (const char* blow : {BarrelBlow, "PlasmaTrackAttack"}) m_BossController->attacks->DoAtk(blow);
    if (Ref<UnitBase> player = m_BossController->TargetEnemy)
        lookAtComponent->Target = player->AttachPoints.Chest;
    lookAtComponent->IsPause = false;
    co_await Seconds(duration);

    // Here the callback comes while the beam is still lit; End calls it last.
    if (callback) callback();
    LaserStop();
}

// --- Their steps

void I1BossPlasmaGun::StartCharging() {
    lookAtComponent->IsPause = true;
    m_BossController->BaseAnimator->SetBool(ATTACK_BOOL_PARAM, true);
    EngineExtendAPI::ReActive(chargeFX);
    Sound::Post("Play_BOSSI_PlasmaCharge", object);
}

Routine I1BossPlasmaGun::DoCharge(float chargeTime) {
    constexpr float TurnSpeed = glm::degrees(2.0f);
    m_IsCharging = true;
    StartCharging();
    Vec3 mount = m_Parent->Euler();
    Tween::RotateTo(m_Parent, {0, mount.y, mount.z}, chargeTime);
    for (float time = 0; time < chargeTime; time += Time::Delta()) {
        if (Ref<UnitBase> player = m_BossController->TargetEnemy) {
            // Flattened so that the gun ends level, because Aim adds its pitch to whatever tilt is
            // left. At about 115 degrees a second even half a turn takes 1.6 of the 2.2 seconds.
            Quat wanted = LookRotation(Flat(player->Position() - Position()));
            object->SetRotation(
                TurnToward(LookRotation(object->Forward()), wanted, TurnSpeed * Time::Delta()));
        }
        co_await EndOfFrame();
    }
    m_BossController->attacks->DoAtk(BarrelBlow);
}

Routine I1BossPlasmaGun::Aim(std::string blow, float pitch, float groundTime) {
    SetLaserLength(0);   // or the length of the last beam would strike, unseen, while the gun tilts
    m_BossController->attacks->DoAtk(blow);
    Tween::RotateBy(object, {pitch, 0, 0}, PlasmaAimTime).Ease(Ease::Linear);
    co_await Seconds(PlasmaAimTime);
    ShowBeam(true);
    SetGroundFXLastTime(groundTime);
}

Routine I1BossPlasmaGun::End(std::string blow, Callback callback) {
    constexpr float ReturnTime = 0.5f;
    m_BossController->attacks->StopAtk(blow);
    lookAtComponent->IsPause = false;
    ShowBeam(false);
    Tween::RotateLocalTo(object, Zero, ReturnTime);
    co_await Seconds(ReturnTime);
    m_BossController->BaseAnimator->SetBool(ATTACK_BOOL_PARAM, false);
    // Cleared after the return, so that a new pattern is refused until the gun is at rest, and
    // before the callback, so that it may start one at once.
    m_IsCharging = false;
    m_BossController->attacks->StopAtk(BarrelBlow);
    if (callback) callback();
}

void I1BossPlasmaGun::LaserStop() {
    for (const char* blow : {BarrelBlow, "PlasmaTrackAttack"}) m_BossController->attacks->StopAtk(blow);
    ShowBeam(false);
    m_BossController->BaseAnimator->SetBool(ATTACK_BOOL_PARAM, false);
}

float I1BossPlasmaGun::PitchFor(float radius) const { return glm::degrees(std::atan(Position().y / radius)); }

// A beam that is nearly level crosses the whole arena.
float I1BossPlasmaGun::ReachAt(float pitch) const {
    constexpr float Flattest = 2;
    // Without the floor a pitch of 0 would divide by zero and one below it give a negative reach.
    // At height 10, 2 degrees reach about 286.
    return Position().y / std::tan(glm::radians(std::max(pitch, Flattest)));
}

void I1BossPlasmaGun::MarkCircle(float radius, float stay) {
    circleMark->object->Child(0)->SetLocalScale({2 * radius, 1, 2 * radius});
    circleMark->Show(CHARGE_TIME + PlasmaAimTime, stay);
}

// --- The beam

void I1BossPlasmaGun::ShowBeam(bool isShown) {
    lastFX->SetActive(isShown);
    redFX->SetActive(isShown);
    // The old sound's id is swapped out and stopped, so no beam sound is left without a handle.
    Sound::Stop(std::exchange(beamSound, isShown ? Sound::Post("Play_BOSSI_Beam", object) : 0));
    if (isShown) UpdateAttackPointEffect(groundFX);
}

void I1BossPlasmaGun::UpdateAttackPointEffect(Ref<SceneObject> effect) {
    constexpr float Farthest = 100;
    RayHit hit = Physics::Raycast(Position(), object->Forward(), Farthest, layerMask);
    // With nothing within 100 units, as when the beam points at the sky, the last point and length
    // stay.
    if (!hit) return;
    effect->SetPosition(hit.point);
    SetLaserLength(hit.distance);
}

void I1BossPlasmaGun::SetLaserLength(float length) {
    for (const Ref<ParticleSystem>& particles : m_LineParticles) particles->length = length;
    for (const Ref<Line>& line : m_LineRenderers) line->SetPoint(1, Forward * length);
    // The capsule is placed by its middle: at length 20 it sits 10 ahead and spans from the gun to
    // the hit.
    attackCollider->SetCenter(Forward * (length / 2));
    attackCollider->SetHeight(length);
}

void I1BossPlasmaGun::SetGroundFXLastTime(float lastTime) {
    for (const auto& particles : groundFX->GetAllBelow<ParticleSystem>(Which::All))
        particles->duration = lastTime;
    EngineExtendAPI::ReActive(groundFX);
}
