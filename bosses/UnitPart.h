#pragma once

#include "bosses/UnitCore.h"

// A part of a UnitCore above it: a unit of its own, with its own hit points and colliders.
//
//     { "name": "Gun", "BoxCollider": {}, "UnitPart": { "destructible": true, "share": 0.5 },
//       "ResetUnitDefaultData": { "hp": 0.1 } }
//
// One that can't break gets all hit points back after each blow; give it more of them than any blow takes.
class UnitPart : public UnitBase {
public:
    bool Destructible = false;
    bool IsPassing = false;   // there only while a move lasts: the audience never asks for it
    Ref<UnitCore> Core;
    int DeadExciteRewardCount = 10;          // what breaking it brings
    float DamageTranslatePercent = 1;        // the share of its damage that the core feels
    std::string DamageTranslatePercentKey;   // of a numerical value that replaces it

    void SetIn(Ref<UnitCore> core);
    bool IsUnitPart() const override { return true; }
    float DamageShare() const override { return DamageTranslatePercent; }
    bool IsDestructible() const override { return Destructible; }
    Ref<UnitBase> GetOwner() override { return Core; }   // what it does counts as the core's
    void HitFly(const Vec3&) override {}                 // it stays on its core
    void CheckGroundStatus() override {}                 // and never lands

    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void OnStart() override;
};

// Is gone when it breaks. Not for parts whose object runs something that has to come to its end.
class BossUnitPart : public UnitPart {
public:
    void DeadAction() override;
};

// The boss flinches, too.
class BossBUnitPart : public BossUnitPart {
public:
    void DeadAction() override;
};
