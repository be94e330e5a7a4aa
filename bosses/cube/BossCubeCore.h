#pragma once

#include "bosses/BossCoreBase.h"

// Its cubes show its hit points: one breaks off for each 27th that is lost.
class BossCubeCore : public BossCoreBase {
public:
    void Damaged(const UnitDamageInfo& info) override;
    void DeadAction() override;
    void OnStart() override;
};
