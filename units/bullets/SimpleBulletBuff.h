#pragma once

#include "engine/Ref.h"

#include <functional>

class BulletBase;

// A change to a flying bullet for a while:
//
//     auto buff = std::make_shared<SimpleBulletBuff>();
//     buff->LastTime = 0.5f;
//     buff->AffectAction = [=] { bullet->AddBuffNode(faster); };
//     buff->EndAction = [=] { bullet->RemoveBuffNode(faster); };
//     bullet->AddBuff(buff);
class SimpleBulletBuff : public std::enable_shared_from_this<SimpleBulletBuff> {
public:
    Ref<BulletBase> MasterBullet;
    std::function<void()> AffectAction;   // once, when it takes effect
    std::function<void()> LastAction;     // with each update
    std::function<void()> EndAction;      // when it is removed after it has taken effect
    float LastTime = 0;                   // seconds that are left
    bool AutoAffectOnAdd = true;

    void OnAdd(Ref<BulletBase> bullet);
    void StartAffect() { TriggerAffectAction(); }
    void TriggerAffectAction();
    void OnUpdate(float interval);
    void OnLast();
    void TriggerEndAction();
    void OnLastTimeEnd();
    void OnRemove(Ref<BulletBase> bullet);

private:
    bool isAffected = false;
};
