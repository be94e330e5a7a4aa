#include "props/items/robots/PropHazards.h"

#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/skybastion/SelfExplosion.h"
#include "core/config/TagLayerConfig.h"
#include "player/PlayerManager.h"
#include "props/PickableProp.h"
#include "units/bullets/BulletBase.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(PropArmedOnGround) {}
REGISTER_COMPONENT(PropGrenadeSelfExplosionSkill) {}
REGISTER_COMPONENT(PropLandmineBothPlayerAndBossSkill) {}
REGISTER_COMPONENT(PropLandmineBothPlayerAndBossUnit) {}
REGISTER_COMPONENT(PropGiantRockAutoAttack) { Field("gun", &PropGiantRockAutoAttack::giantRock); }

void PropArmedOnGround::OnStart() {
    Get<PickableProp>()->Collsion()->OnTriggerEnterEvent.Add(this, &PropArmedOnGround::OnTouch);
}

void PropArmedOnGround::OnTouch(Ref<Collider>, Ref<Collider> other) {
    if (TagLayerConfig::IsLayer(other->object, TagLayerConfig::GroundLayer) && !std::exchange(isArmed, true))
        Arm();
}

void PropGrenadeSelfExplosionSkill::Arm() {
    Ref<SelfExplosion> bomb = Get<SelfExplosion>();
    bomb->SetEnabled(true);
    bomb->OnExplode.Add(this, [bomb] { bomb->atkActionController()->DoAtk("BoomToSelf"); });
}

void PropLandmineBothPlayerAndBossSkill::Arm() { Get<PropLandmineBothPlayerAndBossUnit>()->SetEnabled(true); }

void PropLandmineBothPlayerAndBossUnit::StartDoAttack() {
    I1BossLandmine::StartDoAttack();
    m_AtkActionController->DoAtk("BoomToBoss");
}

Routine PropGiantRockAutoAttack::Hurl() {
    constexpr float Delay = 0.5f, Speed = 10;
    constexpr int Damage = 444;
    if (Ref<UnitBase> boss = BattleManager::FirstBoss()) giantRock->SetMasterUnit(boss);
    co_await Seconds(Delay);
    giantRock->OnBulletFired.Add(this, [](Ref<BulletBase> rock) {
        rock->DamageDataSet.Damage = Damage;
        ParabolaMovementUtil::MoveBySpeed(rock->object, rock->Position(),
                                          PlayerManager::instance->PlayerUnit()->Position(), Speed, false);
    });
    giantRock->StartFire();
    object->Destroy();
}
