#include "bosses/boss2/DetectTougue.h"

#include "core/util/CommonUtil.h"
#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "player/PlayerUnit.h"

REGISTER_COMPONENT(DetectTougue) { Field("follower", &DetectTougue::Follower); }

void DetectTougue::OnStart() {
    if (Ref<PlayerUnit> player = PlayerUnit::Current()) normalRotation = player->object->Rotation();
}

void DetectTougue::OnTriggerEnter(Ref<Collider>, Ref<Collider> other) {
    constexpr float LongestHold = 2;   // real seconds
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!startPrey || !player || other->object->Tag() != "Player") return;
    if (player->InvincibleState.IsActive() || player->hasSuperArmor) return;
    object->GetAbove<Animator>()->SetTrigger("PreySuccess");
    player->Animator()->SetBool("LizardStruggle", true);
    getPreyed = true;
    startPrey = false;
    CommonUtil::DelaySecondDoAction(LongestHold, [self = Ref(this)] {
        if (self && self->getPreyed) self->ReleasePlayer();
    });
}

void DetectTougue::OnUpdate() {
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!getPreyed || !player) return;
    player->object->SetPosition(Follower->Position());
    player->object->SetRotation(Follower->Rotation());
}

void DetectTougue::ReleasePlayer() {
    getPreyed = false;
    Ref<PlayerUnit> player = PlayerUnit::Current();
    if (!player) return;
    player->Animator()->SetBool("LizardStruggle", false);
    player->object->SetLocalScale(1.0f);
    player->object->SetRotation(normalRotation);
}
