#include "bosses/boss6/Boss6Controller.h"

#include "bosses/UnitPart.h"
#include "bosses/boss6/Boss6ActionManager.h"
#include "bosses/boss6/Boss6Core.h"
#include "bosses/boss6/Boss6FlyDisk.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/sound/Sound.h"
#include "player/camera/TargetGroupSet.h"
#include "props/kinds/PickablePropFlyDisk.h"

REGISTER_COMPONENT(Boss6Controller) {
    using Self = Boss6Controller;
    Field("walkEffect", &Self::walkingSmokeEffect);
    Operation("Stiff", &Self::Stiff);
    Operation("ChangeForm", &Self::ChangeForm);
    Operation("DeadShow", &Self::DeadShow);
    Operation("LeftStamp", &Self::LeftStamp);
    Operation("RightStamp", &Self::RightStamp);
    Operation("LeftKick", &Self::LeftKick);
    Operation("RightKick", &Self::RightKick);
    Operation("MarbleLauncher", &Self::MarbleLauncher);
    Operation("DiskAttack", &Self::DiskAttack);
    Operation("DiskHand", &Self::DiskHand);
    Operation("LeftFlyDisk", &Self::LeftFlyDisk);
    Operation("RightFlyDisk", &Self::RightFlyDisk);
    Operation("SeekingForDisk", &Self::SeekingForDisk);
    Operation("PickUpDisk", &Self::PickUpDisk);
}

Ref<Boss6ActionManager> Boss6Controller::boss6ActionManager() const {
    return object->GetBelow<Boss6ActionManager>(Which::All);
}

Boss6Controller::Side Boss6Controller::ChosenSide() const {
    return BaseAnimator->Float("ChooseHand") != 0 ? Side::Right : Side::Left;
}

void Boss6Controller::Begin(const char* move, Side side) {
    BaseAnimator->SetFloat("ChooseHand", static_cast<float>(side));
    SetAnimatorTrigger(move);
}

void Boss6Controller::Stiff() {
    SetAnimatorTrigger("Stiff");
    Sound::Post("Play_BOSS6_Stiff", object);
}

void Boss6Controller::ChangeForm() {
    constexpr float CameraRadius = 4;
    m_BossForm = m_BossForm != 0 ? 0 : 1;
    if (m_BossForm != 0) {
        SetAnimatorTrigger("TransferForm");
        if (auto cameras = Scenes::Find<TargetGroupSet>()) cameras->SetTransformRadius(object, CameraRadius);
    }
    BaseAnimator->SetFloat("BossForm", m_BossForm);
    if (Ref<Boss6Core> core = Get<Boss6Core>(); core->isHipAlive()) core->hip->KillSelf();
}

void Boss6Controller::MarbleLauncher(float marbleLifeTime, int marbleCollisionDeathCount) {
    SetAnimatorTrigger("LaunchMarble");
    boss6ActionManager()->marbleLauncherBulletLifeTime = marbleLifeTime;
    boss6ActionManager()->marbleCollisionDeathCount = marbleCollisionDeathCount;
}

// --- Disks

void Boss6Controller::DiskHand() {
    Sound::Post("Play_BOSS6_ShootStart", object);
    SetAnimatorTrigger("DiskHand");
}

void Boss6Controller::FlyDisk(Side side) {
    if (boss6ActionManager()->IsEmpty(side)) return;
    Begin("FlyDisk", side);
    Sound::Post("Play_BOSS6_ThrowDisk", object);
}

Ref<SceneObject> Boss6Controller::SeekingForDisk() {
    Ref<Boss6ActionManager> actions = boss6ActionManager();
    if (actions->isLeftDiskEmpty || actions->isRightDiskEmpty) {
        for (const Ref<PickablePropFlyDisk>& disk : Scenes::FindAll<PickablePropFlyDisk>()) {
            if (disk->CanBePickedByPlayer()) continue;
            Log::Info("Found ", disk->Describe());
            return m_DiskToBePicked = disk->object;
        }
    }
    Log::Info("No Disk on the Ground Can Be Picked By Boss");
    return m_DiskToBePicked = nullptr;
}

void Boss6Controller::PickUpDisk() {
    Log::Info("PickUpDisk");
    if (!m_DiskToBePicked) return;
    for (Side side : {Side::Left, Side::Right}) {
        if (boss6ActionManager()->IsEmpty(side)) return Begin("PickUpDisk", side);
    }
    Log::Error("No Empty Hand");
}

// --- Stopping

void Boss6Controller::StopMove() {
    BossControllerBase::StopMove();
    if (walkingSmokeEffect) walkingSmokeEffect->SetActive(false);
}

void Boss6Controller::BreakOff() {
    BossControllerBase::BreakOff();
    // Struck in the middle of his change, he burns all the same.
    if (m_BossForm != 0 && bossUnit->IsAlive()) boss6ActionManager()->LightFires();
}

void Boss6Controller::OnDead() {
    BossControllerBase::OnDead();
    DeadShow();
    boss6ActionManager()->PutOutFires();
    for (const Ref<Boss6FlyDisk>& disk : Scenes::FindAll<Boss6FlyDisk>()) {
        if (disk->throwByBoss) disk->object->Destroy();
    }
}
