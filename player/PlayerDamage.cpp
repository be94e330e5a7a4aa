// What the player feels when struck, hurt and killed.
#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "player/PlayerManager.h"
#include "player/PlayerUnit.h"
#include "player/camera/CameraController.h"
#include "player/input/PlayerInputManager.h"
#include "skills/player/Action_Performance.h"
#include "ui/framework/UICameraEffectController.h"
#include "ui/framework/UIManager.h"

void PlayerUnit::Hit(const UnitDamageInfo& info) {
    UnitBase::Hit(info);
    bool staggers = HitDefendCur() < info.HitPower;
    if (staggers && info.DamageSource) FacePosition(info.DamageSource->Position());
}

static void ShakeAndFlash(int damage) {
    if (Ref<UICameraEffectController> screen = UIManager::Instance()->CameraEffectController()) {
        screen->PlayerHitFlash();
    }
    if (CameraController::instance) CameraController::instance->DoShake(1, 0.05f, 5, false, true, 0.05f, 0);
    float level = Clamp(static_cast<float>(damage) / 220 + 0.1f, 0.3f, 0.85f);
    PlayerInputManager::SetVibration(level, 0.1f, 0.1f, 0);
}

void PlayerUnit::Damaged(const UnitDamageInfo& info) {
    UnitDamageInfo taken = info;
    if (LoseHats()) taken.Damage = taken.HitPower = 0;
    if (BattleManager::isWeaken) taken.Damage = Truncate(static_cast<float>(taken.Damage) * 0.7f);
    UnitBase::Damaged(taken);
    PlayerManager::TriggerPlayerEvent(PlayerEventType::Damaged, taken);

    bool canPerform = action_Performance() && action_Performance()->UseCount() > 0;
    if (auto desk = CommentaryDeskControl::Current();
        desk && HpPercent() > 0.02f && HpPercent() < 0.25f && !canPerform)
        desk->OnPlayerLowHpComment();
    if (taken.Damage > 0) {
        IsPerfectState = false;
        DamageTakenInTotal += static_cast<float>(taken.Damage);
        LastingTimeWithoutDamage = 0;
    }
    ShakeAndFlash(taken.Damage);
}

// A hat takes the whole blow. Whether there was one.
bool PlayerUnit::LoseHats() {
    const std::pair<Ref<SceneObject>, Ref<SceneObject>> hats[] = {
        {billHat, hatPrefab}, {billHatBrown, hatBrownPrefab}, {billHatGreen, hatGreenPrefab}};
    bool hadOne = false;
    for (const auto& [hat, flyingHat] : hats) {
        if (!hat || !hat->IsActiveInHierarchy()) continue;
        HitFlyBillHat(hat, flyingHat);
        hadOne = true;
    }
    return hadOne;
}

void PlayerUnit::HitFlyBillHat(Ref<SceneObject> hat, Ref<SceneObject> flyingHat) {
    constexpr float Rise = 6, Back = 5, Lifetime = 2;   // units a second; scaled seconds
    hat->SetActive(false);
    if (!flyingHat) return;
    Ref<SceneObject> flying = Instantiate(flyingHat, hat->Position(), hat->Rotation());
    Ref<Body> rigidbody = flying->Get<Body>();
    if (!rigidbody) {
        rigidbody = flying->Add<Body>();
        flying->Add<BoxCollider>();
    }
    rigidbody->AddForceAt(Up * Rise - object->Forward() * Back, hat->Position() + Random::InSphere(),
                          Push::VelocityChange);
    flying->DestroyAfter(Lifetime);
}

void PlayerUnit::DeadAction() {
    UnitBase::DeadAction();
    if (Rigidbody()) Rigidbody()->velocity = Zero;
    PlayerManager::TriggerPlayerEvent(PlayerEventType::Dead);
}

void PlayerUnit::NoticeHitFly() {
    StartRoutine(PassThroughOthers());
    UnitBase::NoticeHitFly();
}

// Whoever is launched out of a crowd would be stopped by it at once.
Routine PlayerUnit::PassThroughOthers() {
    for (bool isTrigger : {true, false}) {
        for (const Ref<Collider>& collider : {wholeCollider, headCollilder}) {
            if (collider) collider->SetTrigger(isTrigger);
        }
        if (isTrigger) co_await Seconds(0.1f);
    }
}
