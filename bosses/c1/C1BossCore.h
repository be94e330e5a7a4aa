#pragma once

#include "bosses/BossCoreBase.h"
#include "bosses/UnitPart.h"

// The core of the robot with a pilot.
class C1BossCore : public BossCoreBase {
public:
    Ref<UnitPart> m_LeftLightSword, m_RightLightSword;

    bool isLeftLightSwordAlive() const { return m_LeftLightSword && m_LeftLightSword->IsAlive(); }
    bool isRightLightSwordAlive() const { return m_RightLightSword && m_RightLightSword->IsAlive(); }
};

// Its cockpit: gone while the pilot is out.
class C1BossControlClient : public BossUnitPart {
public:
    void OnReBirthAction() override;
};
