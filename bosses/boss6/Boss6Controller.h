#pragma once

#include "bosses/BossControllerBase.h"

class Boss6ActionManager;

// The moves of Discus Rex: feet and marbles in his first form, jets and disks in his second.
class Boss6Controller : public BossControllerBase {
public:
    enum class Side { Left = 0, Right = 1 };

    Ref<SceneObject> walkingSmokeEffect;

    Ref<Boss6ActionManager> boss6ActionManager() const;
    Ref<SceneObject> diskToBePicked() const { return m_DiskToBePicked; }
    Side ChosenSide() const;   // of the present move

    void Stiff();
    void ChangeForm();   // there, and with the next call back
    void DeadShow() { SetAnimatorBool("Dead", true); }

    void LeftStamp() { Begin("Stamp", Side::Left); }
    void RightStamp() { Begin("Stamp", Side::Right); }
    void LeftKick() { Begin("Kick", Side::Left); }
    void RightKick() { Begin("Kick", Side::Right); }
    void MarbleLauncher(float marbleLifeTime, int marbleCollisionDeathCount);

    void DiskAttack() { SetAnimatorTrigger("DiskAttack"); }
    void DiskHand();
    void LeftFlyDisk() { FlyDisk(Side::Left); }
    void RightFlyDisk() { FlyDisk(Side::Right); }
    // Chooses a disk on the ground that the player can't take, if a hand is empty.
    Ref<SceneObject> SeekingForDisk();
    void PickUpDisk();

    void StopMove() override;
    void BreakOff() override;
    void OnDead() override;

private:
    void Begin(const char* move, Side side);
    void FlyDisk(Side side);

    float m_BossForm = 0;
    Ref<SceneObject> m_DiskToBePicked;
};
