#include "props/items/weapons/AimedGuns.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "engine/animation/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/physics/Collider.h"
#include "frontend/EscMenu.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/camera/TpsCamera.h"
#include "player/drones/Rena.h"
#include "skills/units/GunItemSkillUnitBase.h"
#include "social/fans/FansCarriedPropInfoPanel.h"
#include "ui/framework/UIManager.h"

REGISTER_COMPONENT(TpsBossPartItemSkillBase) {}
REGISTER_COMPONENT(GatlinSkill) {}
REGISTER_COMPONENT(SinperSkill) {}
REGISTER_COMPONENT(BossCMissileSkill) {}
REGISTER_COMPONENT(BossDEnergyGunSkill) {}
REGISTER_COMPONENT(Boss13LazerGunSkill) {}
REGISTER_COMPONENT(I1BossLaserGunSkill) {}
REGISTER_COMPONENT(EasterEggBubbleGunSkill) {}
REGISTER_COMPONENT(BossGShotSkill) {}
REGISTER_COMPONENT(CannonSkill) {}
REGISTER_COMPONENT(Boss6LauncherSkill) {}

void TpsBossPartItemSkillBase::SetGun(std::string model, Anchor heldAt, float endTime) {
    ExtraModelName = std::move(model);
    anchor = heldAt;
    SkillEndLastTime = endTime;
}

void TpsBossPartItemSkillBase::OnStarting() {
    BossPartShootItemSkillBase::OnStarting();
    Ref<UIManager> ui = UIManager::Instance();
    if (ui->IsPanelShow<FansCarriedPropInfoPanel>()) {
        ui->CloseUIForm<FansCarriedPropInfoPanel>();
        AtEnd([ui] {
            // The shot may have won the battle, whose end closes all forms.
            bool isOver = BattleManager::instance && BattleManager::instance->hasEnd;
            if (!isOver) ui->ShowUIForm<FansCarriedPropInfoPanel>();
        });
    }
    AtEnd([ui] {
        if (ui->IsPanelShow<EscMenu>()) ui->CloseUIForm<EscMenu>();
    });
    if (CameraController::instance && TpsCamera::instance) LookOverShoulder();
}

void TpsBossPartItemSkillBase::LookOverShoulder() {
    constexpr float Range = 10;
    // Not at his head, which most bosses can't be struck on.
    Ref<Collider> body = nearestBoss ? nearestBoss->Get<Collider>() : nullptr;
    TpsCamera::instance->aimHelper->SetPosition(body ? body->WorldBounds().center : Ahead(Range) + Up);
    Ref<CameraController> cameras = CameraController::instance;
    const bool isCheered = cameras->BattleEndCamera && cameras->BattleEndCamera->IsEnabled();
    cameras->ResetZoomCamera();
    cameras->SetTpsCamera();
    TpsCamera::instance->canControl = true;
    AtEnd([isCheered] { LookNormally(isCheered); });
}

void TpsBossPartItemSkillBase::LookNormally(bool isCheered) {
    TpsCamera::instance->canControl = false;
    // The shot may have won the battle, whose end has a camera of its own.
    Ref<CameraController> cameras = CameraController::instance;
    if (!cameras->IsTpsCamera()) return;
    cameras->ResetZoomCamera();
    isCheered ? cameras->SetBattleEndCamera() : cameras->SetNormalCamera();
}

void TpsBossPartItemSkillBase::OnStartEffect() {
    BossPartShootItemSkillBase::OnStartEffect();
    TellTheDesk();
}

void TpsBossPartItemSkillBase::OnUpdate() {
    BossPartShootItemSkillBase::OnUpdate();
    if (!isPlayingSkill || !CameraController::instance || !CameraController::instance->IsTpsCamera()) return;
    Vec3 aim = TpsCamera::instance->aimHelper->Position();
    MasterUnit()->FacePosition(aim);
    HelperUnit->object->LookAt(aim);
    Rena::KeepAside(MasterUnit()->object->Rotation());
}

// --- The guns

GatlinSkill::GatlinSkill() {
    SetTexts("刚枪", "使用加特林发射一连串的子弹", "A0");
    SetGun("GatlinModel", &PlayerWeaponHelper::Gatlin, 0.5f);
    CommentaryPropName = "Gatlin";
}

SinperSkill::SinperSkill() {
    SetTexts("狙击", "狙击枪射击", "A0");
    SetGun("SinperModel", &PlayerWeaponHelper::Sinper, 1);
}

BossCMissileSkill::BossCMissileSkill() {
    SetTexts("微型导弹", "3连导弹", "A0");
    SetGun("ShoulderCannonModel", &PlayerWeaponHelper::ShoulderCannon, 0.5f);
    SkillAffectLastTime = 1.5f;
}

BossDEnergyGunSkill::BossDEnergyGunSkill() {
    SetTexts("能量枪", "3+1", "A0");
    SetGun("EnergyGunModel", &PlayerWeaponHelper::ShoulderCannon, 1);
}

Boss13LazerGunSkill::Boss13LazerGunSkill() {
    SetTexts("光束枪");
    SetGun("LazerGunModel", &PlayerWeaponHelper::lazerGun, 0.5f);
}

I1BossLaserGunSkill::I1BossLaserGunSkill() {
    SetGun("I1BossLaserGun", &PlayerWeaponHelper::laserGun, 0.5f);
    SkillAffectLastTime = 1;
}

EasterEggBubbleGunSkill::EasterEggBubbleGunSkill() {
    SetTexts("水枪", "3", "A0");
    SetGun("EasterEggBubbleGunModel", &PlayerWeaponHelper::bubbleGun, 0.5f);
}

BossGShotSkill::BossGShotSkill() {
    SetTexts("散弹", "散弹", "A0");
    SetGun("BossGShotGunModel", &PlayerWeaponHelper::Gatlin, 1);
}

CannonSkill::CannonSkill() {
    SetTexts("加农炮", "加农炮射击", "A0");
    SetGun("CannonModel", &PlayerWeaponHelper::Cannon, 2);
}

void CannonSkill::OnInit() {
    TpsBossPartItemSkillBase::OnInit();
    Ref<GunItemSkillUnitBase> unit = GunItemSkillUnit();
    if (!unit || !unit->Gun) return;
    unit->Gun->OnBulletFired.Add(this, [this](Ref<BulletBase>) {
        m_PlayerAnimator->SetTrigger(AnimatorItemSkillFireEnd);
        if (CameraController::instance) CameraController::instance->DoShake(0.3f, 0.3f);
    });
}

Boss6LauncherSkill::Boss6LauncherSkill() { SetGun("Launcher", &PlayerWeaponHelper::marbleLauncher, 1); }

void Boss6LauncherSkill::OnStartEffect() {
    TpsBossPartItemSkillBase::OnStartEffect();
    EndSlowTime();
}
