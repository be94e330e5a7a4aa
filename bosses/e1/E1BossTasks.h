#pragma once

#include "bosses/e1/E1BossController.h"
#include "bosses/tasks/BossBehaviorTreeActionBase.h"

// The fencer dances for the audience. It succeeds also when the dance is cut short.
class Performance : public BossBehaviorTreeActionBase<E1BossController> {
public:
    void OnStart() override { bossController->UsePerformance(); }
    TreeStatus OnUpdate() override;
};

// The fencer runs to the nearest ad board, springs onto it and dashes from there at the player. Give it a
// "limit": it waits for ever for a board that cannot be reached.
class ReverseDashStab : public BossBehaviorTreeActionBase<E1BossController> {
public:
    void OnStart() override;
    TreeStatus OnUpdate() override;
    void OnEnd() override;
    void OnReset() override;

private:
    Ref<SceneObject> NearestBoard() const;
    bool HasArrived();
    void SpringOntoBoard();

    Ref<SceneObject> m_PlayerTransform, m_NearestBoardTran;
    bool m_StartDashStab = false;   // it has arrived
    bool m_HasDashStab = false;
    float m_DashStabTimer = 0, m_DelayTimer = 0;
};
