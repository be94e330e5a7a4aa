#include "bosses/quickdraw/J1BossActionManager.h"

#include "arena/audience/AudienceBase.h"
#include "arena/audience/AudienceManager.h"
#include "arena/commentary/CommentaryDeskControl.h"
#include "battle/BattleManager.h"
#include "bosses/guns/GunBase.h"
#include "bosses/quickdraw/J1BossCore.h"
#include "bosses/quickdraw/J1BossDuel.h"
#include "core/util/CommonUtil.h"
#include "core/util/EngineExtendAPI.h"
#include "engine/Random.h"
#include "engine/Templates.h"
#include "engine/physics/Body.h"
#include "engine/sound/Sound.h"
#include "player/PlayerUnit.h"
#include "player/effects/EffectFactory.h"
#include "units/addons/DropActions.h"
#include "units/bullets/BulletBase.h"
#include "units/movement/ExtraMovementHandler.h"
#include "units/movement/ExtraMovementMgrComponent.h"
#include "units/movement/ParabolaMovementUtil.h"

REGISTER_COMPONENT(J1BossActionManager) {
    using Self = J1BossActionManager;
    Field("leftRevolver", &Self::leftRevolver);
    Field("rightRevolver", &Self::rightRevolver);
    Field("duelRevolver", &Self::rightRevolverDuel);
    Field("kataGun", &Self::kataGun);
    Field("gatling", &Self::gatlin);
    Field("hat", &Self::hatNormal);
    Field("brownHat", &Self::hatBrown);
    Field("greenHat", &Self::hatGreen);
    Field("brownHatProp", &Self::brownHatProp);
    Field("thrownGatling", &Self::gatlinPrefab);
    Field("thrownHat", &Self::hatGreenPrefab);
    Field("thrownHealth", &Self::hpPrefab);
    Field("lasso", &Self::ropePrefab);
    Field("gatlingPlace", &Self::gatlinFallPos);
    Field("hatPlace", &Self::hatFallPos);
    Field("lassoHand", &Self::ropeThrowPos);
    Field("lassoEffect", &Self::ropeHandFx);
    Field("lassoGroundEffect", &Self::ropeGroundFx);
    Field("swingEffect", &Self::gatlinAttackFx);
    Field("swingGroundEffect", &Self::gatlinAttackGroundFx);
    Field("duelEffect", &Self::battleGunShootFx);
    Field("showSound", &Self::performAudio);
    Field("rollSound", &Self::rollAudio);
    Field("callSound", &Self::performGatlinAudio);
    Field("punchSound", &Self::punchChargeAudio);
    Field("swingSound", &Self::gatlinAttackAudio);
    Field("lassoSound", &Self::ropeRollAudio);
    Field("throwSound", &Self::ropeThrowAudio);

    Operation("KeyEvent_UseTwoGuns", &Self::KeyEvent_UseTwoGuns);
    Operation("KeyEvent_RollThenShoot", &Self::KeyEvent_RollThenShoot);
    Operation("KeyEvent_ContinuousFire", &Self::KeyEvent_ContinuousFire);
    Operation("KeyEvent_RandomFire", &Self::KeyEvent_RandomFire);
    Operation("KeyEvent_GunKata", &Self::KeyEvent_GunKata);
    Operation("KeyEvent_TransferIntoTwoGun", &Self::KeyEvent_TransferIntoTwoGun);
    Operation("KeyEvent_GatlinStandFire", &Self::KeyEvent_GatlinStandFire);
    Operation("KeyEvent_GatlinMoveFire", &Self::KeyEvent_GatlinMoveFire);
    Operation("KeyEvent_UseGatlinAttack", &Self::KeyEvent_UseGatlinAttack);
    Operation("KeyEvent_UseGatlinAttackOpenFx", &Self::KeyEvent_UseGatlinAttackOpenFx);
    Operation("KeyEvent_UseGatlinAttackOpenFxGround", &Self::KeyEvent_UseGatlinAttackOpenFxGround);
    Operation("KeyEvent_OnePunch", &Self::KeyEvent_OnePunch);
    Operation("KeyEvent_RightPunch", &Self::KeyEvent_RightPunch);
    Operation("KeyEvent_LeftPunch", &Self::KeyEvent_LeftPunch);
    Operation("KeyEvent_UseRopePreyOpenFx", &Self::KeyEvent_UseRopePreyOpenFx);
    Operation("KeyEvent_UseRopePrey", &Self::KeyEvent_UseRopePrey);
    Operation("KeyEvent_PlayPerformanceSound", &Self::KeyEvent_PlayPerformanceSound);
    Operation("KeyEvent_PerformGatlinSound", &Self::KeyEvent_PerformGatlinSound);
    Operation("KeyEvent_OnPerformanceThrowItem", &Self::KeyEvent_OnPerformanceThrowItem);
    Operation("KeyEvent_ThrowGatlin", &Self::KeyEvent_ThrowGatlin);
    Operation("KeyEvent_ThrowGun", &Self::KeyEvent_ThrowGun);
    Operation("KeyEvent_UseGunInDuel", &Self::KeyEvent_UseGunInDuel);
}

