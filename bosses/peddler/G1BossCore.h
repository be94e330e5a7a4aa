#pragma once

#include "bosses/BossCoreBase.h"

// The peddler, whose first fall is worth a post, and takes his robots with it.
class G1BossCore : public BossCoreBase {
public:
    void DeadAction() override;
};
