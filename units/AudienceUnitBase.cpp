#include "units/AudienceUnitBase.h"

#include "arena/audience/AudienceBase.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/Agent.h"
#include "engine/physics/Body.h"
#include "ui/hud/GiftSenderInfoFollowing3DText.h"
#include "units/enemies/AutoAttack.h"
#include "units/enemies/SimpleMovementAIBase.h"

REGISTER_COMPONENT(AudienceUnitBase) { Field("model", &AudienceUnitBase::Model); }

void AudienceUnitBase::LoadAudienceAsModel(Ref<AudienceBase> member, AudienceUnitBaseType type,
                                           const TencentEGameGift& gift) {
    audience = member;
    audienceType = type;
    Ref<SceneObject> figure = member->object;
    figure->SetParent(Model, Keep::Local);
    figure->SetLocalPose(Zero, NoRotation, figure->LocalScale());
    member->PutOnBody();
    SetWalking(false);

    if (type == AudienceUnitBaseType::Attacker) {
        SetUnitForce(::UnitForce::Enemy);
    } else if (Ref<AutoAttack> blow = Get<AutoAttack>()) {
        blow->SetEnabled(false);
    }
    Ref<SceneObject> hugArea = object->FindChild("CloseToAudience");
    if (type == AudienceUnitBaseType::Hugger && hugArea) hugArea->SetActive(true);
    audienceAnimator = figure->GetBelow<::Animator>();
    if (type == AudienceUnitBaseType::GiftSender && !Get<GiftSenderInfoFollowing3DText>()) {
        object->Add<GiftSenderInfoFollowing3DText>()->SetGiftInfo(gift);
    }
}

void AudienceUnitBase::SetWalking(bool value) {
    if (Ref<Collider> collider = Get<Collider>()) collider->SetEnabled(value);
    if (Ref<Body> rigidbody = Rigidbody()) {
        rigidbody->isKinematic = !value;
        if (value) rigidbody->useGravity = true;
    }
    if (Ref<SimpleMovementAIBase> ai = Get<SimpleMovementAIBase>()) ai->SetEnabled(value);
    if (Ref<::Agent> own = Agent()) own->SetEnabled(value);
}

void AudienceUnitBase::OnMoveToArenaEnd() {
    SetWalking(true);
    if (audienceAnimator) audienceAnimator->SetTrigger("Idle");
}

void AudienceUnitBase::SetMoveSpeed(float speed) {
    StatusData.MoveSpdData = statusBase.MoveSpd = statusBase.MoveSpdMax = speed;
    if (Ref<::Agent> own = Agent()) own->speed = speed;
}

Ref<Animator> AudienceUnitBase::Animator() {
    return audienceAnimator ? audienceAnimator : UnitBase::Animator();
}

void AudienceUnitBase::Hit(const UnitDamageInfo& info) {
    constexpr float Begin = 0.1f;   // of the movement
    UnitBase::Hit(info);
    if (audienceAnimator) audienceAnimator->Play("Hit", 0, Begin);
}

void AudienceUnitBase::DeadAction() {
    UnitBase::DeadAction();
    if (audience) audience->EndBringProp(false);   // switched off with him it would never open
    object->SetActive(false);
    if (auto desk = CommentaryDeskControl::Current(); desk && audienceType != AudienceUnitBaseType::Attacker)
        desk->OnAudienceDeadComment();
}

void AudienceUnitBase::DeadOver() {
    UnitBase::DeadOver();
    if (audience && audienceType == AudienceUnitBaseType::Attacker) {
        audience->OnAudienceAttackerBaseDeadOver();
    } else if (audience) {
        audience->OnAudienceUnitBaseDeadOver();
    }
    object->Destroy();
}
