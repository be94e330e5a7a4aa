#pragma once

#include "engine/Event.h"
#include "units/actions/ActionManagerBase.h"

class BulletBase;
class GunBase;

// The player's attacks are states of the player's animator. This says when the hit box of each of them
// starts, answers the key events of the player's clips, and runs the two attacks that are more than one hit
// box.
class PlayerActionManager : public ActionManagerBase {
public:
    Ref<GunBase> m_BillGun;
    Event<> OnOperationStart, OnOperationEnd;   // at a machine of the rest room
    Event<> OnBarbellLiftUpStart, OnBarbellLiftUpEnd;

    void ActionConfigInit() override;
    void OnGetGrounded() override;
    void OnStateEnterEvent(const std::string& eventName) override;
    void OnStateExitEvent(const std::string& eventName) override;

    // --- Key events
    void OnKeyDead();
    void OnKeyEventKickMissileLauncher();
    void KeyEvent_HammerAttack() { ActiveAttackObj("HammerAttack"); }
    void KeyEvent_GreenHatOnHead();
    void KeyEvent_Boss5GreenHatOnHead();
    void KeyEvent_Boss11HeavySwordAttackVertical() { StrikeWithHeavySword("Boss11HeavyAttack"); }
    void KeyEvent_Boss11HeavySwordAttackHorizontal() { StrikeWithHeavySword("Boss11HeavyAttackGround"); }
    void KeyEvent_FlySwordAttack();
    void KeyEvent_OnOperationStart() { OnOperationStart(); }
    void KeyEvent_OnOperationEnd() { OnOperationEnd(); }
    void KeyEvent_OnBarbellLiftUpStart() { OnBarbellLiftUpStart(); }
    void KeyEvent_OnBarbellLiftUpEnd() { OnBarbellLiftUpEnd(); }
    void KeyEvent_ShootBillGun();

private:
    void AddAttack(const char* state, float preTime, float endTime, float eventTime,
                   std::function<void()> event);
    void AddAttack(const char* state, float preTime, float endTime, float eventTime, const char* hitBox);
    void StrikeWithHeavySword(const std::string& hitBox);
    void EndPerformance();
    bool IsPlaying(const char* state);
    void PutHatOnHead();
    Routine ThrowFlySwords(Ref<SceneObject> boss);
    Routine XuanFengHuiZhuanAtk();   // a whirlwind
    Routine XiaCiLuoDiAtk();         // a thrust down, and a blow on landing

    std::vector<Ref<SceneObject>> m_FlySwordList;   // about to be thrown
};
