#pragma once

#include "bosses/BossControllerBase.h"
#include "bosses/BossCoreBase.h"
#include "engine/tween/Tween.h"

class Boss2ActionMgrComponent;
class PiecesController;

class Boss2Core : public BossCoreBase {
public:
    bool ShedsParts() const override;   // until its second pieces are off
    std::string LaunchComment(const UnitDamageInfo& info) const override;
};

// Triple Molt, who sheds one body after another. Each status level has a model of its own.
class Boss2Controller : public BossControllerBase {
public:
    Ref<SceneObject> stoneBullet, rockPos;
    Ref<UnitPart> ThirdTail;
    std::vector<Ref<SceneObject>> StatusModels;
    Ref<PiecesController> firstPieces, secondPieces;   // without a parent once they have been shed

    int StatusLevel() const { return statusLevel; }
    void SetStatusLevel(int level);   // 1 to 3, and never down
    void StartStatusInit() { SetStatusLevel(1); }
    void SetToNextStatusLevel() { SetStatusLevel(statusLevel + 1); }
    void ActiveStatusModel();
    void DecreaseSize();
    Ref<Boss2ActionMgrComponent> ActionManager() const { return m_ActionManager; }
    bool IsTailAlive() const;
    bool IsRollingAtkWorking() const;

    void UseClawAttack() { SetAnimatorTrigger("ClawAttack"); }
    void UseDashJump() { SetAnimatorTrigger("DashJump"); }
    void UseTailAtkBack() { SetAnimatorTrigger("TailAttack"); }
    void UseRollRush() { SetAnimatorTrigger("RollDash"); }
    void UseProvocation() { SetAnimatorTrigger("Provocation"); }
    void UseTailAtkBackWithRock() { SetAnimatorTrigger("TailAttackWithRock"); }
    void TailAttackBack() { SetAnimatorTrigger("TailAttackBack"); }
    void TailAttackFront() { SetAnimatorTrigger("TailAttackFront"); }
    void PreyAttack() { SetAnimatorTrigger("Prey"); }
    void UseShootFireBall() { SetAnimatorTrigger("FireBall"); }
    void UseFire() { SetAnimatorTrigger("Fire"); }
    void UseToxinAttack() { SetAnimatorTrigger("Toxin"); }
    void ThrowRock();

    void StopMoving() { SetAnimatorBool(AniMoving, false); }
    void TurnToTargetPosition(Ref<SceneObject> target, float time);
    void StopTurn() { turn.Kill(); }

    void BreakOff() override;
    void OnStart() override;

private:
    void Shed();

    Ref<Boss2ActionMgrComponent> m_ActionManager;
    int statusLevel = 0;
    Tween turn;
};
