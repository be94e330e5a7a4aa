#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "engine/physics/Physics.h"
#include "engine/tween/Tween.h"
#include "units/AttachPoints.h"
#include "units/UnitEnums.h"
#include "units/UnitEvents.h"
#include "units/attributes/BaseCountState.h"
#include "units/attributes/UnitAttributeRoot.h"
#include "units/damage/DamagebleGameObj.h"
#include "units/damage/UnitDamageInfo.h"

#include <array>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class ActionManagerBase;
class AdvanceTimeComponent;
class Agent;
class Animator;
class Body;
class BuffMgrComponent;
class Collider;
class ExtraMovementMgrComponent;
class GunBase;
class PickableProp;
class SkillManager;
class UnitExtraModelMgrComponent;
enum class UnitMaterial;

// Makes a scene object a fighter: the player, a boss and each of its parts, small enemies, pillars, bins.
// Its numbers are in statusBase, and whoever wants to know that it is struck or dies listens (UnitEvents.h).
//
// What strikes it goes through ReceiveDamage: first the hit, then the damage, each behind a gate that may
// refuse it. Kinds of unit override Hit, Damaged, DeadAction and the like and call these.
class UnitBase : public DamagebleGameObj {
public:
    enum class SimpleUnitEventType { UnitStart = 0, ResetDefaultStatus = 1 };

    static constexpr const char* Ani_DeadBoolConditionString = "Dead";
    static constexpr const char* Ani_DefaultStateName = "Stand";
    static constexpr const char* AniStateOnGround = "State_OnGround";
    static constexpr const char* AniHitFlyTrigger = "HitFly";
    static constexpr const char* AniHitFlyingBool = "HitFlying";
    static constexpr float GravityMultiplier = 3.5f;

    // --- Set in data
    std::string UnitNameKey;
    bool IsBossUnit = false;
    ::UnitForce UnitForce = ::UnitForce::Enemy;
    ::UnitMaterial UnitMaterial;   // metal unless set
    UnitAttributeData StatusData;
    ::AttachPoints AttachPoints;
    std::vector<Ref<Collider>> ExtraHitColliderList;   // further ones that count as its body
    float BirthTime = 0;
    float DeathTime = 0;           // seconds from its death until that is over
    std::string DeathEffectType;   // a template
    std::string deathAudio;
    bool IgnoreHitPush = false;   // hits neither push nor launch it
    float JumpPower = 12;         // units a second

    // --- States that several sources may want at once
    BaseCountState WaitReBirthState;       // lies dead until ReBirthOnWaitBirth
    BaseCountState BlockNextHitState;      // each count refuses one hit
    BaseCountState BlockNextDamageState;   // each count refuses one damage
    BaseCountState InvincibleState;
    BaseCountState GhostState;   // other units don't stop it
    BaseCountState LookMousePositionState;
    BaseCountState IgnoreExtraRigidbodyMovementState;
    BaseCountState ForbidCastSkillWhileSilenceState;
    BaseCountState ForbidCastSkillState;
    BaseCountState ForbidAttackState;
    BaseCountState ForbidMoveOrderState;
    BaseCountState ForbidDashOrderState;
    BaseCountState ForbidTurnOrderState;
    BaseCountState ForbidPlayerTurnOrder;
    BaseCountState ForbidTurnToDashDirState;

    bool hasSuperArmor = false;
    bool SelfKilled = false;
    bool m_HasDead = false;   // and has not been revived
    UnitDamageInfo LastReceiveDamageInfo;

    // --- Who it is
    bool IsPlayerUnit() const;
    virtual bool IsUnitPart() const { return false; }
    virtual bool IsUnitCore() const { return false; }
    // Of a part: what share of its damage its core feels, and whether it can break.
    virtual float DamageShare() const { return 1; }
    virtual bool IsDestructible() const { return true; }
    virtual bool IsPerformanceMatchEnemy() const { return false; }
    bool IsBossRootUnit() const { return IsBossUnit && !IsUnitPart(); }
    bool IsWeaknessUnitPart() const { return IsUnitPart() && DamageShare() >= 1; }
    const std::string& UnitName();   // empty when its key has no text
    std::string GetUnitName();       // the object's name then
    void SetUnitForce(::UnitForce force) { UnitForce = force; }
    bool IsEnemyToUnit(Ref<UnitBase> target) const { return IsEnemyToForce(target->UnitForce); }
    bool IsEnemyToForce(::UnitForce unitForce) const;
    Ref<UnitBase> GetOwner() override { return this; }
    UnitDamageInfo GetDamageInfo(Ref<UnitBase> damageTarget) override;
    float GetCriChance() override;
    void OnPickingProp(Ref<PickableProp> prop);

