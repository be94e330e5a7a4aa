#pragma once

#include "battle/rest/characters/Npc_PlayerOperateItemBase.h"

class PlayerWeaponHelper;
class WorkoutQtePanel;

// The barbell, whose move is "Exercise1", or the dumbbells. The player lifts them for as long as he keeps
// winning the workout game.
class Npc_Barbell : public Npc_PlayerOperateItemBase {
public:
    static constexpr int MAX_EXERCISE_01_INDEX_RANGE = 4, MAX_EXERCISE_02_INDEX_RANGE = 3;

    std::vector<Ref<SceneObject>> m_ItemsToBeHide;   // their child "Model" is away while he holds them

    void Interact() override;

    void OnLateUpdate() override;

protected:
    Routine Operating() override;
    void Npc_PlayerOperateItem_OnOperationStart() override;   // he has gripped them
    void Npc_PlayerOperateItem_OnOperationEnd() override;

private:
    bool IsBarbell() const { return m_PlayerAnimationKey == "Exercise1"; }
    void SetHeld(bool isHeld);
    void OnCheckResult(bool isHit);
    void OnLiftUp();
    void OnRest();

    Ref<PlayerWeaponHelper> hands;   // while they hold the weights
    Ref<WorkoutQtePanel> m_WorkoutQtePanel;
    bool m_CanStartGame = false;
};
