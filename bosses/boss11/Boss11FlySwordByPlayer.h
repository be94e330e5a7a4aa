#pragma once

#include "engine/Component.h"

class AtkActionController;

// A flying sword that the player throws back.
class Boss11FlySwordByPlayer : public Component {
public:
    void DoFlySwordAttack();

    void OnCreate() override;

private:
    Ref<AtkActionController> atkActionController;
};
