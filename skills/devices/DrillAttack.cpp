#include "skills/devices/DrillAttack.h"

#include "engine/UnpausedTime.h"
#include "engine/navigation/WalkableSurface.h"
#include "engine/tween/Ease.h"
#include "player/PlayerManager.h"
#include "units/hitboxes/AtkActionController.h"

REGISTER_COMPONENT(DrillAttack) {
    Field("root", &DrillAttack::m_Root);
    Field("drillFx", &DrillAttack::drillFx);
    Field("groundFx", &DrillAttack::groundFx);
}

void DrillAttack::OnStart() {
    UnitBase::OnStart();
    DoAttack();
}

void DrillAttack::DoAttack() {
    constexpr float BoringTime = 2.5f;
    constexpr float LifeTime = 30;   // real seconds
    Ref<SceneObject> player = PlayerManager::instance->PlayerObject();
    Vec3 hole = player->Position() + player->Forward() * 3.0f;
    hole.y = -1;

    Tween::RotateLocalTo(object, {-15, 0, 0}, 0.15f);
    Tween::SpinTo(m_Root, {0, 6300, 0}, BoringTime).Ease(Ease::OutSine);
    Tween::ScaleTo(object, 5, 1.5f);
    drillFx->SetActive(true);
    groundFx->SetActive(true);
    Tween::MoveTo(object, hole, BoringTime).Ease(Ease::OutSine).OnComplete([this] {
        WalkableSurface::BuildAllSoon();
        drillFx->SetActive(false);
    });

    Ref<AtkActionController> hitBoxes = object->GetBelow<AtkActionController>();
    hitBoxes->SetIn(this);
    hitBoxes->DoAtk("DrillAttack");
    Timers::AfterUnpaused(
        LifeTime, [this] { Vanish(); }, this);
}

void DrillAttack::Vanish() {
    object->Destroy();
    Timers::AfterFrames(1, WalkableSurface::BuildAllSoon);
}
