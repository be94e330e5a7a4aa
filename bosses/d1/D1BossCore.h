#pragma once

#include "bosses/BossCoreBase.h"

// Fights without a bar for its hit points.
class D1BossCore : public BossCoreBase {
public:
    bool TeachesBreaking() const override { return true; }
    void OnStart() override;
};
