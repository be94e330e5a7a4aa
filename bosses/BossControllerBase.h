#pragma once

#include "engine/Component.h"
#include "engine/Event.h"
#include "units/UnitEvents.h"
#include "units/attributes/BaseCountState.h"

#include <string>

class Agent;
class Animator;
class BehaviourTree;
class BossCoreBase;
class UnitBase;

enum class BossFightState { Normal = 0, Mad = 1 };

// What comes after the fall of a boss.
enum class SecondLife {
    None,
    InCheers,   // the battle goes on: TransferToStateTwo is called in the middle of the cheering
    InStory     // the battle is over, and a plot controller tells the rest
};

// The will of a boss, beside its BossCoreBase, BehaviourTree and Agent. The tree decides what to do; what it
// can do are the operations of the controller, which set the animator going. Kinds of boss derive from it.
class BossControllerBase : public Component, public IUnitEventOnDead {
public:
    static constexpr const char* AniMoving = "Moving";

    BaseCountState FreezeState;   // stands still, whatever happens to it
    Event<BossFightState> OnBossFightStateChangeEvent;
    Ref<Animator> BaseAnimator;
    Ref<BossCoreBase> bossUnit;
    Ref<UnitBase> TargetEnemy;

    Ref<BehaviourTree> AIScript() const { return tree; }
    Ref<Agent> agent() const { return ownAgent; }

    // --- Fighting. A paused boss goes on where it was; a stopped one would begin anew.
    virtual void StartAI();
    virtual void PauseAI();
    virtual void ResumeAI();
    virtual void StopAI();
    // Ends what its move has begun: walk, blows, shots, marks, orders to its animator, and tweens whose id the controller is.
    // Whoever staggers or dies does so by himself; a leap goes on to where it lands. Kinds of boss add what else they do.
    virtual void BreakOff();
    virtual void OnDead();
    virtual void OnAnimationInToHit() {}   // its animator has begun to stagger
    virtual void Rampage();
    virtual BossFightState FightState() const { return fightState; }
    virtual void SetFightState(BossFightState state);
    bool CheckAiActionBaseCondition() const { return !FreezeState.IsActive(); }
    void PlayRandomShow();
    // For trees: "UseMove('Smash')" sets the move going that follows this trigger of the animator.
    void UseMove(const std::string& trigger);
    // After that: { "await": "EndOfMove" }. A move is over when the animator is back in a state with the tag "Rest".
    Routine EndOfMove();

    // --- Walking
    virtual void MoveToPosition(const Vec3& position);
    virtual void StopMove();
    virtual void OnUpdateMoveAnimationState();
    // How far it could go before it is near a wall, at most 20: FreeWay(0) ahead, FreeWay(180) behind.
    float FreeWay(float angle) const;
    // The place below it, or above, at the height at which it walks. Leaps and dashes begin and end there, whatever has
    // thrown it just then.
    Vec3 Footing() const;

    // --- The player, for the boss and for its tree
    void AutoSetPlayerAsTarget();
    void AutoSetPlayerVariable();

    // --- After its fall
    virtual SecondLife NextLife() const { return SecondLife::None; }
    virtual void TransferToStateTwo() {}

    // --- Words from the tree
    void ExcuteEvent(const std::string& eventName, Ref<SceneObject> target) {
        OnReceivedEvent(eventName, target);
    }
    virtual void OnReceivedEvent(const std::string& /*eventName*/, Ref<SceneObject> /*target*/) {}

    virtual void OnFreezeStateChange(bool /*getFreeze*/) {}

    UnitEventReturnInfo OnUnitDead() override;
    void OnCreate() override;
    void OnStart() override;
    void OnUpdate() override;

protected:
    void SetAnimatorBool(const char* name, bool value);
    void SetAnimatorTrigger(const char* name);

private:
    void FreezeStateInit();
    void SetAnimatorFreezeState(bool);
    void UpdateFreeze();   // stays where he was
    bool IsAtRest() const;
    void KeepInArena();

    Ref<BehaviourTree> tree;
    Ref<Agent> ownAgent;
    BossFightState fightState = BossFightState::Normal;
    bool isUnderWay = false;   // has had a path since it stopped
    Vec3 frozenPosition{0};
    Quat frozenRotation = NoRotation;
};
