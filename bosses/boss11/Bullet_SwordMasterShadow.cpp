#include "bosses/boss11/Bullet_SwordMasterShadow.h"

#include "bosses/moves/AimLine.h"
#include "core/time/TimeManager.h"
#include "core/util/CommonUtil.h"
#include "engine/Log.h"
#include "engine/animation/Animator.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/sound/Sound.h"
#include "player/PlayerManager.h"
#include "units/bullets/BulletManager.h"
#include "units/damage/DamageManager.h"

REGISTER_COMPONENT(Bullet_SwordMasterShadow) {
    Field("figure", &Bullet_SwordMasterShadow::figureAnimator);
    Field("aim", &Bullet_SwordMasterShadow::aim);
    Field("dashSound", &Bullet_SwordMasterShadow::dashAudio);
}
REGISTER_COMPONENT(SwordMasterShadowGun) { Field("timeToAttack", &SwordMasterShadowGun::timeToAttack); }

void SwordMasterShadowGun::FireBullet(int) {
    constexpr float GlideSpeed = 10;
    Vec3 toPlayer = PlayerManager::instance->PlayerUnit()->Position() - Position();
    if (ClearBulletXAngle) toPlayer = Flat(toPlayer);
    auto shadow =
        BulletManager::CreateBullet<Bullet_SwordMasterShadow>(BulletType, Position(), LookRotation(toPlayer));
    Tween::MoveTo(shadow->object, GetShootTransofrm()->Position(), PerSecond(GlideSpeed));
    shadow->timeToAttack = timeToAttack;
    shadow->canCheckCollider = false;
    shadow->SetLifeTime(BulletLifeTime)
        .SetBaseSpeed(BulletSpd)
        .SetIn(MasterUnit(), shadow->object->Forward());
    SetDamage(*shadow);
    lastBullet = shadow;
    Sound::Post(bulletBirthAudio, object);
}

void Bullet_SwordMasterShadow::OnEnable() {
    constexpr Color Glaring{2, 2, 10, 200};
    for (const Ref<MeshRenderer>& renderer : figureAnimator->object->GetAllBelow<MeshRenderer>()) {
        renderer->SetColor(Glaring);
    }
}

void Bullet_SwordMasterShadow::SetBirth() {
    BulletBase::SetBirth();
    MasterUnit->OnDeadOver.Add(this, &Bullet_SwordMasterShadow::MasterUnit_OnDeadOver);
    aiming = StartRoutine(DelayStartAttack());
}

Routine Bullet_SwordMasterShadow::DelayStartAttack() {
    constexpr float TurnTime = 0.1f, RaiseTime = 0.4f, Warning = 0.35f;
    Ref<UnitBase> player = PlayerManager::instance->PlayerUnit();
    Vec3 target = player->Position();
    for (float watched = 0; watched <= timeToAttack;
         watched += TimeManager::instance->GlobalTimeGroup().DeltaTime()) {
        target = player->Position();
        Tween::FaceTo(object, target, TurnTime);
        if (watched > timeToAttack - Warning) aim->Show(Position(), EndOfDash(target));
        co_await NextFrame();
    }
    figureAnimator->SetTrigger("Attack");
    co_await Seconds(RaiseTime);
    DashTo(EndOfDash(target));
}

Vec3 Bullet_SwordMasterShadow::EndOfDash(const Vec3& through) const {
    constexpr float Farthest = 100, WallMargin = 2;
    Vec3 direction = Normalized(Flat(through - Position()));
    // From above its feet, which may be lower than the walls begin.
    float length = CommonUtil::CheckIfMovementHitWall(Position() + Up, direction, Farthest, WallMargin);
    return Position() + direction * length;
}

void Bullet_SwordMasterShadow::DashTo(const Vec3& end) {
    constexpr float DashSpeed = 40;
    canCheckCollider = true;
    BulletCheckHelper()->RefreshTrigger();
    Sound::Post(dashAudio, object);
    Tween::MoveTo(object, end, PerSecond(DashSpeed)).OnComplete([this] {
        if (State == BulletState::Stand) SetDead(false);
    });
}

void Bullet_SwordMasterShadow::OnHitUnit(Ref<UnitBase> hitUnit) {
    BulletBase::OnHitUnit(hitUnit);
    DamageManager::DoDamage(DamageTo(hitUnit));
}

void Bullet_SwordMasterShadow::MasterUnit_OnDeadOver(Ref<UnitBase>) {
    Log::Info("MasterUnit_OnDeadOver");
    StopRoutine(aiming);
    SetDead(false);
}

void Bullet_SwordMasterShadow::DeadAction() {
    aim->Hide();
    BulletBase::DeadAction();
}

void Bullet_SwordMasterShadow::OnDeadOver() {
    BulletBase::OnDeadOver();
    if (MasterUnit) MasterUnit->OnDeadOver.Remove(this, &Bullet_SwordMasterShadow::MasterUnit_OnDeadOver);
}
