#pragma once

#include "engine/Component.h"

class TargetGroup;
class UnitBase;

// Keeps one boss in a target group: the first, and the second once the first has fallen.
class TargetBossSet : public Component {
public:
    void SetBossTarget(Ref<SceneObject> bossTran);

    void OnStart() override;

private:
    Routine Fill();

    Ref<TargetGroup> m_TargetGroup;
};
