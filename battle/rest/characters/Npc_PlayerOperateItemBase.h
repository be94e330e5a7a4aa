#pragma once

#include "battle/rest/characters/NpcBase.h"

class Animator;
class PlayerActionManager;

// Base of the things that the player uses with a move of his own. The move says by key events when the use
// begins and ends.
class Npc_PlayerOperateItemBase : public NpcBase {
public:
    std::string m_PlayerAnimationKey;     // a trigger of the player's animator
    Ref<SceneObject> m_TargetTransform;   // where he stands for it
    bool m_IsFaceToItem = true;           // otherwise he turns his back on it

    static bool IsAnyInUse() { return bool(inUse); }

    void Interact() override;
    void OnLateUpdate() override;

protected:
    static Ref<Animator> PlayerAnimator();
    static Ref<PlayerActionManager> PlayerActions();

    Routine NormalJ3Movement();   // walks to the spot and begins
    void StartOperate();
    virtual Routine Operating() = 0;

    // Between Interact and StopListening.
    virtual void Npc_PlayerOperateItem_OnOperationStart() {}
    virtual void Npc_PlayerOperateItem_OnOperationEnd() {}
    void StopListening();

private:
    Routine EndWithMove();

    static inline Ref<Npc_PlayerOperateItemBase> inUse;
};

// Sitting brings a fan each second, until any key is pressed.
class Npc_Seat : public Npc_PlayerOperateItemBase {
public:
    void Interact() override;

protected:
    Routine Operating() override;
};