    // --- Its components, found or added when they are first asked for
    Ref<::SkillManager> SkillManager();
    Ref<BuffMgrComponent> BuffManager();
    Ref<ExtraMovementMgrComponent> ExtraMovementMgr();
    Ref<ActionManagerBase> ActionManager();   // none without an animator
    Ref<UnitExtraModelMgrComponent> UnitExtraModelMgr();
    virtual Ref<::Animator> Animator();
    Ref<Body> Rigidbody();
    Ref<::Agent> Agent();
    Ref<AdvanceTimeComponent> TimeComponent() { return AddTimeComponent(); }
    Ref<AdvanceTimeComponent> AddTimeComponent();
    // For a boss that gets another body.
    void ReSetAnimatorAndActionMgrComp(Ref<::Animator> newAnimator);

    // --- States
    void ForbidUnitAllActionState(bool state);   // to move, turn, cast and dash, but not to attack
    void ForbidUnitMoveAndTurn(bool state);
    void AddBlockFactor(BuffFactor factors);   // buffs of these kinds don't take hold
    void RemoveBlockFactor(BuffFactor factors);
    BuffFactor BuffBlockFactors() const;
    bool IsBlockBuff(BuffFactor factor) const { return Overlap(BuffBlockFactors(), factor); }
    bool IsContains(BuffFactor factors) const { return IsBlockBuff(factors); }
    static std::vector<BuffFactor> GetSplitedFactors(BuffFactor subFactors);
    void ClearBuffBlockState();

    // A hit with the same id does not strike it again for some seconds.
    void AddNewIdBuff(int id, float time);
    bool IsContainsTimeIdBuff(int id) const;

    // --- Its numbers
    UnitAttributeRoot statusBase;
    UnitAttributeRoot& UnitStatus() { return statusBase; }
    virtual void InitStatus();
    void AddBuffNode(const std::shared_ptr<UnitAttributeNode>& buffNode);
    void RemoveBuffNode(const std::shared_ptr<UnitAttributeNode>& buffNode);
    void UpdateBuffNodeData() { statusBase.Calculate(); }   // after values of a node were changed

    bool IsAlive() const { return statusBase.HpCur() > 0; }
    bool IsDead() const { return !IsAlive(); }
    int HpCurrent() const { return statusBase.HpCur(); }
    void SetHpCurrent(int value) { statusBase.SetHpCur(value); }
    float HpMax() const { return static_cast<float>(statusBase.HpMax); }
    float HpPercent() const { return statusBase.HpPercent(); }
    void SetHpPercent(float value) { statusBase.SetHpPercent(value); }
    int HitDefendCur() const { return statusBase.HitDefendCur(); }
    void SetHitDefendCur(int value) { statusBase.SetHitDefendCur(value); }
    void ResetHitDefendToMax() { statusBase.SetHitDefendCur(statusBase.HitDefendMax); }
    void Heal(int count);
    void Heal(float percent, bool shouldDisplay);
    void ShowHealText(int healCount);
    void RecoverPerSecond();
    void ResetDefaultStatus(int hp, int atk);   // what it has by nature, and everything full
    virtual void OnMoveSpdChanged() {}

    // --- Listeners. Who files itself takes itself off, too.
    void AddUnitEventListener(Ref<IUnitEventBaseListener> listener);
    void RemoveUnitEventListener(Ref<IUnitEventBaseListener> listener);
    void TriggerOnBeingHit(const UnitDamageInfo& damageInfo);
    void TriggerOnHit(const UnitDamageInfo& damageInfo);
    void TriggerOnBeingDamage(const UnitDamageInfo& damageInfo);
    void TriggerOnDamage(const UnitDamageInfo& damageInfo);
    void TriggerOnBeingDeadEvent();
    void TriggerOnDeadEvent();
    void TriggerOnDeadOverEvent();
    Event<SimpleUnitEventType> OnSimpleUnitEvent;
    void TriggerSimpleUnitEvent(SimpleUnitEventType eventType) { OnSimpleUnitEvent(eventType); }
    Event<Ref<UnitBase>> OnDeadOver;

    // --- Struck, hurt, killed, revived
    void ReceiveDamage(const UnitDamageInfo& info, const std::function<void()>& callBack = {});
    void TryHit(const UnitDamageInfo& info);
    void TryDamage(const UnitDamageInfo& info);
    virtual bool OnBeingHit(const UnitDamageInfo& info);   // whether it feels the hit
    virtual void Hit(const UnitDamageInfo& info);
    virtual bool OnBeingDamaged(const UnitDamageInfo& info);   // whether it takes the damage
    virtual void Damaged(const UnitDamageInfo& info);
    void TriggerDeathCheck();
    void Dead(Ref<DamagebleGameObj> killer);
    void SetDead() { Dead(nullptr); }
    void KillSelf();
    virtual void DeadAction();
    void ContinueDeadAction(bool isPlayer);
    virtual void DeadOver();
    void UseItemToRevive();
    void Revive(float hpPercent);
    void ReBirthOnWaitBirth(float hpPercent);
    virtual void OnReBirthAction() {}
    virtual void ResetToDefault();   // as new, for units that are used again
    void RemoveAndReAddDefaultSkill();

