#pragma once

#include "engine/Component.h"

class UnitBase;

// Shows on which side the unit above fights.
class UnitForceHintFx : public Component {
public:
    Ref<SceneObject> PlayerForceFx, EnemyForceFx;

    void OnCreate() override;
    void OnStart() override;

private:
    Ref<UnitBase> self;
};
