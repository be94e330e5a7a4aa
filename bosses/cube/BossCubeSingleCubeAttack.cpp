#include "bosses/cube/BossCubeSingleCubeAttack.h"

#include "core/util/EngineExtensions.h"
#include "engine/Layers.h"
#include "engine/graphics/models/MeshRenderer.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/sound/Sound.h"
#include "engine/tween/Ease.h"
#include "player/PlayerUnit.h"
#include "units/hitboxes/AtkActionController.h"
#include "units/hitboxes/AtkHelperObj.h"

REGISTER_COMPONENT(BossCubeSingleCubeAttack) {
    Field("solid", &BossCubeSingleCubeAttack::solid);
    Field("ghost", &BossCubeSingleCubeAttack::ghost);
    Field("aimMark", &BossCubeSingleCubeAttack::aimMark);
    Field("followingTime", &BossCubeSingleCubeAttack::m_FollowingTime);
}

void BossCubeSingleCubeAttack::OnStart() {
    Ref<UnitBase> boss = object->GetAbove<UnitBase>();
    if (!boss) return;   // on a picture
    EngineExtensions::SetAsUnitExtraHitCollider(Get<Collider>(), boss);
    attacks = object->GetBelow<AtkActionController>(Which::All);
    attacks->SetIn(boss);
    attacks->FindAtkObjWithName("DimensionGateAttack")
        ->OnAtkHelperObjDamageTargetEvent.Add(this,
                                              [this](Ref<UnitBase>, Vec3) { object->SetActive(false); });
}

// --- Whole or broken

void BossCubeSingleCubeAttack::Break() {
    constexpr float Gone = 0.3f, Growth = 0.5f;   // seconds
    Get<Collider>()->SetEnabled(false);
    solid->SetEnabled(false);
    ghost->object->SetActive(true);
    ghost->object->SetLocalScale(0.01f);
    Tween::ScaleTo(ghost->object, 1, Growth).Ease(Ease::OutBounce).Delay(Gone);
}

// Its collider stays off: the block as a whole has one too.
void BossCubeSingleCubeAttack::Restore() {
    solid->SetEnabled(true);
    ghost->object->SetActive(false);
}

void BossCubeSingleCubeAttack::FallApart(const Vec3& centre) {
    constexpr float Force = 400, Radius = 100, Upward = 2;
    StopAllRoutines();
    Tween::Kill(object);
    aimMark->SetActive(false);
    object->SetActive(true);
    object->SetLayer(Layers::Number("GhostUnit"));   // the winner walks through the heap
    Get<Collider>()->SetTrigger(false);
    Get<Collider>()->SetEnabled(true);
    object->GetOrAdd<Body>()->AddExplosion(Force, centre, Radius, Upward);
}

// --- Attacks

Routine BossCubeSingleCubeAttack::VirtualAttack() {
    constexpr float Speed = 12;   // units a second
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) co_return;
    hasFinishedVirtualAttack = false;
    attacks->DoAtk("VirtualAttack");
    Sound::Post("Play_BOSS_Cube_ShootCube_Shoot", object);
    aimMark->SetActive(true);
    Vec3 target = player->Position() + Up;
    for (float timer = 0; Distance(Position(), target) > Speed * Time::Delta(); timer += Time::Delta()) {
        if (player && timer < m_FollowingTime) target = player->Position() + Up;
        object->SetPosition(Position() + Normalized(target - Position()) * (Speed * Time::Delta()));
        aimMark->SetPosition(Flat(target));
        aimMark->SetRotation(NoRotation);
        co_await NextFrame();
    }
    object->SetPosition(target);
    aimMark->SetActive(false);
    attacks->StopAtk("VirtualAttack");
    hasFinishedVirtualAttack = true;
}

void BossCubeSingleCubeAttack::DoDimensionGateAttack() { attacks->DoAtk("DimensionGateAttack"); }
void BossCubeSingleCubeAttack::EndDimensionGateAttack() { attacks->StopAtk("DimensionGateAttack"); }