    // --- Movement
    Vec3 RigExtraVelocity{0};
    Vec3 GroundNormal{0};
    bool m_IsGrounded = true;
    bool m_LastGoundedState = true;
    float m_GroundCheckDistance = 0.2f;
    float m_CheckGroundAreaSize = 0.25f;
    bool m_HitFlyingState = false;

    virtual void UpdateMovement();
    void UpdateExtraRigMovement();
    void SetExtraGravity();
    virtual void CheckGroundStatus();
    bool IsOnGround() const { return m_IsGrounded; }
    bool IsHitFlying() const { return m_HitFlyingState; }
    void SetGroundStateKeep(float time) { groundStateKeepTimer = time; }
    virtual void OnGetGrounded(bool /*isHitFlyGetGrounded*/) {}
    void UpdateJumpOrder(bool jump) { jumpOrder = jump; }
    void JumpOrderCheck();
    virtual void JumpAction();
    virtual void NoticeHitFly();
    virtual void HitFly(const Vec3& hitFlyPower);
    void HitFlyDown();
    Routine HitMoveAction(UnitDamageInfo info);
    Vec3 GetFacePosition(const Vec3& tarPos) const { return Flat(tarPos - Position()); }
    virtual Vec3 FacePosition(const Vec3& tarPos);   // turns there at once
    virtual Tween FaceToTarget(Ref<SceneObject> target, float time);
    virtual void SetToTransform(Ref<SceneObject> tar);
    virtual void FaceEulerAngle(const Vec3& dir);

    virtual std::vector<Ref<GunBase>> AutoTakeControlSelfGun();
    virtual void SomeComponentSetIn();
    void UnitEventLinstenerDictInit();
    void AddDefaultListeners();
    void SetDefaultAttachPoint();
    void ExtraHitColliderInit();

    UnitBase();
    void OnCreate() override;
    void OnStart() override;
    void OnStep() override;
    void OnUpdate() override;

protected:
    // The contacts that the last ground check has accepted, the farthest first.
    std::vector<RayHit> validHitInfoList;
    static constexpr float groundStateKeepTime = 0.02f;
    float groundStateKeepTimer = 0;
    bool noticeHitFly = false;
    bool jumpOrder = false;

private:
    struct TimeIdBuff {
        int id;
        float time;   // seconds left
    };

    void OnStatusChangeEvent(StatusChangeType type);
    void OnHitDefendChange();
    void GhostStateInit();
    void OnGhostStateChanged(bool forceSet);
    void SetUnitAsGhost();
    void SetUnitAsNormal();
    void OnTimeIdBuffUpdate(float dealtTime);
    void ShowHit(const UnitDamageInfo& info);
    void TellAttacker(const UnitDamageInfo& info);
    bool MayBeRevivedByKit() const;
    void OfferFirstAid();
    void RiseAgain();
    void FindGround();
    void GetGround();
    void PushByHit(const UnitDamageInfo& info);
    bool LaunchByHit(const UnitDamageInfo& info);
    void StaggerByHit();
    void SetAnimatorBool(const char* name, bool value);
    template <class Listener, class Question>
    void Dispatch(UnitEventKind kind, int Listener::*priority, bool Listener::*forceTrigger, Question call);

    std::string unitName;
    bool isNameKnown = false;
    std::shared_ptr<UnitAttributeNode> statusBuff = std::make_shared<UnitAttributeNode>();
    float recoverTimer = 0;
    std::vector<TimeIdBuff> TimeIdBuffList;
    std::vector<Ref<SceneObject>> ghostObjects;
    std::array<BaseCountState, 6> buffBlocks;   // by factor, the lowest first
    // Made with the unit's creation; what is filed before that is not heard.
    std::vector<std::vector<Ref<IUnitEventBaseListener>>> UnitEventListenerDict;

    Ref<::SkillManager> skillManager;
    Ref<BuffMgrComponent> buffManager;
    Ref<ExtraMovementMgrComponent> extraMovementMgr;
    Ref<ActionManagerBase> actionManager;
    Ref<UnitExtraModelMgrComponent> unitExtraModelMgr;
    Ref<::Animator> animator;
    Ref<Body> body;
    Ref<::Agent> agent;
    bool isAgentKnown = false;
    Ref<AdvanceTimeComponent> timeComponent;
};
