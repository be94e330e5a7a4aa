#pragma once

#include "units/UnitBase.h"

class UnitPart;

// A unit that is made of parts: each UnitPart below it is struck by itself and passes a share of its damage
// on to the core, whose hit points are the life of the whole.
class UnitCore : public UnitBase {
public:
    std::string PartDeadAudioID;   // a sound for each part that breaks
    Event<Ref<UnitPart>> OnUnitPartDeadEvent;

    // In the order of the hierarchy; broken ones stay.
    const std::vector<Ref<UnitPart>>& UnitPartList() const { return unitPartList; }
    bool IsUnitCore() const override { return true; }
    bool IsBossCore() const { return IsBossUnit; }
    bool IsAnyPartDestroyed() const { return PartDestroyedCount() > 0; }
    int PartDestroyedCount() const;
    bool IsAllPartDestroyed() const;   // also without any part

    // From its parts.
    virtual void OnUnitPartDamaged(Ref<UnitPart> part, const UnitDamageInfo& info);
    virtual void OnUnitPartDead(Ref<UnitPart> part);

    bool OnBeingDamaged(const UnitDamageInfo& info) override;
    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    // Some bosses tell the audience of their end in their own way.
    virtual bool IsDeathReported() const { return true; }

    void OnCreate() override;

protected:
    void TakePart(UnitPart& part);   // which passes its damage on from now

private:
    void CheckLowHp();

    std::vector<Ref<UnitPart>> unitPartList;
    bool hasBeenLow = false;   // its last hit points have been commented on
};
