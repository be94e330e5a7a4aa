#pragma once

#include "units/actions/ActionManagerBase.h"

class GunBase;

// Fights by itself: turns to the nearest enemy, strikes whoever is near and shoots at the others.
class YardStriker : public ActionManagerBase {
public:
    Ref<GunBase> gun;
    Ref<GunBase> seekers;   // one at a time, after the nearest enemy
    float reach = 2.6f;
    float pause = 0.9f;   // scaled seconds between two orders

    void ActionConfigInit() override;
    void OnUpdateOthers(float deltaTime) override;

private:
    void Attack();
    float sinceOrder = 0;
};
