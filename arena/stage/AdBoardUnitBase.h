#pragma once

#include "units/UnitBase.h"

// An ad board that can be struck, and breaks when it has had enough.
class AdBoardUnitBase : public UnitBase {
public:
    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;

    void OnStart() override;
    void OnStep() override {}
    void OnUpdate() override {}
};
