#pragma once

#include "bosses/UnitCore.h"

// The worst that the cube boss conjures: a black cube that swells and strikes whom it meets.
class BossCubeMagicBlackCubeAttack : public UnitCore {
public:
    float m_EnlargeTime = 0.4f;   // seconds

    void OnStart() override;
};
