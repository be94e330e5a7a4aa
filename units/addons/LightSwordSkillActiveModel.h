#pragma once

#include "engine/Component.h"

class UnitBase;

// Shows the sword of light that its unit has learnt.
class LightSwordSkillActiveModel : public Component {
public:
    Ref<SceneObject> RedObj, BlueObj;
    Ref<UnitBase> Master;

    void OnEnable() override;
};
