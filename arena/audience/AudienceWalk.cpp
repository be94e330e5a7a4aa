// A spectator goes down into the arena, and back.
#include "arena/audience/AudienceBase.h"

#include "arena/audience/AudienceCrowd.h"
#include "arena/audience/AudienceManager.h"
#include "arena/audience/AudienceManagerConfig.h"
#include "arena/audience/Seat.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "core/util/EngineExtensions.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/tween/Ease.h"
#include "player/PlayerManager.h"
#include "social/fans/FansCarriedPropInfoItem.h"

static constexpr float LeapHeight = 2;

// The body is that of the template, without a second member on it.
void AudienceBase::PutOnBody() {
    if (!crowd || wornBody) return;
    crowd->Hide(numberInCrowd);
    wornBody = Instantiate(bodyTemplate, object);
    wornBody->Get<AudienceBase>()->Destroy();
    crowd->Dress(wornBody, numberInCrowd);
}

Ref<AudienceUnitBase> AudienceBase::BecomeUnit(UnitType type, const TencentEGameGift& gift) {
    Ref<AudienceManagerConfig> config =
        AudienceManager::instance ? AudienceManager::instance->Config() : nullptr;
    if (!isSitting || !config || !config->AudienceUnitBasePrefab) return nullptr;
    auto unit = Instantiate<AudienceUnitBase>(config->AudienceUnitBasePrefab, Position(), object->Rotation());
    unit->LoadAudienceAsModel(this, type, gift);
    isSitting = false;
    OnLeaveSeat();
    return unit;
}

void AudienceBase::TranslateToUnit(UnitType type, const TencentEGameGift& gift) {
    Ref<AudienceUnitBase> unit = BecomeUnit(type, gift);
    if (!unit) return;
    if (type != UnitType::Attacker) {
        if (auto desk = CommentaryDeskControl::Current()) desk->OnAudienceEnterArenaComment();
    } else if (carriedPropInfoItem) {
        carriedPropInfoItem->HidePanel();
    }
    Vec3 rim =
        Normalized(Flat(Position() - AudienceManager::instance->Position())) * AudienceManager::ArenaRadius;
    Tween::JumpTo(unit->object, rim, LeapHeight, 1).Ease(Ease::Linear).OnComplete([self = Ref(this), unit] {
        self->Land(unit);
        unit->SetMoveSpeed(Random::Range(1.0f, 5.0f));
    });
}

void AudienceBase::Land(Ref<AudienceUnitBase> unit) {
    unit->OnMoveToArenaEnd();
    StartRoutine(JumpingRepeatedly(), "JumpingRepeatedly");
    std::erase(AudienceManager::instance->allAddedAudienceList, Ref(this));
}

Routine AudienceBase::JumpingRepeatedly() {
    constexpr float Height = 0.6f, Time = 0.6f;
    co_await Seconds(Random::Range(0.0f, 0.3f));
    while (true) {
        Tween::JumpLocalTo(object, Zero, Height, Time).Ease(Ease::Linear);
        co_await Seconds(Time);
    }
}

// --- With a prop

void AudienceBase::BringItemToPlayer(Ref<SceneObject> obj, UnitType type, const TencentEGameGift& gift) {
    constexpr float Overhead = 3.5f, Inward = 4;
    Ref<AudienceUnitBase> unit = BecomeUnit(type, gift);
    if (!unit) return;
    Vec3 overhead = Position() + Up * Overhead;
    float halfHeight = EngineExtensions::GetBounds(object).extent.y;
    if (Ref<SceneObject> prop =
            !obj || type == UnitType::GiftSenderWithGift ? obj : CreateProp(obj, overhead)) {
        m_PropBringWithAudienceBase = prop;
        if (Ref<Body> body = prop->Get<Body>()) body->isKinematic = true;
        prop->SetParent(object->Parent());
        prop->SetLocalRotation(NoRotation);
        prop->SetPosition(overhead);
        float hangsDown = std::max(overhead.y - EngineExtensions::GetBounds(prop).Min().y, 0.0f);
        StartRoutine(FixingPropOnHead(halfHeight + hangsDown + 1.5f), "FixingPropOnHead");
    }
    // From the rows at the back that is not yet over the fence.
    Vec3 middle = AudienceManager::instance->Position(), outward = Flat(Position() - middle);
    Vec3 landing =
        middle + Normalized(outward) * std::min(Length(outward) - Inward, AudienceManager::ArenaRadius);
    Tween::JumpTo(unit->object, landing, LeapHeight, 0.75f)
        .Ease(Ease::Linear)
        .OnComplete([self = Ref(this), unit] { self->Land(unit); });
}

// Until the player is near enough for a throw.
Routine AudienceBase::FixingPropOnHead(float height) {
    constexpr float Reach = 5;
    while (Ref<SceneObject> prop = m_PropBringWithAudienceBase) {
        prop->SetPosition(Position() + Up * height);
        Ref<SceneObject> player = PlayerManager::instance->PlayerObject();
        if (player && Distance(prop->Position(), player->Position()) <= Reach) EndBringProp(true);
        co_await NextFrame();
    }
}

void AudienceBase::EndBringProp(bool shouldThrow) {
    Ref<SceneObject> prop = std::exchange(m_PropBringWithAudienceBase, nullptr);
    if (!prop) return;
    StopRoutine("FixingPropOnHead");
    if (Ref<Body> body = prop->Get<Body>()) body->isKinematic = false;
    prop->SetParent(nullptr);
    if (shouldThrow) SetItemMovement(prop, AudienceDropItemType::Item, false);
}

// --- Back

void AudienceBase::OnAudienceUnitBaseDeadOver() {
    StopRoutine("JumpingRepeatedly");
    Tween::Kill(object);
    EndBringProp(false);
    Ref<AudienceManager> audience = AudienceManager::instance;
    if (!audience || !seatedSeat) return;   // the stands were filled anew: it goes with its unit
    BackToSeat();
    std::erase(audience->allAddedAudienceList, Ref(this));   // it may not have landed
    audience->allAddedAudienceList.push_back(this);
}

void AudienceBase::BackToSeat() {
    isSitting = true;
    object->SetParent(seatedSeat->object, Keep::Local);
    object->SetLocalPose(Zero, NoRotation, object->LocalScale());
    if (wornBody) wornBody->Destroy();
    EnterState();
    OnBackToSeat();
}

void AudienceBase::OnAudienceAttackerBaseDeadOver() {
    StopRoutine("JumpingRepeatedly");
    if (!AudienceManager::instance) return;
    AudienceManager::instance->RemoveFanInFansList(this);
    std::erase(AudienceManager::instance->allAddedAudienceList, Ref(this));
}

// --- Falling

// A figure has no collider that would stop it, nor push away whoever stands where it lands.
void AudienceBase::SetPositionOnGround() {
    constexpr float Speed = 4;
    RayHit floor = Physics::Raycast(Position(), -Up, Physics::Endless, Layers::Mask({"Ground"}));
    if (!floor) return;
    Tween::MoveTo(object, floor.point, floor.distance / Speed).Ease(Ease::InQuad);
}
