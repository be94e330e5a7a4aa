/*
 * Runs a timed change on a bullet: OnAdd starts it, OnUpdate counts it down, and OnRemove undoes
 * it and lets go of the actions.
 */
#include "units/bullets/SimpleBulletBuff.h"

#include "units/bullets/BulletBase.h"

// An action may end the buff, which forgets its actions then.
static void Run(std::function<void()> action) {
    if (action) action();
}

void SimpleBulletBuff::OnAdd(Ref<BulletBase> bullet) {
    MasterBullet = bullet;
    if (AutoAffectOnAdd) StartAffect();
}

void SimpleBulletBuff::TriggerAffectAction() {
    // Without an AffectAction the buff never counts as affected, and OnRemove then skips EndAction
    // too.
    if (!AffectAction || isAffected) return;
    isAffected = true;
    Run(AffectAction);
}

void SimpleBulletBuff::OnUpdate(float interval) {
    if (LastTime > 0) {
        LastTime -= interval;
        OnLast();
    }
    // With 0.5 s left and updates of 0.2 s, the time goes 0.3, 0.1, -0.1, and the third update
    // ends it.
    if (LastTime <= 0) OnLastTimeEnd();
}

void SimpleBulletBuff::OnLast() { Run(LastAction); }

void SimpleBulletBuff::TriggerEndAction() { Run(EndAction); }

void SimpleBulletBuff::OnLastTimeEnd() {
    if (MasterBullet) MasterBullet->RemoveBuff(shared_from_this(), true);
}

void SimpleBulletBuff::OnRemove(Ref<BulletBase>) {
    if (isAffected) TriggerEndAction();
    MasterBullet = nullptr;
    // Only after the end action has run; this also releases whatever the actions have captured.
    AffectAction = LastAction = EndAction = nullptr;
}
