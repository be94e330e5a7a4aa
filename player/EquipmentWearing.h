#pragma once

#include "engine/Component.h"

// The player's headgear: the helmet of the easy mode, and the cat's ears.
class EquipmentWearing : public Component {
public:
    Ref<SceneObject> m_DirivaHelmet, m_CatEarHelmet;

    void CheckCheatModeStatus();
    void CheckCatEarStatus();
    void WearCatEars(bool isOn);   // and remembers it

    void OnStart() override;
};
