#pragma once

#include "engine/Component.h"

#include <string>
#include <vector>

class Animator;
class AtkHelperObj;
class UnitBase;

// Holds the hit boxes of a unit, which lie below it, and starts and stops them by name.
class AtkActionController : public Component {
public:
    Ref<Animator> RefAnimator;   // whose speed the effects below follow
    std::vector<Ref<AtkHelperObj>> AtkHelperList;
    Ref<UnitBase> MasterUnit;

    void SetIn(Ref<UnitBase> master);   // only the first counts
    Ref<AtkHelperObj> FindAtkObjWithName(const std::string& atkName) const;
    void DoAtk(const std::string& atkName);   // nothing happens without such a hit box
    void StopAtk(const std::string& atkName);
    void SetAnimatorForChildrenParticle();

    // From the hit boxes.
    void OnAtkHelperSelectStart(Ref<AtkHelperObj> triggerHelper);
    void OnAtkHelperDamageTarget(Ref<AtkHelperObj> triggerHelper, Ref<UnitBase> target, int damageID,
                                 const Vec3& hitPoint);
    void OnAtkHelperSelectOver(Ref<AtkHelperObj>) {}

private:
    int tempDamageID = -1;                    // of the last blow that a unit with parts has felt
    std::vector<Ref<UnitBase>> struckCores;   // those that have felt it
};