static constexpr float GiftFlightTime = 1.8f;   // seconds

void J1BossActionManager::ActionConfigInit() {
    ActionManagerBase::ActionConfigInit();
    kataGun->OnBulletFired.Add(this, &J1BossActionManager::KataGun_OnFireBulletEvent);
}

void J1BossActionManager::OnStart() {
    // The green hat is all that he drops himself, and only once he has been given it.
    MasterUnit()->Get<UnitAction_DeadDropProp>()->isEnabled = false;
    if (BattleManager::challengeBattleIndex <= 0) return;
    hatNormal->SetActive(false);
    hatBrown->SetActive(true);
    MasterUnit()->Get<J1BossCore>()->hatPart->Get<UnitAction_DeadDropProp>()->PropObjType = brownHatProp;
}

void J1BossActionManager::OnStateEnterEvent(const std::string& eventName) {
    ActionManagerBase::OnStateEnterEvent(eventName);
    if (eventName == "FistSkill") Sound::Post(punchChargeAudio, object);
    if (eventName != "Roll") return;
    MasterUnit()->InvincibleState.SetState(true);
    Sound::Post(rollAudio, object);
    RollAway();
}

void J1BossActionManager::OnStateExitEvent(const std::string& eventName) {
    ActionManagerBase::OnStateExitEvent(eventName);
    if (eventName == "Roll") MasterUnit()->InvincibleState.SetState(false);
    if (eventName == "Rope") ropeHandFx->SetActive(false);
}

// --- Shots

static void FireFor(GunBase& gun, float seconds, float interval) {
    gun.ShootLastTime = seconds;
    gun.ShootInterval = interval;
    gun.StartFire();
}

void J1BossActionManager::KeyEvent_UseTwoGuns() {
    if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("DoubleGun");
}

void J1BossActionManager::KeyEvent_RollThenShoot() { FireFor(*rightRevolver, 0.5f, 0.5f); }

void J1BossActionManager::KeyEvent_ContinuousFire() {
    leftRevolver->ShootDelayTime = 0.5f;
    FireFor(*leftRevolver, 5, 1);
    FireFor(*rightRevolver, 5, 1);
}

void J1BossActionManager::KeyEvent_RandomFire() {
    leftRevolver->ShootDelayTime = 0.125f;
    rightRevolver->ShootDelayTime = 0;
    FireFor(*leftRevolver, 5, 0.25f);
    FireFor(*rightRevolver, 5, 0.25f);
}

void J1BossActionManager::KeyEvent_GunKata() { kataGun->StartFire(); }
void J1BossActionManager::KeyEvent_GatlinStandFire() { FireFor(*gatlin, 6, 0.0625f); }
void J1BossActionManager::KeyEvent_GatlinMoveFire() { FireFor(*gatlin, 6, 0.2f); }

void J1BossActionManager::KataGun_OnFireBulletEvent(Ref<BulletBase> bullet) {
    bullet->SetTarget(PlayerUnit::Current());
}

// --- Blows

void J1BossActionManager::Lunge(const Vec3& direction, float distance, float seconds) {
    auto lunge = ExtraMovementHandler::New();
    lunge->CureveControlType = CureveControlType::ByDistance;
    lunge->SetMoveDistance(distance).SetLastTime(seconds).SetDirection(direction);
    lunge->SetMovementCurve(Curve::Linear(0, 0, 1, 1)).SetMasterAndRun(MasterUnit()->ExtraMovementMgr());
}

void J1BossActionManager::Punch(const std::string& blow, float distance, float seconds) {
    Lunge(MasterUnit()->object->Forward(), distance, seconds);
    ActiveAttackObj(blow);
}

// As far from the player as the fence allows.
void J1BossActionManager::RollAway() {
    constexpr float Way = 9, Time = 0.65f, ToFence = 15;
    Ref<UnitBase> player = PlayerUnit::Current();
    if (!player) return;
    Vec3 here = Flat(MasterUnit()->Position()), best = -Normalized(here);
    float farthest = 0;
    for (float angle = Random::Range(0.0f, 45.0f); angle < 360; angle += 45) {
        Vec3 direction = AngleAxis(angle, Up) * Forward, end = here + direction * Way;
        if (Length(end) > ToFence || Distance(end, player->Position()) <= farthest) continue;
        farthest = Distance(end, player->Position());
        best = direction;
    }
    Tween::LookAlong(MasterUnit()->object, best, 0.1f);
    Lunge(best, Way, Time);
}

