#pragma once

#include "engine/Component.h"

class UnitBase;
class UnitPartLookTarget;

// Has all UnitPartLookTargets below it aim at the player, on the time of the unit beside it.
class UnitPartLookTargetController : public Component {
public:
    std::vector<Ref<UnitPartLookTarget>> LookTargetSetList;   // by priority, from its first frame on
    bool IsPause = false;

    void ResetAllPart();   // they look ahead again

    void OnStart() override;
    void OnUpdate() override;

private:
    Ref<UnitBase> m_MasterUnit;
};
