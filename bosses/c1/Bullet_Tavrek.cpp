#include "bosses/c1/Bullet_Tavrek.h"

#include "arena/commentary/CommentaryDeskControl.h"
#include "core/config/TagLayerConfig.h"
#include "props/PickablePropManager.h"
#include "props/PropTavrekController.h"
#include "units/UnitBase.h"
#include "units/bullets/BulletManager.h"

REGISTER_COMPONENT(Bullet_Tavrek) { Field("prop", &Bullet_Tavrek::PropTavrekPrefab); }

void Bullet_Tavrek::OnHitUnit(Ref<UnitBase> hitUnit) {
    if (hitUnit->IsBossUnit) SetDead(false);
}

void Bullet_Tavrek::OnHitObstacle(Ref<Collider> wall) {
    if (TagLayerConfig::IsLayer(wall->object, TagLayerConfig::AirWallLayer)) {
        canCheckCollider = false;   // over the fence, and nothing stops him any more
    } else {
        SetDead(false);
    }
}

void Bullet_Tavrek::DeadAction() {
    BulletBase::DeadAction();
    ComeToRest();
}

void Bullet_Tavrek::OnDeadOver() {
    BulletBase::OnDeadOver();
    Ref<PickableProp> pilot = PickablePropManager::instance->CreatePickableProp(PropTavrekPrefab, Position());
    if (!pilot) return;
    if (auto controller = pilot->Get<PropTavrekController>()) controller->OnPlayerThrowStart();
}

void Bullet_Tavrek::UpdateBullet(float deltaTime) {
    BulletBase::UpdateBullet(deltaTime);
    if (State != BulletState::Stand || Position().y > 0) return;
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("ThrowOut");
    BulletManager::instance->OnBulletDespawn(this);
    object->Destroy();
}
