#pragma once

#include "bosses/UnitCore.h"

class AtkActionController;

// A bomb: from its first frame on it warns, and then it strikes with a hit box. Whoever lights it later keeps
// the component off until then.
class SelfExplosion : public UnitCore {
public:
    std::string warningAudioID, m_ExplodeSFX;
    Ref<SceneObject> m_IdleFX, m_WarningFX, m_ExplodeFx;   // each may be missing
    float m_TimeForWarning = 0;                            // scaled seconds
    std::string m_AtkHelperObjExplodeName;
    float m_TimeToSelfDestroyAfterExplode = 0;   // below 0 it stays

    Event<> OnExplode;
    Ref<AtkActionController> atkActionController() const { return m_AtkActionController; }

    void OnStart() override;

private:
    void StartDoAttack();
    Routine DoBoom();

    Ref<AtkActionController> m_AtkActionController;
};
