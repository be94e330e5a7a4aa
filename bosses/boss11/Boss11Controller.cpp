#include "bosses/boss11/Boss11Controller.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "bosses/boss11/Boss11ActionManager.h"
#include "bosses/boss11/Boss11Core.h"
#include "bosses/guns/GunBase.h"
#include "core/config/BattleFieldSize.h"
#include "core/config/TimeScaleKeyConfig.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/animation/Animator.h"
#include "engine/tween/Tween.h"
#include "player/camera/CameraController.h"
#include "props/PickableProp.h"
#include "units/bullets/BulletBase.h"

#include <algorithm>

REGISTER_COMPONENT(Boss11Controller) {
    using Self = Boss11Controller;
    Field("leftGun1", &Self::leftGun1);
    Field("rightGun1", &Self::rightGun1);
    Field("leftGun2", &Self::leftGun2);
    Field("rightGun2", &Self::rightGun2);
    Field("dashEffect", &Self::dashEffect);
    Field("heavyAttackEffect", &Self::heavyAttackGroundEffect);
    Property("Stage", [](Self& self) { return self.currentTransferState; });
    Operation("FlySwordCount", &Self::FlySwordCount);
    Operation("Spike", &Self::Spike);
    Operation("TripleAttack", &Self::TripleAttack);
    Operation("DoubleAttack", &Self::DoubleAttack);
    Operation("HeavyAttack", &Self::HeavyAttack);
    Operation("AddAnotherFlySword", &Self::AddAnotherFlySword);
    Operation("FlySwordSurroundingAttack", &Self::FlySwordSurroundingAttack);
    Operation("FlySwordAttack", &Self::FlySwordAttack);
    Operation("ConsistentAttack", &Self::ConsistentAttack);
    Operation("StarDashAttack", &Self::StarDashAttack);
    Operation("ShadowAttack", &Self::ShadowAttack);
    Operation("LeftSlide", &Self::LeftSlide);
    Operation("RightSlide", &Self::RightSlide);
    Operation("BeingHit", &Self::BeingHit);
    Operation("Stiff", &Self::Stiff);
    Operation("Dead", &Self::Dead);
}

void Boss11Controller::OnStart() {
    BossControllerBase::OnStart();
    m_Boss11Core = Get<Boss11Core>();
}

void Boss11Controller::BreakOff() {
    BossControllerBase::BreakOff();
    object->GetBelow<Boss11ActionManager>()->BreakOff();
    // His shadows would still strike seconds later.
    for (const Ref<GunBase>& gun : ShadowGuns()) {
        if (Ref<BulletBase> shadow = gun->LastBullet(); shadow && shadow->IsWorkable())
            shadow->SetDead(false);
    }
}

int Boss11Controller::FlySwordsWithPlayer() const {
    auto liesAbout = [](const Ref<PickableProp>& prop) { return bool(prop); };
    return flySwordUsableByPlayerCount -
           static_cast<int>(std::ranges::count_if(m_PropFlySwordList, liesAbout));
}

void Boss11Controller::HeavyAttack() {
    EngineExtendAPI::ReActive(heavyAttackGroundEffect);
    SetAnimatorTrigger("HeavyAttack");
}

void Boss11Controller::AddAnotherFlySword() {
    if (FlySwordCount() < MostFlySwords) SetAnimatorTrigger("AddAnotherFlySword");
}

void Boss11Controller::ShadowAttack() {
    SetAnimatorTrigger("StartShadowAttack");
    for (const Ref<GunBase>& gun : ShadowGuns()) gun->StartFire();
}

void Boss11Controller::Slide(bool toRight) {
    constexpr float Length = 5, ToWall = 1, Time = 0.25f;
    BaseAnimator->SetFloat("LeftOrRight", toRight ? 1 : 0);
    SetAnimatorTrigger("Slide");
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("Step");
    Vec3 direction = toRight ? object->Right() : -object->Right();
    Dash(direction * CommonUtil::CheckIfMovementHitWall(Position(), direction, Length, ToWall), Time);
}

void Boss11Controller::Dash(const Vec3& way, float seconds) {
    // From inside a wall he would not see it any more, and the next dash would take him into the stands.
    constexpr float Rim = BattleFieldSize::MAX_RADIUS - 2;
    Vec3 end = Footing() + way;
    if (Length(end) > Rim) end = Normalized(end) * Rim;
    dashEffect->SetActive(true);
    auto hideEffect = [this] { dashEffect->SetActive(false); };
    Tween::MoveTo(object, end, seconds).Id(this).OnComplete(hideEffect).OnKill(hideEffect);
}

void Boss11Controller::BeingHit() {
    constexpr int Flinches = 3;
    BaseAnimator->SetFloat("HitIndex", static_cast<float>(Random::Range(0, Flinches)));
    SetAnimatorTrigger("Hit");
}

void Boss11Controller::Stiff() {
    constexpr float Pace = 0.1f, Time = 1;   // real seconds
    EngineExtendAPI::SlowDown(TimeScaleKeyConfig::BOSS_11_STIFF, Pace, Time);
    if (CameraController::instance) CameraController::instance->ZoomInCameraShortTime(0, object, Time);
    BaseAnimator->SetFloat("TransferState", static_cast<float>(++currentTransferState));
    SetAnimatorTrigger("Stiff");
}

void Boss11Controller::Dead() { bossUnit->SetDead(); }