void J1BossActionManager::KeyEvent_UseGatlinAttack() {
    EngineExtendAPI::ReActive(gatlinAttackFx);
    ActiveAttackObj("GatlinAttack");
}

void J1BossActionManager::KeyEvent_UseGatlinAttackOpenFx() {
    EngineExtendAPI::ReActive(gatlinAttackFx);
    Sound::Post(gatlinAttackAudio, object);
}

void J1BossActionManager::KeyEvent_UseGatlinAttackOpenFxGround() {
    EngineExtendAPI::ReActive(gatlinAttackGroundFx);
}

void J1BossActionManager::KeyEvent_UseRopePreyOpenFx() {
    EngineExtendAPI::ReActive(ropeHandFx);
    EngineExtendAPI::ReActive(ropeGroundFx);
    Sound::Post(ropeRollAudio, object);
}

// At where the player will be if he keeps running as he does.
void J1BossActionManager::KeyEvent_UseRopePrey() {
    constexpr float Speed = 15, Height = 1.5f;
    Ref<UnitBase> player = PlayerUnit::Current();
    Vec3 hand = ropeThrowPos->Position(), chest = Flat(player->Position()) + Up * Height;
    Vec3 aim = chest + Flat(player->Rigidbody()->velocity) * (Distance(hand, chest) / Speed);
    ropeHandFx->SetActive(false);
    Ref<SceneObject> lasso = Instantiate(ropePrefab, hand, LookRotation(aim - hand));
    ParabolaMovementUtil::MoveBySpeed(lasso, hand, aim, Speed, false);
    Sound::Post(ropeThrowAudio, object);
}

// --- Gifts from the stands

void J1BossActionManager::KeyEvent_PlayPerformanceSound() { Sound::Post(performAudio, object); }
void J1BossActionManager::KeyEvent_PerformGatlinSound() { Sound::Post(performGatlinAudio, object); }

void J1BossActionManager::ThrowFromStands(Ref<SceneObject> gift, Ref<SceneObject> target, float seconds,
                                          std::function<void()> onCatch) {
    constexpr float OverHead = 2;
    if (!AudienceManager::instance) return;
    std::vector<Ref<AudienceBase>> fans = AudienceManager::instance->GetRandomAudience(1);
    if (fans.empty()) return;
    Ref<SceneObject> thrown = Instantiate(gift, Zero, object->Rotation());
    ParabolaMovementUtil::MoveByTime(thrown, fans.front()->Position() + Up * OverHead, target->Position(),
                                     seconds, true);
    thrown->DestroyAfter(seconds);
    StartRoutine(CommonUtil::DelayDoAction(seconds, [this, onCatch] {
        if (MasterUnit()->IsAlive()) onCatch();
    }));
}

void J1BossActionManager::KeyEvent_OnPerformanceThrowItem() {
    for (const Ref<SceneObject>& hat : {hatNormal, hatBrown, hatGreen}) {
        if (hat->IsActiveInHierarchy()) return AudienceDropHpToBoss();
    }
    ThrowFromStands(hatGreenPrefab, hatFallPos, GiftFlightTime, [this] { WearGreenHat(); });
}

void J1BossActionManager::WearGreenHat() {
    hatGreen->SetActive(true);
    MasterUnit()->Get<UnitAction_DeadDropProp>()->isEnabled = true;
}

void J1BossActionManager::AudienceDropHpToBoss() {
    ThrowFromStands(hpPrefab, hatFallPos, GiftFlightTime, [this] {
        MasterUnit()->Heal(0.1f, true);
        if (auto effect = EffectFactory::CreateEffect("HpUp"))
            effect->SetToTarget(MasterUnit()->object, true);
    });
}

void J1BossActionManager::KeyEvent_ThrowGatlin() {
    constexpr float FlightTime = 2;
    ThrowFromStands(gatlinPrefab, gatlinFallPos, FlightTime, [] {
        if (auto desk = CommentaryDeskControl::Current()) desk->OnBossSpecialBehaviourComment("UseGatlin");
    });
    // The fight goes on with it, whether anybody was there to throw it or not.
    StartRoutine(CommonUtil::DelayDoAction(FlightTime, [this] {
        bool isWanted = UsedAnimator()->Float("BossStatus") > 0;
        MasterUnit()->Get<J1BossCore>()->gatlinGunPart->SetInHand(isWanted);
    }));
}

// --- The duel

void J1BossActionManager::KeyEvent_ThrowGun() { MasterUnit()->Get<J1BossDuel>()->BeginShootOut(); }

void J1BossActionManager::KeyEvent_UseGunInDuel() {
    rightRevolverDuel->StartFire();
    EngineExtendAPI::ReActive(battleGunShootFx);
    StartRoutine(
        CommonUtil::DelayDoActionWithRealTimeCoroutine(3, [this] { battleGunShootFx->SetActive(false); }));
}
