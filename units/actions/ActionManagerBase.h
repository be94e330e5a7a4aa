#pragma once

#include "engine/Component.h"
#include "engine/animation/Animator.h"
#include "units/actions/ActionConfig.h"

#include <memory>
#include <string>
#include <vector>

class AtkActionController;
class UnitBase;
struct UnitDamageInfo;

// Orders that reach the animator as parameters.
enum class ActionInputParameter { Attack = 0, Move = 1, Dash = 2, Performance = 3, Jump = 4 };

// Ties a unit's animator to the fight. It stands beside the animator, turns orders into parameters, runs what
// the actions have planned for moments of their states, and lets the animator stand still for a moment when a
// weapon bites.
//
// Kinds of unit derive from it: they list their actions in ActionConfigInit and answer the events of their
// states and clips.
class ActionManagerBase : public Component {
public:
    static constexpr const char* HitStateConditionString = "Hit";
    static constexpr const char* AttackConfigTag = "Attack";

    // The first one for a state counts.
    std::vector<std::unique_ptr<ActionConfig>> ActionConfigList;
    ActionConfig& AddActionConfig(const std::string& stateName);

    void SetIn(Ref<UnitBase> master);   // only the first counts
    Ref<UnitBase> MasterUnit() const;   // none, and a log line, before that
    Ref<AtkActionController> GetAtkActionController() const { return atkActionController; }
    Ref<Animator> UsedAnimator();

    // --- Orders
    static const std::string& GetAnimatorParameterName(ActionInputParameter parameter);
    void TryPutAtkOrder();
    void TryPutDashOrder();
    void TryPutJumpOrder();
    void TryPutPerformanceOrder();
    void TryPutMoveOrder(float moveAmount) { TryPutMoveOrder(UsedAnimator(), moveAmount); }
    static void TryPutMoveOrder(Ref<Animator> target, float moveAmount);
    bool HasInputDashOrder();
    void ForgetOrders();
    void TryTurnToInputDirection();   // of the player

    // --- What the present action allows
    bool IsCanInputOrder() const;
    bool IsCanCancelAction() const;
    bool IsInTransition() const;
    bool IsOnGround() const;

    // --- Hit boxes by name
    void ActiveAttackObj(const std::string& atkObjName);
    void DeactiveAttackObj(const std::string& atkObjName);

    void OnHitAction();                               // the unit was struck
    void OnAttackOther(const UnitDamageInfo& info);   // one of its blows has landed where the player sees it

    virtual void OnSetIn();
    virtual void SwithToIdle();
    virtual void ActionConfigInit() {}
    virtual void OnUpdateOthers(float /*dealtTime*/) {}
    virtual void OnGetGrounded() {}
    // The animator runs at this speed for some seconds.
    virtual void SetStandStill(float time, float animationSpd);
    virtual void OnStandStillEnd();
    // From the behaviours of the animator's states.
    virtual void OnAnimationEventAffect(uint32_t /*stateHash*/) {}
    virtual void OnAnimationEventRelease(uint32_t /*stateHash*/) {}
    virtual void OnStateEnterEvent(const std::string& /*eventName*/) {}
    virtual void OnStateExitEvent(const std::string& /*eventName*/) {}

    void OnCreate() override;
    void OnUpdate() override;

protected:
    StateInfo currentStateInfo, lastStateInfo;   // of this frame and the one before

private:
    ActionConfig* FindConfig(const StateInfo& state) const;

    Ref<UnitBase> masterUnit;
    Ref<Animator> animator;
    Ref<AtkActionController> atkActionController;
    ActionConfig* currentActionConfig = nullptr;
    float standStillTimer = 0;
    bool isStandingStill = false;
    bool isBlending = false;   // in the last frame
};
