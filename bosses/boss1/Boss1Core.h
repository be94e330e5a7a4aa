#pragma once

#include "bosses/BossCoreBase.h"

// The giant, whose two small hammers can be broken.
class Boss1Core : public BossCoreBase {
public:
    Ref<UnitPart> leftHammer, rightHammer;

    bool isLeftHammerAlive() const;
    bool isRightHammerAlive() const;
    static bool IsInHand(const Ref<UnitPart>& hammer);   // neither broken nor thrown
    void Stiff();                                        // staggers, and lets its tree know

    std::string LaunchComment(const UnitDamageInfo&) const override;
    void OnCreate() override;
};
