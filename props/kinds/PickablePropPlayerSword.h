#pragma once

#include "props/PickableProp.h"

// The player's own sword, knocked out of his hand. It is marked like a place that he has to go to.
class PickablePropPlayerSword : public PickableProp {
public:
    void ShowArrow() override;
    void DoAction(Ref<UnitBase> actionUnit) override;
};
