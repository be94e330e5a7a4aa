#pragma once

#include "bosses/BossCoreBase.h"

// The sword master, whose first two swords can be broken.
class Boss11Core : public BossCoreBase {
public:
    Ref<UnitPart> longSword, heavySword;
    Ref<SceneObject> leftLightSwordTrail, rightLightSwordTrail;

    bool IsLongSwordAlive() const;
    bool IsHeavySwordAlive() const;
    void AdoptFlySword(UnitPart& sword);   // as a part, though it is not below him

    void DeadAction() override;
    void OnCreate() override;
};
